import { useTimeoutFn } from '@vueuse/shared'
import { computed, type MaybeRefOrGetter, onScopeDispose, shallowRef, toValue, watch } from 'vue'
import { getLocale, hasTexts, holdTexts, loadTexts } from './i18n'
import type { Namespace } from './namespaces'

/** In ms. A part whose words the network has failed to bring asks for them again; it may be one that waits unseen. Each further try waits that much longer. */
const PAUSE = 4000

/**
 * Brings texts that a part of a page needs beyond those of its route.
 * They follow a change of language; `ready` tells when they can be shown, `failed` when they can't be had.
 */
export function useTexts(namespaces: MaybeRefOrGetter<readonly Namespace[]>) {
  const ready = shallowRef(false)
  const failures = shallowRef(0)
  onScopeDispose(holdTexts(() => toValue(namespaces)))

  async function load() {
    const names = toValue(namespaces).join()
    const isHere = await loadTexts(toValue(namespaces)).then(() => true, () => false)
    // The part may show something else by now, whose words are under way.
    if (names !== toValue(namespaces).join()) return
    failures.value = isHere ? 0 : failures.value + 1
    ready.value ||= isHere
  }

  const { start, stop } = useTimeoutFn(() => void load(), () => PAUSE * failures.value, { immediate: false })
  watch(failures, (count) => (count ? start() : stop()), { flush: 'sync' })

  function retry() {
    failures.value = 0
    return load()
  }

  watch(
    () => [toValue(namespaces).join(), getLocale()],
    ([names], before) => {
      // What is at hand is shown without a gap.
      if (names !== before?.[0]) ready.value = hasTexts(toValue(namespaces))
      void retry()
    },
    { immediate: true },
  )
  return { ready, failed: computed(() => failures.value > 0), retry }
}
