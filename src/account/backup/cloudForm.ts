import { isSame } from '@/core/merges'
import type { StoredRecord } from '@/core/records'
import { isRecord } from '@/core/storage'
import type { NamedCopy } from './backupRecords'
import { marksField, type Values } from './copies'
import { type Origin, pictureOf } from './others'

/** The record "biz" of the cloud. Other versions of the app read and write it as well, so its form is fixed and unknown fields stay. */
export type CloudRecord = Readonly<Record<string, unknown>>

type Rules = Pick<StoredRecord<unknown>, 'key' | 'place' | 'mayBeEmpty' | 'read' | 'merge' | 'sums' | 'tallies' | 'bought'>

const pathOf = ({ place, key }: Rules) => (place ?? key).split('.')

const valueAt = (record: unknown, path: readonly string[]) => path.reduce((value, name) => (isRecord(value) ? value[name] : undefined), record)

function withValue(record: unknown, [name, ...rest]: readonly string[], value: unknown): CloudRecord {
  const own = isRecord(record) ? record : {}
  return { ...own, [name!]: rest.length ? withValue(own[name!], rest, value) : value }
}

const PETS = 'mascotData'

/** Undefined for what can't be read, which is as good as missing. */
function tryToRead({ read }: Rules, stored: unknown) {
  try {
    return read(stored)
  } catch {
    return undefined
  }
}

/** The values of those records that a copy has. */
function readValues(records: readonly Rules[], cloud: CloudRecord): Values {
  const isGiven = (stored: unknown, { mayBeEmpty }: Rules) => stored !== undefined && stored !== null && (stored !== '' || mayBeEmpty)
  const values = records.map((record) => {
    const stored = valueAt(cloud, pathOf(record))
    return [record.key, isGiven(stored, record) ? tryToRead(record, stored) : undefined] as const
  })
  return Object.fromEntries(values.filter(([, value]) => value !== undefined))
}

/**
 * Whatever lies among the pets, other versions hand on, and where they put two copies together, they take the fields of both. So there each
 * copy tells of itself, under a name of its own.
 */
const ORIGIN = 'marks '

function readOrigins(cloud: CloudRecord): Origin[] {
  const origins = Object.entries(isRecord(cloud[PETS]) ? cloud[PETS] : {}).flatMap(([name, stored]) => {
    if (!name.startsWith(ORIGIN) || !isRecord(stored) || !isRecord(stored.picture)) return []
    const { picture, ...marks } = stored
    return [{ id: name.slice(ORIGIN.length), marks: marksField.read(marks), picture: picture as Values }]
  })
  return origins.sort((a, b) => a.marks.count - b.marks.count)
}

/** The time is given in seconds. */
export const readCloud = (records: readonly Rules[], cloud: CloudRecord) => ({ values: readValues(records, cloud), origins: readOrigins(cloud), time: (Number(cloud.updateTime) || 0) / 1000 })

/** The cloud's record with all that it lacks of a copy; undefined when it lacks nothing. */
export function bringUpToDate(records: readonly Rules[], cloud: CloudRecord, { id, values, marks }: NamedCopy): CloudRecord | undefined {
  const there = readValues(records, cloud)
  const isNews = ({ key, read }: Rules) => !isSame(values[key], there[key] ?? read(undefined))
  if (!records.some(isNews) && readOrigins(cloud).some((origin) => isSame({ ...marks, count: origin.marks.count }, origin.marks))) return undefined
  const record = records.filter((rules) => rules.key === PETS || isNews(rules)).reduce<CloudRecord>((record, rules) => withValue(record, pathOf(rules), values[rules.key]), { ...cloud, marks: undefined, updateTime: Date.now() })
  return withValue(withCopies(record), [PETS, ORIGIN + id], { ...marks, picture: pictureOf(records, values) })
}

/** Other versions look for two things in a second place as well. */
function withCopies(record: CloudRecord): CloudRecord {
  const ownedItems = valueAt(record, ['mascotData', 'ownedItems']) ?? []
  return withValue({ ...record, ownedItems }, ['settings', 'timeZone'], valueAt(record, ['settings', 'fullSettings', 'timeZone']))
}
