/*
 * Checks the handing over of values between pages, including a store that refuses, and the lookup
 * of own entries in a table.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { useFakeStorage } from '@/platform/fakeStorage'
import { entryOf, getStorage, setStorage, takeStorage } from './storage'

beforeEach(() => {
  useFakeStorage()
  vi.spyOn(console, 'error').mockImplementation(() => {})
})
afterEach(() => void vi.restoreAllMocks())

/** The store refuses so often. */
function refuse(times: number) {
  const { setItem } = localStorage
  vi.spyOn(Object.getPrototypeOf(localStorage), 'setItem').mockImplementation((key, value) => {
    // Counts down with each write, so the first `times` writes fail and later ones go through.
    if (times-- > 0) throw new Error('busy')
    setItem(key as string, value as string)
  })
}

// `setStorage` tries three times: two refusals still leave one try, three leave the value in
// memory only.
test.each([
  ['a store that takes it at the third try', 2, true],
  ['a full one, until the app is closed', 3, false],
])('what a page hands over reaches the next one once, by %s', (_, refusals, isStored) => {
  refuse(refusals)
  expect(setStorage('cast', { lines: [7, undefined] })).toBe(isStored)
  expect(localStorage.getItem('cast') !== null).toBe(isStored)
  // Reading leaves the value, taking removes it. `undefined` comes back as null either way, since
  // the value kept in memory goes through JSON too.
  expect([getStorage('cast'), takeStorage('cast'), takeStorage('cast')]).toEqual([{ lines: [7, null] }, { lines: [7, null] }, null])
})

test('nothing, an empty text and what is damaged are no value', () => {
  useFakeStorage({ empty: '""', damaged: '{"lines":', none: 'null', zero: '0' })
  // 0 is falsy but a real value, so it must come through.
  expect(['missing', 'empty', 'damaged', 'none', 'zero'].map(getStorage)).toEqual([null, null, null, null, 0])
})

test('a table has the entries that it was given, and no others', () => {
  const table = { a: 1 }
  // `toString` is inherited by every plain object, and only own entries count.
  expect([entryOf(table, 'a'), entryOf(table, 'b'), entryOf(table, 'toString'), entryOf(table, undefined as never)]).toEqual([1, undefined, undefined, undefined])
})
