import { count, type Field, group, mapOf, type ValueOf } from '@/core/fields'
import { isSame } from '@/core/merges'
import type { Beside, StoredRecord } from '@/core/records'
import { isRecord } from '@/core/storage'

/** Nobody could earn so much, and no time lies beyond it. So every sum stays exact. */
const LIMIT = 1e13
const amount: Field<number> = { ...count, read: (stored) => (count.read(stored) < LIMIT ? count.read(stored) : 0) }
const amounts = mapOf(amount)

/** What others have said last of an amount, and what our devices had added to it by then, each under its name and what went out under "-" before it. */
const word = group({
  /** By this the later one is known: the time of a purse, and of whatever only grows the amount itself. */
  order: amount,
  amount,
  had: amounts,
})
type Word = ValueOf<typeof word>

/** The later word holds. Of the same word each device knows best what it had added. */
const lastWord: Field<Word> = {
  ...word,
  merge: (mine, theirs) => (mine.order === theirs.order ? word.merge(mine, theirs) : mine.order > theirs.order ? mine : theirs),
}

/** What was found in a copy that named no origin, so that whoever has sent or seen more before can tell better what was new in it. */
const guess = group({ time: amount, found: amounts })
const lastGuess: typeof guess = { ...guess, merge: (mine, theirs) => (mine.time === theirs.time ? guess.merge(mine, theirs) : mine.time > theirs.time ? mine : theirs) }

/**
 * How two copies of an account's records become one, in whatever order devices meet, and though an upload got lost, came late or
 * wrote over another one. Most records tell by themselves what was gained. For the rest each copy brings its marks:
 * when a choice was made, counted in exchanges and not by any clock, and what each device has added to the sums that all share.
 * In the literature these are a Lamport clock and PN-counters.
 */
export const marksField = group({
  /** Grows with each change and each copy that is sent, so that none has the count of one that it knows. */
  count,
  /** The count at which a choice was last made, by its path, as `mascotData.equippedTitle`. */
  choices: mapOf(amount),
  /** By device, then by path: all that came in, and under "-" before the path all that went out. So both only grow. */
  shares: mapOf(amounts),
  /** By path, for versions of the app that leave no marks. */
  others: mapOf(lastWord),
  guess: lastGuess,
})

export type Marks = ValueOf<typeof marksField>

/** By the keys of the records. */
export type Values = Readonly<Record<string, unknown>>

export interface Copy {
  values: Values
  marks: Marks
}

type Rules = Pick<StoredRecord<unknown>, 'key' | 'merge' | 'sums' | 'tallies' | 'bought' | 'read'>

/** Versions of the app that counted no tallies. */
const OTHERS = 'others'

export const NO_MARKS: Marks = marksField.read({})

const mapRecords = (records: readonly Rules[], valueOf: (record: Rules) => unknown): Values => Object.fromEntries(records.map((record) => [record.key, valueOf(record)]))

/** What a device has of them that never had any. */
const nothingOf = (records: readonly Rules[]) => mapRecords(records, ({ read }) => read(undefined))

// ---------- Sums ----------

const valueAt = (values: Values, path: string) => path.split('.').reduce<unknown>((value, name) => (isRecord(value) ? value[name] : undefined), values)

const amountAt = (values: Values, path: string) => Number(valueAt(values, path)) || 0

const sumPaths = (records: readonly Rules[]) => records.flatMap(({ key, sums = [] }) => sums.map((path) => `${key}.${path}`))

/** The purse in which a sum lies. */
const purseOf = (path: string) => path.slice(0, path.lastIndexOf('.'))

const timeOf = (path: string) => `${purseOf(path)}.updatedAt`

/** A star in a path stands for every key that any of the copies has there. */
function spellOut(path: string, copies: readonly Values[]): string[] {
  const [before, after] = path.split('.*')
  if (after === undefined) return [path]
  return Object.keys(Object.assign({}, ...copies.map((values) => valueAt(values, before!)))).map((key) => `${before}.${key}${after}`)
}

const tallyPaths = (records: readonly Rules[], ...copies: Values[]) => records.flatMap(({ key, tallies = [] }) => tallies.flatMap((path) => spellOut(`${key}.${path}`, copies)))

/** What each device has added to an amount. */
const partsOf = ({ shares }: Marks, path: string) =>
  Object.fromEntries(Object.entries(shares).flatMap(([name, own]) => [[name, own[path] ?? 0], [`-${name}`, own[`-${path}`] ?? 0]] as const).filter(([, amount]) => amount))

/** The same for all that a copy contains, also in what others have said. */
const partsIn = (marks: Marks, path: string) => amounts.merge(partsOf(marks, path), marks.others[path]?.had ?? {})

const sumOf = (parts: Readonly<Record<string, number>>) => Object.entries(parts).reduce((sum, [name, amount]) => sum + (name.startsWith('-') ? -amount : amount), 0)

/** What others have said last, and whatever our devices have added since. */
function totalOf(marks: Marks, path: string) {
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

/** The same, with nothing in it as it was. Lists are joined, and never chosen. */
function changeAll(value: unknown): unknown {
  if (isRecord(value)) return Object.fromEntries(Object.entries(value).map(([key, field]) => [key, changeAll(field)]))
  if (Array.isArray(value)) return value
  return typeof value === 'number' ? value + 1 : typeof value === 'boolean' ? !value : `${String(value)}?`
}

/** The paths of choices: of what a merge takes from one side or the other, by what both had before. */
function choicePaths(records: readonly Rules[], values: Values): string[] {
  const counted = [...sumPaths(records).flatMap((path) => [path, timeOf(path)]), ...tallyPaths(records, values)]
  const paths = records.flatMap(({ key, merge }) => {
    const [now, other] = [values[key], changeAll(values[key])]
    return now === undefined ? [] : pathsThatDiffer(merge!(now, other, other), merge!(now, other, now), key)
  })
  return paths.filter((path) => !counted.includes(path))
}

/** Undefined for what says nothing. */
const choiceAt = (values: Values, path: string) => valueAt(values, path) || undefined

/** A copy with marks for all that has changed in it since it had the values of before. */
export function markChanges(records: readonly Rules[], copy: Copy, before: Values, device: string): Copy {
  const changed = records.filter(({ key }) => !isSame(copy.values[key], before[key]))
  if (!changed.length) return copy
  const priced = { values: copy.values, marks: sharePrices(changed, copy) }
  // Versions that counted no tallies have left some that nobody explains.
  const explained = { values: copy.values, marks: shareOutTallies(changed, { values: before, marks: shareOut(priced, sumPaths(changed), device) }, OTHERS) }
  const marks = shareOutTallies(changed, explained, device)
  const now = marks.count + 1
  const choices = [...choicePaths(changed, before), ...choicePaths(changed, copy.values)].filter((path) => !isSame(choiceAt(copy.values, path), choiceAt(before, path))).map((path) => [path, now])
  return { values: copy.values, marks: { ...marks, count: now, choices: { ...marks.choices, ...Object.fromEntries(choices) } } }
}

/** Of two choices the later one holds. Where they were made at the same time, both devices must still prefer the same. */
const isLater = (mine: unknown, theirs: unknown, at: number, theirsAt: number) => (at === theirsAt ? String(JSON.stringify(mine)) > String(JSON.stringify(theirs)) : at > theirsAt)

// ---------- What others have done ----------

/**
 * What a copy tells of itself. Other versions of the app leave no marks: they go on from the copies that they have read, and may put
 * several together. What stands in one of these is explained by it, and what stands in none the others have done themselves.
 * So whoever looks at their copy comes to the same.
 */
export interface Origin {
  id: string
  marks: Marks
  /** Its choices by their paths, and when its purses were changed. */
  picture: Values
}

/** What says nothing is left out. */
export const pictureOf = (records: readonly Rules[], values: Values): Values =>
  Object.fromEntries([...sumPaths(records).map(timeOf), ...choicePaths(records, values)].map((path) => [path, choiceAt(values, path)]).filter(([, value]) => value))

/** Later than what they knew, and earlier than what anybody chooses who knows it. */
const later = (count: number, time: number) => count + Math.min(time, LIMIT - 1) / LIMIT

/** Marks for the values of others, by the origins that their copy names, the oldest first. `time`, in ms, tells in which order they have made their choices. */
export function explain(records: readonly Rules[], values: Values, origins: readonly Origin[], time: number, isSure = true): Marks {
  const all = origins.reduce((marks, origin) => marksField.merge(marks, origin.marks), NO_MARKS)
  // What lies deep in a record they have of their own, and that goes on from their oldest copy.
  const own = origins[0]?.marks ?? NO_MARKS

  const purses = sumPaths(records).flatMap((path) => {
    const order = amountAt(values, timeOf(path))
    const isKnown = !order || (isSure && origins.some(({ picture }) => picture[timeOf(path)] === order))
    return isKnown ? [] : [[path, { order, amount: amountAt(values, path), had: partsIn(own, path) }] as const]
  })
  const grown = tallyPaths(records, values).flatMap((path) => {
    const amount = amountAt(values, path)
    const known = path.split('.').length > 2 ? own : all
    return amount > (isSure ? totalOf(known, path) : 0) ? [[path, { order: amount, amount, had: partsIn(known, path) }] as const] : []
  })

  const picture = pictureOf(records, values)
  const paths = Object.keys(Object.assign({}, all.choices, picture, ...origins.map((origin) => origin.picture)))
  const keys = new Set(records.map(({ key }) => key))
  const times = sumPaths(records).map(timeOf)
  const since = later(own.count, time)
  const choices = paths.filter((path) => keys.has(path.split('.')[0]!) && !times.includes(path)).map((path) => {
    const same = origins.filter((origin) => isSame(origin.picture[path], picture[path]))
    return [path, same.length ? Math.max(...same.map(({ marks }) => marks.choices[path] ?? 0)) : since] as const
  })
  return { ...all, choices: Object.fromEntries(choices.filter(([, at]) => at)), others: { ...all.others, ...Object.fromEntries([...purses, ...grown]) } }
}

// ---------- Where others name no origin ----------

/** How many things are in one of the two alone. */
function distance(a: unknown, b: unknown): number {
  if (isRecord(a) && isRecord(b)) return Object.keys({ ...a, ...b }).reduce((sum, key) => sum + distance(a[key], b[key]), 0)
  if (Array.isArray(a) && Array.isArray(b)) return a.filter((entry) => !b.includes(entry)).length + b.filter((entry) => !a.includes(entry)).length
  return isSame(a, b) ? 0 : 1
}

/** From which copy others have gone on: most likely from the one that theirs differs from in the least. */
export function closest<C extends Copy>(values: Values, copies: readonly C[]): C | undefined {
  const distances = new Map(copies.map((copy) => [copy, distance(copy.values, { ...copy.values, ...values })]))
  return copies.toSorted((a, b) => distances.get(a)! - distances.get(b)!)[0]
}

/** As `explain`, from the copy that was known last. */
export function explainByGuess(records: readonly Rules[], values: Values, past: (Copy & { id: string }) | undefined, time: number): Marks {
  const marks = explain(records, values, past ? [{ ...past, picture: pictureOf(records, past.values) }] : [], time, false)
  const since = later(past?.marks.count ?? 0, time)
  const found = [...Object.entries(marks.others).map(([path, { order }]) => [path, order] as const), ...Object.entries(marks.choices).filter(([, at]) => at === since)]
  return { ...marks, guess: { time, found: Object.fromEntries(found) } }
}

/** Somebody has guessed what others have done in a copy of which this device hears only now. So they had all that it knew to be in the cloud before. */
export function guessBetter(marks: Marks, past: Marks): Marks {
  const { found, time } = marks.guess
  if (!time || time === past.guess.time) return marks
  const others = Object.entries(marks.others).map(([path, said]) => [path, said.order === found[path] ? { ...said, had: amounts.merge(said.had, partsIn(past, path)) } : said])
  const choices = Object.entries(marks.choices).map(([path, at]) => [path, at === found[path] ? Math.max(at, later(past.count, time)) : at])
  return { ...marks, others: Object.fromEntries(others), choices: Object.fromEntries(choices) }
}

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

// ---------- Joining in ----------

/** To a newcomer's merge it looks as if he had changed only what the account has nothing of. A purse is taken whole or not at all. */
function pastOfNewcomer(own: unknown, theirs: unknown, nothing: unknown, path: string, purses: readonly string[]): unknown {
  if (isSame(theirs, nothing) || (nothing === undefined && !theirs)) return theirs
  if (!isRecord(own) || !isRecord(theirs) || purses.includes(path)) return own
  const before = isRecord(nothing) ? nothing : {}
  return Object.fromEntries(Object.keys({ ...own, ...theirs }).map((key) => [key, pastOfNewcomer(own[key], theirs[key], before[key], `${path}.${key}`, purses)]))
}

/** For a device that has had no copy of the account's yet: what the account has earned and chosen holds. Other versions may have exchanged copies on it. */
export function joinFirst(records: readonly Rules[], own: Values, theirs: Copy | undefined, device: string, isKnown: boolean): Copy {
  const nothing = nothingOf(records)
  if (!theirs) return markChanges(records, { values: own, marks: NO_MARKS }, nothing, device)
  const purses = sumPaths(records).map(purseOf)
  const pastOf = (key: string) => (isKnown ? undefined : pastOfNewcomer(own[key], theirs.values[key], nothing[key], key, purses))
  const values = mergeAll(records, own, theirs.values, pastOf)
  return markChanges(records, { values, marks: theirs.marks }, theirs.values, device)
}
