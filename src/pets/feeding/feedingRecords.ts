import { count, group, lastDay, mapOf, perDay, wholeRecord } from '@/core/fields'
import { storedRecord } from '@/core/records'

/** How often each food was given on its last day; only of those that have a daily limit. */
export const purchaseLimit = storedRecord('purchaseLimit', {
  owner: 'account',
  ...wholeRecord(mapOf(perDay(group({ date: lastDay, count }), 'date', 'count'))),
})
