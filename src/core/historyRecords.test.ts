/*
 * Checks how two copies of one reading are settled, how whole histories are merged, and which
 * readings go when there are too many. The merge is tried on random histories for rules that must
 * hold whatever the input, then on single readings where fields of both copies have to survive.
 * The last tests take the capping by itself, with and without stars.
 */
import fc from 'fast-check'
import { expect, test } from 'vitest'
import { capHistoryList, type HistoryRecord, mergeHistory, resolveHistoryConflict } from './historyRecords'

const at = (fields: object) => ({ id: 'r', createTime: 1, ...fields }) as HistoryRecord

test.each([
  ['the copy that was changed last', at({ updateTime: 5 }), at({ updateTime: 9 }), 'second'],
  ['the copy that was changed last, whichever comes first', at({ updateTime: 9 }), at({ updateTime: 5 }), 'first'],
  ['the second of two that are as old', at({ updateTime: 5 }), at({ updateTime: 5 }), 'second'],
  ['the deleted one, however old', at({ deletedAt: 2 }), at({ updateTime: 9 }), 'first'],
  ['the one deleted last', at({ deletedAt: 7 }), at({ deletedAt: 3 }), 'first'],
])('of two copies of a reading stays %s', (_what, first, second, winner) => {
  // Compares by identity, since the winner is handed back as the same object and not as a copy.
  expect(resolveHistoryConflict(first, second)).toBe(winner === 'first' ? first : second)
})

/** Every copy was changed at a time of its own, as on two devices. */
const copies = fc.uniqueArray(fc.record({ id: fc.nat(30), time: fc.nat(1e6), gone: fc.boolean(), mine: fc.boolean() }), { selector: ({ time }) => time, maxLength: 60 }).map((all) => {
  const listOf = (mine: boolean) => {
    // A later copy with the same id replaces the earlier one, so a device has each id once, as a
    // real history does.
    const own = new Map(all.filter((copy) => copy.mine === mine).map((copy) => [copy.id, copy]))
    // The time starts at 1 because a `deletedAt` of 0 would count as live. The creation time
    // follows from the id, so both devices agree on it. At most 31 ids occur, which keeps the
    // lists below the caps; otherwise readings could rightly drop out.
    return [...own.values()].map(({ id, time, gone }) => at({ id: `r${id}`, createTime: 1 + id, [gone ? 'deletedAt' : 'updateTime']: 1 + time }))
  }
  return { mine: listOf(true), theirs: listOf(false) }
})

test('two devices that join their histories hold the same, newest first, and no reading is lost', () => {
  fc.assert(
    fc.property(copies, ({ mine, theirs }) => {
      const merged = mergeHistory(mine, theirs)
      // This needs times without duplicates: of two copies that are as old the second wins, and
      // the result would depend on the order.
      expect(mergeHistory(theirs, mine)).toEqual(merged)
      expect(mergeHistory(merged, theirs)).toEqual(merged)
      expect(new Set(merged.map(({ id }) => id))).toEqual(new Set([...mine, ...theirs].map(({ id }) => id)))
      expect(merged.map(({ createTime }) => createTime)).toEqual(merged.map(({ createTime }) => createTime).sort((a, b) => b - a))
    }),
  )
})

test('what one device has added to a reading stays, though the other one changed it later', () => {
  const [withOmen, later] = [at({ updateTime: 5, waiying: '屠夫磨刀' }), at({ updateTime: 9, note: 'new' })]
  for (const merged of [mergeHistory([withOmen], [later]), mergeHistory([later], [withOmen])]) expect(merged).toEqual([{ ...withOmen, ...later }])
})

test('what a reading is about holds as the user put it right last, though it was changed later on another device', () => {
  const [putRight, later] = [at({ updateTime: 5, askedAt: 5, divinationType: 'hunyin' }), at({ updateTime: 9, divinationType: 'qiucai', note: 'new' })]
  for (const merged of [mergeHistory([putRight], [later]), mergeHistory([later], [putRight])]) {
    expect(merged).toEqual([{ ...later, ...putRight, updateTime: 9 }])
    // Both copies now have updateTime 9, so the tie goes to `later`; only the higher `askedAt` of
    // the merged one keeps 'hunyin' in place.
    expect(mergeHistory(merged, [later])).toEqual(merged)
  }
})

test('a hundred readings are kept, and a hundred graves beside them', () => {
  const many = Array.from({ length: 130 }, (_, id) => [at({ id: `r${id}` }), at({ id: `g${id}`, deletedAt: 5 })]).flat()
  // Readings and graves alternate, so the first hundred of each are just the first 200 entries;
  // the null is dropped before counting.
  expect(capHistoryList([null, ...many])).toEqual(many.slice(0, 200))
})

test.each([
  ['the oldest one is starred', [100], 100, 99],
  ['all are starred', Array.from({ length: 101 }, (_, id) => id).slice(1), 101, -1],
])('of 101 readings the oldest without a star goes: %s', (_what, starred, count, gone) => {
  const many = Array.from({ length: 101 }, (_, id) => at({ id: `r${id}` }))
  // With r100 starred, 99 places are left for the others: r0 to r98 stay and r99 goes. With r1 to
  // r100 starred, the least of 20 places still applies, so r0 stays and all 101 are kept.
  const kept = capHistoryList(many, (id) => starred.includes(Number(id.slice(1))))
  expect([kept.length, kept.some(({ id }) => id === `r${gone}`)]).toEqual([count, false])
})

test('however many have a star, the twenty newest without one stay', () => {
  const many = Array.from({ length: 150 }, (_, id) => at({ id: `r${id}` }))
  // 120 stars leave no room within the hundred, so the least of 20 applies: r0 to r19 stay, r20 to
  // r29 go, and 140 remain.
  const kept = capHistoryList(many, (id) => Number(id.slice(1)) >= 30)
  expect(kept).toEqual([...many.slice(0, 20), ...many.slice(30)])
})
