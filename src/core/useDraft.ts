import { shallowReactive, watch } from 'vue'
import type { StoredRecord } from './records'

/** A form that outlives its page: what the user fills in is kept until the record is emptied. Other tabs fill in the same one. */
export function useDraft<T extends object>(record: StoredRecord<T>): T {
  const form = shallowReactive({ ...record.get() })
  const keep = (kept: T) => (Object.entries(form).some(([name, value]) => value !== kept[name as keyof T]) ? { ...form } : undefined)
  watch(form, () => record.change(keep))
  // At once, or what the form itself has just kept would undo a change made meanwhile.
  watch(record.get, (kept) => void Object.assign(form, kept), { flush: 'sync' })
  return form
}
