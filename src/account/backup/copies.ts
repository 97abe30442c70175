import { count, group, mapOf, type ValueOf } from '@/core/fields'
import { isSame } from '@/core/merges'
import type { Beside, StoredRecord } from '@/core/records'
import { isRecord } from '@/core/storage'

/**
 * How two copies of an account's records become one, in whatever order devices meet, and though an upload got lost, came late or
 * wrote over another one. Most records tell by themselves what was gained. For the rest each copy brings its marks:
 * when a choice was made, counted in exchanges and not by any clock, and what each device has added to the sums that all share.
 * In the literature these are a Lamport clock and PN-counters.
 */
export const marksField = group({
  /** Grows with each exchange that brings changes. */
  count,
  /** The count at which a choice was last made, by its path, as `mascotData.equippedTitle`. */
  choices: mapOf(count),
  /** By device, then by path: all that came in, and under "-" before the path all that went out. So both only grow. */
  shares: mapOf(mapOf(count)),
})

export type Marks = ValueOf<typeof marksField>

/** By the keys of the records. */
export type Values = Readonly<Record<string, unknown>>

export interface Copy {
  values: Values
  marks: Marks
}

type Rules = Pick<StoredRecord<unknown>, 'key' | 'merge' | 'sums' | 'tallies' | 'bought' | 'read'>

/** Versions of the app that leave no marks. */
export const OTHERS = 'others'

const NO_MARKS: Marks = marksField.read({})

const mapRecords = (records: readonly Rules[], valueOf: (record: Rules) => unknown): Values => Object.fromEntries(records.map((record) => [record.key, valueOf(record)]))

/** What a device has of them that never had any. */
const nothingOf = (records: readonly Rules[]) => mapRecords(records, ({ read }) => read(undefined))

// ---------- Sums ----------

const valueAt = (values: Values, path: string) => path.split('.').reduce<unknown>((value, name) => (isRecord(value) ? value[name] : undefined), values)

const amountAt = (values: Values, path: string) => Number(valueAt(values, path)) || 0

const sumPaths = (records: readonly Rules[]) => records.flatMap(({ key, sums = [] }) => sums.map((path) => `${key}.${path}`))

/** A star in a path stands for every key that any of the copies has there. */
function spellOut(path: string, copies: readonly Values[]): string[] {
  const [before, after] = path.split('.*')
  if (after === undefined) return [path]
  return Object.keys(Object.assign({}, ...copies.map((values) => valueAt(values, before!)))).map((key) => `${before}.${key}${after}`)
}

const tallyPaths = (records: readonly Rules[], ...copies: Values[]) => records.flatMap(({ key, tallies = [] }) => tallies.flatMap((path) => spellOut(`${key}.${path}`, copies)))

const totalOf = ({ shares }: Marks, path: string) => Object.values(shares).reduce((total, own) => total + (own[path] ?? 0) - (own[`-${path}`] ?? 0), 0)

function withShare(marks: Marks, name: string, news: readonly (readonly [path: string, amount: number])[]): Marks {
  return news.length ? { ...marks, shares: { ...marks.shares, [name]: { ...marks.shares[name], ...Object.fromEntries(news) } } } : marks
}

/** Whatever the shares don't explain is the doing of the given device. */
function shareOut({ values, marks }: Copy, paths: readonly string[], device: string): Marks {
  const own = marks.shares[device] ?? {}
  const news = paths.flatMap((path) => {
    const rest = amountAt(values, path) - totalOf(marks, path)
    const side = rest < 0 ? `-${path}` : path
    return rest ? [[side, (own[side] ?? 0) + Math.abs(rest)] as const] : []
  })
  return withShare(marks, device, news)
}

/** What can only have grown: a copy that says less knows less. */
function shareOutTallies(records: readonly Rules[], { values, marks }: Copy, device: string): Marks {
  const paths = tallyPaths(records, values).filter((path) => amountAt(values, path) > totalOf(marks, path))
  return shareOut({ values, marks }, paths, device)
}

/** A price is no device's share but the thing's own, so that it counts once. */
function sharePrices(records: readonly Rules[], { values, marks }: Copy): Marks {
  const prices = records.flatMap(({ key, bought }) =>
    bought ? Object.entries(valueAt(values, `${key}.${bought.prices}`) ?? {}).map(([thing, price]) => ({ thing: `bought ${thing}`, path: `-${key}.${bought.from}`, price: Number(price) })) : [],
  )
  const isNews = ({ thing, path, price }: (typeof prices)[number]) => price > (marks.shares[thing]?.[path] ?? 0)
  return prices.filter(isNews).reduce((known, { thing, path, price }) => withShare(known, thing, [[path, price]]), marks)
}

// ---------- Choices ----------

function pathsThatDiffer(a: unknown, b: unknown, path: string): string[] {
  if (isRecord(a) && isRecord(b)) return Object.keys({ ...a, ...b }).flatMap((key) => pathsThatDiffer(a[key], b[key], `${path}.${key}`))
  return isSame(a, b) ? [] : [path]
}

/** Choices are what a merge takes from one side or the other, by what both had before. */
const choicesSince = ({ key, merge }: Rules, now: unknown, before: unknown) => pathsThatDiffer(merge!(now, before, before), merge!(now, before, now), key)

/** A copy with marks for all that has changed in it since it had the values of before. */
export function markChanges(records: readonly Rules[], copy: Copy, before: Values, device: string): Copy {
  const changed = records.filter(({ key }) => !isSame(copy.values[key], before[key]))
  if (!changed.length) return copy
  const sums = sumPaths(changed)
  const priced = { values: copy.values, marks: sharePrices(changed, copy) }
  // Versions that counted no tallies have left some that nobody explains.
  const explained = { values: copy.values, marks: shareOutTallies(changed, { values: before, marks: shareOut(priced, sums, device) }, OTHERS) }
  const marks = shareOutTallies(changed, explained, device)
  const now = marks.count + 1
  const counted = [...sums, ...tallyPaths(changed, copy.values)]
  const choices = changed.flatMap((record) => choicesSince(record, copy.values[record.key], before[record.key])).filter((path) => !counted.includes(path))
  return { values: copy.values, marks: { ...marks, count: now, choices: { ...marks.choices, ...Object.fromEntries(choices.map((path) => [path, now])) } } }
}

/** Of two choices the later one holds. Where they were made at the same time, both devices must still prefer the same. */
function isLater(mine: unknown, theirs: unknown, at = 0, theirsAt = 0) {
  return at === theirsAt ? String(JSON.stringify(mine)) > String(JSON.stringify(theirs)) : at > theirsAt
}

// ---------- Joining ----------

/** Joins each record by its own rule, though both look the same: what they say may depend on others. `pastOf` gives what both copies had before. */
function mergeAll(records: readonly Rules[], mine: Values, theirs: Values, pastOf: (key: string) => unknown): Values {
  const beside: Beside = { mine: ({ key }) => mine[key] as never, theirs: ({ key }) => theirs[key] as never }
  return mapRecords(records, ({ key, merge }) => merge!(mine[key], theirs[key], pastOf(key), beside))
}

/** Joins two copies. Both devices come to the same, whoever joins first. */
export function joinCopies(records: readonly Rules[], mine: Copy, theirs: Copy): Copy {
  const marks = marksField.merge(mine.marks, shareOutTallies(records, theirs, OTHERS))
  const sums = sumPaths(records)
  const counted = [...sums, ...tallyPaths(records, mine.values, theirs.values)]

  /** What both had before, as far as a merge asks: of a choice the older one, of a sum what both have counted. */
  function pastOf(own: unknown, other: unknown, path: string): unknown {
    if (isRecord(own) && isRecord(other)) return Object.fromEntries(Object.keys({ ...own, ...other }).map((key) => [key, pastOf(own[key], other[key], `${path}.${key}`)]))
    if (counted.includes(path)) return Number(own) + Number(other) - totalOf(marks, path)
    return isLater(own, other, mine.marks.choices[path], theirs.marks.choices[path]) ? other : own
  }

  const values = mergeAll(records, mine.values, theirs.values, (key) => pastOf(mine.values[key], theirs.values[key], key))
  // Where both have spent the same, nothing is owed.
  return { values, marks: shareOut({ values, marks }, sums, 'waived') }
}

// ---------- Joining in ----------

/** To a newcomer's merge it looks as if he had changed only what the account has nothing of. A purse is taken whole or not at all. */
function pastOfNewcomer(own: unknown, theirs: unknown, nothing: unknown, path: string, purses: readonly string[]): unknown {
  if (isSame(theirs, nothing) || (nothing === undefined && !theirs)) return theirs
  if (!isRecord(own) || !isRecord(theirs) || purses.includes(path)) return own
  const before = isRecord(nothing) ? nothing : {}
  return Object.fromEntries(Object.keys({ ...own, ...theirs }).map((key) => [key, pastOfNewcomer(own[key], theirs[key], before[key], `${path}.${key}`, purses)]))
}

/** For a device that has had no copy of the account's yet: what the account has earned and chosen holds. Other versions leave no marks, but may have exchanged copies. */
export function joinFirst(records: readonly Rules[], own: Values, theirs: { values: Values; marks?: Marks } | undefined, device: string, isKnown: boolean): Copy {
  const nothing = nothingOf(records)
  if (!theirs) return markChanges(records, { values: own, marks: NO_MARKS }, nothing, device)
  const marks = theirs.marks ? shareOutTallies(records, { values: theirs.values, marks: theirs.marks }, OTHERS) : markChanges(records, { values: theirs.values, marks: NO_MARKS }, nothing, OTHERS).marks
  const purses = sumPaths(records).map((path) => path.slice(0, path.lastIndexOf('.')))
  const pastOf = (key: string) => (isKnown ? undefined : pastOfNewcomer(own[key], theirs.values[key], nothing[key], key, purses))
  const values = mergeAll(records, own, theirs.values, pastOf)
  return markChanges(records, { values, marks }, theirs.values, device)
}
