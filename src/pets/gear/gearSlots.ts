import { t } from '@/core/i18n'
import type { SlotType } from '../pet/petRecords'
import { SLOT_NAMES } from './equipmentNames'

interface GearSlot {
  type: SlotType
  /** Of its drawing under `src/icons/`. */
  icon: string
  /** Level of the pet from which it can wear something there. */
  unlockLevel: number
}

/** In the order in which they are shown. */
export const GEAR_SLOTS: readonly GearSlot[] = [
  { type: 'lingguang', icon: 'halo', unlockLevel: 5 },
  { type: 'ruixiang', icon: 'omen', unlockLevel: 7 },
  { type: 'jieyu', icon: 'realm', unlockLevel: 7 },
  { type: 'faxiang', icon: 'frame', unlockLevel: 10 },
]

export const getSlotName = (type: SlotType) => t(`mascotHouse.slotName.${type}`, null, SLOT_NAMES[type])
