import { type ShallowRef, computed, inject, watch } from 'vue'
import { openLayer } from '@/core/layers'
import { PAGE } from '@/core/page'
import { topFrame } from '@/core/pageStack'
import './layer.css'

/** Lays a `<dialog class="layer">` over everything while it is open, unless another page covers its own. True while it does. */
export function useLayer(element: Readonly<ShallowRef<HTMLDialogElement | null>>, isOpen: () => boolean, dismiss: () => void) {
  const page = inject(PAGE, null)
  const isSeen = computed(() => isOpen() && (!page || topFrame.value === page.frame))
  watch([isSeen, element], ([seen, dialog], _, onCleanup) => seen && dialog && onCleanup(openLayer(dialog, dismiss)), { flush: 'post' })
  return isSeen
}
