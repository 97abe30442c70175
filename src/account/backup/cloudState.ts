import { on } from '@/core/eventBus'
import { count, flag, group, mapOf } from '@/core/fields'
import { favorites, isLive, readings } from '@/core/historyRecords'
import { storedRecord } from '@/core/records'
import { isRecord } from '@/core/storage'
import { hasAccount } from '@/core/token'
import { getLocalUser } from '../session'
import { dataOwner } from '../sessionRecords'

// How the data on this device stand with those in the cloud. Every page may ask.

/** What the service keeps of an account, each under its name: pets, choices and all the rest, the readings, and the stars. */
export const PARTS = ['biz', 'history', 'favorites'] as const
export type Part = (typeof PARTS)[number]

export const partOf = (key: string): Part => (key === readings.key ? 'history' : key === favorites.key ? 'favorites' : 'biz')

/** Empty for guests. Reactive. */
export const accountId = () => getLocalUser()?.id ?? ''

/** Reactive: whoever is signed in finds his own data here, and nobody else's. */
const hasOwnData = () => accountId() !== '' && dataOwner.get() === accountId()

const fields = mapOf(group({ at: count, isBehind: flag }))

/** By the part: when it was last exchanged, in ms, and whether the cloud lacks something since. It comes and goes with the account's data. */
export const exchanges = storedRecord('velmora_exchanges', { owner: 'account', replaceable: true, read: (stored) => fields.read(isRecord(stored) ? stored : {}) })

/** Reactive: what the account has of this part has never reached this device, so "none" would not be true. */
export const isOnTheWay = (part: Part) => hasAccount() && !(hasOwnData() && exchanges.get()[part])

/** Whether the cloud may lack something that lies here. */
export const isUnsent = (part: Part) => exchanges.now()[part]?.isBehind !== false

/** Readings that were made, changed or deleted here since the cloud last got them. */
export function unsentReadings() {
  const { at = 0, isBehind = true } = exchanges.now().history ?? {}
  return isBehind ? readings.now().filter(({ createTime, updateTime, deletedAt }) => Math.max(createTime, updateTime ?? 0, deletedAt ?? 0) >= at) : []
}

/** For the user: how many readings would be missing on his other devices. */
export const countUnsent = () => unsentReadings().filter(isLive).length

/** These parts are no longer here, and come again. */
export const awaitAnew = (...parts: readonly Part[]) =>
  exchanges.change((now) => (parts.some((part) => now[part]) ? Object.fromEntries(Object.entries(now).filter(([part]) => !parts.includes(part as Part))) : undefined))

// ---------- Changes ----------

let taking = false
/** By the part, since the app was started. */
const changes: Record<Part, number> = { biz: 0, history: 0, favorites: 0 }

/** Records change now because the cloud had something new. */
export function whileTaking<Result>(take: () => Result): Result {
  taking = true
  try {
    return take()
  } finally {
    taking = false
  }
}

/** Hears of whatever the user changes that goes with his account. */
export const onOwnChange = (listener: (part: Part) => void) => on('record:changed', ({ key, isShared }) => void (isShared && !taking && listener(partOf(key))))

// Before the change itself, for the app may be closed between the two.
on('record:changing', ({ key, isShared }) => {
  if (!isShared || taking) return
  const part = partOf(key)
  changes[part]++
  exchanges.change((now) => (now[part] && !now[part].isBehind ? { ...now, [part]: { ...now[part], isBehind: true } } : undefined))
})

/** What the cloud has of a part is here, whether or not it takes what it lacks. */
export const noteArrival = (part: Part) => exchanges.change((now) => (now[part] ? undefined : { ...now, [part]: { at: 0, isBehind: true } }))

/** Begins when the device has taken the cloud's copy; the result tells that the cloud has got what it lacked, or that it still lacks it. */
export function noteExchange(part: Part) {
  const [before, at] = [changes[part], Date.now()]
  return (hasAll: boolean) => exchanges.change((now) => ({ ...now, [part]: { at, isBehind: !hasAll || changes[part] !== before } }))
}
