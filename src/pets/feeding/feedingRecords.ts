import { type ValueOf, count, flag, group, lastDay, mapOf, perDay, text, wholeRecord } from '@/core/fields'
import { storedRecord } from '@/core/records'
import { isRecord } from '@/core/storage'

/** How often each food was given on its last day; only of those that have a daily limit. */
export const purchaseLimit = storedRecord('purchaseLimit', {
  owner: 'account',
  ...wholeRecord(mapOf(perDay(group({ date: lastDay, count }), 'date', 'count'))),
})

const critical = group({ isCrit: flag, multiplier: count, expGained: count, baseExp: count, timestamp: count, foodName: text })

export type CriticalMeal = ValueOf<typeof critical>

/** The last critical meal, for the check-in page, which celebrates it and takes it away. */
export const pendingCritAnimation = storedRecord('pendingCritAnimation', {
  owner: 'account',
  replaceable: true,
  read: (stored): CriticalMeal | undefined => (isRecord(stored) ? critical.read(stored) : undefined),
})
