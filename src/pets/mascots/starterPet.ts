import { changeTogether } from '@/core/records'
import { earn } from '../wallet/wallet'
import { getCurrentMascot, hasSelectedMascot, mascotData, newbieGiftClaimed, newMascot, setCurrentMascot } from './mascotRecords'
import { DEFAULT_MASCOT, findMascot } from './mascotTable'

const GIFT = 50

/** The first pet comes by itself and brings a gift. True when it has come just now. */
export function giveStarterPet(): boolean {
  const { name } = findMascot(DEFAULT_MASCOT)!
  const bringPet = () =>
    mascotData.change((game) => {
      const before = game.mascots[DEFAULT_MASCOT]
      const mascots = { ...game.mascots, [DEFAULT_MASCOT]: newMascot({ ...before, name, unlocked: true }) }
      return before ? { ...game, mascots } : earn({ ...game, mascots }, GIFT)
    })
  return changeTogether(
    () => hasSelectedMascot.change(() => true),
    () => setCurrentMascot(getCurrentMascot()),
    () => mascotData.get().mascots[DEFAULT_MASCOT]?.unlocked || bringPet(),
  )
}

/** For the first visit to the pet house. True when it has been given just now. */
export const claimNewbieGift = (): boolean =>
  changeTogether(
    () => newbieGiftClaimed.change(() => true),
    () => mascotData.change((game) => earn(game, GIFT)),
  )
