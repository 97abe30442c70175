import { expect, test } from 'vitest'
import { calculateLevel, countCheckInDays } from './realms'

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

test('days without a check-in stand as 0 in the seed', () => {
  expect(['', '0000', '0308'].map(countCheckInDays)).toEqual([0, 0, 2])
})
