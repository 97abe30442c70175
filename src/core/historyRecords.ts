import { count, mapOf, wholeRecord } from './fields'
import { isSame, unite } from './merges'
import { storedRecord } from './records'
import { isRecord } from './storage'

const MAX_LIVE = 100
/** So many of the newest without a star stay, however many have one. */
const LEAST_PLAIN = 20
const MAX_TOMBSTONES = 100

/** A reading of either method. Deleted ones stay as tombstones, so that other devices learn of it. */
export interface HistoryRecord {
  id: string
  createTime: number
  updateTime?: number
  deletedAt?: number
  /** When the user last put right what it was asked about. */
  askedAt?: number
  method?: 'meihua' | 'liuyao'
  [field: string]: unknown
}

export const isLive = (record: HistoryRecord) => !record.deletedAt

const isHistoryRecord = (entry: unknown): entry is HistoryRecord => isRecord(entry) && Boolean(entry.id) && Boolean(entry.createTime)

function listOf(stored: unknown = []): unknown[] {
  if (!Array.isArray(stored)) throw new TypeError('No list.')
  return stored
}

type IsStarred = (id: string) => boolean

/** A hundred readings and the newest hundred tombstones, in their order. What has a star stays; the oldest of the others go first. */
export function capHistoryList(list: unknown, isStarred: IsStarred = () => false): HistoryRecord[] {
  if (!Array.isArray(list)) return []
  const entries: HistoryRecord[] = list.filter(Boolean)
  const starred = entries.filter((entry) => isLive(entry) && isStarred(entry.id)).length
  let plain = Math.max(LEAST_PLAIN, MAX_LIVE - starred)
  let buried = MAX_TOMBSTONES
  return entries.filter((entry) => (isLive(entry) ? isStarred(entry.id) || plain-- > 0 : buried-- > 0))
}

// ---------- Copies of two devices ----------

/** A deleted reading stays deleted; else the copy that was changed last, and the second of two that are as old. */
export function resolveHistoryConflict(first: HistoryRecord, second: HistoryRecord): HistoryRecord {
  if (isLive(first) !== isLive(second)) return isLive(first) ? second : first
  const timeOf = (record: HistoryRecord) => Number(record.deletedAt || record.updateTime || record.createTime) || 0
  return timeOf(second) >= timeOf(first) ? second : first
}

/** For a room that adds something to a reading, as the chat about it. */
interface AddedField {
  /** Joins two devices' copies, the older one first, so that neither is lost though the reading was changed on both. */
  join(older: unknown, newer: unknown): unknown
  /** A shorter form, or undefined when nothing of it can stay. Readings need the room more. */
  shorten(value: unknown): unknown
}
const addedFields = new Map<string, AddedField>()

export const addToReadings = (name: string, field: AddedField) => void addedFields.set(name, field)

const sizeOf = (value: unknown) => (value === undefined ? 0 : JSON.stringify(value).length)

/** Frees so many characters by shortening what was added to the readings, from the oldest on. Undefined when there isn't so much of it. */
export function lighten(history: readonly HistoryRecord[], characters: number): readonly HistoryRecord[] | undefined {
  let missing = characters
  const lighter = history.map((record) => ({ ...record }))
  for (const record of [...lighter].reverse()) {
    for (const [name, { shorten }] of addedFields) {
      while (missing > 0 && record[name]) {
        const before = sizeOf(record[name])
        record[name] = shorten(record[name])
        missing -= before - sizeOf(record[name])
      }
    }
  }
  return missing > 0 ? undefined : lighter
}

/** Other versions keep with a reading what can be computed again. */
export function slimHistoryRecord(record: HistoryRecord): HistoryRecord {
  if (!('yingQiAnalysis' in record)) return record
  const slim = { ...record }
  delete slim.yingQiAnalysis
  return slim
}

function joinCopies(mine: HistoryRecord, theirs: HistoryRecord): HistoryRecord {
  const newer = resolveHistoryConflict(mine, theirs)
  const older = slimHistoryRecord(newer === mine ? theirs : mine)
  if (!isLive(newer)) return newer
  const fields = [...addedFields].filter(([name]) => older[name] !== undefined)
  const added = Object.fromEntries(fields.map(([name, { join }]) => [name, join(older[name], newer[name])]))
  // Whoever has put right what it is about knows that, whatever was changed since on the other device.
  const isPutRight = (Number(older.askedAt) || 0) > (Number(newer.askedAt) || 0)
  // What one device has found out later, as an omen, the other one may lack.
  const joined = isPutRight ? { ...newer, ...older, updateTime: newer.updateTime, ...added } : { ...older, ...newer, ...added }
  return isSame(joined, newer) ? newer : joined
}

/** Newest first. What hasn't changed stays the same object. */
export function mergeHistory(mine: readonly HistoryRecord[], theirs: readonly HistoryRecord[], isStarred?: IsStarred): readonly HistoryRecord[] {
  const merged = new Map(mine.map((record) => [record.id, record]))
  for (const record of theirs) {
    const own = merged.get(record.id)
    if (!own) merged.set(record.id, record)
    else if (!isSame(own, record)) merged.set(record.id, joinCopies(own, record))
  }
  const byTime = (a: HistoryRecord, b: HistoryRecord) => b.createTime - a.createTime || (a.id < b.id ? 1 : -1)
  const list = capHistoryList([...merged.values()].sort(byTime), isStarred)
  return list.length === mine.length && list.every((record, at) => record === mine[at]) ? mine : list
}

// ---------- The records ----------

/** Newest first. */
export const readings = storedRecord('velmora_history', {
  owner: 'account',
  ofGuests: 'any',
  read: (stored): readonly HistoryRecord[] => listOf(stored).filter(isHistoryRecord),
  merge: (mine, theirs) => mergeHistory(mine, theirs, isFavorite),
})

/** How often each star was set or taken away: odd while it stands. By this a device learns that another one has taken a star away. */
export const starChanges = storedRecord('velmora_star_changes', { owner: 'account', ofGuests: 'any', place: 'starChanges', ...wholeRecord(mapOf(count)) })

/** Reactive. */
export const isFavorite = (id: string): boolean => Boolean(id) && favorites.get().includes(id)

const isTakenAway = (id: string) => (starChanges.get()[id] ?? 1) % 2 === 0

/** Ids of starred readings. */
export const favorites = storedRecord('velmora_favorites', {
  owner: 'account',
  ofGuests: 'any',
  read: (stored): readonly string[] => listOf(stored).filter((id) => typeof id === 'string'),
  merge: (mine, theirs) => unite(theirs, mine),
  recount: (starred) => (starred.some(isTakenAway) ? starred.filter((id) => !isTakenAway(id)) : starred),
})
