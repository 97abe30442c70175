import { isStoreLasting, storageUse } from '@/platform/store'
import { showToast } from './dialogs'
import { capHistoryList, favorites, type HistoryRecord, isFavorite, isLive, lighten, readings, starChanges } from './historyRecords'
import { t } from './i18n'
import { createModuleLogger } from './logger'
import { changeTogether } from './records'
import { isRecord, textOf } from './storage'

export { type HistoryRecord, isFavorite } from './historyRecords'

export const MAX_FAVORITES = 200
/** So full a store gives up its oldest reading before it takes a new one. */
const NEARLY_FULL = 0.95

interface HistoryPage {
  list: HistoryRecord[]
  total: number
  page: number
  pageSize: number
  hasMore: boolean
}

const logger = createModuleLogger('Storage')

// ---------- Readings: what is read here is reactive ----------

/** What a new reading is known by, also before it is stored. */
export function newMark(): Pick<HistoryRecord, 'id' | 'createTime'> {
  const createTime = Date.now()
  const random = Array.from({ length: 9 }, () => Math.floor(Math.random() * 36).toString(36)).join('')
  return { id: `div_${createTime}_${random}`, createTime }
}

/** The oldest without a star, where there is one. */
function withoutOldest(history: readonly HistoryRecord[]): HistoryRecord[] {
  const plain = history.findLastIndex((record) => isLive(record) && !isFavorite(record.id))
  const oldest = plain < 0 ? history.findLastIndex(isLive) : plain
  return history.filter((_, index) => index !== oldest)
}

/** Stores a new reading, and marks the given record itself with its `id` and `createTime`. The user hears of it when the reading won't be found again. */
export function addHistoryRecord(record: object, mark = newMark()): boolean {
  if (!isRecord(record)) return false
  Object.assign(record, mark)
  // What its maker does with the record later changes nothing here.
  const kept = JSON.parse(JSON.stringify(record)) as HistoryRecord
  function add(makeRoom: (history: readonly HistoryRecord[]) => readonly HistoryRecord[] | undefined) {
    return readings.change((history) => {
      const others = makeRoom(history)
      // Another tab may have just stored the same one.
      return others && capHistoryList([kept, ...others.filter(({ id }) => id !== kept.id)], isFavorite)
    })
  }
  // Some browsers keep less than others, and are full before it shows.
  const done = (storageUse() < NEARLY_FULL && add((history) => history)) || add((history) => lighten(history, JSON.stringify(kept).length)) || add(withoutOldest)
  if (!done || !isStoreLasting()) showToast(t('common.notKept'), { duration: 5000 })
  return done
}

/** Frees so many characters in the store by shortening what was added to the readings. */
export const makeRoom = (characters: number) => readings.change((history) => lighten(history, characters))

function changeRecord(id: string, change: (record: HistoryRecord) => HistoryRecord): boolean {
  const done = readings.change((history) => {
    const index = history.findIndex((record) => record.id === id && isLive(record))
    return index < 0 ? undefined : history.map((record, at) => (at === index ? change(record) : record))
  })
  if (!done) logger.warn('记录未能修改', { id })
  return done
}

/** Later than the change before it, though the clock has been set back: by this the newer of two copies is known. */
const timeAfter = ({ updateTime, createTime }: HistoryRecord) => Math.max(Date.now(), (updateTime ?? createTime) + 1)

export function updateHistoryRecord(id: string, patch: Record<string, unknown>): boolean {
  return isRecord(patch) && changeRecord(id, (record) => ({ ...record, ...patch, updateTime: timeAfter(record) }))
}

/** Puts right what a reading was asked about, with all that follows from it. The cast stays. On other devices this holds, whatever they change meanwhile. */
export function askAnew(id: string, asked: Record<string, unknown>): boolean {
  return changeRecord(id, (record) => ({ ...record, begun: '', ...asked, askedAt: timeAfter(record), updateTime: timeAfter(record) }))
}

export function deleteHistoryRecord(id: string): boolean {
  return changeRecord(id, ({ id, createTime }) => ({ id, createTime, deletedAt: Date.now() }))
}

export function getHistoryById(id: string): HistoryRecord | null {
  return readings.get().find((record) => record.id === id && isLive(record)) ?? null
}

/** So many readings in a row begin with a sentence of their own, where there are as many. */
const APART = 30

/** With what a reading began, and those before it, the newest first. A cast that was made without this field says what it has always said. */
export function begunOf(id: string): { own: string; before: string[] } {
  const own = getHistoryById(id)
  if (own && own.begun === undefined) return { own: '', before: [] }
  const earlier = readings.get().filter((record) => isLive(record) && record.id !== id && record.createTime <= (own?.createTime ?? Infinity))
  return { own: textOf(own?.begun), before: earlier.slice(0, APART).flatMap(({ begun }) => textOf(begun) || []) }
}

/** So that it begins with the same again, on all devices, and the next ones with something else. */
export function keepBegun(id: string, begun: string) {
  const stored = getHistoryById(id)?.begun
  if (stored !== undefined && stored !== begun) updateHistoryRecord(id, { begun })
}

function paged(records: HistoryRecord[], page: number, pageSize: number): HistoryPage {
  const at = Math.max(1, Math.floor(page) || 1)
  const size = Math.min(100, Math.max(1, Math.floor(pageSize) || 20))
  return { list: records.slice((at - 1) * size, at * size), total: records.length, page: at, pageSize: size, hasMore: at * size < records.length }
}

/** False when the stored readings are damaged: then lists are empty, and nothing is written over them. */
export const canReadHistory = () => readings.state() !== 'unreadable'

/** Readings newest first. */
export function getHistory(page = 1, pageSize = 20): HistoryPage {
  return paged(readings.get().filter(isLive), page, pageSize)
}

// ---------- Favourites ----------

export function getFavorites(page = 1, pageSize = 20): HistoryPage {
  const starred = new Set(favorites.get())
  return paged(readings.get().filter((record) => isLive(record) && starred.has(record.id)), page, pageSize)
}

/** Stars of readings that are gone make room for new ones. */
export function withRoom(starred: readonly string[]) {
  if (starred.length < MAX_FAVORITES) return starred
  const live = new Set(readings.get().filter(isLive).map(({ id }) => id))
  return starred.filter((id) => live.has(id))
}

/** An odd count for a star that is set, an even one for a star that is taken away. */
const nextCount = (count: number, isSet: boolean) => count + (count % 2 === Number(isSet) ? 2 : 1)

/** Stars of readings that are long gone needn't be counted for ever. */
function withoutGone(counts: Readonly<Record<string, number>>) {
  const entries = Object.entries(counts)
  if (entries.length <= 2 * MAX_FAVORITES) return counts
  const known = new Set(readings.get().map(({ id }) => id))
  return Object.fromEntries(entries.filter(([id]) => known.has(id)))
}

function changeStars(id: string, isSet: boolean, change: (starred: readonly string[]) => readonly string[]): boolean {
  return changeTogether(
    () => favorites.change(change),
    () => starChanges.change((counts) => ({ ...withoutGone(counts), [id]: nextCount(counts[id] ?? 0, isSet) })),
  )
}

export function toggleFavorite(id: string): { success: boolean; isFavorite: boolean; error?: string } {
  if (isFavorite(id)) return { success: changeStars(id, false, (starred) => starred.filter((other) => other !== id)), isFavorite: false }
  // A star tells that a reading is kept.
  if (!getHistoryById(id)) return { success: false, isFavorite: false }
  if (withRoom(favorites.get()).length >= MAX_FAVORITES) return { success: false, isFavorite: false, error: '收藏数量已达上限' }
  const success = changeStars(id, true, (starred) => [...withRoom(starred), id])
  return { success, isFavorite: success }
}

/** Forgets all readings and favourites on this device alone; copies elsewhere stay. False when something is left. */
export function clearHistory(): boolean {
  return [readings, favorites, starChanges].map((record) => record.forget()).every(Boolean)
}
