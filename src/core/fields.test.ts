/*
 * Checks how the kinds of field join two devices' copies and how they read whatever is stored. One
 * table runs its cases through merge, with both copies, the value last agreed on and the expected
 * result; a second test feeds read with values of the wrong kind. Both stop the clock, because
 * lastDay judges a day by the current time.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { count, flag, group, lastDay, mapOf, perDay, tally, text, texts, wholeRecord } from './fields'

afterEach(() => void vi.useRealTimers())

const game = group({ name: text, meals: count })
/**
 * `total` isn't named as a field of that day, so it merges as a plain count even when the days
 * differ: the later day brings its casts of 0, while the total stays at the higher 8.
 */
const today = perDay(group({ date: lastDay, casts: count, total: count }), 'date', 'casts')

/** Of whatever values. */
interface Joined {
  merge(mine: never, theirs: never, synced?: never): unknown
}

test.each<[string, Joined, unknown, unknown, unknown, unknown]>([
  ['a choice made here', text, 'mine', 'theirs', 'old', 'mine'],
  ['a choice made there', text, 'old', 'theirs', 'old', 'theirs'],
  ['a choice taken back here', text, '', 'old', 'old', ''],
  ['a choice on the only device that has one', text, '', 'theirs', undefined, 'theirs'],
  ['a count', count, 3, 5, 3, 5],
  ['what both have added', tally, 7, 9, 5, 11],
  ['what both have, and nobody knows since when', tally, 7, 9, undefined, 9],
  ['what was reached once', flag, false, true, false, true],
  ['the later day', lastDay, '2026-03-04', '2026-03-02', undefined, '2026-03-04'],
  ['a day that a wrong clock has brought', lastDay, '2026-03-04', '2027-01-01', undefined, '2026-03-04'],
  ['lists', texts, ['a', 'b'], ['c', 'a'], undefined, ['c', 'a', 'b']],
  ['counts by name', mapOf(count), { a: 1, b: 2 }, { b: 3, c: 4 }, undefined, { a: 1, b: 3, c: 4 }],
  ['what only other versions know, changed here', game, { name: '', meals: 1, x: [2] }, { name: '', meals: 1, x: [3] }, { x: [1] }, { name: '', meals: 1, x: [2] }],
  ['the same, changed there', game, { name: '', meals: 1, x: [1] }, { name: '', meals: 2, x: [3] }, { x: [1] }, { name: '', meals: 2, x: [3] }],
  ['the same, known here alone', game, { name: '', meals: 1, x: [1] }, { name: '', meals: 1 }, { x: [1] }, { name: '', meals: 1, x: [1] }],
  ['the same, known there alone', game, { name: '', meals: 1 }, { name: '', meals: 1, x: [3] }, undefined, { name: '', meals: 1, x: [3] }],
  ['two days', today, { date: '2026-03-04', casts: 1, total: 8 }, { date: '2026-03-05', casts: 0, total: 7 }, undefined, { date: '2026-03-05', casts: 0, total: 8 }],
  ['one day', today, { date: '2026-03-05', casts: 1, total: 8 }, { date: '2026-03-05', casts: 3, total: 7 }, undefined, { date: '2026-03-05', casts: 3, total: 8 }],
])('two copies become one: %s', (_what, field, mine, theirs, synced, merged) => {
  // With the clock at 5 March, days up to 6 March hold. 2027-01-01 counts as none, so the earlier
  // 2026-03-04 wins.
  vi.useFakeTimers({ now: new Date(2026, 2, 5, 9) })
  // Without `synced`, tally falls back to Infinity, so 7 and 9 give 9; with 5 known, 7 + 9 - 5
  // gives 11.
  expect(field.merge(mine as never, theirs as never, synced as never)).toEqual(merged)
})

test('whatever is stored becomes a value of its kind, and what is no record is never written over', () => {
  vi.useFakeTimers({ now: new Date(2026, 2, 5, 9) })
  expect(['3', -1, Infinity, 'x', null].map(count.read)).toEqual([3, 0, 0, 0, 0])
  expect(['2026-03-06', '2026-03-07', '5.3.2026', 7].map(lastDay.read)).toEqual(['2026-03-06', '', '', ''])
  expect(texts.read(['a', 1, 'a', 'b'])).toEqual(['a', 'b'])
  const whole = wholeRecord(game)
  // `x` is no known field, so it comes through as it was stored, while a missing `name` or `meals`
  // gets its empty value.
  expect([whole.read(undefined), whole.read({ meals: 2, x: 1 })]).toEqual([{ name: '', meals: 0 }, { name: '', meals: 2, x: 1 }])
  expect(() => whole.read('x')).toThrow()
})
