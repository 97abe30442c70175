import { storedRecord } from '@/core/records'
import { isRecord, textOf } from '@/core/storage'
import { onPhone } from '@/platform/phone'
import { type Copy, marksField } from './copies'

/** A copy, under the name by which it is known again. */
export interface NamedCopy extends Copy {
  id: string
}

/** What this device and the cloud had in common after their last exchange. */
export interface Agreement extends NamedCopy {
  /** Names this device as long as it holds the account's data. */
  device: string
  /** What lay in the cloud then, until it is known to have got what this device has made of it. */
  cloud?: NamedCopy
  /** It may have got it: the copy was sent, and no answer has come. */
  isSent?: boolean
}

function readCopy(stored: unknown): NamedCopy | undefined {
  if (!isRecord(stored) || !isRecord(stored.values)) return undefined
  return { id: textOf(stored.id), values: stored.values, marks: marksField.read(stored.marks) }
}

/** It comes and goes with the account's data, so whoever has one has taken them from the cloud. */
export const agreement = storedRecord('velmora_agreement', {
  owner: 'account',
  replaceable: true,
  read(stored): Agreement | undefined {
    const copy = readCopy(stored)
    return copy && isRecord(stored) && typeof stored.device === 'string' ? { ...copy, device: stored.device, cloud: readCopy(stored.cloud), isSent: stored.isSent === true } : undefined
  },
})

/** The copies of which one must have been the last in the cloud, as far as this device knows. */
export const lastInCloud = (known: Agreement): readonly NamedCopy[] => (!known.cloud ? [known] : known.isSent ? [known, known.cloud] : [known.cloud])

/** The cloud has got the copy of the given name, or has refused it. */
export const noteAnswer = (id: string, hasArrived: boolean) =>
  agreement.change((now) => (now?.cloud && now.id === id ? { ...now, isSent: false, cloud: hasArrived ? undefined : now.cloud } : undefined))

export const newName = () => crypto.randomUUID().slice(0, 8)

/** A phone that was set up from another one's backup counts what it adds under a name of its own. */
export const renameDevice = () => agreement.change((now) => now && { ...now, device: newName() })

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
