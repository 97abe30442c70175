import { computed, shallowRef } from 'vue'
import { deleteHistoryRecord, getFavorites, getHistory, type HistoryRecord, toggleFavorite } from '@/core/historyStore'

interface Reading {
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

/** Starred ones lead among the first; the others keep their place, so that nothing moves while the list is read. */
function starredFirst(readings: readonly Reading[], first: number): Reading[] {
  const sorted = readings.slice(0, first)
  return [...sorted.filter(({ starred }) => starred), ...sorted.filter(({ starred }) => !starred), ...readings.slice(first)]
}

/** The readings of both methods, or the favourites among them, as the history page lists them. */
export function useHistoryList(onlyFavorites: boolean) {
  const inSight = shallowRef(onlyFavorites ? Infinity : STEP)
  /** How many were in sight when the list was last put in order. */
  const sorted = shallowRef(inSight.value)
  /** In the list of favourites a reading that lost its star stays in sight for a while, to be taken back. */
  const unstarred = shallowRef<readonly string[]>([])

  const starred = computed(() => new Set(readAll(getFavorites).map(({ id }) => id)))
  const readings = computed(() => {
    const all = readAll(getHistory).map((record) => ({ record, starred: starred.value.has(record.id) }))
    const listed = onlyFavorites ? all.filter((reading) => reading.starred || unstarred.value.includes(reading.record.id)) : all
    return starredFirst(listed, sorted.value)
  })

  function toggleStar(id: string) {
    const answer = toggleFavorite(id)
    if (answer.success && !answer.isFavorite) unstarred.value = [...unstarred.value, id]
    sorted.value = inSight.value
    return answer
  }

  /** For a list that is seen anew. */
  function tidy() {
    unstarred.value = []
    sorted.value = inSight.value
  }

  return {
    shown: computed(() => readings.value.slice(0, inSight.value)),
    total: computed(() => readings.value.length),
    favorites: computed(() => starred.value.size),
    hasMore: computed(() => readings.value.length > inSight.value),
    showMore: () => void (inSight.value += STEP),
    tidy,
    toggleStar,
    remove: deleteHistoryRecord,
  }
}
