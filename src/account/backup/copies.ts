import { count, type Field, group, mapOf, type ValueOf } from '@/core/fields'
import { isSame } from '@/core/merges'
import type { Beside, StoredRecord } from '@/core/records'
import { isRecord } from '@/core/storage'

/** Nobody could earn so much, and no time lies beyond it. So every sum stays exact. */
const LIMIT = 1e13
export const amount: Field<number> = { ...count, read: (stored) => (count.read(stored) < LIMIT ? count.read(stored) : 0) }
export const amounts = mapOf(amount)

/** What others have said last of an amount, and what our devices had added to it by then, each under its name and what went out under "-" before it. */
const word = group({
  /** By this the later one is known: the time of a purse, and of whatever only grows the amount itself. */
  order: amount,
  amount,
  had: amounts,
})
export type Word = ValueOf<typeof word>

/** The later word holds. Of the same word each device knows best what it had added. */
const lastWord: Field<Word> = {
  ...word,
  merge: (mine, theirs) => (mine.order === theirs.order ? word.merge(mine, theirs) : mine.order > theirs.order ? mine : theirs),
}

/** What was found in a copy that named no origin, so that whoever has sent or seen more before can tell better what was new in it. */
const guess = group({ time: amount, found: amounts })

/**
 * How two copies of an account's records become one, in whatever order devices meet, and though an upload got lost, came late or
 * wrote over another one. Most records tell by themselves what was gained. For the rest each copy brings its marks:
 * when a choice was made, by a clock that is never behind what is known, and what each device has added to the sums that all share.
 * In the literature these are a hybrid logical clock and PN-counters.
 */
export const marksField = group({
  /** The time of the latest that the copy knows of, in seconds. */
  count: amount,
  /** When a choice was last made, by its path, as `mascotData.equippedTitle`. */
  choices: mapOf(amount),
  /** By device, then by path: all that came in, and under "-" before the path all that went out. So both only grow. */
  shares: mapOf(amounts),
  /** By path, for versions of the app that leave no marks. */
  others: mapOf(lastWord),
  guess,
})

export type Marks = ValueOf<typeof marksField>

/** By the keys of the records. */
export type Values = Readonly<Record<string, unknown>>

export interface Copy {
  values: Values
  marks: Marks
}

export type Rules = Pick<StoredRecord<unknown>, 'key' | 'merge' | 'sums' | 'tallies' | 'bought' | 'read'>

export const NO_MARKS: Marks = marksField.read({})

const mapRecords = (records: readonly Rules[], valueOf: (record: Rules) => unknown): Values => Object.fromEntries(records.map((record) => [record.key, valueOf(record)]))

/** What a device has of them that never had any. */
const nothingOf = (records: readonly Rules[]) => mapRecords(records, ({ read }) => read(undefined))

// ---------- Sums ----------

const valueAt = (values: Values, path: string) => path.split('.').reduce<unknown>((value, name) => (isRecord(value) ? value[name] : undefined), values)

export const amountAt = (values: Values, path: string) => Number(valueAt(values, path)) || 0

export const sumPaths = (records: readonly Rules[]) => records.flatMap(({ key, sums = [] }) => sums.map((path) => `${key}.${path}`))

/** The purse in which a sum lies. */
export const purseOf = (path: string) => path.slice(0, path.lastIndexOf('.'))

export const timeOf = (path: string) => `${purseOf(path)}.updatedAt`

/** A star in a path stands for every key that any of the copies has there. */
function spellOut(path: string, copies: readonly Values[]): string[] {
  const [before, after] = path.split('.*')
  if (after === undefined) return [path]
  return Object.keys(Object.assign({}, ...copies.map((values) => valueAt(values, before!)))).map((key) => `${before}.${key}${after}`)
}

export const tallyPaths = (records: readonly Rules[], ...copies: Values[]) => records.flatMap(({ key, tallies = [] }) => tallies.flatMap((path) => spellOut(`${key}.${path}`, copies)))

/** What each device has added to an amount. */
const partsOf = ({ shares }: Marks, path: string) =>
  Object.fromEntries(Object.entries(shares).flatMap(([name, own]) => [[name, own[path] ?? 0], [`-${name}`, own[`-${path}`] ?? 0]] as const).filter(([, amount]) => amount))

/** The same for all that a copy contains, also in what others have said. */
export const partsIn = (marks: Marks, path: string) => amounts.merge(partsOf(marks, path), marks.others[path]?.had ?? {})

const sumOf = (parts: Readonly<Record<string, number>>) => Object.entries(parts).reduce((sum, [name, amount]) => sum + (name.startsWith('-') ? -amount : amount), 0)

/** What others have said last, and whatever our devices have added since. */
export function totalOf(marks: Marks, path: string) {
  const said = marks.others[path]
  return sumOf(partsOf(marks, path)) + (said ? said.amount - sumOf(said.had) : 0)
}

const withShare = (marks: Marks, name: string, news: readonly (readonly [path: string, amount: number])[]): Marks =>
  news.length ? { ...marks, shares: { ...marks.shares, [name]: { ...marks.shares[name], ...Object.fromEntries(news) } } } : marks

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

/** What can only have grown has grown since before, though the copy of before may have known less than its marks. */
function shareOutTallies(records: readonly Rules[], { values, marks }: Copy, before: Values, device: string): Marks {
  const own = marks.shares[device] ?? {}
  const growth = (path: string) => amountAt(values, path) - amountAt(before, path)
  return withShare(marks, device, tallyPaths(records, values).filter((path) => growth(path) > 0).map((path) => [path, (own[path] ?? 0) + growth(path)] as const))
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

export function pathsThatDiffer(a: unknown, b: unknown, path: string): string[] {
  if (isRecord(a) && isRecord(b)) return Object.keys({ ...a, ...b }).flatMap((key) => pathsThatDiffer(a[key], b[key], `${path}.${key}`))
  return isSame(a, b) ? [] : [path]
}

/** The same, with nothing in it as it was. Lists are joined, and never chosen. */
function changeAll(value: unknown): unknown {
  if (isRecord(value)) return Object.fromEntries(Object.entries(value).map(([key, field]) => [key, changeAll(field)]))
  if (Array.isArray(value)) return value
  return typeof value === 'number' ? value + 1 : typeof value === 'boolean' ? !value : `${String(value)}?`
}

/** The paths of choices: of what a merge takes from one side or the other, by what both had before. */
export function choicePaths(records: readonly Rules[], values: Values): string[] {
  const counted = [...sumPaths(records).flatMap((path) => [path, timeOf(path)]), ...tallyPaths(records, values)]
  const paths = records.flatMap(({ key, merge }) => {
    const [now, other] = [values[key], changeAll(values[key])]
    return now === undefined ? [] : pathsThatDiffer(merge!(now, other, other), merge!(now, other, now), key)
  })
  return paths.filter((path) => !counted.includes(path))
}

/** Undefined for what says nothing. */
export const choiceAt = (values: Values, path: string) => valueAt(values, path) || undefined

/** A copy with marks for all that has changed in it since it had the values of before. The time is given in seconds; by a wrong clock a change still counts as later than all that was known. */
export function markChanges(records: readonly Rules[], copy: Copy, before: Values, device: string, time = 0): Copy {
  const changed = records.filter(({ key }) => !isSame(copy.values[key], before[key]))
  if (!changed.length) return copy
  const priced = { values: copy.values, marks: sharePrices(changed, copy) }
  const paid = { values: copy.values, marks: shareOut(priced, sumPaths(changed), device) }
  const marks = shareOutTallies(changed, paid, before, device)
  const now = Math.max(marks.count + 1, time)
  const choices = [...choicePaths(changed, before), ...choicePaths(changed, copy.values)].filter((path) => !isSame(choiceAt(copy.values, path), choiceAt(before, path))).map((path) => [path, now])
  return { values: copy.values, marks: { ...marks, count: now, choices: { ...marks.choices, ...Object.fromEntries(choices) } } }
}

/** Of two choices the later one holds. Where they were made at the same time, both devices must still prefer the same. */
const isLater = (mine: unknown, theirs: unknown, at: number, theirsAt: number) => (at === theirsAt ? String(JSON.stringify(mine)) > String(JSON.stringify(theirs)) : at > theirsAt)

// ---------- Joining ----------

/** Joins each record by its own rule, though both look the same: what they say may depend on others. `pastOf` gives what both copies had before. */
function mergeAll(records: readonly Rules[], mine: Values, theirs: Values, pastOf: (key: string) => unknown): Values {
  const beside: Beside = { mine: ({ key }) => mine[key] as never, theirs: ({ key }) => theirs[key] as never }
  return mapRecords(records, ({ key, merge }) => merge!(mine[key], theirs[key], pastOf(key), beside))
}

/** Joins two copies. Both devices come to the same, whoever joins first. */
export function joinCopies(records: readonly Rules[], mine: Copy, theirs: Copy): Copy {
  const marks = marksField.merge(mine.marks, theirs.marks)
  const sums = sumPaths(records)
  const counted = [...sums, ...tallyPaths(records, mine.values, theirs.values)]

  /** What both had before, as far as a merge asks: of a choice the older one, of a sum what both have counted. A choice may have been marked as a whole. */
  function pastOf(own: unknown, other: unknown, path: string, wholeAt = 0, otherWholeAt = 0): unknown {
    const [at, otherAt] = [Math.max(wholeAt, mine.marks.choices[path] ?? 0), Math.max(otherWholeAt, theirs.marks.choices[path] ?? 0)]
    if (isRecord(own) && isRecord(other)) return Object.fromEntries(Object.keys({ ...own, ...other }).map((key) => [key, pastOf(own[key], other[key], `${path}.${key}`, at, otherAt)]))
    if (counted.includes(path)) return Number(own) + Number(other) - totalOf(marks, path)
    return isLater(own, other, at, otherAt) ? other : own
  }

  const values = mergeAll(records, mine.values, theirs.values, (key) => pastOf(mine.values[key], theirs.values[key], key))
  // Where both have spent the same, nothing is owed.
  return { values, marks: shareOut({ values, marks }, sums, 'waived') }
}

/** A copy of others may lack what our devices had added before, though its marks tell of it. Joined with itself it has that, too. */
export const makeWhole = (records: readonly Rules[], copy: Copy): Copy => joinCopies(records, copy, copy)

// ---------- Joining in ----------

/** To a newcomer's merge it looks as if he had changed only what the account has nothing of. A purse is taken whole or not at all. */
function pastOfNewcomer(own: unknown, theirs: unknown, nothing: unknown, path: string, purses: readonly string[]): unknown {
  if (isSame(theirs, nothing) || (nothing === undefined && !theirs)) return theirs
  if (!isRecord(own) || !isRecord(theirs) || purses.includes(path)) return own
  const before = isRecord(nothing) ? nothing : {}
  return Object.fromEntries(Object.keys({ ...own, ...theirs }).map((key) => [key, pastOfNewcomer(own[key], theirs[key], before[key], `${path}.${key}`, purses)]))
}

/** For a device that has had no copy of the account's yet: what the account has earned and chosen holds. Other versions may have exchanged copies on it. */
export function joinFirst(records: readonly Rules[], own: Values, theirs: Copy | undefined, { device, isKnown, time }: { device: string; isKnown: boolean; time: number }): Copy {
  const nothing = nothingOf(records)
  if (!theirs) return markChanges(records, { values: own, marks: NO_MARKS }, nothing, device, time)
  const purses = sumPaths(records).map(purseOf)
  const pastOf = (key: string) => (isKnown ? undefined : pastOfNewcomer(own[key], theirs.values[key], nothing[key], key, purses))
  const values = mergeAll(records, own, theirs.values, pastOf)
  return markChanges(records, { values, marks: theirs.marks }, theirs.values, device, time)
}
