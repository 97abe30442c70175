/*
 * Runs the stored seed and register date on a fake storage and a fake clock, through first start,
 * later days, refused dates, unreadable values and the merge of two devices.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { useFakeStorage } from '@/platform/fakeStorage'
import { ensureRegisterDate, getRegisterDate, getUserSeed, setRegisterDate, userSeed } from './userSeedRecords'

beforeEach(() => {
  vi.useFakeTimers({ now: new Date(2024, 2, 1, 9) })
})
afterEach(() => {
  vi.useRealTimers()
  vi.restoreAllMocks()
})

test('the seed grows by a digit a day and keeps each check-in', () => {
  const store = useFakeStorage()
  ensureRegisterDate()
  expect(getUserSeed()).toBe('0')
  userSeed.change(() => '4')
  vi.setSystemTime(new Date(2024, 2, 4, 9))
  ensureRegisterDate()
  // Day 3 after the register date needs four digits. Asking for the seed also stores the filled
  // one, which the next check relies on.
  expect(getUserSeed()).toBe('4000')
  expect(store).toEqual({ userSeed: '"4000"', registerDate: '"2024-03-01"' })
})

test('nothing empties the register date', () => {
  useFakeStorage({ registerDate: '"2024-02-01"' })
  for (const date of ['', null, undefined, 'yesterday']) expect(setRegisterDate(date)).toBe(false)
  expect(getRegisterDate()).toBe('2024-02-01')
  setRegisterDate('2024-01-31')
  expect(getRegisterDate()).toBe('2024-01-31')
})

test('what can not be read is not written over', () => {
  vi.spyOn(console, 'error').mockImplementation(() => {})
  // Both values are JSON cut off before the closing quote.
  const broken = { userSeed: '"12', registerDate: '"2024' }
  const store = useFakeStorage(broken)
  ensureRegisterDate()
  expect(getUserSeed()).toBe('')
  expect(store).toEqual(broken)
})

test('two phones that began on different days keep each check-in on its day', () => {
  const merge = (mine: [string, string], theirs: [string, string]) => {
    // Plays the other records of one copy: the merge asks it for the register date to learn on
    // which day the seed begins.
    const copyOf = ([date, seed]: [string, string]) => (record: { key: string }) => (record.key === 'userSeed' ? seed : date) as never
    return userSeed.merge!(mine[1], theirs[1], undefined, { mine: copyOf(mine), theirs: copyOf(theirs) })
  }
  // The later phone began two days after the other, so its "2" becomes "002" before the digits are
  // joined.
  expect(merge(['2024-02-28', '2'], ['2024-03-01', '2'])).toBe('202')
  expect(merge(['2024-03-01', '2'], ['2024-02-28', '50'])).toBe('502')
})
