import { unite } from './merges'
import { storedRecord } from './records'
import { isRecord } from './storage'

const MAX_LIVE = 100
const MAX_TOMBSTONES = 100

/** A reading of either method. Deleted ones stay as tombstones, so that other devices learn of it. */
export interface HistoryRecord {
  id: string
  createTime: number
  updateTime?: number
  deletedAt?: number
  method?: 'meihua' | 'liuyao'
  [field: string]: unknown
}

export const isLive = (record: HistoryRecord) => !record.deletedAt

export const isHistoryRecord = (entry: unknown): entry is HistoryRecord => isRecord(entry) && Boolean(entry.id) && Boolean(entry.createTime)

function listOf(stored: unknown = []): unknown[] {
  if (!Array.isArray(stored)) throw new TypeError('No list.')
  return stored
}

/** The newest hundred readings and the newest hundred tombstones, in their order. */
export function capHistoryList(list: unknown): HistoryRecord[] {
  if (!Array.isArray(list)) return []
  let live = 0
  let buried = 0
  return list.filter((entry) => entry && (isLive(entry) ? ++live <= MAX_LIVE : ++buried <= MAX_TOMBSTONES))
}

// ---------- Copies of two devices ----------

/** A deleted reading stays deleted; else the copy that was changed last, and the second of two that are as old. */
export function resolveHistoryConflict(first: HistoryRecord, second: HistoryRecord): HistoryRecord {
  if (isLive(first) !== isLive(second)) return isLive(first) ? second : first
  const timeOf = (record: HistoryRecord) => Number(record.deletedAt || record.updateTime || record.createTime) || 0
  return timeOf(second) >= timeOf(first) ? second : first
}

export function mergeHistory(mine: readonly HistoryRecord[], theirs: readonly HistoryRecord[]): HistoryRecord[] {
  const merged = new Map<string, HistoryRecord>()
  for (const record of [...theirs, ...mine]) {
    const held = merged.get(record.id)
    merged.set(record.id, held ? resolveHistoryConflict(held, record) : record)
  }
  return capHistoryList([...merged.values()].sort((a, b) => b.createTime - a.createTime))
}

// ---------- The records ----------

/** Newest first. */
export const readings = storedRecord('velmora_history', {
  owner: 'account',
  read: (stored): readonly HistoryRecord[] => listOf(stored).filter(isHistoryRecord),
  merge: mergeHistory,
})

/** Ids of starred readings. */
export const favorites = storedRecord('velmora_favorites', {
  owner: 'account',
  read: (stored): readonly string[] => listOf(stored).filter((id) => typeof id === 'string'),
  merge: unite,
})
