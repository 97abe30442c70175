import { useDebounceFn, useEventListener, useResizeObserver, useWindowSize } from '@vueuse/core'
import { computed, onScopeDispose, shallowRef, watch } from 'vue'
import { on } from '@/core/eventBus'
import { topLayer } from '@/core/layers'
import { topFrame } from '@/core/pageStack'
import { findAll, findDown } from '@/platform/elements'
import { findFreeHeight } from './freeHeight'
import { COLUMN, EDGE } from './usePetDrag'

/** What the pet may look for: at which x it would sit, and how much of it is seen there. */
interface Pose {
  x: number
  /** From the window's left edge to its right one. */
  left: number
  right: number
  /** Half behind the window's edge it may touch the end of a long row. */
  isAside: boolean
}

interface Seat {
  x: number
  y: number
}

/** In ms. Until then a page still comes, or the user still scrolls; on a busy phone it takes longer. */
const SETTLING = 250
const SETTLED = 1500
/** In pixels. Nothing that can be tapped is lower. */
const STEP = 30
/** With the prices of the shop, which stand above their buttons, and the number of achievements. */
const TAPPABLE = 'a, button, input, textarea, select, label, summary, .ware .terms, .sum, .dock, .tabbar'
const LONG = 0.7

/** Like the rows of a list: its words begin at the other end, and it has no ground of its own. */
const isLongRow = (element: Element, width: number) => element.getBoundingClientRect().width > width * LONG && getComputedStyle(element).backgroundColor === 'rgba(0, 0, 0, 0)'

/** What can be tapped between two lines from the top to the bottom of the window. */
function findTappables(left: number, right: number): Element[] {
  const met = [left + 1, (left + right) / 2, right - 1].flatMap((x) => findDown(x, STEP, '.along, .notices'))
  return [...new Set(met.flatMap((element) => element.closest(TAPPABLE) ?? []))]
}

/**
 * Keeps the pet off everything that can be tapped: in its corner, or wherever there is room for one of its poses. Without a seat it stays away.
 * `isSeenElsewhere`: the page itself shows the pet, as large, by the same picture.
 */
export function usePetSeat(side: () => number, poses: () => readonly Pose[], picture: () => string) {
  const seat = shallowRef<Seat>()
  /** Where the bars at the foot of the window begin. */
  const floor = shallowRef(innerHeight)
  const isSeenElsewhere = shallowRef(false)
  const { width, height } = useWindowSize()

  function findSeat({ x, left, right, isAside }: Pose): Seat | undefined {
    const column = Math.min(width.value, COLUMN)
    const taken = findTappables(left, right).filter((element) => !isAside || !isLongRow(element, column))
    const y = findFreeHeight(floor.value - side(), side(), { top: 0, bottom: floor.value }, taken.map((element) => element.getBoundingClientRect()))
    return y === undefined ? undefined : { x, y }
  }

  function isDouble(image: HTMLElement): boolean {
    const { width: size, top, bottom } = image.getBoundingClientRect()
    return size >= side() && bottom > 0 && top < height.value
  }

  function look() {
    if (topLayer.value) return
    isSeenElsewhere.value = findAll(`.view:not(.covered) img[src="${picture()}"]`).some(isDouble)
    const bars = findAll('.tabbar:not([inert]), .view:not(.covered) .dock')
    floor.value = Math.min(height.value, ...bars.map((bar) => bar.getBoundingClientRect().top)) - EDGE
    const seats = poses().flatMap((pose) => findSeat(pose) ?? [])
    seat.value = seats.find(({ y }) => y === floor.value - side()) ?? seats[0]
  }

  const lookFirst = useDebounceFn(look, SETTLING)
  const lookAgain = useDebounceFn(look, SETTLED)
  function lookSoon() {
    void lookFirst()
    void lookAgain()
  }

  const page = shallowRef<HTMLElement>()
  watch(topFrame, () => (page.value = findAll('.view:not(.covered) .page')[0]), { immediate: true, flush: 'post' })
  useResizeObserver(page, lookSoon)
  // What a page shows moves when it is scrolled or tapped, and when the user's data change.
  useEventListener(['scroll', 'click'], lookSoon, { capture: true, passive: true })
  onScopeDispose(on('record:changed', lookSoon))
  watch([topFrame, topLayer, width, height], lookSoon, { immediate: true })
  return { seat, isSeenElsewhere, below: computed(() => height.value - floor.value) }
}
