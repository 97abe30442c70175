import { describe, expect, test } from 'vitest'
import { OMENS } from './omens'
import {
  drawSeededCoinFaces,
  drawWaiying,
  fillTimeline,
  getSignInNumber,
  hashString,
  mergeSeedKeepCheckIns,
  recordDailySeed,
  seedToOffset,
  waiyingLibrary,
} from './waiying'

describe('omens', () => {
  test('there are 686, each its own, and then none up to 999', () => {
    const lengths = [2, 3, 4, 5, 6].map((length) => OMENS.filter((omen) => omen.length === length).length)
    expect(lengths).toEqual([35, 75, 558, 13, 5])
    expect(new Set(OMENS).size).toBe(686)
    expect(waiyingLibrary).toEqual([...OMENS, ...Array(313).fill('无外应')])
  })

  test('none has changed its place: readings and translations find them by it', () => {
    const places = { 0: '东来青衣', 80: '梁上悬篮', 92: '青衫', 227: '一盏灯', 311: '铜锣响', 360: '闻人笑语', 436: '笔落地', 476: '电话响' }
    const more = { 491: '红日初升', 511: '梅初绽', 531: '喜鹊登枝', 551: '门自开', 586: '列车进站', 606: '收款已到账', 641: '喜鹊报喜' }
    const last = { 661: '乌鸦绕屋', 671: '异香扑鼻', 678: '眼皮跳', 685: '心如止水' }
    for (const [index, omen] of Object.entries({ ...places, ...more, ...last })) expect(waiyingLibrary[Number(index)]).toBe(omen)
  })

  test('a draw turns with the clock and the seed', () => {
    const chance = { now: 5_998, random: () => 0.5 }
    expect(drawWaiying('', chance)).toMatchObject({ randomValue: 498, seedOffset: 0, index: 498, waiying: waiyingLibrary[498] })
    expect(drawWaiying('0', chance)).toMatchObject({ randomValue: 498, seedOffset: 798, index: 297, secondRandom: 297, userSeed: '0' })
  })
})

describe('the user seed', () => {
  test('hashes as djb2', () => {
    expect(['', '0', 'abc'].map(hashString)).toEqual([5381, 177621, 193485963])
    expect(['', '0'].map(seedToOffset)).toEqual([0, 798])
  })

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

  test.each([
    ['030', '120', '130'],
    ['', '12', '12'],
    ['120', '', '120'],
    [null, 7, ''],
  ])('merges %o and %o', (local, other, merged) => {
    expect(mergeSeedKeepCheckIns(local, other)).toBe(merged)
  })
})

describe('coins and the number of the day', () => {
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
    const numbers = Array.from({ length: 16 }, (_, i) => getSignInNumber({ now: 999, random: () => i / 16 }))
    expect([...new Set(numbers)].sort()).toEqual([1, 2, 3, 4, 5, 6, 7, 8])
  })
})
