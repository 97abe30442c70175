/*
 * Decides whether a pet can join the user and, if so, takes the price and stores the pet in one
 * step. standingOf gathers what the tiers are judged by, and the status, the prospect and the
 * bonding itself all use it, so they follow the same rules. unlockMascot runs its rule inside
 * carryOut, which writes the changed game data or nothing.
 */
import { t } from '@/core/i18n'
import { carryOut, refuse } from '../carryOut'
import { checkInData } from '../checkIn/checkInRecords'
import { getRealmByCheckInDays, getRealmName } from '../checkIn/realms'
import { type GameData, mascotData, newPet, withPet } from '../pet/petRecords'
import { findPet } from '../pet/petTable'
import { buy } from '../wallet/wallet'
import { checkMascotUnlockStatus, type MascotUnlockStatus, offerOf } from './unlockStatus'
import { findProspect, judgeBonding } from './unlockTiers'

/** The pets that the user has, his realm and his days of check-in. */
function standingOf({ mascots }: GameData): [ids: string[], realmLevel: number, days: number] {
  const days = checkInData.get().totalDays
  // A record that isn't unlocked doesn't count as a pet and so doesn't raise the tier.
  return [Object.keys(mascots).filter((id) => mascots[id]!.unlocked), getRealmByCheckInDays(days).current.level, days]
}

/** Reactive. */
export const checkUnlockCondition = (pet: string): MascotUnlockStatus =>
  findPet(pet) ? checkMascotUnlockStatus(pet, ...standingOf(mascotData.get())) : { canUnlock: false, reason: t('mascot.unknownMascot') }

/** Reactive. */
export const getProspect = () => findProspect(...standingOf(mascotData.get()))

/** Brings a pet to the user for its price. */
export function unlockMascot(pet: string) {
  return carryOut({ game: mascotData }, ({ game }) => {
    const name = findPet(pet)?.name
    if (!name) return refuse('mascot.unknownMascot')
    const before = game.mascots[pet]
    // Must come before judgeBonding, which says 'default' for the first pet whether the user has
    // it or not.
    if (before?.unlocked) return refuse('mascot.alreadyBonded')
    const bonding = judgeBonding(pet, ...standingOf(game))
    // A gift may have left a record of it that holds nothing but its special form.
    if (bonding.state === 'default') return { change: { game: withPet(game, pet, newPet({ ...before, unlocked: true, name })) }, result: { name, isDefault: true } }
    if (bonding.state === 'early') return refuse('mascot.needRealm', { realm: getRealmName(bonding.next.needRealm), days: bonding.next.needDays })
    // Reached when other pets come first, as for mi while tuan is missing. It also leaves only
    // 'open', so bonding.next is known to exist below.
    if (bonding.state !== 'open') return refuse('realm.status.pickFromAvailable')

    const { tierDesc, ...offer } = offerOf(bonding.next)
    // Gives new game data with the price taken, or nothing when the balance is too small. The free
    // tier passes through here too, with price 0.
    const paid = buy(game, pet, offer.price)
    if (!paid) return refuse('mascot.qiYunInsufficient', { price: offer.price })
    const brought = newPet({ name, unlockedAt: new Date().toISOString(), unlockTier: offer.tier, unlockTierDesc: tierDesc })
    // The pet goes into `paid`, not `game`; otherwise the price would be reported but never taken.
    return { change: { game: withPet(paid, pet, brought) }, result: { name, pricePaid: offer.price, tierDesc, ...offer } }
  })
}
