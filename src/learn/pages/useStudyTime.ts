import { onScopeDispose } from 'vue'
import { onPageHide, onPageShow } from '@/core/page'
import { countTime } from '../countStudies'

/** Counts the time for which the page is seen, in whole seconds. */
export function useStudyTime() {
  let since: number | undefined

  function end() {
    const seconds = since === undefined ? 0 : Math.floor((performance.now() - since) / 1000)
    since = undefined
    if (seconds) countTime(seconds)
  }

  onPageShow(() => (since = performance.now()))
  onPageHide(end)
  onScopeDispose(end)
}
