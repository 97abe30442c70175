import type names from '../texts/mascot.en-US.json'
import type lines from '../texts/petLines.en-US.json'
import type shop from '../texts/shop.en-US.json'

export interface MascotListEntry<Id = string> {
  id: Id
  name: string
  element: string
  /** The user's from the start. */
  unlocked: boolean
  desc: string
}

/** Every pet has a name, one for its true form, and something to say. */
type Named = keyof (typeof names.name | typeof shop.skin | typeof lines.pool)

/** Lets the type checker know each by its id. */
const listPets = <Id extends Named>(mascots: readonly MascotListEntry<Id>[]) => mascots

/** In the order in which they are shown. */
export const MASCOT_LIST = listPets([
  { id: 'tuan', name: '团团', element: '混沌', unlocked: true, desc: '混沌灵宠' },
  { id: 'jiu', name: '啾啾', element: '金', unlocked: false, desc: '金系鹦鹉' },
  { id: 'mi', name: '咪咪', element: '木', unlocked: false, desc: '木系猫猫' },
  { id: 'shu', name: '鼠鼠', element: '水', unlocked: false, desc: '水系鼠鼠' },
  { id: 'wang', name: '汪仔', element: '土', unlocked: false, desc: '土系汪汪' },
  { id: 'li', name: '阿狸', element: '火', unlocked: false, desc: '火系赤狐' },
])

export type PetId = (typeof MASCOT_LIST)[number]['id']

export const DEFAULT_PET = 'tuan' satisfies PetId
export const NON_DEFAULT_MASCOT_IDS: readonly PetId[] = MASCOT_LIST.map(({ id }) => id).filter((id) => id !== DEFAULT_PET)

export const findPet = (id: string) => MASCOT_LIST.find((pet) => pet.id === id)
