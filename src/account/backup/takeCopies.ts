import { ensureRegisterDate } from '@/chance/userSeedRecords'
import { favorites, isFavorite, mergeHistory, readings, slimHistoryRecord } from '@/core/historyRecords'
import { MAX_FAVORITES, withRoom } from '@/core/historyStore'
import { isSame } from '@/core/merges'
import { changeTogether, heal, put, type StoredRecord } from '@/core/records'
import { isRecord } from '@/core/storage'
import { storedKeys } from '@/platform/store'
import { type Agreement, agreement, lastInCloud, type NamedCopy, newName } from './backupRecords'
import { bringUpToDate, type CloudRecord, readCloud } from './cloudForm'
import { exchanges } from './cloudState'
import { type Copy, joinCopies, joinFirst, makeWhole, markChanges, type Marks, NO_MARKS, type Values } from './copies'
import { explain, explainByGuess, findPast, guessBetter } from './others'

type Records = readonly StoredRecord<unknown>[]

/** What came of taking a copy from the cloud: whether what must go with it could be stored, and what the cloud lacks, if anything. */
export interface Taken {
  isStored: boolean
  news?: unknown
}

// ---------- All records but readings and favourites ----------

/** The values of a stored copy as this version of the app reads them. */
const readAll = <C extends Copy>(records: Records, copy: C): C => ({ ...copy, values: Object.fromEntries(records.map(({ key, read }) => [key, read(copy.values[key])])) })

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
function nameHere(known: Agreement | undefined, { shares }: Marks) {
  const own = known?.marks.shares[known.device] ?? {}
  const there = (known && shares[known.device]) ?? {}
  return known && !Object.entries(there).some(([path, sum]) => sum > (own[path] ?? 0)) ? known.device : newName()
}

/** The cloud's copy. What it lacks or has damaged is as it was before. Whoever has written it last may have left no marks. */
function copyInCloud(records: Records, cloud: CloudRecord, known: readonly NamedCopy[]): NamedCopy {
  const { values, origins, time } = readCloud(records, cloud)
  const given = records.filter(({ key }) => key in values)
  const last = known.at(-1)
  const past = !origins.length && last?.marks.guess.time === time ? last : findPast(given, values, known)
  const copy = {
    id: origins[0]?.id ?? past?.id ?? '',
    marks: origins.length ? explain(given, values, origins, time) : explainByGuess(given, values, past, time),
    values: Object.fromEntries(records.map(({ key, read }) => [key, values[key] ?? known[0]?.values[key] ?? read(undefined)])),
  }
  return past ? { ...copy, marks: guessBetter(copy, past) } : copy
}

/** In seconds. */
const now = () => Math.floor(Date.now() / 1000)

/** A cloud that is still empty. */
const NOTHING: NamedCopy = { id: '', values: {}, marks: NO_MARKS }

function join(records: Records, cloud: CloudRecord | undefined, wasRestored: boolean): Omit<Agreement, 'id'> {
  const stored = agreement.now()
  const known = stored && readAll(records, stored)
  const theirs = cloud && copyInCloud(records, cloud, known ? lastInCloud(known).map((copy) => readAll(records, copy)) : [])
  const device = nameHere(known, theirs?.marks ?? NO_MARKS)
  if (!known) return { ...joinFirst(records, valuesHere(records, {}), theirs && makeWhole(records, theirs), { device, isKnown: wasRestored, time: now() }), device, cloud: theirs ?? NOTHING }

  // A choice made here since the last exchange counts as later than all that the cloud knows.
  const time = Math.max(now(), (theirs?.marks.count ?? 0) + 1)
  const mine = markChanges(records, { values: valuesHere(records, known.values), marks: known.marks }, known.values, device, time)
  return { ...makeWhole(records, joinCopies(records, mine, theirs ?? known)), device, cloud: theirs ?? NOTHING }
}

/** Writes only what is new. What is damaged here is well in the account. */
const putNews = <T>(record: StoredRecord<T>, value: T) => (record.state() === 'unreadable' ? heal(record, value) : isSame(record.now(), value) || put(record, value)())

export function takeBiz(all: Records, cloud: unknown, { wasRestored = false, isSending = true } = {}): Taken {
  const records = all.filter((record) => record.merge && record.key !== readings.key && record.key !== favorites.key)
  const given = isRecord(cloud) ? cloud : undefined
  const joined = join(records, given, wasRestored)
  let news: CloudRecord | undefined
  const isStored = changeTogether(
    ...records.map((record) => () => putNews(record, joined.values[record.key])),
    ...all.map((record) => () => !record.recount || putNews(record, record.recount(record.now()))),
    () => {
      ensureRegisterDate()
      const { marks, cloud } = joined
      const copy = { ...joined, isSent: isSending, id: newName(), values: valuesHere(records, joined.values), marks: { ...marks, count: marks.count + 1 } }
      news = bringUpToDate(records, given ?? {}, copy)
      return putNews(agreement, news ? copy : { ...copy, id: cloud?.id ?? '', marks, cloud: undefined, isSent: false })
    },
  )
  return { isStored, news: isStored ? news : undefined }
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
