/*
 * Feeds a pet through feedMascot with chosen random numbers and checks both what it returns and
 * what is stored afterwards: level, experience, purse, counters and daily limits. The last test
 * takes the chance and the multiplier on their own. Random numbers are handed in because a
 * critical meal uses up three of them and a plain one only the first, so their order decides the
 * outcome.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { useFakeStorage } from '@/platform/fakeStorage'
import { mascotData, mascotStats, newPet } from '../pet/petRecords'
import { earn } from '../wallet/wallet'
import { feedMascot } from './feedMascot'
import { drawMultiplier, getCritRate } from './foods'
import { partOfLevel } from './levels'

// Daily limits compare dates, so the clock stands still until a test moves it.
beforeEach(() => {
  vi.useFakeTimers({ now: new Date(2024, 2, 1, 9) })
  useFakeStorage()
})
afterEach(() => {
  vi.useRealTimers()
})

/** Random numbers from 0 to below 1, one after the other. */
const drawn = (...numbers: number[]) => () => numbers.shift()!
/**
 * Above the highest possible chance of 0.25, so the meal is plain whatever the realm, row or food.
 */
const noCrit = () => 0.99

/** Tuan at a level, with its experience there. */
function begin(level: number, qiYun: number, balance = 1000) {
  // Adds to the purse that is there; the balance is exact only because each test calls this once,
  // at its start.
  mascotData.change((now) => earn({ ...now, mascots: { tuan: newPet({ level, qiYun }) } }, balance))
}

test.each([
  { what: 'a level with something left', at: [1, 18], food: 'dew', random: noCrit, to: [2, 3], ups: ['灵芽'], needForNext: 40 },
  { what: 'several levels at once', at: [1, 0], food: 'liquid', random: drawn(0, 0.9, 0.98), to: [4, 109], ups: ['灵芽', '灵苗', '灵株'], needForNext: 110 },
  { what: 'the last level', at: [14, 1495], food: 'essence', random: noCrit, to: [15, 7], ups: ['圣灵'], needForNext: 0 },
  { what: 'no level', at: [14, 1199], food: 'essence', random: noCrit, to: [14, 1211], ups: [], needForNext: 1500 },
])('a meal can bring $what', ({ at, food, random, to, ups, needForNext }) => {
  begin(at[0]!, at[1]!)
  const fed = feedMascot('tuan', food, random)
  expect(fed).toMatchObject({ success: true, currentLevel: to[0], currentExp: to[1], needForNext, isMaxLevel: needForNext === 0 })
  // A refusal has no levelUps; the check narrows the type and makes such a result fail as false.
  expect('levelUps' in fed && fed.levelUps.map(({ title }) => title)).toEqual(ups)
  expect(mascotData.get().mascots.tuan).toMatchObject({ level: to[0], qiYun: to[1] })
})

test.each([
  { level: 1, qiYun: 5, part: 0.25 },
  { level: 15, qiYun: 42, part: 1 },
])('at level $level with $qiYun a pet has come $part of its way', ({ part, ...pet }) => {
  expect(partOfLevel(pet)).toBe(part)
})

test('a pet pays and counts its meals, and the luck of a row ends with the first plain one', () => {
  begin(1, 0, 100)
  feedMascot('tuan', 'dew', drawn(0.04, 0.1, 0.5))
  // 0.054 is critical only because the first meal raised the chance from 0.05 to 0.055.
  feedMascot('tuan', 'dew', drawn(0.054, 0.1, 0.5))
  expect(mascotStats.get()).toEqual({ feedCount: 2, totalCrits: 2, consecutiveFeedCount: 2, totalClicks: 0 })
  feedMascot('tuan', 'dew', noCrit)
  expect(mascotStats.get()).toMatchObject({ feedCount: 3, totalCrits: 2, consecutiveFeedCount: 0 })
  // Three dews at 3 each leave 91; paying does not touch what was earned in total.
  expect(mascotData.get().qiYun).toMatchObject({ balance: 91, totalEarned: 100 })
})

test('some food is served a few times a day', () => {
  begin(1, 0)
  const serve = (food: string) => feedMascot('tuan', food, noCrit).success
  expect([1, 2, 3, 4].map(() => serve('pill'))).toEqual([true, true, true, false])
  // Each food has its own count, so the used-up pill does not stop the liquid, and dew has no
  // limit.
  expect([serve('liquid'), serve('liquid'), serve('dew')]).toEqual([true, false, true])
  vi.setSystemTime(new Date(2024, 2, 2, 9))
  expect(serve('pill')).toBe(true)
})

test.each([
  { food: 'cake', level: 1, balance: 100 },
  { food: 'dew', level: 15, balance: 100 },
  { food: 'dew', level: 1, balance: 2 },
])('no $food at level $level with $balance, and nothing is written', ({ food, level, balance }) => {
  begin(level, 0, balance)
  // A copy, since localStorage itself would change along with any write.
  const before = { ...localStorage }
  expect(feedMascot('tuan', food)).toMatchObject({ success: false })
  expect({ ...localStorage }).toEqual(before)
})

test('the chance of a critical meal grows up to a quarter, and its worth stays below three', () => {
  expect([getCritRate(0, 0), getCritRate(0, 15), getCritRate(0, 40), getCritRate(4, 2, 0.02), getCritRate(10, 15, 0.05)].map((rate) => rate.toFixed(3))).toEqual(['0.050', '0.125', '0.125', '0.120', '0.250'])
  // 0.2 makes the meal critical and the closing 0 picks the lowest value of the band, which shows
  // where each band begins.
  const multipliers = [0.499, 0.5, 0.799, 0.8, 0.999].map((band) => drawMultiplier(0.25, drawn(0.2, band, 0)))
  expect(multipliers).toEqual([1.5, 2, 2, 2.5, 2.5])
  // One number is enough: a draw equal to the chance is plain, and nothing more is drawn.
  expect(drawMultiplier(0.25, drawn(0.25))).toBe(1)
})
