/*
 * Covers the seed as plain text, one digit a day, with today passed in so that no clock is needed.
 */
import { describe, expect, test } from 'vitest'
import { fillTimeline, hashString, mergeSeedKeepCheckIns, recordDailySeed } from './userSeed'

describe('the user seed', () => {
  test('hashes as djb2', () => {
    expect(['', '0', 'abc'].map(hashString)).toEqual([5381, 177621, 193485963])
  })

  // February 2024 has 29 days, so 27 February to 1 March is day 3, the fourth digit. With the
  // clock set back, day 1 of "123" is replaced and the later digit stays. Where the day is
  // unknown, the number is appended.
  test.each([
    ['a new day', '1', '2024-02-27', '1000', '1007'],
    ['the first day', undefined, '2024-03-01', '0', '7'],
    ['a clock set back', '123', '2024-02-29', '123', '173'],
    ['no register date', '10', null, '10', '107'],
    ['a register date to come', '10', '2024-03-02', '10', '107'],
  ])('is filled and gets its number on %s', (_, seed, registerDate, filled, recorded) => {
    expect(fillTimeline(seed, registerDate, '2024-03-01')).toBe(filled)
    expect(recordDailySeed(seed, registerDate, '2024-03-01', 7)).toBe(recorded)
  })

  test.each([0, 9, 2.5, '3'])('refuses %o as a number of the day', (digit) => {
    expect(() => recordDailySeed('', null, '2024-03-01', digit as number)).toThrow(new RangeError('Invalid daily seed'))
  })

  // Day by day, "030" and "120" give 1, 3 and 0: the local 3 wins over the 2.
  test.each([
    ['030', '120', '130'],
    ['', '12', '12'],
    ['120', '', '120'],
    [null, 7, ''],
  ])('merges %o and %o', (local, other, merged) => {
    expect(mergeSeedKeepCheckIns(local, other)).toBe(merged)
  })
})
