import { computed, shallowRef } from 'vue'
import { onEscape, onTab } from '@/platform/focus'
import { whenIdle } from '@/platform/screen'

/** What lies over the pages and wants an answer first: a sheet, a dialog, a guide, a ceremony. */
interface Layer {
  element: HTMLDialogElement
  /** The user presses Escape or goes back. A layer may stay all the same, but no page beneath it goes. */
  dismiss: () => void
}

/** The topmost last. */
const layers = shallowRef<readonly Layer[]>([])
export const topLayer = computed(() => layers.value.at(-1))

/** Puts a layer on top: all else is still, and the focus is in it. The answer takes it away and gives the focus back. */
export function openLayer(element: HTMLDialogElement, dismiss: Layer['dismiss']): () => void {
  const layer = { element, dismiss }

  /** The browser hears Escape, and on some phones the way back, before the app does. */
  function hear(event: Event) {
    // A file that wasn't chosen says so in the same way.
    if (event.target !== element) return
    event.preventDefault()
    dismiss()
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

/** For whoever goes back: true when there is a layer, which takes the step, and the page stays. */
export function dismissTopLayer(): boolean {
  const layer = topLayer.value
  layer?.dismiss()
  return Boolean(layer)
}
