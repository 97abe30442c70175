import { t } from '@/core/i18n'
import { DEFAULT_PET, findPet } from './petTable'

/** The last level of each band; grown pets are called by greater names. */
const BANDS = [2, 4, 6, 9, 14]

/** The name with which it comes. */
export function getFirstName(id: string): string {
  const pet = findPet(id) ?? findPet(DEFAULT_PET)!
  return t(`mascot.name.${pet.id}`, null, pet.name)
}

/** What a pet is called while the user has given it no name of his own. */
export function getMascotDisplayName(id: string, level: number): string {
  const band = BANDS.filter((last) => level > last).length + 1
  return t(`mascot.displayName.t${band}`, { name: getFirstName(id) })
}

/** What the user calls it. */
export const getPetName = (id: string, level: number, customName = '') => customName || getMascotDisplayName(id, level)
