/*
 * Checks how a count of check-in days turns into a level, a name and a progress in per cent,
 * chiefly around the days where one realm gives way to the next. Progress is compared as text with
 * one decimal, so small rounding errors do not matter.
 */
import { expect, test } from 'vitest'
import { init } from '@/core/i18n'
import { calculateLevel, countCheckInDays, getRealmByCheckInDays, getRealmName, getRealmStage } from './realms'

// 20 days lie 13 into the 29 between day 7 and day 36, which gives 44.8.
test.each([
  { days: 0, level: 1, next: 2, progress: '0.0' },
  { days: 20, level: 2, next: 3, progress: '44.8' },
  { days: 36, level: 3, next: 4, progress: '0.0' },
  { days: 998, level: 12, next: 13, progress: '99.6' },
  { days: 1200, level: 13, next: undefined, progress: '100.0' },
])('$days days of check-in make level $level', ({ days, level, next, progress }) => {
  const reached = calculateLevel(days)
  expect([reached.current.level, reached.next?.level, reached.progress.toFixed(1)]).toEqual([level, next, progress])
})

// From day 999 the way is 100 days long: 1049 gives 50.0, while 5000 is held at 99.9, where
// calculateLevel gives 100.
test.each([
  { days: 0, progress: '0.0', next: [2, 7] },
  { days: 998, progress: '99.6', next: [13, 999] },
  { days: 999, progress: '0.0', next: [14, Infinity] },
  { days: 1049, progress: '50.0', next: [14, Infinity] },
  { days: 5000, progress: '99.9', next: [14, Infinity] },
])('after $days days the pets have come $progress per cent of the way to the next realm', ({ days, progress, next }) => {
  const reached = getRealmByCheckInDays(days)
  expect([reached.current.progress.toFixed(1), reached.next.level, reached.next.days]).toEqual([progress, ...next])
})

test('a realm has a name and a stage; of one that only another version knows its number is left', async () => {
  await init('zh-CN')
  expect([1, 13, 14].map((level) => [getRealmName(level), getRealmStage(level)])).toEqual([['筑基小童', '炼精化气'], ['圣', '真'], ['LV14', '']])
})

test('days without a check-in stand as 0 in the seed', () => {
  expect(['', '0000', '0308'].map(countCheckInDays)).toEqual([0, 0, 2])
})
