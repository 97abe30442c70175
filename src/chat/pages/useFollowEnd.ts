import { useEventListener, useResizeObserver, useThrottleFn } from '@vueuse/core'
import { type ShallowRef, watch } from 'vue'

/** In px from the end: whoever reads further up is left in peace, until he has come back. */
const LEAVES = 120
const RETURNS = 40
/** In ms. */
const FOLLOWS_EVERY = 120

type Element = Readonly<ShallowRef<HTMLElement | null>>

/** Keeps the end of a list in sight while there is news, unless the user reads further up. An empty one is read from its top. Gives the way back to the end. */
export function useFollowEnd(list: Element, content: Element, news: () => readonly unknown[], isBrowsing: ShallowRef<boolean>) {
  isBrowsing.value = false

  /** Where the list stood last. What has grown beneath it takes nobody away from the end, only scrolling up does. */
  let top = 0
  const mark = () => (top = list.value?.scrollTop ?? 0)

  function listen() {
    const { scrollHeight, scrollTop, clientHeight } = list.value!
    const distance = scrollHeight - scrollTop - clientHeight
    if (distance > LEAVES && scrollTop < top) isBrowsing.value = true
    else if (distance < RETURNS) isBrowsing.value = false
    mark()
  }
  useEventListener(list, 'scroll', listen, { passive: true })

  const follow = () => isBrowsing.value || list.value?.scrollTo({ top: list.value.scrollHeight })
  const followSoon = useThrottleFn(follow, FOLLOWS_EVERY, true)

  // The browser measures anyway before it paints. What the user unfolds by himself stays where it is.
  let hasNews = news().length > 0
  watch(news, () => (hasNews = true))
  useResizeObserver(content, () => {
    // The browser may have moved the list by itself, as when the thoughts of an answer fold.
    mark()
    if (hasNews) void followSoon()
    hasNews = false
  })
  // The keyboard comes and goes.
  useResizeObserver(list, () => news().length > 0 && follow())

  return () => {
    isBrowsing.value = false
    follow()
  }
}
