import { onMounted, watch } from 'vue'
import { keepBegun } from '@/core/historyStore'
import { whenIdle } from '@/platform/screen'

/** Keeps with a reading what it begins with. All readings are written in one go, which waits until nobody taps. */
export function useBegun(id: () => string | undefined, begun: () => string | undefined) {
  async function keep() {
    await whenIdle()
    if (begun()) keepBegun(id() ?? '', begun()!)
  }
  onMounted(keep)
  watch(begun, keep)
}
