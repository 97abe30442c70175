import { onMounted, readonly, shallowRef } from 'vue'
import { afterPaint } from '@/platform/screen'

/** True once the component has been painted: time for what lies below the first screen. Where nothing is painted it is true at once. */
export function usePainted() {
  const isPainted = shallowRef(import.meta.env.SSR)
  onMounted(async () => {
    await afterPaint()
    isPainted.value = true
  })
  return readonly(isPainted)
}
