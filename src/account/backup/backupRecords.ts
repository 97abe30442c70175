import { storedRecord } from '@/core/records'
import { isRecord } from '@/core/storage'
import { onPhone } from '@/platform/phone'
import { type Marks, marksField, type Values } from './copies'

/** What this device and the cloud had in common after their last exchange. */
export interface Agreement {
  /** Names this device as long as it holds the account's data. */
  device: string
  values: Values
  marks: Marks
}

/** It comes and goes with the account's data, so whoever has one has taken them from the cloud. */
export const agreement = storedRecord('velmora_agreement', {
  owner: 'account',
  replaceable: true,
  read(stored): Agreement | undefined {
    if (!isRecord(stored) || typeof stored.device !== 'string' || !isRecord(stored.values)) return undefined
    return { device: stored.device, values: stored.values, marks: marksField.read(stored.marks) }
  },
})

export const newDeviceName = () => crypto.randomUUID().slice(0, 8)

/** A phone that was set up from another one's backup counts what it adds under a name of its own. */
export const renameDevice = () => agreement.change((now) => now && { ...now, device: newDeviceName() })

let named: Promise<unknown> | undefined

/** Once in each run of the app, before anything is exchanged. */
export const ensureOwnName = () => (named ??= Promise.resolve(onPhone(({ isKnownPhone }) => isKnownPhone())?.then((isKnown) => isKnown || renameDevice())).catch(() => {}))

/** In ms. */
export const lastBizCloudSync = storedRecord<number>('lastBizCloudSync', { owner: 'account', replaceable: true, read: (stored) => Number(stored) || 0 })

/** So long after the last exchange the app asks for news by itself, in ms. */
export const AUTO_SYNC_AFTER = 300_000

/** Reactive: whether this device knew at a time what the user had done on others. */
export const wasUpToDate = (time: number) => lastBizCloudSync.get() > time - AUTO_SYNC_AFTER

/** Kept by other versions of the app. Here they only leave the device together with the rest. */
const KEPT_BY_OTHERS = ['completedAchievements', 'userInfo', 'guide_in_progress', 'lastCloudSync', 'historyPendingLocalIds', 'favoritesPendingLocal', 'bizPendingLocalChanges']
for (const key of KEPT_BY_OTHERS) storedRecord(key, { owner: 'account', read: (stored) => stored })
