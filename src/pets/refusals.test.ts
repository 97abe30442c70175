import { beforeEach, expect, test } from 'vitest'
import { getBusinessDate } from '@/core/businessDate'
import { useFakeStorage } from '@/platform/fakeStorage'
import { claimedAchievementRewards, unlockedAchievements } from './achievements/achievementRecords'
import { claimReward } from './achievements/claimReward'
import { unlockMascot } from './bonding/unlockMascot'
import { checkInData } from './checkIn/checkInRecords'
import { feedMascot } from './feeding/feedMascot'
import { purchaseLimit } from './feeding/feedingRecords'
import { buyEquipment } from './gear/buyEquipment'
import { equipItem } from './gear/wearGear'
import { mascotData, newPet } from './pet/petRecords'
import { equipTitle } from './titles/titleSystem'
import { earn } from './wallet/wallet'

beforeEach(() => void useFakeStorage())

/** Tuan at a level, and a wallet. */
const own = (level: number, balance: number, ownedItems: string[] = []) =>
  mascotData.change((game) => ({ ...earn(game, balance), mascots: { ...game.mascots, tuan: newPet({ level }) }, ownedItems }))
const bonded = (pets: string[], totalDays: number) => {
  mascotData.change((game) => ({ ...game, mascots: Object.fromEntries(pets.map((id) => [id, newPet()])) }))
  checkInData.change((now) => ({ ...now, totalDays }))
}
const soldOut = (id: string) => purchaseLimit.change((now) => ({ ...now, [id]: { date: getBusinessDate(), count: 99 } }))

// Where several things stand in the way, the user hears of the one that he should mend first, and nothing is written.
test.each<[string, () => unknown, () => object, string]>([
  ['no such food, for a grown pet', () => own(15, 0), () => feedMascot('tuan', 'cake'), 'foodNotFound'],
  ['a grown pet, and no money', () => own(15, 0), () => feedMascot('tuan', 'pill'), 'levelMax'],
  ['no money for food that is sold out', () => [own(1, 0), soldOut('pill')], () => feedMascot('tuan', 'pill'), 'fortuneInsufficient'],
  ['food that is sold out', () => [own(1, 999), soldOut('pill')], () => feedMascot('tuan', 'pill'), 'soldOutToday'],

  ['no such pet', () => bonded([], 0), () => unlockMascot('dragon'), 'unknownMascot'],
  ['a pet that is there, before the next may come', () => bonded(['tuan', 'jiu'], 7), () => unlockMascot('jiu'), 'alreadyBonded'],
  ['a pet that comes later, without its price', () => bonded(['tuan', 'jiu'], 35), () => unlockMascot('mi'), 'needRealm'],
  ['a pet while the first is missing, without its price', () => bonded([], 99), () => unlockMascot('mi'), 'pickFromAvailable'],
  ['a pet without its price', () => bonded(['tuan', 'jiu'], 36), () => unlockMascot('mi'), 'qiYunInsufficient'],

  ['gear for a deed, which is owned', () => own(1, 0, ['lingguang_jinwu']), () => buyEquipment('lingguang_jinwu'), 'equipViaAchievement'],
  ['gear for grown pets, which is owned', () => own(4, 0, ['lingguang_cuiyu']), () => buyEquipment('lingguang_cuiyu'), 'levelRequired'],
  ['gear that is owned, without its price', () => own(4, 0, ['lingguang_yuehua']), () => buyEquipment('lingguang_yuehua'), 'equipOwned'],
  ['gear without its price', () => own(4, 0), () => buyEquipment('lingguang_yuehua'), 'fortuneInsufficient'],
  ['gear of somebody else', () => own(1, 0), () => equipItem('lingguang', 'lingguang_yuehua'), 'gearNotOwned'],
  ['a title of somebody else', () => own(1, 0), () => equipTitle('恒心'), 'titleNotOwned'],

  ['a reward for what is still to be done', () => claimedAchievementRewards.change(() => ['first_feed']), () => claimReward('first_feed'), 'achievementLocked'],
  ['a reward that was taken', () => [unlockedAchievements.change(() => ['first_feed']), claimReward('first_feed')], () => claimReward('first_feed'), 'rewardClaimed'],
])('refused: %s', (_, begin, act, reason) => {
  begin()
  const before = { ...localStorage }
  expect(act()).toEqual({ success: false, error: expect.stringMatching(new RegExp(`\\.${reason}$`)) })
  expect({ ...localStorage }).toEqual(before)
})
