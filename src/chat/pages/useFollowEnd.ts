import { useEventListener, useResizeObserver, useThrottleFn } from '@vueuse/core'
import { type ShallowRef, watch } from 'vue'

/** In px from the end: whoever reads further up is left in peace, until he has come back. */
const LEAVES = 120
const RETURNS = 40
/** In ms. */
const FOLLOWS_EVERY = 120

type Element = Readonly<ShallowRef<HTMLElement | null>>

/** Keeps the end of a list in sight while there is news, unless the user reads further up. Gives the way back to the end. */
export function useFollowEnd(list: Element, content: Element, news: () => unknown, isBrowsing: ShallowRef<boolean>) {
  isBrowsing.value = false

  function listen() {
    const { scrollHeight, scrollTop, clientHeight } = list.value!
    const distance = scrollHeight - scrollTop - clientHeight
    if (distance > LEAVES) isBrowsing.value = true
    else if (distance < RETURNS) isBrowsing.value = false
  }
  useEventListener(list, 'scroll', listen, { passive: true })

  const follow = () => isBrowsing.value || list.value?.scrollTo({ top: list.value.scrollHeight })
  const followSoon = useThrottleFn(follow, FOLLOWS_EVERY, true)

  // The browser measures anyway before it paints. What the user unfolds by himself stays where it is.
  let hasNews = true
  watch(news, () => (hasNews = true))
  useResizeObserver(content, () => {
    if (hasNews) void followSoon()
    hasNews = false
  })
  // The keyboard comes and goes.
  useResizeObserver(list, follow)

  return () => {
    isBrowsing.value = false
    follow()
  }
}
