import { clamp, useWindowSize } from '@vueuse/core'
import { computed, readonly, shallowRef } from 'vue'
import { mascotPosition, type Place } from './petPlaceRecords'

/** In pixels. A press that ends no further from its start means the pet, not the place where it sits. */
const STEP = 10
/** In ms. A longer press is no quick tap. */
const QUICK = 200
/** In pixels. A pet left further outside of the window, as before the phone was turned, goes back to its corner. */
const TOLERANCE = 50
/** The app is no wider, and the pet takes a fifth of it. */
export const COLUMN = 480
/** In pixels, between the pet's own corner and the window's. */
export const EDGE = 8
/** In pixels. What is left of a pet that leans aside: enough to tap. */
const PEEK = 44

interface Press {
  pointer: number
  start: Place
  time: number
  /** The pet's corner as seen from the pointer. */
  corner: Place
  before: Place | undefined
}

const pointOf = ({ clientX, clientY }: MouseEvent): Place => ({ x: clientX, y: clientY })

/** One finger, or the mouse, carries the pet over the page. It stays where it is left. */
export function usePetDrag(onTap: (isQuick: boolean) => void) {
  const left = shallowRef(mascotPosition.get())
  const isDragging = shallowRef(false)
  let held: Press | undefined
  /** Of the last press, for the click that comes after it. */
  let hasMoved = false
  let isQuick = false

  const { width, height } = useWindowSize()
  const side = computed(() => Math.min(width.value, COLUMN) / 5)
  const clampX = (x: number) => clamp(x, 0, width.value - side.value)
  const isInSight = ({ x, y }: Place) => Math.abs(x - clampX(x)) <= TOLERANCE && Math.abs(y - clamp(y, 0, height.value - side.value)) <= TOLERANCE

  /** Where the user has left it, if that is in sight. */
  const isLeft = computed(() => Boolean(left.value && isInSight(left.value)))
  /** Else the pet sits in the lower right corner. */
  const place = computed(() => {
    if (isLeft.value) return left.value!
    return { x: Math.min(width.value, (width.value + COLUMN) / 2) - side.value - EDGE, y: height.value }
  })
  /** What it says leans inwards at the edges: 0 at the left one, 1 at the right one. */
  const lean = computed(() => clampX(place.value.x) / (width.value - side.value))

  /** Where a pet at an edge of the column is out of the reader's way: beside the column, or half behind the window's edge. */
  const aside = computed(() => {
    const { x } = place.value
    const margin = Math.max(0, (width.value - COLUMN) / 2)
    if (x >= width.value - margin - side.value - 2 * EDGE) return Math.min(width.value - PEEK, width.value - margin + EDGE)
    if (x <= margin + 2 * EDGE) return Math.max(PEEK, margin - EDGE) - side.value
    return x
  })

  function drop({ pointerId, timeStamp, currentTarget }: PointerEvent) {
    if (pointerId !== held?.pointer) return
    isQuick = timeStamp - held.time < QUICK
    held = undefined
    isDragging.value = false
    if (!hasMoved) return
    // Where it is seen: it leaves neither the window nor the room above the tabs.
    const { x, y } = (currentTarget as Element).getBoundingClientRect()
    left.value = { x, y }
    mascotPosition.change(() => ({ x, y }))
  }

  const on = {
    pointerdown(event: PointerEvent) {
      if (held || event.button || !event.isPrimary) return
      const element = event.currentTarget as Element
      element.setPointerCapture(event.pointerId)
      const start = pointOf(event)
      const { x, y } = element.getBoundingClientRect()
      held = { pointer: event.pointerId, start, time: event.timeStamp, corner: { x: x - start.x, y: y - start.y }, before: left.value }
      hasMoved = false
    },
    pointermove(event: PointerEvent) {
      if (event.pointerId !== held?.pointer) return
      const { x, y } = pointOf(event)
      hasMoved = Math.hypot(x - held.start.x, y - held.start.y) >= STEP
      isDragging.value = hasMoved
      left.value = hasMoved ? { x: x + held.corner.x, y: y + held.corner.y } : held.before
    },
    pointerup: drop,
    pointercancel: drop,
    /** Heard before the pet hears it. */
    clickCapture(event: MouseEvent) {
      const byKey = !event.detail
      if (hasMoved && !byKey) event.stopPropagation()
      else onTap(isQuick || byKey)
    },
  }
  return { side, place, isLeft, aside, lean, isDragging: readonly(isDragging), on }
}
