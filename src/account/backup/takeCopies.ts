import { ensureRegisterDate } from '@/chance/userSeedRecords'
import { favorites, isFavorite, mergeHistory, readings, slimHistoryRecord } from '@/core/historyRecords'
import { MAX_FAVORITES, withRoom } from '@/core/historyStore'
import { isSame } from '@/core/merges'
import { changeTogether, heal, put, type StoredRecord } from '@/core/records'
import { isRecord } from '@/core/storage'
import { storedKeys } from '@/platform/storage'
import { type Agreement, agreement, newDeviceName } from './backupRecords'
import { bringUpToDate, type CloudRecord, readCloud, readValues } from './cloudForm'
import { exchanges } from './cloudState'
import { type Copy, joinCopies, joinFirst, markChanges, type Marks, OTHERS, type Values } from './copies'

type Records = readonly StoredRecord<unknown>[]

/** What came of taking a copy from the cloud: whether what must go with it could be stored, and what the cloud lacks, if anything. */
export interface Taken {
  isStored: boolean
  news?: unknown
}

// ---------- All records but readings and favourites ----------

/** What lies here. A record that is gone or damaged says nothing; there stands what it was when it was last well. */
function valuesHere(records: Records, before: Values): Values {
  const stored = new Set(storedKeys())
  return Object.fromEntries(
    records.map((record) => {
      const value = record.now()
      const isWell = stored.has(record.key) && record.state() !== 'unreadable'
      return [record.key, isWell ? value : (before[record.key] ?? value)]
    }),
  )
}

/** A copy of this device may be in use elsewhere, or this one may be an old copy. Who finds more under his name than he has ever sent takes a new one. */
function nameHere(known: Agreement | undefined, cloud: Marks | undefined) {
  const own = known?.marks.shares[known.device] ?? {}
  const there = (known && cloud?.shares[known.device]) ?? {}
  return known && !Object.entries(there).some(([path, sum]) => sum > (own[path] ?? 0)) ? known.device : newDeviceName()
}

function join(records: Records, cloud: CloudRecord | undefined, wasRestored: boolean): Copy & { device: string } {
  const known = agreement.now()
  const device = nameHere(known, cloud && readCloud([], cloud).marks)
  if (!known) return { ...joinFirst(records, valuesHere(records, {}), cloud && readCloud(records, cloud), device, wasRestored), device }

  const before = readValues(records, ({ key }) => known.values[key])
  const { values, marks } = cloud ? readCloud(records, cloud, before) : { values: before, marks: known.marks }
  const theirs = marks ? { values, marks } : markChanges(records, { values, marks: known.marks }, before, OTHERS)
  // A choice made here since the last exchange counts as later than all that the cloud knows.
  const count = Math.max(known.marks.count, theirs.marks.count)
  const mine = markChanges(records, { values: valuesHere(records, before), marks: { ...known.marks, count } }, before, device)
  return { ...joinCopies(records, mine, theirs), device }
}

/** Writes only what is new. What is damaged here is well in the account. */
const putNews = <T>(record: StoredRecord<T>, value: T) => (record.state() === 'unreadable' ? heal(record, value) : isSame(record.now(), value) || put(record, value)())

export function takeBiz(all: Records, cloud: unknown, wasRestored: boolean): Taken {
  const records = all.filter((record) => record.merge && record.key !== readings.key && record.key !== favorites.key)
  const given = isRecord(cloud) ? cloud : undefined
  const { device, marks, values } = join(records, given, wasRestored)
  let joined = values
  const isStored = changeTogether(
    ...records.map((record) => () => putNews(record, values[record.key])),
    ...all.map((record) => () => !record.recount || putNews(record, record.recount(record.now()))),
    () => {
      ensureRegisterDate()
      joined = valuesHere(records, values)
      return putNews(agreement, { device, marks, values: joined })
    },
  )
  return { isStored, news: isStored ? bringUpToDate(records, given ?? {}, { values: joined, marks }) : undefined }
}

// ---------- Lists with a place of their own ----------

const listOf = (cloud: unknown) => (Array.isArray(cloud) ? cloud : [])

export function takeHistory(_records: Records, cloud: unknown): Taken {
  const here = readings.now()
  const known = new Map(here.map((record) => [record.id, record]))
  // What is the same here and there becomes the same object, so that long chats are compared only once.
  const theirs = readings.read(listOf(cloud)).map((record) => {
    const own = known.get(record.id)
    return own && isSame(own, record) ? own : record
  })
  // On a new phone the stars come after the readings, so until then none may be cut off.
  const merged = mergeHistory(here, theirs, exchanges.now().favorites ? isFavorite : () => true)
  // Where there is no room for the readings of other devices, these still get those of this one.
  if (readings.state() === 'unreadable') heal(readings, merged)
  else if (merged !== here) readings.change(() => merged)
  return { isStored: true, news: isSame(merged, theirs) ? undefined : merged.map(slimHistoryRecord) }
}

export function takeFavorites(_records: Records, cloud: unknown): Taken {
  const theirs = favorites.read(listOf(cloud))
  const joined = favorites.recount!(favorites.merge!(favorites.now(), theirs))
  // Before the readings have come, all stars seem to stand without one.
  const merged = exchanges.now().history ? withRoom(joined) : joined
  return { isStored: putNews(favorites, merged), news: isSame(merged, theirs) ? undefined : merged.slice(0, MAX_FAVORITES) }
}
