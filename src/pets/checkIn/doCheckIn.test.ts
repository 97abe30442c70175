/*
 * Tests doCheckIn against a clock that stands still and fresh fake storage: what a day earns, how
 * missed days affect the streak, and when a day is refused. checkInOn sets the date and checks in,
 * so a list of day numbers describes a whole history.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { refuseToStore, useFakeStorage } from '@/platform/fakeStorage'
import { unlockedAchievements } from '../achievements/achievementRecords'
import { mascotData } from '../pet/petRecords'
import { checkInData } from './checkInRecords'
import { findDailyBonuses } from './checkInRewards'
import { doCheckIn } from './doCheckIn'

beforeEach(() => {
  vi.useFakeTimers()
  vi.spyOn(console, 'error').mockImplementation(() => {})
  useFakeStorage()
})
afterEach(() => {
  vi.useRealTimers()
  vi.restoreAllMocks()
})

/** Days count from 1 January 2024; February begins with day 32. */
function checkInOn(day: number, base = 1) {
  // 2024 is a leap year, so day 365 is 30 December.
  vi.setSystemTime(new Date(2024, 0, day, 9))
  return doCheckIn(base)
}

// For 7 days the drawn numbers 5, 4, 5, 4, 5, 4, 5 make 32. The base of 1 a day adds 7, the
// milestone of 3 days adds 1 on five days, and that of 7 days adds 2 once: 46.
test.each([
  { days: 7, earned: 46 },
  { days: 30, earned: 299 },
  { days: 100, earned: 1937 },
  { days: 365, earned: 15_953 },
])('whoever checks in $days days in a row has earned $earned', ({ days, earned }) => {
  for (let day = 1; day <= days; day++) checkInOn(day, 4 + (day % 2))
  // Comparing with Date.now() works because the fake clock doesn't move by itself.
  expect(mascotData.get().qiYun).toEqual({ balance: earned, checkInTotal: earned, totalEarned: earned, updatedAt: Date.now() })
  expect(checkInData.get()).toMatchObject({ continuousDays: days, totalDays: days })
})

// The streak counts check-ins, not calendar days: 1, 2 and 4 make 3. In the fourth case day 31
// uses January's grace and day 33 February's, so all 5 hold together.
test.each([
  { what: 'one missed day is forgiven', days: [1, 2, 4], streak: 3, missedDays: 1, graceUsed: true },
  { what: 'another one in the same month is not', days: [1, 3, 4, 6], streak: 1, missedDays: 1, graceUsed: false },
  { what: 'two in a row are not', days: [1, 2, 5], streak: 1, missedDays: 2, graceUsed: false },
  { what: 'a new month has its own, though its first check-in needed that of the old one', days: [28, 29, 30, 32, 34], streak: 5, missedDays: 1, graceUsed: true },
  { what: 'the old month has spent it', days: [26, 28, 30, 32], streak: 1, missedDays: 1, graceUsed: false },
])('missed days: $what', ({ days, streak, missedDays, graceUsed }) => {
  const last = days.map((day) => checkInOn(day)).at(-1)
  // The welcome-back 5 is paid after a gap whether or not grace saved the streak.
  expect(last).toMatchObject({ continuousDays: streak, totalDays: days.length, missedInfo: { missed: true, missedDays, graceUsed }, rewards: { return: 5 } })
})

test('a check-in that began before midnight counts for the day on which it began', () => {
  checkInOn(1)
  // Two seconds into 3 January, while the check-in below still names the 2nd.
  vi.setSystemTime(new Date(2024, 0, 3, 0, 0, 2))
  expect(doCheckIn(3, '2024-01-02')).toMatchObject({ success: true, continuousDays: 2 })
  expect(checkInData.get()).toMatchObject({ lastDate: '2024-01-02', lastMonth: '2024-01' })
  // The 3rd is still free, since the late check-in was stored under the 2nd.
  expect(doCheckIn(3)).toMatchObject({ success: true, continuousDays: 3 })
})

test('achievements add to the day', () => {
  // 'toString' is a name that every plain object inherits, so a careless lookup would find
  // something for it. Like first_feed, it must add nothing.
  unlockedAchievements.change(() => ['mascot_partner', 'five_saints', 'first_feed', 'toString'])
  expect(checkInOn(1, 8)).toMatchObject({ rewards: { base: 8, continuous: 1, total: 0, return: 0, achievement: 11, sum: 20 } })
})

test('an achievement that comes after the check-in is none of the day that it lists', () => {
  const reached = ['first_feed', 'mascot_partner', 'mascot_collector', 'five_saints']
  // first_feed pays nothing daily and drops out. The others add up to 1, 3 and 13, and each is
  // listed only once the sum covers it and those before it.
  expect([0, 1, 3, 13].map((sum) => findDailyBonuses(reached, sum).map(({ bonus }) => bonus))).toEqual([[], [1], [1, 2], [1, 2, 10]])
})

function expectNothingDone(result: object, before: object) {
  expect(result).toMatchObject({ success: false, error: expect.any(String) })
  expect({ ...localStorage }).toEqual(before)
}

test('a day counts once, and one that the clock cannot tell never', () => {
  checkInOn(2)
  const before = { ...localStorage }
  expectNothingDone(checkInOn(2), before)
  // Going back to day 1 after day 2 is refused as well, though day 1 itself was never used.
  expectNothingDone(checkInOn(1), before)
  // Empty storage again, so that no earlier check-in can be the reason for the refusal.
  useFakeStorage()
  vi.setSystemTime(NaN)
  expectNothingDone(doCheckIn(1), {})
})

test('without room for the reward the day is not done either', () => {
  checkInOn(1)
  const before = { ...localStorage }
  // Only the wallet's record fails here. The check-in record must stay as it was too, or the day
  // would be used up without its reward.
  refuseToStore('mascotData')
  expectNothingDone(checkInOn(2), before)
})
