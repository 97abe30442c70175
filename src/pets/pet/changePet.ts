/*
 * Writes the user's choices over one pet's record and leaves its other fields and the other pets
 * alone.
 */
import { carryOut } from '../carryOut'
import { mascotData, type MascotRecord, newPet } from './petRecords'

/** What the user chooses for a pet. */
type Choices = Partial<Pick<MascotRecord, 'customName' | 'formIndex'>>

export const changePet = (id: string, choices: Choices) =>
  carryOut({ game: mascotData }, ({ game }) => {
    // A pet without a record starts from `newPet()`.
    const pet = game.mascots[id] ?? newPet()
    return { change: { game: { ...game, mascots: { ...game.mascots, [id]: { ...pet, ...choices } } } }, result: {} }
  })
