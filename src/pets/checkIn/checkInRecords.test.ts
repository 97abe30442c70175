import { expect, test } from 'vitest'
import { useFakeStorage } from '@/platform/fakeStorage'
import { checkInData, todayRandomNum } from './checkInRecords'

const joined = { lastDate: '2024-03-06', lastMonth: '2024-03', continuousDays: 1, totalDays: 3 }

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
  expect(todayRandomNum.recount!(3)).toBe(5)
})
