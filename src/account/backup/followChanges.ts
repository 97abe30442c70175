import { promiseTimeout } from '@vueuse/core'
import { watch } from 'vue'
import { on } from '@/core/eventBus'
import { state } from '../authStore'
import { accountId, isUnsent, onOwnChange, type Part, PARTS } from './cloudState'
import * as cloud from './cloudSync'

export { settleOwner } from './settleOwner'

/** What is changed in one go is sent in one go. */
const PAUSE = 100

/** Whoever signs out doesn't wait any longer for a slow line. */
const PATIENCE = 2000

/** What has failed is tried again: soon at first, then ever more rarely. In ms. */
const SOONEST = 3000
const LATEST = 300_000

/** From one exchange of a part to the next, in ms. Readings with their chats weigh megabytes. */
const REST: Readonly<Record<Part, number>> = { biz: 10_000, history: 20_000, favorites: 1000 }

/** How a part goes to the cloud. */
interface Sending {
  restsUntil: number
  /** One after the other. */
  failures: number
  timer?: ReturnType<typeof setTimeout>
  /** When the timer ends. */
  sendsAt: number
}
const newSending = (): Sending => ({ restsUntil: 0, failures: 0, sendsAt: Infinity })
const sendings: Readonly<Record<Part, Sending>> = { biz: newSending(), history: newSending(), favorites: newSending() }

/** Unless it is sent sooner anyway. */
function sendIn(part: Part, wait: number) {
  const sending = sendings[part]
  const at = performance.now() + wait
  if (sending.sendsAt <= at) return
  clearTimeout(sending.timer)
  Object.assign(sending, { sendsAt: at, timer: setTimeout(() => void send(part), wait) })
}

function tryAgain(part: Part) {
  if (accountId()) sendIn(part, Math.min(LATEST, SOONEST * 2 ** sendings[part].failures++))
}

async function send(part: Part) {
  const sending = sendings[part]
  clearTimeout(sending.timer)
  Object.assign(sending, { sendsAt: Infinity, restsUntil: performance.now() + REST[part] })
  if ((await cloud.sync(part)).success) sending.failures = 0
  else tryAgain(part)
}

/** Everything that the cloud hasn't got yet, and what has never come from there. */
const sendAll = () => Promise.all(PARTS.filter((part) => accountId() && isUnsent(part)).map(send))

/** Before the user signs out, for afterwards nothing of his can be sent. */
export const sendLast = () => Promise.race([sendAll(), promiseTimeout(PATIENCE)])

async function untilDone(asked: ReturnType<typeof cloud.fullSync>) {
  const result = await asked
  if (!result.success) PARTS.filter(cloud.isDue).forEach(tryAgain)
  return result
}

export const fullSync = () => untilDone(cloud.fullSync())
export const autoSync = () => untilDone(cloud.autoSync())

// As soon as this is loaded, whatever the user changes goes to the cloud by itself.
onOwnChange((part) => sendIn(part, Math.max(PAUSE, sendings[part].restsUntil - performance.now())))
// The phone may close an app that isn't seen.
on('app:hide', () => void sendAll())
on('app:show', () => void sendAll())
watch(() => state.offline, (offline) => offline || void sendAll())
