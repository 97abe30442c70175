import { getBusinessDate } from '@/core/businessDate'
import { removeStored, storageUse, storedKeys } from '@/platform/store'

const CROWDED = 0.8

/** Only what can be made again may go; readings and records never do. */
function isSpare(key: string) {
  if (key.startsWith('copy_unlocked_')) return key !== `copy_unlocked_${getBusinessDate()}`
  return key.startsWith('cache_') || key.startsWith('invalid_img_')
}

/** Makes room when the device's store is more than four fifths full. */
export function cleanStorage() {
  if (storageUse() > CROWDED) storedKeys().filter(isSpare).forEach(removeStored)
}
