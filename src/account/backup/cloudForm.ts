import { isSame } from '@/core/merges'
import type { StoredRecord } from '@/core/records'
import { isRecord } from '@/core/storage'
import { type Copy, type Marks, marksField, type Values } from './copies'

/** The record "biz" of the cloud. Other versions of the app read and write it as well, so its form is fixed and unknown fields stay. */
export type CloudRecord = Readonly<Record<string, unknown>>

type Rules = Pick<StoredRecord<unknown>, 'key' | 'place' | 'mayBeEmpty' | 'read'>

const pathOf = ({ place, key }: Rules) => (place ?? key).split('.')

const valueAt = (record: unknown, path: readonly string[]) => path.reduce((value, name) => (isRecord(value) ? value[name] : undefined), record)

function withValue(record: unknown, [name, ...rest]: readonly string[], value: unknown): CloudRecord {
  const own = isRecord(record) ? record : {}
  return { ...own, [name!]: rest.length ? withValue(own[name!], rest, value) : value }
}

/** What can't be read is as good as missing. */
function tryToRead({ read }: Rules, stored: unknown) {
  try {
    return read(stored ?? undefined)
  } catch {
    return read(undefined)
  }
}

/** The records' values in a copy. Where it has none, those of `before` stand, or nothing. */
export function readValues<R extends Rules>(records: readonly R[], storedAt: (record: R) => unknown, before: Values = {}): Values {
  return Object.fromEntries(
    records.map((record) => {
      const stored = storedAt(record)
      const isGiven = stored !== undefined && stored !== null && (stored !== '' || record.mayBeEmpty)
      return [record.key, isGiven ? tryToRead(record, stored) : (before[record.key] ?? record.read(undefined))]
    }),
  )
}

/** Versions that leave no marks leave out what they don't know; there the values of `before` stand. */
export function readCloud(records: readonly Rules[], cloud: CloudRecord, before?: Values): { values: Values; marks?: Marks } {
  const marks = isRecord(cloud.marks) ? marksField.read(cloud.marks) : undefined
  return { values: readValues(records, (record) => valueAt(cloud, pathOf(record)), marks ? undefined : before), marks }
}

/** The cloud's record with all that it lacks; undefined when it lacks nothing. */
export function bringUpToDate(records: readonly Rules[], cloud: CloudRecord, { values, marks }: Copy): CloudRecord | undefined {
  const there = readCloud(records, cloud)
  const news = records.filter(({ key }) => !isSame(values[key], there.values[key]))
  if (!news.length && isSame(marks, there.marks)) return undefined
  const record = news.reduce<CloudRecord>((record, rules) => withValue(record, pathOf(rules), values[rules.key]), { ...cloud, marks, updateTime: Date.now() })
  return withCopies(record)
}

/** Other versions look for two things in a second place as well. */
function withCopies(record: CloudRecord): CloudRecord {
  const ownedItems = valueAt(record, ['mascotData', 'ownedItems']) ?? []
  return withValue({ ...record, ownedItems }, ['settings', 'timeZone'], valueAt(record, ['settings', 'fullSettings', 'timeZone']))
}
