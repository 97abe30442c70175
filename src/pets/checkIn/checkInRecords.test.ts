/*
 * Tests how the check-in records are counted anew from the seed, where each digit stands for one
 * day since registration and 0 for a day without a check-in.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { useFakeStorage } from '@/platform/fakeStorage'
import { checkInData, todayRandomNum } from './checkInRecords'

afterEach(() => void vi.useRealTimers())

const joined = { lastDate: '2024-03-06', lastMonth: '2024-03', continuousDays: 1, totalDays: 3 }

// In 385102 the fifth day is missing, but the month's grace bridges it: 5 check-ins, streak 5. In
// 000002 there is only one, so the stored 9 and 20 stay.
test.each([
  { what: 'days that came late join the streak', seed: '385102', stored: joined, now: { continuousDays: 5, totalDays: 5, monthlyGraceUsed: true } },
  { what: 'a check-in that only the seed tells', seed: '3851', stored: { ...joined, lastDate: '2024-03-01' }, now: { lastDate: '2024-03-04', continuousDays: 4, totalDays: 4 } },
  { what: 'a seed that lacks days takes none away', seed: '000002', stored: { ...joined, continuousDays: 9, totalDays: 20 }, now: { continuousDays: 9, totalDays: 20 } },
])('after two devices are joined the check-ins are counted anew: $what', ({ seed, stored, now }) => {
  useFakeStorage({ userSeed: JSON.stringify(seed), registerDate: '"2024-03-01"' })
  expect(checkInData.recount!(checkInData.read(stored))).toMatchObject(now)
})

test('the number of the last check-in is the last one in the seed', () => {
  useFakeStorage({ userSeed: '"30850"' })
  // The final 0 is skipped, so 5 replaces the stored 3.
  expect(todayRandomNum.recount!(3)).toBe(5)
})

test('days that are still to come, as a wrong clock has brought them, count for nothing', () => {
  // 3 March, as months count from 0. Three days have begun since 1 March, so only 385 is left of
  // 38512.
  vi.useFakeTimers({ now: new Date(2024, 2, 3, 9) })
  useFakeStorage({ userSeed: '"38512"', registerDate: '"2024-03-01"' })
  expect(checkInData.recount!(checkInData.read({}))).toMatchObject({ lastDate: '2024-03-03', continuousDays: 3, totalDays: 3 })
  expect(todayRandomNum.recount!(0)).toBe(5)
})
