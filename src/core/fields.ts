import { getBusinessDate } from './businessDate'
import { mergeFlag, unite } from './merges'
import { isRecord, textOf } from './storage'

/** One kind of value in a stored record: how it is read, and how two devices' copies become one. */
export interface Field<T> {
  /** Gives a value whatever is stored, and when nothing is. */
  read(stored: unknown): T
  /** `synced` is what both had when they last agreed, where that is known. */
  merge(mine: T, theirs: T, synced?: T): T
}

export type ValueOf<F> = F extends Field<infer T> ? T : never

/** What the user sets, and may set back to nothing. Where he hasn't touched it since the last sync, the other device may have. */
export const chosen = <T>(read: (stored: unknown) => T): Field<T> => ({
  read,
  merge(mine, theirs, synced) {
    if (synced === undefined) return mine || theirs
    return mine === synced ? theirs : mine
  },
})

function readAmount(stored: unknown): number {
  const amount = Number(stored)
  return amount > 0 && amount < Infinity ? amount : 0
}

/** What only grows. */
export const count: Field<number> = { read: readAmount, merge: (mine, theirs) => Math.max(mine, theirs) }

/** What only grows, and grows on every device: what each has added counts. The record names it under `tallies`. */
export const tally: Field<number> = { read: readAmount, merge: (mine, theirs, synced = Infinity) => Math.max(mine, theirs, mine + theirs - synced) }

export const flag: Field<boolean> = { read: Boolean, merge: mergeFlag }

export const text = chosen(textOf)

const DAY = 86_400_000

/** Who travels may be a day ahead. A day further ahead comes from a clock that was wrong, and counts as none. */
export const withoutFuture = (day: string) => (day <= getBusinessDate(Date.now() + DAY) ? day : '')

/** "YYYY-MM-DD", or empty. The later one holds. */
export const lastDay: Field<string> = {
  read: (stored) => (typeof stored === 'string' && /^\d{4}-\d{2}-\d{2}$/.test(stored) ? withoutFuture(stored) : ''),
  // What was read by the wrong clock may still be around.
  merge: (mine, theirs) => [mine, theirs].map(withoutFuture).sort()[1]!,
}

/** One of each. Those of the other device come first, so that both end up with the same order. */
export const listOf = <T>(isEntry: (entry: unknown) => entry is T): Field<readonly T[]> => ({
  read: (stored) => (Array.isArray(stored) ? [...new Set(stored.filter(isEntry))] : []),
  merge: (mine, theirs) => unite(theirs, mine),
})

export const texts = listOf((entry) => typeof entry === 'string')

/** Values of one kind under any keys. */
export function mapOf<T>(field: Field<T>): Field<Readonly<Record<string, T>>> {
  return {
    read: (stored) => (isRecord(stored) ? Object.fromEntries(Object.entries(stored).map(([key, value]) => [key, field.read(value)])) : {}),
    merge(mine, theirs, synced) {
      const both = Object.keys(mine).filter((key) => Object.hasOwn(theirs, key))
      return { ...theirs, ...mine, ...Object.fromEntries(both.map((key) => [key, field.merge(mine[key]!, theirs[key]!, synced?.[key])])) }
    },
  }
}

// eslint-disable-next-line @typescript-eslint/no-explicit-any -- each field brings its own type
type Fields = Readonly<Record<string, Field<any>>>
type Group<F extends Fields> = { readonly [K in keyof F]: ValueOf<F[K]> }

/** What other versions keep there beside the known fields. */
const unknownField: Field<unknown> = {
  read: (stored) => stored,
  merge: (mine, theirs, synced) => (theirs === undefined || (mine !== undefined && JSON.stringify(mine) !== JSON.stringify(synced)) ? mine : theirs),
}

export function group<F extends Fields>(fields: F): Field<Group<F>> {
  const fieldOf = (key: string) => (Object.hasOwn(fields, key) ? fields[key]! : unknownField)
  const eachOf = (keys: readonly string[], valueOf: (key: string) => unknown) => Object.fromEntries(keys.map((key) => [key, valueOf(key)])) as Group<F>
  return {
    read(stored) {
      const own = isRecord(stored) ? stored : {}
      return eachOf(Object.keys({ ...own, ...fields }), (key) => fieldOf(key).read(own[key]))
    },
    merge(mine: Record<string, unknown>, theirs: Record<string, unknown>, synced?: Record<string, unknown>) {
      return eachOf(Object.keys({ ...theirs, ...mine }), (key) => fieldOf(key).merge(mine[key], theirs[key], synced?.[key]))
    },
  }
}

/** Some fields tell of one day alone. They go with the later day; of the same day both copies know something. */
export const perDay = <T extends object>(field: Field<T>, day: keyof T, ...ofThatDay: (keyof T)[]): Field<T> => ({
  ...field,
  merge(mine, theirs, synced) {
    const merged = field.merge(mine, theirs, synced)
    if (textOf(mine[day]) === textOf(theirs[day])) return merged
    const later = textOf(mine[day]) > textOf(theirs[day]) ? mine : theirs
    return { ...merged, ...Object.fromEntries(ofThatDay.map((name) => [name, later[name]])) }
  },
})

/** For a record by itself: what is no record at all can't be read, and so is never written over. */
export const wholeRecord = <T>(field: Field<T>): Field<T> => ({
  ...field,
  read(stored = {}) {
    if (!isRecord(stored)) throw new TypeError('No record.')
    return field.read(stored)
  },
})
