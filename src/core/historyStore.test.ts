/*
 * Runs the history store through its public functions over a fake storage that is set up before
 * each test. Readings are added, found, starred, changed, paged, deleted and cleared, and the
 * results are checked through the same functions or in the raw storage. The later tests make
 * storage refuse to write, to see what is given up for a new reading and that a failure is told to
 * the caller.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { useFakeStorage, writeElsewhere } from '@/platform/fakeStorage'
import { addToReadings } from './historyRecords'
import * as store from './historyStore'
import { getSettings, saveSettings } from './settings'

beforeEach(() => void useFakeStorage())

const cast = (question: string) => {
  const record = { question }
  expect(store.addHistoryRecord(record)).toBe(true)
  // The store writes the id into the object it was given, which is why the same object can be
  // returned as a full record.
  return record as unknown as store.HistoryRecord
}

test('a reading is found again, starred, changed and deleted', () => {
  const [first, second] = [cast('one'), cast('two')]
  expect(first.id).toMatch(/^div_\d+_[0-9a-z]{9}$/)
  expect(store.getHistory().list.map((record) => record.question)).toEqual(['two', 'one'])
  expect(store.toggleFavorite(first.id)).toEqual({ success: true, isFavorite: true })
  expect(store.updateHistoryRecord(first.id, { waiying: '鸟鸣' })).toBe(true)
  expect(store.getFavorites().list).toMatchObject([{ question: 'one', waiying: '鸟鸣' }])

  expect(store.deleteHistoryRecord(first.id)).toBe(true)
  // A second delete finds no live reading any more and says so with false.
  expect(store.deleteHistoryRecord(first.id)).toBe(false)
  expect(store.getHistoryById(first.id)).toBeNull()
  expect(store.getHistory()).toMatchObject({ total: 1, hasMore: false, list: [{ id: second.id }] })
  expect(store.getFavorites().total).toBe(0)
})

test('a reading keeps with what it began, for itself and for those after it; one from before says nothing new', () => {
  const old = cast('old')
  const [first, second] = ['one', 'two'].map((question) => {
    // An empty `begun` marks a reading that can keep its beginning. `old` lacks the field, so what
    // is kept for it below has no effect, and it doesn't turn up in the `before` of the others
    // either.
    const record = { question, begun: '' }
    store.addHistoryRecord(record)
    return record as unknown as store.HistoryRecord
  })
  store.keepBegun(first!.id, 'hunyin good 1 x')
  store.keepBegun(old.id, 'hunyin good 2 y')
  expect([store.begunOf(first!.id), store.begunOf(second!.id), store.begunOf(old.id)]).toEqual([
    { own: 'hunyin good 1 x', before: [] },
    { own: '', before: ['hunyin good 1 x'] },
    { own: '', before: [] },
  ])
  // Put right, it may begin with something else.
  store.askAnew(first!.id, { question: 'three' })
  expect(store.begunOf(first!.id).own).toBe('')
})

test('lists that cannot be read are left as they are', () => {
  // Three ways to be unreadable: JSON that is cut off, an object where a list belongs, and text
  // that is no JSON.
  const broken = { velmora_history: '[{"id":', velmora_favorites: '{"a":1}', velmora_settings: 'x' }
  const kept = useFakeStorage(broken)
  expect(store.addHistoryRecord({ question: 'new' })).toBe(false)
  expect(store.toggleFavorite('div_1')).toEqual({ success: false, isFavorite: false })
  expect(store.getFavorites().list).toEqual([])
  expect(getSettings().timeZone).toEqual({ mode: 'auto', tz: '' })
  expect(saveSettings({ timeZone: { mode: 'manual', tz: 'Asia/Tokyo' } })).toBe(false)
  // The raw strings must be unchanged: a failed read must not end in writing an empty list over
  // what may still be rescued.
  expect(kept).toMatchObject(broken)
})

test('stars of deleted readings do not count towards the limit', () => {
  const record = cast('starred')
  // These 200 ids belong to no reading. If they counted, the limit would already be reached and
  // the star below refused.
  writeElsewhere('velmora_favorites', Array.from({ length: 200 }, (_, id) => `gone${id}`))
  expect(store.toggleFavorite(record.id)).toEqual({ success: true, isFavorite: true })
})

test('more than two hundred stars nobody finds again', () => {
  const all = Array.from({ length: 201 }, (_, at) => ({ id: `div_${at}`, createTime: at + 1 }))
  writeElsewhere('velmora_history', all)
  // Every reading but div_0 has a star, which makes exactly 200. One more is refused until the
  // star of div_1 is taken away.
  writeElsewhere('velmora_favorites', all.slice(1).map(({ id }) => id))
  expect(store.toggleFavorite('div_0')).toMatchObject({ success: false, isFavorite: false, error: expect.any(String) })
  store.toggleFavorite('div_1')
  expect(store.toggleFavorite('div_0')).toEqual({ success: true, isFavorite: true })
})

// Page 6 of 20 holds the 5 left after 100, and page 3 of 35 ends exactly at 105, so neither has
// more. Page numbers below 1 become 1, a size of 0 becomes 20, and a size of 1000 is cut to 100.
test.each([
  [1, 20, { page: 1, pageSize: 20, hasMore: true }, 20],
  [6, 20, { page: 6, pageSize: 20, hasMore: false }, 5],
  [3, 35, { page: 3, pageSize: 35, hasMore: false }, 35],
  [0, 0, { page: 1, pageSize: 20, hasMore: true }, 20],
  [-1, 1000, { page: 1, pageSize: 100, hasMore: true }, 100],
])('of 105 readings page %i of %i has its part', (page, pageSize, found, length) => {
  writeElsewhere('velmora_history', Array.from({ length: 105 }, (_, at) => ({ id: `div_${at}`, createTime: at + 1 })))
  const { list, ...told } = store.getHistory(page, pageSize)
  expect([told, list.length]).toEqual([{ ...found, total: 105 }, length])
})

test('cleared lists are missing, not empty', () => {
  store.toggleFavorite(cast('one').id)
  expect(store.clearHistory()).toBe(true)
  // Null shows that the keys are gone; a stored empty list would read '[]'.
  expect([localStorage.getItem('velmora_history'), localStorage.getItem('velmora_favorites')]).toEqual([null, null])
  expect([store.getHistory().total, store.canReadHistory()]).toEqual([0, true])
})

/** From now on the store takes no longer list than it has now. */
function fill() {
  const room = localStorage.getItem('velmora_history')!.length
  // Taken before the spy replaces it, so that the mock can still write what fits without calling
  // itself.
  const { setItem } = localStorage
  vi.spyOn(localStorage, 'setItem').mockImplementation((key, value) => {
    // The limit holds for each value by itself, under whatever key, and not for the storage as a
    // whole.
    if (value.length > room) throw new Error('full')
    setItem(key, value)
  })
}

test('what was added to readings makes room for a new one, from the oldest on', () => {
  // Drops the oldest note until one is left, then gives undefined, which removes the field.
  // Without that last step the shortening would never come to an end.
  addToReadings('notes', { join: (_older, newer) => newer, shorten: (notes) => ((notes as string[]).length > 1 ? (notes as string[]).slice(1) : undefined) })
  // Each note dropped frees 53 characters: 50 letters, two quotes and a comma. Two of them from
  // 'one' make enough room, so the newer readings keep all three.
  for (const question of ['one', 'two', 'three']) store.updateHistoryRecord(cast(question).id, { notes: ['a', 'b', 'c'].map((letter) => letter.repeat(50)) })
  fill()
  cast('new')
  expect(store.getHistory().list.map(({ question, notes }) => [question, (notes as string[] | undefined)?.length])).toEqual([['new', undefined], ['three', 3], ['two', 3], ['one', 1]])
})

test('in a store that is full the oldest reading makes room for a new one', () => {
  for (const question of ['one', 'two', 'gone']) cast(question)
  // The newest reading becomes a grave. These readings have no notes to shorten, so a whole one
  // has to go, and that is 'one', the oldest.
  store.deleteHistoryRecord(store.getHistory().list[0]!.id)
  fill()
  cast('new')
  expect(store.getHistory().list.map((record) => record.question)).toEqual(['new', 'two'])
})

test('a full device is told as a failure', () => {
  // Reading works and finds nothing, so the false below can only come from the write that throws.
  vi.stubGlobal('localStorage', { getItem: () => null, setItem: () => { throw new Error('full') } })
  expect(store.addHistoryRecord({})).toBe(false)
  expect(saveSettings({ fontSize: 'large' })).toBe(false)
})
