/*
 * Runs stored records against a fake store: reading, changing, forgetting, leaving damaged text
 * alone, and taking back changes that were made together. The three records are declared once for
 * all tests, so the copies they keep in memory outlive a test, while the storage under them is
 * replaced before each one. Tests therefore look at both sides, at what a record answers and at
 * the raw text in `localStorage`.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { computed } from 'vue'
import { refuseToStore, useFakeStorage, writeElsewhere } from '@/platform/fakeStorage'
import { on } from './eventBus'
import { changeTogether, recordsOf, registerRecords, storedRecord } from './records'
import { undoUnfinished } from './undoLog'

/**
 * The default turns "nothing stored" into an empty list; anything else that is no list throws,
 * which makes the record unreadable.
 */
function listOf(stored: unknown = []): readonly number[] {
  if (!Array.isArray(stored)) throw new TypeError('No list.')
  return stored
}
/**
 * A spy, so that a test can count how often stored data is really interpreted.
 */
const readNumbers = vi.fn(listOf)
const numbers = storedRecord('numbers', { owner: 'account', read: readNumbers })
const names = storedRecord('names', { owner: 'device', read: (stored: unknown = {}) => stored as Record<string, string> })
const choice = storedRecord('choice', { owner: 'device', replaceable: true, read: (stored) => (typeof stored === 'string' ? stored : undefined) })

beforeEach(() => {
  useFakeStorage()
  vi.spyOn(console, 'error').mockImplementation(() => {})
})

test('whatever shows a record follows it, also when another tab writes', () => {
  const sum = computed(() => numbers.get().reduce((a, b) => a + b, 0))
  expect([sum.value, numbers.state()]).toEqual([0, 'missing'])
  expect(numbers.change((now) => [...now, 4])).toBe(true)
  expect([sum.value, numbers.state(), localStorage.getItem('numbers')]).toEqual([4, 'found', '[4]'])
  // `get` answers from the copy in memory, so the sum can follow only because the record is told
  // of the foreign write and looks again.
  writeElsewhere('numbers', [4, 5])
  expect(sum.value).toBe(9)
  expect(numbers.forget()).toBe(true)
  expect([sum.value, numbers.state(), localStorage.getItem('numbers')]).toEqual([0, 'missing', null])
})

test('a change begins with what is stored now, though nobody has told of it yet', () => {
  numbers.change(() => [1])
  // Written past the record, so nobody is told; `change` must look into the store before it runs
  // its step.
  localStorage.setItem('numbers', '[1,2]')
  expect(numbers.change((now) => [...now, 3])).toBe(true)
  expect(numbers.get()).toEqual([1, 2, 3])

  localStorage.setItem('numbers', '[7]')
  // The same value back means nothing to write, hence false, but the look before it has already
  // taken in the 7.
  expect(numbers.change((now) => now)).toBe(false)
  expect(numbers.get()).toEqual([7])
})

test('a text is parsed once', () => {
  readNumbers.mockClear()
  useFakeStorage({ numbers: '[1]' })
  numbers.get()
  writeElsewhere('numbers', [1])
  numbers.change((now) => [...now, 2])
  numbers.get()
  // The one read is that of `[1]`. The same text written elsewhere is not interpreted again, and
  // `change` keeps the value it wrote instead of reading it back.
  expect(readNumbers).toHaveBeenCalledTimes(1)
})

// The first text is sound JSON that `listOf` rejects, the second is no JSON at all; both show the
// empty list as a fallback.
test.each(['{"a":1}', '[1,'])('%s can not be read, and is never written over', (text) => {
  useFakeStorage({ numbers: text })
  expect([numbers.get(), numbers.state()]).toEqual([[], 'unreadable'])
  expect(numbers.change(() => [1])).toBe(false)
  expect(localStorage.getItem('numbers')).toBe(text)
})

test('a damaged choice gives way to a new one, and an empty one is none', () => {
  useFakeStorage({ choice: 'broken' })
  // Unlike `numbers`, this record is `replaceable`, so a text that can't be read doesn't stop the
  // change.
  expect(choice.change(() => 'new')).toBe(true)
  expect(choice.get()).toBe('new')
  for (const nothing of ['', null]) {
    writeElsewhere('choice', nothing)
    expect([choice.get(), choice.state()]).toEqual([undefined, 'missing'])
  }
})

test('of changes that belong together the first goes back when the second fails, and nobody hears of it', () => {
  numbers.change(() => [1])
  const told: string[] = []
  const stop = on('record:changed', ({ key }) => told.push(key))
  // `numbers` comes first, so that something has been written already when `names` is refused.
  const both = () => changeTogether(() => numbers.change((now) => [...now, 2]), () => names.change((now) => ({ ...now, a: 'b' })))
  refuseToStore('names')
  expect(both()).toBe(false)
  expect([numbers.get(), localStorage.getItem('numbers'), told]).toEqual([[1], '[1]', []])

  // Lifts the refusal, so the same pair now succeeds and both are told of, in the order of the
  // changes.
  vi.restoreAllMocks()
  expect(both()).toBe(true)
  expect([numbers.get(), names.get(), told]).toEqual([[1, 2], { a: 'b' }, ['numbers', 'names']])

  // An error passes through to the caller, but only after the removed list has been put back.
  expect(() => changeTogether(() => numbers.forget(), () => { throw new Error('bug') })).toThrow('bug')
  expect(numbers.get()).toEqual([1, 2])
  stop()
})

test('of changes that belong together none holds when the app is closed in their midst', () => {
  numbers.change(() => [1])
  let closed = {}
  changeTogether(
    () => numbers.change((now) => [...now, 2]),
    () => names.change(() => ({ a: 'b' })),
    () => Boolean((closed = { ...localStorage })),
  )
  // A finished group leaves no undo note behind; only the copy still has one.
  expect(localStorage.getItem('velmora_undo')).toBeNull()
  useFakeStorage(closed)
  expect(names.get()).toEqual({ a: 'b' })
  undoUnfinished()
  // `numbers` has its old text again, and `names`, which wasn't stored before, is gone along with
  // the note.
  expect({ ...localStorage }).toEqual({ numbers: '[1]' })
})

test('they go back also where what is noted for it has taken the last room', () => {
  const store = useFakeStorage({ numbers: '[1,2,3,4,5,6,7,8]' })
  // Taken before the spy is set, so that the mock can still store what fits.
  const { setItem } = store
  const texts = () => Object.values({ ...store }).join('')
  vi.spyOn(Object.getPrototypeOf(store), 'setItem').mockImplementation((key, text) => {
    // Room for 48 characters over all values, keys not counted; a text that is replaced frees its
    // own length. The names alone take more than 108, so their change must fail.
    if (texts().length - (store[key as string]?.length ?? 0) + String(text).length > 48) throw new Error('full')
    setItem(key as string, text as string)
  })
  expect(changeTogether(() => numbers.change(() => [1]), () => names.change(() => ({ a: 'a long name '.repeat(9) })))).toBe(false)
  expect({ ...store }).toEqual({ numbers: '[1,2,3,4,5,6,7,8]' })
  vi.restoreAllMocks()
})

test('the records of an account are found though their rooms were never opened', async () => {
  registerRecords(async () => storedRecord('late', { owner: 'account', read: String }))
  // `names` and `choice` belong to the device and are left out; `late` is declared only when
  // `recordsOf` runs the loader.
  expect((await recordsOf('account')).map(({ key }) => key)).toEqual(['numbers', 'late'])
})
