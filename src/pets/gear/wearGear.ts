import { recordAllSlotsEquipped, recordEquipChange } from '../achievements/achievementTracker'
import { carryOut, refuse } from '../carryOut'
import { getCurrentPet, type GameData, mascotData, type MascotRecord, newPet, type SlotType } from '../pet/petRecords'
import { withActiveSets } from './equipmentSets'
import { SHOP_ITEMS, type ShopItem } from './shopItems'

type Slots = MascotRecord['slots']

const NOTHING = newPet().slots
const ALL_SLOTS = Object.keys(NOTHING).length

/** What the user has for one place, in the order in which it came. What only other versions know is left out. Reactive. */
export const findOwnedGear = (type: SlotType): ShopItem[] => mascotData.get().ownedItems.flatMap((id) => SHOP_ITEMS[type].find((item) => item.id === id) ?? [])

/** The pet that is out changes its gear, and with it the sets that it wears whole. */
function dress(game: GameData, slotsOf: (now: Slots) => Slots) {
  const id = getCurrentPet()
  const pet = game.mascots[id] ?? newPet()
  const slots = slotsOf(pet.slots)
  const dressed = { ...game, mascots: { ...game.mascots, [id]: { ...pet, slots } } }
  return { change: { game: withActiveSets(dressed, id) }, result: { slots } }
}

export function equipItem(type: SlotType, item: string) {
  const done = carryOut({ game: mascotData }, ({ game }) =>
    game.ownedItems.includes(item) ? dress(game, (now) => ({ ...now, [type]: item })) : refuse('mascot.gearNotOwned'),
  )
  if (done.success) {
    recordEquipChange()
    if (Object.values(done.slots).filter(Boolean).length >= ALL_SLOTS) recordAllSlotsEquipped(true)
  }
  return done
}

export const unequipItem = (type: SlotType) => carryOut({ game: mascotData }, ({ game }) => dress(game, (now) => ({ ...now, [type]: '' })))

export const unequipAll = () => carryOut({ game: mascotData }, ({ game }) => dress(game, () => NOTHING))
