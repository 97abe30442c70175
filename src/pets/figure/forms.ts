import { DEFAULT_PET, findPet } from '../pet/petTable'

/** The level at which a pet leaves its egg. */
export const HATCHING_LEVEL = 3
/** The level from which it can show each of its forms. */
export const FORM_UNLOCK_LEVELS = [1, HATCHING_LEVEL, 7, 10, 15]
/** Beyond all levels: the first pet alone has it, as a gift. */
export const TRUE_FORM = 5

const PICTURES = [
  (pet: string) => `lv0/${pet}_duo`,
  (pet: string) => `lv1/${pet}`,
  (pet: string) => `lv2/${pet}2`,
  (pet: string) => `lv3/${pet}3`,
  (pet: string) => `lv4/${pet}4`,
  (pet: string) => `lv99/${pet}_special`,
]

/** All forms that a pet can show, in rising order. */
export function openForms(pet: string, level: number, hasTrueForm = false): number[] {
  const byLevel = [...FORM_UNLOCK_LEVELS.keys()].filter((form) => !form || level >= FORM_UNLOCK_LEVELS[form]!)
  return hasTrueForm && pet === DEFAULT_PET ? [...byLevel, TRUE_FORM] : byLevel
}

/** The form that a pet shows: the chosen one, or the next lower that it can. */
export const formShown = (pet: string, level: number, chosen: number, hasTrueForm = false): number =>
  openForms(pet, level, hasTrueForm).findLast((form) => form <= chosen) ?? 0

/** An unknown pet is still in its egg. */
export const pictureOf = (pet: string, form: number) =>
  `static/package-mascot/happy/${findPet(pet) && PICTURES[form] ? PICTURES[form](pet) : PICTURES[0]!(DEFAULT_PET)}.webp`
