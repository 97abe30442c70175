import { type MaybeRefOrGetter, onScopeDispose, shallowRef, toValue, watch } from 'vue'
import { getLocale, holdTexts, loadTexts } from './i18n'
import type { Namespace } from './namespaces'

/**
 * Brings texts that a part of a page needs beyond those of its route.
 * They follow a change of language; `ready` tells when they can be shown, `failed` when they can't be had.
 */
export function useTexts(namespaces: MaybeRefOrGetter<readonly Namespace[]>) {
  const ready = shallowRef(false)
  const failed = shallowRef(false)
  onScopeDispose(holdTexts(() => toValue(namespaces)))

  async function load() {
    const names = toValue(namespaces).join()
    failed.value = false
    try {
      await loadTexts(toValue(namespaces))
      if (names === toValue(namespaces).join()) ready.value = true
    } catch {
      failed.value = true
    }
  }

  watch(
    () => [toValue(namespaces).join(), getLocale()],
    ([names], before) => {
      if (names !== before?.[0]) ready.value = false
      void load()
    },
    { immediate: true },
  )
  return { ready, failed, retry: load }
}
