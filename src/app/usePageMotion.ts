import { computed, nextTick, onBeforeUnmount, onMounted, type ShallowRef, shallowRef, watch } from 'vue'
import { frames, lastMove } from '@/core/pageStack'
import { useTimer } from '@/core/useTimer'
import { focusInside, focusPage } from '@/platform/focus'
import { nextPaint } from '@/platform/screen'

/** In ms. A page that comes or goes has done so by then; `--calm` is no longer. */
const MOTION = 320

/**
 * How a page comes, is covered, is uncovered and goes. The tap that leads to another page has its answer first;
 * the focus follows then, and the old page stays in sight until the new one stands.
 */
export function usePageMotion(view: Readonly<ShallowRef<HTMLElement | null>>, onTop: () => boolean) {
  const entrance = onTop() ? `by-${lastMove.value}` : ''
  /** So that a tap has its answer at once, a page comes with its head alone. All else follows when that is painted. */
  const stands = shallowRef(!/push|replace/.test(entrance))
  /** The browser has no work with a page that can't be seen. */
  const asleep = shallowRef(false)
  /** Just laid out beneath the others, and not asleep yet. */
  const isWaiting = shallowRef(!onTop())
  /** Nobody reaches it by a key. A page that sleeps is out of reach by itself, but in older browsers; and it wakes sooner when nothing else has to change. */
  const isShut = computed(() => isWaiting.value || (asleep.value && !CSS.supports('content-visibility', 'hidden')))
  /** Laid out ahead of time, and never shown so far. */
  const isUnseen = shallowRef(!onTop())
  const fallAsleep = useTimer(sleep, MOTION)
  let scrolled = 0
  let focused: Element | null = null
  /** What moved on the page, and rests with it. */
  let resting: Animation[] = []

  async function arrive() {
    if (!stands.value) await nextPaint()
    stands.value = true
    await nextPaint()
    if (view.value && onTop()) focusPage(view.value, focused)
  }

  async function sleep() {
    if (isWaiting.value) {
      // What changes in its sleep would be work for the moment in which it wakes.
      isWaiting.value = false
      await nextPaint()
    }
    if (!view.value || onTop()) return
    scrolled = view.value.scrollTop
    resting = view.value.getAnimations({ subtree: true }).filter(({ playState }) => playState === 'running')
    for (const animation of resting) animation.pause()
    asleep.value = true
  }

  function cover() {
    if (!view.value) return
    focused = focusInside(view.value)
    fallAsleep.start()
  }

  async function uncover() {
    fallAsleep.stop()
    isWaiting.value = isUnseen.value = false
    void arrive()
    if (!asleep.value) return
    asleep.value = false
    for (const animation of resting) animation.play()
    await nextTick()
    if (view.value && scrolled) view.value.scrollTop = scrolled
  }

  watch(onTop, (now) => (now ? uncover() : cover()))
  // Where the app starts, the browser itself begins at the top.
  onMounted(() => {
    if (!onTop()) fallAsleep.start()
    else if (lastMove.value !== 'start') void arrive()
  })

  // Nobody sees it go. Taken out before its parts are, it isn't laid out once more for the ceremony that closes.
  onBeforeUnmount(() => lastMove.value === 'reveal' && view.value?.remove())

  return { entrance, stands, asleep, isShut, isUnseen }
}

/** The pages that lie open, and those that the last step has closed: each of them is still seen to go. */
export function usePagesInSight() {
  const inSight = shallowRef(frames.value)
  watch(frames, (now, before) => (inSight.value = [...new Set([...before, ...now])]))
  return inSight
}

/** The page is gone, and what it showed follows. */
export function leave(element: Element, remove: () => void) {
  element.ariaHidden = 'true'
  element.classList.add('covered', `left-by-${lastMove.value}`)
  setTimeout(remove, MOTION)
}
