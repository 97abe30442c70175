import { getCurrentPet, mascotData, type SlotType } from '../pet/petRecords'
import { byRarity } from '../rarity'
import { GEAR_SLOTS } from './gearSlots'
import { type ShopItem, SHOP_ITEMS } from './shopItems'

export interface Ware extends ShopItem {
  owned: boolean
  /** The pet that is out is too young for it. */
  locked: boolean
  /** Level from which it can wear such things, where it is too young. */
  wearLevel?: number
}

function compare(a: Ware, b: Ware): number {
  if (a.owned || b.owned) return Number(a.owned) - Number(b.owned) || byRarity(a, b)
  const [waits, otherWaits] = [a, b].map(({ locked, achievementOnly }) => Boolean(locked || achievementOnly))
  if (waits || otherWaits) return Number(otherWaits) - Number(waits) || byRarity(a, b)
  return a.price - b.price
}

/** Reactive: what a shelf of the shop holds, in the order in which it is shown. */
export function shelfOf(type: SlotType): Ware[] {
  const { ownedItems, mascots } = mascotData.get()
  const level = mascots[getCurrentPet()]?.level ?? 1
  const { unlockLevel } = GEAR_SLOTS.find((slot) => slot.type === type)!
  const wearLevel = unlockLevel > level ? unlockLevel : undefined
  return SHOP_ITEMS[type].map((item) => ({ ...item, wearLevel, owned: ownedItems.includes(item.id), locked: (item.unlockLevel ?? 0) > level })).sort(compare)
}
