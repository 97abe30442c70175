import { watch } from 'vue'
import { on } from '@/core/eventBus'
import { favorites, readings } from '@/core/historyRecords'
import { state } from '../authStore'
import { isTaking, type Part, sync } from './cloudSync'

export { autoSync, fullSync } from './cloudSync'
export { settleOwner } from './settleOwner'

/** What is changed in one go is sent in one go. */
const PAUSE = 100

/** From one exchange to the next, for readings with their chats weigh megabytes. */
const REST: Readonly<Record<Part, number>> = { biz: 3000, history: 20_000, favorites: 1000 }

const PARTS = new Map<string, Part>([[readings.key, 'history'], [favorites.key, 'favorites']])

/** Parts with changes that the cloud hasn't got yet. */
const unsent = new Set<Part>()
const timers = new Map<Part, ReturnType<typeof setTimeout>>()
const restsUntil = new Map<Part, number>()

async function send(part: Part) {
  clearTimeout(timers.get(part))
  timers.delete(part)
  restsUntil.set(part, performance.now() + REST[part])
  unsent.delete(part)
  const { success } = await sync(part)
  if (!success) unsent.add(part)
}

function sendSoon(part: Part) {
  unsent.add(part)
  if (timers.has(part)) return
  const rest = (restsUntil.get(part) ?? 0) - performance.now()
  timers.set(part, setTimeout(() => void send(part), Math.max(PAUSE, rest)))
}

const sendAll = () => [...unsent].forEach((part) => void send(part))

// As soon as this is loaded, whatever the user changes goes to the cloud by itself.
on('record:changed', ({ key, isShared }) => {
  if (isShared && !isTaking()) sendSoon(PARTS.get(key) ?? 'biz')
})
// The phone may close an app that isn't seen.
on('app:hide', sendAll)
on('app:show', sendAll)
watch(() => state.offline, (offline) => offline || sendAll())
