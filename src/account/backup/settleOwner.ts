import { createModuleLogger } from '@/core/logger'
import { changeTogether, recordsOf } from '@/core/records'
import { readStored, removeStored, storedKeys } from '@/platform/store'
import { ANONYMOUS, dataOwner } from '../sessionRecords'
import { accountId } from './cloudState'
import { leaveUnsent, takeUpUnsent } from './unsentRecords'

/** Other versions mark by this, and the account's id, that a device has taken the account's data from the cloud. */
const RESTORED = 'bizCloudRestored_'

const logger = createModuleLogger('CloudSync')

export function wasRestored(uid: string): boolean {
  const mark = readStored(RESTORED + uid)
  return mark.state === 'found' && mark.value === true
}

let changes = 0

/** Grows with each change of owner in this run: who was here before may be back by the time an answer to him arrives. */
export const ownerChanges = () => changes

/**
 * Removes what somebody else has left on this device, before anything of the account comes. What the cloud hasn't got of it is put
 * aside until he is back. Of a guest's data his readings stay: he has become the user; a new account keeps more. Gives the account's id.
 */
export async function settleOwner({ isNew = false } = {}): Promise<string> {
  if (!accountId() || dataOwner.get() === accountId()) return accountId()
  const records = await recordsOf('account')
  const uid = accountId()
  const before = dataOwner.now()
  if (!uid || before === uid) return uid
  const isGuest = before === ANONYMOUS
  const keeps = isNew ? ['any', 'new'] : ['any']
  const strange = records.filter(({ ofGuests = '' }) => !isGuest || !keeps.includes(ofGuests))

  function changeOwner() {
    // Where nobody is named, the data lie here since before owners were noted.
    const leave = before && !isGuest ? leaveUnsent(before, records) : () => true
    if (before) strange.forEach((record) => record.forget())
    const isLeft = leave()
    return takeUpUnsent(uid, records) && dataOwner.change(() => uid) && isLeft
  }
  changes++
  // Where there is no room for notes on how to undo it, it is done without.
  if (!changeTogether(changeOwner)) changeOwner()
  if (before) {
    storedKeys().filter((key) => key.startsWith(RESTORED)).forEach(removeStored)
    logger.info('检测到统一账号切换，已隔离本应用本地业务数据', { isGuest })
  }
  return uid
}
