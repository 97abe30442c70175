import { shallowReactive, shallowRef, watch } from 'vue'
import type { StoredRecord } from './records'

/** What any form keeps beside its fields. */
export interface Draft {
  /** When something was last written into it. */
  writtenAt?: number
}

const DAY = 86_400_000

/** What was never sent in a day isn't what the user has come with now. */
export const isOutdated = ({ writtenAt }: Draft, now = Date.now()): boolean => now - (writtenAt ?? now) > DAY

/**
 * A form that outlives its page: what the user fills in is kept until the record is emptied. Other tabs fill in the same one.
 * While an example stands in it (`isExample`), the user's own form is left alone, and comes back afterwards.
 */
export function useDraft<T extends Draft>(record: StoredRecord<T>, isExample = shallowRef(false)): T {
  const form = shallowReactive({ ...(isExample.value ? record.read(undefined) : record.get()) })
  const keep = (kept: T) => (Object.entries(form).some(([name, value]) => value !== kept[name as keyof T]) ? { ...form, writtenAt: Date.now() } : undefined)
  watch(form, () => void (isExample.value || record.change(keep)))
  // At once, or what the form itself has just kept would undo a change made meanwhile.
  watch([record.get, isExample], ([kept, isOther]) => void (isOther || Object.assign(form, kept)), { flush: 'sync' })
  return form
}
