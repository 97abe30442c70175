import { computed, inject, onScopeDispose, shallowRef, watch } from 'vue'
import { topLayer } from './layers'
import { PAGE } from './page'
import { topFrame } from './pageStack'

/** What comes over a page by itself, as a greeting, a gift or a guide, comes one after the other. */
const line = shallowRef<readonly symbol[]>([])

/** Nothing lies over the page, and nothing is about to. */
export const isQuiet = computed(() => !topLayer.value && !line.value.length)

/** True when its turn has come, for as long as it wants it. What belongs to a page waits while another one covers that. */
export function useTurn(wants: () => boolean, { isFirst = false } = {}) {
  const own = Symbol()
  const page = inject(PAGE, null)
  const others = () => line.value.filter((other) => other !== own)

  function stand(isWanted: boolean) {
    if (!isWanted) line.value = others()
    else line.value = isFirst ? [own, ...others()] : [...others(), own]
  }

  watch(() => wants() && (!page || topFrame.value === page.frame), stand, { immediate: true })
  onScopeDispose(() => stand(false))
  return computed(() => line.value[0] === own)
}
