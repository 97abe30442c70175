import { awaitAnew } from '@/account/backup/cloudState'
import { clearHistory } from '@/core/historyStore'
import { removeStored, storedKeys } from '@/platform/store'

/** Removes readings and favourites from this device, and whatever can be made again. False when readings are left. */
export function clearRecords(): boolean {
  storedKeys().filter((key) => key.startsWith('cache_')).forEach(removeStored)
  const done = clearHistory()
  awaitAnew('history', 'favorites')
  return done
}
