import { isSame } from '@/core/merges'
import { isRecord } from '@/core/storage'
import { amount, amountAt, amounts, choiceAt, choicePaths, type Copy, type Marks, marksField, NO_MARKS, partsIn, purseOf, type Rules, sumPaths, tallyPaths, timeOf, totalOf, type Values, type Word } from './copies'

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

/** Others have chosen later than what they knew, and earlier than anybody chooses who knows it. Among themselves the time tells. */
const after = (known: number, time: number) => known + Math.log2(2 + Math.max(0, time - known)) / 64

/** Marks for the values of others, by the origins that their copy names, the oldest first, and by its time in seconds. */
export function explain(records: readonly Rules[], values: Values, origins: readonly Origin[], time: number, isSure = true): Marks {
  const all = origins.reduce((marks, origin) => marksField.merge(marks, origin.marks), NO_MARKS)
  // What lies deep in a record they have of their own, and that goes on from their oldest copy.
  const own = origins[0]?.marks ?? NO_MARKS

  const purses = sumPaths(records).flatMap((path) => {
    const order = amountAt(values, timeOf(path))
    const sum = amountAt(values, path)
    // A full purse counts without its time, too. An empty one may be none.
    const isKnown = order ? isSure && origins.some(({ picture }) => picture[timeOf(path)] === order) : !sum || sum === totalOf(own, path)
    return isKnown ? [] : [[path, { order, amount: sum, had: partsIn(own, path) }] as const]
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
  const since = after(own.count, time)
  const choices = paths.filter((path) => keys.has(path.split('.')[0]!) && !times.includes(path)).map((path) => {
    const same = origins.filter((origin) => isSame(origin.picture[path], picture[path]))
    return [path, same.length ? Math.max(...same.map(({ marks }) => marks.choices[path] ?? 0)) : since] as const
  })
  return { ...all, choices: Object.fromEntries(choices.filter(([, at]) => at)), others: { ...all.others, ...Object.fromEntries([...purses, ...grown]) } }
}

// ---------- Where others name no origin ----------

/** Whether all entries of all lists are in another copy, too. */
function hasLists(values: unknown, past: unknown): boolean {
  if (Array.isArray(past)) return !Array.isArray(values) || past.every((entry) => values.some((other) => isSame(other, entry)))
  return !isRecord(past) || !isRecord(values) || Object.keys(past).every((key) => hasLists(values[key], past[key]))
}

/** How much two copies have in common: fields, and entries of lists. */
function countSame(a: unknown, b: unknown): number {
  if (Array.isArray(a) && Array.isArray(b)) return a.filter((entry) => b.some((other) => isSame(entry, other))).length
  if (isRecord(a) && isRecord(b)) return Object.keys(a).reduce((sum, key) => sum + countSame(a[key], b[key]), 0)
  return Number(isSame(a, b))
}

/** From which copy others have gone on: from one of which nothing is missing in theirs, and of these from the one that is most like it. In doubt from the last, which has surely been there. */
export function findPast<C extends Copy>(records: readonly Rules[], values: Values, copies: readonly C[]): C | undefined {
  const purses = sumPaths(records).map(purseOf)
  const isWhole = (past: Copy) =>
    hasLists(values, past.values) && tallyPaths(records, past.values).every((path) => purses.includes(purseOf(path)) || amountAt(values, path) >= amountAt(past.values, path))
  const whole = copies.length > 1 ? copies.filter(isWhole) : []
  const likeness = whole.map((past) => countSame(values, past.values))
  return whole[likeness.lastIndexOf(Math.max(...likeness))] ?? copies.at(-1)
}

/** As `explain`, from the copy that was known last. */
export function explainByGuess(records: readonly Rules[], values: Values, past: (Copy & { id: string }) | undefined, time: number): Marks {
  const marks = explain(records, values, past ? [{ ...past, picture: pictureOf(records, past.values) }] : [], time, false)
  const since = after(past?.marks.count ?? 0, time)
  const said = Object.entries(marks.others).map(([path, { order }]) => [path, order] as const)
  const chosen = Object.entries(marks.choices).filter(([, at]) => at === since)
  // What was found before may not have come to every phone yet.
  const found = { ...marks.guess.found, ...Object.fromEntries([...said, ...chosen]) }
  // Whoever chooses next does so later than they did, also by a clock that is behind.
  const count = Math.max(marks.count, amount.read(Math.floor(time)))
  return { ...marks, count, guess: { time, found } }
}

/** Somebody has guessed what others have done in a copy of which this device hears only now. So they had all that it knew to be in the cloud before. */
export function guessBetter({ values, marks }: Copy, past: Copy): Marks {
  const { found, time } = marks.guess
  if (!time) return marks
  const isNews = (path: string) => found[path] !== past.marks.guess.found[path]
  const hadOf = (path: string, { order }: Word) => {
    const known = past.marks.others[path]
    return isNews(path) && order === found[path] ? partsIn(past.marks, path) : known?.order === order ? known.had : {}
  }
  const others = Object.entries(marks.others).map(([path, said]) => [path, { ...said, had: amounts.merge(said.had, hadOf(path, said)) }])
  const isChosen = (path: string) => isNews(path) && !isSame(choiceAt(values, path), choiceAt(past.values, path))
  const choices = Object.entries(marks.choices).map(([path, at]) => [path, at === found[path] && isChosen(path) ? Math.max(at, after(past.marks.count, time)) : at])
  return { ...marks, others: Object.fromEntries(others), choices: Object.fromEntries(choices) }
}
