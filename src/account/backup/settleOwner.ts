import { createModuleLogger } from '@/core/logger'
import { recordsOf } from '@/core/records'
import { readStored, removeStored, storedKeys } from '@/platform/storage'
import { getLocalUser } from '../session'
import { ANONYMOUS, dataOwner } from '../sessionRecords'

/** Other versions mark by this, and the account's id, that a device has taken the account's data from the cloud. */
const RESTORED = 'bizCloudRestored_'

const logger = createModuleLogger('CloudSync')

export function wasRestored(uid: string): boolean {
  const mark = readStored(RESTORED + uid)
  return mark.state === 'found' && mark.value === true
}

/** Empty for guests. */
export const accountId = () => getLocalUser()?.id ?? ''

/** Reactive: whoever is signed in finds his own data here, and nobody else's. */
export const hasOwnData = () => accountId() !== '' && dataOwner.get() === accountId()

/**
 * Removes what somebody else has left on this device, before anything of the account comes. Of a guest's data his readings stay:
 * he has become the user. Gives the account's id.
 */
export async function settleOwner(): Promise<string> {
  if (!accountId() || dataOwner.get() === accountId()) return accountId()
  const records = await recordsOf('account')
  const uid = accountId()
  const before = dataOwner.now()
  if (!uid || before === uid) return uid
  // Where nobody is named, the data lie here since before owners were noted.
  if (before) {
    const isGuest = before === ANONYMOUS
    for (const record of records) if (!isGuest || !record.ofGuests) record.forget()
    storedKeys().filter((key) => key.startsWith(RESTORED)).forEach(removeStored)
    logger.info('检测到统一账号切换，已隔离本应用本地业务数据', { isGuest })
  }
  dataOwner.change(() => uid)
  return uid
}
