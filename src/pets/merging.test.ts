/*
 * Checks how the records of two devices are joined. The first tests fix the outcome for wallets,
 * pets and day counters with worked examples; the last feeds generated copies to the same merge
 * and asks that both devices end up equal. Copies go through the record's own read before they are
 * merged, so fields that a sample leaves out are filled in as they would be from storage.
 */
import fc from 'fast-check'
import { beforeEach, expect, test } from 'vitest'
import type { RecordRules } from '@/core/records'
import { useFakeStorage } from '@/platform/fakeStorage'
import { hiddenAchievementTracker } from './achievements/achievementRecords'
import { checkInData } from './checkIn/checkInRecords'
import { purchaseLimit } from './feeding/feedingRecords'
import { monthlySkinData, returnGiftData, signin7Data } from './gifts/giftRecords'
import { mascotData, mascotStats, newPet } from './pet/petRecords'

beforeEach(() => void useFakeStorage())

/** Joins copies as they are stored; the one of the last sync may be unknown. */
function join<T>(record: RecordRules<T>, mine: unknown, theirs: unknown, synced?: unknown) {
  // Without a last sync the merge gets undefined rather than an empty record, which would look
  // like a common past.
  return record.merge!(record.read(mine), record.read(theirs), synced === undefined ? undefined : record.read(synced))
}

// With a common past the changes of both sides add up: 130 + 70 - 100 = 100. In the second case 10
// + 20 - 100 is below zero and becomes 0. In the third, 50 + 5000 - 50 leaves 5000, so the
// starting gift isn't counted twice.
test.each([
  { what: 'both earned and paid since the last sync', mine: [130, 5], theirs: [70, 9], synced: [100, 1], balance: 100 },
  { what: 'both spent more than there was', mine: [10, 5], theirs: [20, 9], synced: [100, 1], balance: 0 },
  { what: 'a new device leaves its starting gift', mine: [50, 9], theirs: [5000, 1], synced: [50, 9], balance: 5000 },
  { what: 'without a common past the later change holds', mine: [120, 1000], theirs: [80, 2000], balance: 80 },
  { what: 'of two as late, this one', mine: [120, 1000], theirs: [180, 1000], balance: 120 },
  { what: 'of two without a time, the larger', mine: [80], theirs: [120], balance: 120 },
])('two wallets: $what', ({ mine, theirs, synced, balance }) => {
  // A pair without a second number has no updatedAt, which is the case without a time.
  const data = ([amount, updatedAt]: number[]) => ({ qiYun: { balance: amount, updatedAt } })
  expect(join(mascotData, data(mine), data(theirs), synced && data(synced)).qiYun.balance).toBe(balance)
})

test('pets, prizes and choices of both devices are kept', () => {
  const synced = { mascots: { tuan: { level: 3, unlocked: true, customName: 'Bao', slots: { lingguang: 'a' } } }, equippedTitle: '勤勉', ownedItems: ['a'] }
  const mine = { ...synced, mascots: { tuan: { ...synced.mascots.tuan, level: 4, qiYun: 2, slots: {} } }, ownedItems: ['a', 'b'], other: 1 }
  const theirs = {
    mascots: { tuan: { ...synced.mascots.tuan, level: 9, qiYun: 1, customName: 'Momo', specialForm: true }, jiu: { unlocked: true } },
    ownedItems: ['a', 'c'],
    titles: ['恒心'],
  }
  // A change wins over a side that left the value alone, and clearing counts as a change: mine
  // emptied the slot and theirs dropped the equipped title, so both come out empty. Lists are
  // united with the entries of theirs first, and the unknown field other is kept.
  expect(join(mascotData, mine, theirs, synced)).toMatchObject({
    mascots: {
      tuan: { level: 9, qiYun: 73, customName: 'Momo', specialForm: true, unlocked: true, slots: { lingguang: '' } },
      jiu: { unlocked: true, level: 1 },
    },
    equippedTitle: '',
    ownedItems: ['a', 'c', 'b'],
    titles: ['恒心'],
    other: 1,
  })
})

const [today, yesterday] = ['2024-03-01', '2024-02-29']
const portions = (date: string, count: number) => ({ pill: { date, count } })
const readings = (today_date: string, today_daji_count: number, total: number) => ({ version: 2, divination: { today_date, today_daji_count, total, multiple_types: [today_date] } })

// Fields bound to a date come from the later copy, even if the other is larger: the streak is 3,
// not 5. Running totals take the larger number, here 12, and on the same day the larger count of
// portions holds.
test.each<{ what: string; record: RecordRules<unknown>; mine: object; theirs: object; both: object }>([
  {
    what: 'a streak',
    record: checkInData,
    mine: { lastDate: today, continuousDays: 3, totalDays: 10 },
    theirs: { lastDate: yesterday, continuousDays: 5, totalDays: 12, monthlyGraceUsed: true },
    both: { lastDate: today, continuousDays: 3, totalDays: 12, monthlyGraceUsed: false },
  },
  { what: 'portions', record: purchaseLimit, mine: portions(yesterday, 3), theirs: portions(today, 1), both: portions(today, 1) },
  { what: 'portions of one day', record: purchaseLimit, mine: portions(today, 2), theirs: portions(today, 3), both: portions(today, 3) },
  {
    what: 'the readings of a day',
    record: hiddenAchievementTracker,
    mine: readings(yesterday, 4, 30),
    theirs: readings(today, 1, 20),
    both: { divination: { today_date: today, today_daji_count: 1, total: 30, multiple_types: [today, yesterday] } },
  },
])('what tells of a day goes with the later one: $what', ({ record, mine, theirs, both }) => {
  expect(join(record, mine, theirs)).toMatchObject(both)
})

/** Any value of the same form; fields may be missing. */
function anyLike(sample: unknown): fc.Arbitrary<unknown> {
  // Few distinct entries, some of them objects with a key, make overlaps and duplicates between
  // the copies likely. Small numbers and two dates do the same for ties, where a merge could
  // depend on which side it runs.
  if (Array.isArray(sample)) return fc.array(fc.constantFrom('a', 'b', 'c', 1, 2, 3, { key: 'a' }, { key: 'b' }, { key: 'c' }))
  if (typeof sample === 'number') return fc.nat(9)
  if (typeof sample === 'boolean') return fc.boolean()
  if (sample === null || typeof sample !== 'object') return fc.constantFrom('', '2024-02-29', '2024-03-01')
  return fc.record(Object.fromEntries(Object.entries(sample).map(([key, value]) => [key, anyLike(value)])), { requiredKeys: [] })
}

test.each<[string, RecordRules<unknown>, object]>([
  ['pets', mascotData, { mascots: { tuan: newPet(), jiu: newPet() }, activatedSets: { a: false }, ownNote: '' }],
  ['counters', mascotStats, {}],
  ['check-ins', checkInData, {}],
  ['portions', purchaseLimit, { pill: { date: '', count: 0 }, liquid: { date: '', count: 0 } }],
  ['seven days', signin7Data, {}],
  ['thirty days', monthlySkinData, {}],
  ['returning', returnGiftData, {}],
  ['hidden achievements', hiddenAchievementTracker, { version: 2 }],
])('two devices end up with the same: %s', (_what, record, sample) => {
  // Sample adds the entries that an empty record doesn't have, such as pets, so that they are
  // generated too.
  const copies = anyLike({ ...(record.read({}) as object), ...sample }).map(record.read)
  const joined = fc.property(copies, copies, copies, (first, second, synced) => {
    // The second device joins the first one's copy into its own. The first then receives the
    // result, with its own copy as the last sync, and must arrive at exactly the same.
    const both = record.merge!(second, first, synced)
    expect(record.merge!(first, both, first)).toEqual(both)
  })
  fc.assert(joined, { numRuns: 300 })
})
