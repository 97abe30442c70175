import { onScopeDispose, shallowRef, watch } from 'vue'
import { on } from '@/core/eventBus'
import { PAGES } from '@/core/pages'
import { topFrame } from '@/core/pageStack'
import { countTime } from '../countStudies'

/** Whoever opens a hexagram from the list goes on studying. */
const PLACES_OF_STUDY: readonly (string | undefined)[] = [PAGES.learn, PAGES.guaDetail, PAGES.gua64Overview, PAGES.baguaOverview, PAGES.meihuaDetail, PAGES.guide]

/** Counts the time for which a page of the learning centre is seen, in whole seconds. */
export function useStudyTime() {
  const isAppSeen = shallowRef(true)
  onScopeDispose(on('app:show', () => (isAppSeen.value = true)))
  onScopeDispose(on('app:hide', () => (isAppSeen.value = false)))

  let since: number | undefined

  function end() {
    const seconds = since === undefined ? 0 : Math.floor((performance.now() - since) / 1000)
    since = undefined
    if (seconds) countTime(seconds)
  }

  const isStudying = () => isAppSeen.value && PLACES_OF_STUDY.includes(topFrame.value?.path)
  watch(isStudying, (begins) => (begins ? (since = performance.now()) : end()), { immediate: true })
  onScopeDispose(end)
}
