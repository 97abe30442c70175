import { t } from '@/core/i18n'
import { carryOut } from '../carryOut'
import { mascotData } from '../pet/petRecords'
import { findReward, getProgress, withClaim } from './giftDays'
import { type MonthlySkinData, monthlySkinData } from './giftRecords'
import { MONTHLY_CONFIG } from './monthlyConfig'
import { award, nameSkin } from './prizes'
import { findMissingSkins } from './skinPool'

const { rewards } = MONTHLY_CONFIG

/** Reactive: the gift of thirty days, in the user's language. */
export function getMonthGift() {
  const gift = monthlySkinData.get()
  const progress = getProgress(rewards, gift)
  const collectedSkins = gift.collectedSkins.map(nameSkin)
  const days = progress.rewards.map((reward) => ({
    ...reward,
    title: t(`utilsMisc.monthly.day${reward.day}`, null, reward.title),
    /** From the box of that day, once it is open. */
    skinResult: collectedSkins[gift.openedBoxes.indexOf(reward.day)] ?? null,
  }))
  return { ...progress, rewards: days, collectedSkins }
}

/** A box gives a theme that the user lacks. Once he has them all, it shows the one that joined copies had left without a box. */
function openBox(gift: MonthlySkinData, day: number, random: () => number) {
  const place = gift.openedBoxes.length
  const missing = findMissingSkins(gift.collectedSkins)
  const drawn = missing[Math.floor(random() * missing.length)]
  const collectedSkins = drawn ? gift.collectedSkins.toSpliced(place, 0, drawn) : gift.collectedSkins
  return { gift: { ...gift, openedBoxes: [...gift.openedBoxes, day], collectedSkins }, skin: collectedSkins[place] }
}

/** Takes the reward of a day. */
export function claimMonthGift(day: number, random = Math.random) {
  return carryOut({ gift: monthlySkinData, game: mascotData }, ({ gift: before, game }) => {
    const reward = findReward(rewards, before, day)
    if ('refused' in reward) return reward
    const { gift, skin } = reward.type === 'blindbox' ? openBox(before, day, random) : { gift: before, skin: undefined }
    const claimed = withClaim(gift, day, rewards.length)
    const { game: richer, granted } = award(game, reward, skin)
    return { change: { gift: claimed, game: richer }, result: { day, reward, ...granted, skinResult: skin ? nameSkin(skin) : null, isCompleted: claimed.completed } }
  })
}
