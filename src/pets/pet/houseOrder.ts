import { openForms } from '../figure/forms'
import { SLOT_NAMES } from '../gear/equipmentNames'
import { withActiveSets } from '../gear/equipmentSets'
import { type GameData, newPet, type SlotType, withPet } from './petRecords'
import { DEFAULT_PET, NON_DEFAULT_MASCOT_IDS } from './petTable'

/** Each puts one thing right, and gives the very same game where nothing is wrong. `out` is the pet that is out. */
type Step = (game: GameData, out: string) => GameData

const SLOTS = Object.keys(SLOT_NAMES) as SlotType[]
/** Whoever is so grown can't be far from being bonded. */
const GROWN = 5


const welcomePet: Step = (game, out) => (game.mascots[out] ? game : withPet(game, out, newPet()))

/** Nobody wears what the user doesn't own. */
const takeOffLostGear: Step = (game) => {
  const isLost = (item: string) => item !== '' && !game.ownedItems.includes(item)
  return Object.entries(game.mascots).reduce((now, [id, pet]) => {
    const lost = SLOTS.filter((slot) => isLost(pet.slots[slot]))
    if (!lost.length) return now
    return withPet(now, id, { ...pet, slots: { ...pet.slots, ...Object.fromEntries(lost.map((slot) => [slot, ''])) } })
  }, game)
}

/** When all five others are there, the first pet finds its true form. */
const findTrueForm: Step = (game) => {
  const first = game.mascots[DEFAULT_PET]
  const others = NON_DEFAULT_MASCOT_IDS.map((id) => game.mascots[id])
  const isDue = others.every((pet) => pet?.unlocked) || others.every((pet) => pet && pet.level >= GROWN)
  return isDue && !first?.specialForm ? withPet(game, DEFAULT_PET, { ...(first ?? newPet()), specialForm: true }) : game
}

/** A form that has just opened is shown at once. */
const showNewForm: Step = (game, out) => {
  const pet = game.mascots[out]!
  const highest = openForms(out, pet.level, pet.specialForm).at(-1)!
  return highest > pet.lastMaxForm ? withPet(game, out, { ...pet, formIndex: highest, lastMaxForm: highest }) : game
}

const STEPS: readonly Step[] = [welcomePet, takeOffLostGear, findTrueForm, showNewForm, withActiveSets]

/** The game as the pet house wants it to be, whatever meals, gifts, purchases and other devices have left. */
export const putInOrder = (game: GameData, out: string): GameData => STEPS.reduce((now, step) => step(now, out), game)
