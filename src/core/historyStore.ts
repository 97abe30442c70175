import { readStored, storageUse } from '@/platform/storage'
import { emit } from './eventBus'
import { createModuleLogger } from './logger'
import { isRecord, removeStorage, setStorage } from './storage'

const HISTORY = 'velmora_history'
const FAVORITES = 'velmora_favorites'
const CLEARED = 'history_cleared_ids'

const MAX_LIVE = 100
const MAX_TOMBSTONES = 100
const MAX_FAVORITES = 200
const MAX_CLEARED = 500
/** So full a store gives up its oldest reading before it takes a new one. */
const NEARLY_FULL = 0.95

/** A reading of either method. Deleted ones stay as tombstones, so that other devices learn of it. */
export interface HistoryRecord {
  id: string
  createTime: number
  updateTime?: number
  deletedAt?: number
  method?: 'meihua' | 'liuyao'
  [field: string]: unknown
}

export interface HistoryPage {
  list: HistoryRecord[]
  total: number
  page: number
  pageSize: number
  hasMore: boolean
}

const logger = createModuleLogger('Storage')

// ---------- The stored lists: null when they can't be read, and then nothing is written ----------

function readList(key: string): unknown[] | null {
  const stored = readStored(key)
  if (stored.state === 'missing') return []
  if (stored.state === 'found' && Array.isArray(stored.value)) return stored.value
  logger.error('存储的列表无法读取', { key })
  return null
}

const isHistoryRecord = (entry: unknown): entry is HistoryRecord => isRecord(entry) && Boolean(entry.id) && Boolean(entry.createTime)

const readHistory = () => readList(HISTORY)?.filter(isHistoryRecord) ?? null
const readFavorites = () => readList(FAVORITES)?.filter((id): id is string => typeof id === 'string') ?? null

const isLive = (record: HistoryRecord) => !record.deletedAt

function write(what: 'history' | 'favorites', list: unknown[]): boolean {
  const done = setStorage(what === 'history' ? HISTORY : FAVORITES, list)
  if (done) emit('history:changed', { what })
  return done
}

/** The newest hundred readings and the newest hundred tombstones, in their order. */
export function capHistoryList(list: unknown): HistoryRecord[] {
  if (!Array.isArray(list)) return []
  let live = 0
  let buried = 0
  return list.filter((entry) => entry && (isLive(entry) ? ++live <= MAX_LIVE : ++buried <= MAX_TOMBSTONES))
}

/** Without what can be computed again. */
export function slimHistoryRecord(record: HistoryRecord): HistoryRecord {
  if (!('yingQiAnalysis' in record)) return record
  const slim = { ...record }
  delete slim.yingQiAnalysis
  return slim
}

export function replaceHistoryList(list: unknown): boolean {
  return Array.isArray(list) && write('history', capHistoryList(list.filter(isHistoryRecord)).map(slimHistoryRecord))
}

// ---------- Readings ----------

function newId(): string {
  const random = Array.from({ length: 9 }, () => Math.floor(Math.random() * 36).toString(36)).join('')
  return `div_${Date.now()}_${random}`
}

function withoutOldest(history: HistoryRecord[]): HistoryRecord[] {
  const oldest = history.findLastIndex(isLive)
  return history.filter((_, index) => index !== oldest)
}

/** Stores a new reading, and marks the given record itself with its `id` and `createTime`. */
export function addHistoryRecord(record: object): boolean {
  if (!isRecord(record)) return false
  Object.assign(record, { id: newId(), createTime: Date.now() })
  const history = readHistory()
  if (!history) return false
  const add = (others: HistoryRecord[]) => write('history', capHistoryList([record as HistoryRecord, ...others]))
  // Some browsers keep less than others, and are full before it shows.
  return (storageUse() < NEARLY_FULL && add(history)) || add(withoutOldest(history))
}

function changeRecord(id: string, change: (record: HistoryRecord) => HistoryRecord): boolean {
  const history = readHistory()
  const index = history?.findIndex((record) => record.id === id && isLive(record)) ?? -1
  if (!history || index < 0) {
    logger.warn('找不到要修改的记录', { id })
    return false
  }
  history[index] = change(history[index]!)
  return write('history', history)
}

export function updateHistoryRecord(id: string, patch: Record<string, unknown>): boolean {
  return isRecord(patch) && changeRecord(id, (record) => ({ ...record, ...patch, updateTime: Date.now() }))
}

export function deleteHistoryRecord(id: string): boolean {
  return changeRecord(id, ({ id, createTime }) => ({ id, createTime, deletedAt: Date.now() }))
}

export function getHistoryById(id: string): HistoryRecord | null {
  return readHistory()?.find((record) => record.id === id && isLive(record)) ?? null
}

function paged(records: HistoryRecord[], page: number, pageSize: number): HistoryPage {
  const at = Math.max(1, Math.floor(page) || 1)
  const size = Math.min(100, Math.max(1, Math.floor(pageSize) || 20))
  return { list: records.slice((at - 1) * size, at * size), total: records.length, page: at, pageSize: size, hasMore: at * size < records.length }
}

/** False when the stored readings are damaged: then lists are empty, and nothing is written over them. */
export const canReadHistory = () => readHistory() !== null

/** Readings newest first. */
export function getHistory(page = 1, pageSize = 20): HistoryPage {
  return paged((readHistory() ?? []).filter(isLive), page, pageSize)
}

// ---------- Favourites ----------

export function getFavorites(page = 1, pageSize = 20): HistoryPage {
  const favorites = new Set(readFavorites())
  return paged((readHistory() ?? []).filter((record) => isLive(record) && favorites.has(record.id)), page, pageSize)
}

export function isFavorite(id: string): boolean {
  return Boolean(id) && (readFavorites()?.includes(id) ?? false)
}

export function toggleFavorite(id: string): { success: boolean; isFavorite: boolean; error?: string } {
  const favorites = readFavorites()
  const history = readHistory()
  if (!id || !favorites || !history) return { success: false, isFavorite: false }
  if (favorites.includes(id)) return { success: write('favorites', favorites.filter((other) => other !== id)), isFavorite: false }

  const live = new Set(history.filter(isLive).map((record) => record.id))
  const kept = favorites.length < MAX_FAVORITES ? favorites : favorites.filter((other) => live.has(other))
  if (kept.length >= MAX_FAVORITES) return { success: false, isFavorite: false, error: '收藏数量已达上限' }
  const success = write('favorites', [...kept, id])
  return { success, isFavorite: success }
}

// ---------- Clearing ----------

/** Readings, graves among them, that were cleared here. Copies of them elsewhere stay, but don't come back to this device. */
export const getClearedIds = () => readList(CLEARED)?.filter((id): id is string => typeof id === 'string') ?? []

/**
 * Forgets all readings and favourites on this device alone. The lists are missing then, not empty, and nobody is told,
 * so that no other copy follows them. False when something is left.
 */
export function clearHistory(): boolean {
  const ids = readHistory()?.map(({ id }) => id) ?? []
  const done = removeStorage(HISTORY)
  if (done && ids.length) setStorage(CLEARED, [...new Set([...ids, ...getClearedIds()])].slice(0, MAX_CLEARED))
  return removeStorage(FAVORITES) && done
}
