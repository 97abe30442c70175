import { changeTogether, put } from '@/core/records'
import { earn } from '../wallet/wallet'
import { getCurrentPet, hasSelectedMascot, type GameData, mascotData, newbieGiftClaimed, newPet, setCurrentPet } from './petRecords'
import { DEFAULT_PET, findPet } from './petTable'

/** Fortune for newcomers. */
export const GIFT = 50

function withStarter(game: GameData): GameData {
  const before = game.mascots[DEFAULT_PET]
  if (before?.unlocked) return game
  const { name } = findPet(DEFAULT_PET)!
  return { ...game, mascots: { ...game.mascots, [DEFAULT_PET]: newPet({ ...before, name, unlocked: true }) } }
}

/** Once for each user, with all that comes along. */
const welcome = (...changes: (() => boolean)[]): boolean =>
  changeTogether(() => hasSelectedMascot.change(() => true), () => setCurrentPet(getCurrentPet()), ...changes)

/** The first pet comes by itself and brings a gift. True when it has come just now. */
export function giveStarterPet(): boolean {
  const before = mascotData.now()
  const game = withStarter(before)
  return welcome(put(mascotData, before.mascots[DEFAULT_PET] ? game : earn(game, GIFT)))
}

/** Whoever has read the guide before meeting a pet gets the first one there, and the newcomer's gift in its place. True when it has come just now. */
export function giveReaderPet(): boolean {
  const game = withStarter(mascotData.now())
  return welcome(put(mascotData, newbieGiftClaimed.now() ? game : earn(game, GIFT)), put(newbieGiftClaimed, true))
}

/** For the first visit to the pet house. True when it has been given just now. */
export const claimNewbieGift = (): boolean =>
  changeTogether(
    () => newbieGiftClaimed.change(() => true),
    () => mascotData.change((game) => earn(game, GIFT)),
  )
