import { expect, test } from 'vitest'
import { VISIBLE_ACHIEVEMENTS } from './achievements/achievementTable'
import { calculateCheckInQiYun, calculateContinuousReward, calculateTotalReward } from './checkIn/checkInRewards'
import { getRealmByCheckInDays, getRealmCritBonus } from './checkIn/realms'
import { getLevelUpNeed, MAX_LEVEL } from './feeding/levels'

const sum = (amounts: readonly number[]) => amounts.reduce((total, amount) => total + amount, 0)
const levels = Array.from({ length: MAX_LEVEL - 1 }, (_, place) => place + 1)

/** What players rely on. Whoever changes a number here changes what their days are worth. */
test.each<[string, unknown, unknown]>([
  ['a day of a streak', [1, 2, 3, 7, 14, 30, 60, 100, 200, 365].map(calculateContinuousReward), [1, 1, 2, 4, 7, 12, 20, 32, 50, 75]],
  ['a day after so many in all', [29, 30, 99, 100, 364, 365].map(calculateTotalReward), [0, 2, 2, 5, 5, 10]],
  ['the best of all days', calculateCheckInQiYun(8, 365, 365, true, VISIBLE_ACHIEVEMENTS.map(({ id }) => id)).sum, 127],
  ['a pet from its first to its last level', sum(levels.map(getLevelUpNeed)), 7020],
  ['realms', [6, 7, 36, 49, 72, 81, 99, 108, 144, 216, 360, 720, 998, 999].map((days) => getRealmByCheckInDays(days).current.level), [1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12, 12, 13]],
  ['the way to the next realm', [0, 7, 1050, 2000].map((days) => getRealmByCheckInDays(days).current.progress), [0, 0, 51, 99.9]],
  ['luck of a realm', [6, 7, 35, 36, 49, 72, 99, 100].map(getRealmCritBonus), [0, 1, 1, 2, 4, 6, 6, 10]],
])('%s', (_what, found, expected) => {
  expect(found).toEqual(expected)
})
