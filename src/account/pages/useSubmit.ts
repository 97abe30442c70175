import { shallowRef } from 'vue'
import type { ApiResult } from '../request'

/** Sends a form, once at a time. One that isn't complete leads to the first field that lacks something. */
export function useSubmit<Field extends string>(findLacking: () => Field | undefined, send: () => Promise<ApiResult>) {
  const busy = shallowRef(false)
  /** What the service has to say against it. */
  const refusal = shallowRef('')
  const lacking = shallowRef<Field>()

  async function submit({ currentTarget }: Event) {
    if (busy.value) return
    refusal.value = ''
    lacking.value = findLacking()
    if (lacking.value) {
      const field = (currentTarget as HTMLFormElement).elements.namedItem(lacking.value)
      return (field as HTMLInputElement).focus()
    }
    busy.value = true
    const result = await send()
    busy.value = false
    if (!result.success) refusal.value = result.error
  }

  return { busy, refusal, lacking, submit }
}
