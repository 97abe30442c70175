/*
 * Sells one piece of gear: the conditions are checked and the new game is built inside one
 * carryOut call, and the sets are brought up to date only after that has succeeded.
 */
import { carryOut, refuse } from '../carryOut'
import { getCurrentPet, mascotData, newPet } from '../pet/petRecords'
import { buy } from '../wallet/wallet'
import { checkAllSetBonuses } from './equipmentSets'
import { SHOP_ITEMS } from './shopItems'

const findShopItem = (id: string) => Object.values(SHOP_ITEMS).flat().find((item) => item.id === id)

/** Buys a piece of gear for the wardrobe that all pets share. It is put on in the pet's house. */
export function buyEquipment(id: string) {
  const outcome = carryOut({ game: mascotData }, ({ game }) => {
    const item = findShopItem(id)
    // An unknown id gets the same refusal as gear that is only won.
    if (!item || item.achievementOnly) return refuse('mascot.equipViaAchievement')
    const pet = getCurrentPet()
    // A pet without a record counts as a new one, and the purchase stores that record.
    const { [pet]: own = newPet() } = game.mascots
    if (own.level < (item.unlockLevel ?? 0)) return refuse('mascot.levelRequired', { level: item.unlockLevel! })
    if (game.ownedItems.includes(id)) return refuse('mascot.equipOwned')
    const paid = buy(game, id, item.price)
    if (!paid) return refuse('mascot.fortuneInsufficient')
    // Built on paid, not on game, or the payment would be lost.
    return {
      change: {
        game: {
          ...paid,
          mascots: { ...paid.mascots, [pet]: own },
          ownedItems: [...paid.ownedItems, id],
          purchaseCount: paid.purchaseCount + 1,
          lastPurchaseId: id,
          lastPurchaseTime: Date.now(),
        },
      },
      result: { price: item.price },
    }
  })
  return outcome.success ? { ...outcome, activatedSets: checkAllSetBonuses() } : outcome
}
