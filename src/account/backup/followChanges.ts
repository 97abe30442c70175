import { promiseTimeout } from '@vueuse/core'
import { watch } from 'vue'
import { on } from '@/core/eventBus'
import { favorites, readings } from '@/core/historyRecords'
import { state } from '../authStore'
import { isTaking, type Part, sync } from './cloudSync'

export { autoSync, fullSync } from './cloudSync'
export { settleOwner } from './settleOwner'

/** What is changed in one go is sent in one go. */
const PAUSE = 100

/** Whoever signs out doesn't wait any longer for a slow line. */
const PATIENCE = 2000

/** How the changes of a part go to the cloud. */
interface Way {
  part: Part
  /** From one exchange to the next, in ms. */
  rest: number
  changes: number
  /** So many of them the cloud has got. */
  sent: number
  restsUntil: number
  timer?: ReturnType<typeof setTimeout>
}
const wayOf = (part: Part, rest: number): Way => ({ part, rest, changes: 0, sent: 0, restsUntil: 0 })

const biz = wayOf('biz', 10_000)
/** Readings with their chats weigh megabytes. */
const history = wayOf('history', 20_000)
const stars = wayOf('favorites', 1000)
const ways = new Map([[readings.key, history], [favorites.key, stars]])

async function send(way: Way) {
  clearTimeout(way.timer)
  way.timer = undefined
  way.restsUntil = performance.now() + way.rest
  const { changes } = way
  if ((await sync(way.part)).success) way.sent = changes
}

/** Everything that the cloud hasn't got yet. */
const sendAll = () => Promise.all([biz, history, stars].filter(({ changes, sent }) => changes > sent).map(send))

/** Before the user signs out, for afterwards nothing of his can be sent. */
export const sendLast = () => Promise.race([sendAll(), promiseTimeout(PATIENCE)])

// As soon as this is loaded, whatever the user changes goes to the cloud by itself.
on('record:changed', ({ key, isShared }) => {
  if (!isShared || isTaking()) return
  const way = ways.get(key) ?? biz
  way.changes++
  way.timer ??= setTimeout(() => void send(way), Math.max(PAUSE, way.restsUntil - performance.now()))
})
// The phone may close an app that isn't seen.
on('app:hide', () => void sendAll())
on('app:show', () => void sendAll())
watch(() => state.offline, (offline) => offline || void sendAll())
