import { computed, shallowRef } from 'vue'
import { go } from '@/platform/browserHistory'
import { onEscape, onTab } from '@/platform/focus'
import { whenIdle } from '@/platform/screen'

/** What lies over the pages and wants an answer first: a sheet, a dialog, a guide, a ceremony. */
interface Layer {
  element: HTMLDialogElement
  dismiss: Dismiss
}

/** The user presses Escape or goes back. False lets the way back go on to the page beneath. */
export type Dismiss = () => boolean | void

/** The topmost last. */
const layers = shallowRef<readonly Layer[]>([])
export const topLayer = computed(() => layers.value.at(-1))

/** Puts a layer on top: all else is still, and the focus is in it. The answer takes it away and gives the focus back. */
export function openLayer(element: HTMLDialogElement, dismiss: Dismiss): () => void {
  const layer = { element, dismiss }

  /** The browser hears Escape, and on some phones the way back, before the app does. */
  function hear(event: Event) {
    // A file that wasn't chosen says so in the same way.
    if (event.target !== element) return
    event.preventDefault()
    if (dismiss() === false) void go(-1)
  }

  /** A second Escape can't be refused. What is still wanted then comes back. */
  const stay = () => element.open || element.showModal()

  element.addEventListener('cancel', hear)
  element.addEventListener('close', stay)
  element.ariaHidden = null
  // Where another layer holds all else, this one can't be tapped until it holds that, too.
  if (topLayer.value) for (const dialog of [topLayer.value.element, element]) if (!dialog.open) dialog.showModal()
  layers.value = [...layers.value, layer]

  // To keep all else still takes the browser long, so the layer is seen first. Until then Escape is heard here, and the focus waits for it.
  const waiting = [onEscape(() => topLayer.value === layer && dismiss()), onTab(hold)]
  let isOpen = true
  function hold() {
    for (const stop of waiting.splice(0)) stop()
    if (isOpen && !element.open) element.showModal()
  }
  void whenIdle().then(hold)

  return () => {
    isOpen = false
    hold()
    layers.value = layers.value.filter((other) => other !== layer)
    element.removeEventListener('cancel', hear)
    element.removeEventListener('close', stay)
    element.close()
    // It may still be seen to go, but has nothing more to say.
    element.ariaHidden = 'true'
  }
}

/** For whoever goes back: true when the topmost layer has taken the step, and the page stays. */
export const dismissTopLayer = () => Boolean(topLayer.value && topLayer.value.dismiss() !== false)
