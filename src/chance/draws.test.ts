/*
 * The clock and the random source are fixed wherever exact results are expected; the count of
 * coins is checked with those of the device.
 */
import { describe, expect, test } from 'vitest'
import { drawSeededCoinFaces, getSignInNumber } from './draws'

describe('coins and the number of the day', () => {
  // Below 0.5, so each coin shows its back until it is turned.
  const backs = () => 0.1

  test('check-ins turn every other coin over, a seed without any turns none', () => {
    expect(drawSeededCoinFaces('000', 3, { now: 1, random: backs })).toEqual([true, true, true])
    // The hash of "1" is even, so the clock alone tells where the turning starts.
    expect(drawSeededCoinFaces('1', 4, { now: 1, random: backs })).toEqual([false, true, false, true])
    expect(drawSeededCoinFaces('1', 4, { now: 2, random: backs })).toEqual([true, false, true, false])
  })

  test.each([0, -2, 2.5, undefined])('there are three coins for a count of %o', (count) => {
    expect(drawSeededCoinFaces('', count)).toHaveLength(3)
  })

  test('the number of the day is 1 to 8', () => {
    // Each index from 0 to 7 is drawn twice, and 999 moves it on by 7 with a wrap: 0 gives 8, 1
    // gives 1.
    const numbers = Array.from({ length: 16 }, (_, i) => getSignInNumber({ now: 999, random: () => i / 16 }))
    expect([...new Set(numbers)].sort()).toEqual([1, 2, 3, 4, 5, 6, 7, 8])
  })
})
