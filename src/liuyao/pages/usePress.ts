import { useTimeoutFn } from '@vueuse/core'
import { readonly, shallowRef } from 'vue'
import { onPageHide } from '@/core/page'
import { vibrate } from '@/platform/device'

const CHARGE = 700
const RELEASE = 180
/** A finger that moves farther, in pixels, wants to scroll. */
const SLIP = 14
/** The browser makes a click of every press; within this time it is the one we know of. */
const ECHO = RELEASE + 400

export type PressPhase = 'up' | 'down' | 'charged' | 'released'

/** Press, charge, release. A short press does what a long one does, and so does a click from the keyboard. */
export function usePress(mayPress: () => boolean, onRelease: () => void) {
  const phase = shallowRef<PressPhase>('up')
  let start = { x: 0, y: 0 }
  let echoUntil = 0

  const charge = useTimeoutFn(
    () => {
      phase.value = 'charged'
      vibrate(30)
    },
    CHARGE,
    { immediate: false },
  )
  const release = useTimeoutFn(
    () => {
      phase.value = 'up'
      onRelease()
    },
    RELEASE,
    { immediate: false },
  )

  const isHeld = () => phase.value === 'down' || phase.value === 'charged'

  function letGo(next: PressPhase) {
    charge.stop()
    phase.value = next
  }

  function cancel() {
    if (isHeld()) letGo('up')
  }

  onPageHide(() => letGo('up'))

  const on = {
    pointerdown({ clientX, clientY, button, isPrimary, pointerId, currentTarget }: PointerEvent) {
      if (button || !isPrimary || phase.value !== 'up' || !mayPress()) return
      const element = currentTarget as Element
      // The page may scroll under a mouse, which holds the button all the same.
      element.setPointerCapture(pointerId)
      start = { x: clientX, y: clientY }
      phase.value = 'down'
      vibrate(15)
      charge.start()
    },
    pointermove({ clientX, clientY }: PointerEvent) {
      if (Math.max(Math.abs(clientX - start.x), Math.abs(clientY - start.y)) > SLIP) cancel()
    },
    pointerup({ timeStamp }: PointerEvent) {
      echoUntil = timeStamp + ECHO
      if (!isHeld()) return
      letGo('released')
      release.start()
    },
    pointercancel: cancel,
    click({ timeStamp }: MouseEvent) {
      if (timeStamp > echoUntil && mayPress()) onRelease()
    },
  }

  return { phase: readonly(phase), on }
}
