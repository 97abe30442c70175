import { computed, shallowRef } from 'vue'
import { deleteHistoryRecord, getFavorites, getHistory, type HistoryRecord, toggleFavorite } from '@/core/historyStore'

export interface Reading {
  record: HistoryRecord
  starred: boolean
}

/** How many more come into sight at a time. */
const STEP = 20
/** The most that the store hands out at once. */
const BATCH = 100

function readAll(read: typeof getHistory): HistoryRecord[] {
  const records: HistoryRecord[] = []
  for (let page = 1; ; page++) {
    const { list, hasMore } = read(page, BATCH)
    records.push(...list)
    if (!hasMore) return records
  }
}

/** Starred ones lead among those in sight; the others keep their place until they are reached. */
function starredFirst(readings: readonly Reading[], inSight: number): Reading[] {
  const seen = readings.slice(0, inSight)
  return [...seen.filter(({ starred }) => starred), ...seen.filter(({ starred }) => !starred), ...readings.slice(inSight)]
}

/** The readings of both methods, or the favourites among them, as the history page lists them. */
export function useHistoryList(onlyFavorites: boolean) {
  const readings = shallowRef<readonly Reading[]>([])
  const inSight = shallowRef(onlyFavorites ? Infinity : STEP)

  /** Reads everything anew and keeps as many in sight as there were. Answers how many are stored. */
  function reload() {
    const favorites = readAll(getFavorites)
    const starred = new Set(favorites.map(({ id }) => id))
    const records = onlyFavorites ? favorites : readAll(getHistory)
    readings.value = starredFirst(records.map((record) => ({ record, starred: starred.has(record.id) })), inSight.value)
    return { total: records.length, favorites: favorites.length }
  }

  /** The star of a reading goes on or off. In the list of favourites it stays in sight, to be taken back. */
  function toggleStar(id: string) {
    const answer = toggleFavorite(id)
    if (answer.success) {
      const changed = readings.value.map((reading) => (reading.record.id === id ? { ...reading, starred: answer.isFavorite } : reading))
      readings.value = starredFirst(changed, inSight.value)
    }
    return answer
  }

  function remove(id: string): boolean {
    const done = deleteHistoryRecord(id)
    if (done) reload()
    return done
  }

  return {
    shown: computed(() => readings.value.slice(0, inSight.value)),
    total: computed(() => readings.value.length),
    hasMore: computed(() => readings.value.length > inSight.value),
    showMore: () => void (inSight.value += STEP),
    reload,
    toggleStar,
    remove,
  }
}
