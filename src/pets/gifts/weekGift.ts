/*
 * Shows the gift of seven days and carries out its claims. Both read the same table and the same
 * record, and a claim marks the day and pays the prize in one change of gift and wallet. A refused
 * day is handed back before anything is built.
 */
import { t } from '@/core/i18n'
import { carryOut } from '../carryOut'
import { mascotData } from '../pet/petRecords'
import { findReward, getProgress, withClaim } from './giftDays'
import { signin7Data } from './giftRecords'
import { award } from './prizes'
import { SIGNIN_CONFIG } from './signinConfig'

const { rewards } = SIGNIN_CONFIG

/** Reactive: the gift of the first seven days, in the user's language. */
export function getWeekGift() {
  const progress = getProgress(rewards, signin7Data.get())
  // Without a Chinese text the result is undefined, as for the extraDesc of day 1; title is
  // required, hence the ! below.
  const word = (day: number, name: string, chinese?: string) => chinese && t(`dataShop.signin.day${day}.${name}`, null, chinese)
  const days = progress.rewards.map((reward) => ({
    ...reward,
    title: word(reward.day, 'title', reward.title)!,
    extraDesc: word(reward.day, 'extraDesc', reward.extraDesc),
  }))
  return { ...progress, rewards: days }
}

/** Takes the reward of a day. */
export function claimWeekGift(day: number) {
  return carryOut({ gift: signin7Data, game: mascotData }, ({ gift, game }) => {
    const reward = findReward(rewards, gift, day)
    if ('refused' in reward) return reward
    const claimed = { ...withClaim(gift, day, rewards.length), totalClaimed: gift.totalClaimed + 1 }
    const { game: richer, granted } = award(game, reward)
    return { change: { gift: claimed, game: richer }, result: { day, reward, ...granted, isCompleted: claimed.completed } }
  })
}
