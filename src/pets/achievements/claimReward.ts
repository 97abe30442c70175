import { unite } from '@/core/merges'
import { carryOut, refuse } from '../carryOut'
import type { FrameId } from '../frames/userAvatarFrames'
import type { GearId } from '../gear/shopItems'
import { type GameData, mascotData } from '../pet/petRecords'
import type { TitleId } from '../titles/titleTable'
import { earn } from '../wallet/wallet'
import { claimedAchievementRewards, unlockedAchievements } from './achievementRecords'
import { findAchievement, type Reward } from './achievementTable'

/** What a claim has brought, for whoever puts it into words. */
export type ClaimedThing =
  | { kind: 'qiYun'; amount: number }
  /** Paid with each check-in. */
  | { kind: 'dailyBonus' }
  | { kind: 'equip'; id: GearId }
  | { kind: 'title'; id: TitleId }
  | { kind: 'avatarFrame' | 'avatarFrameOwned'; id: FrameId }

/** Puts a reward with the user's things. Gear and titles that he has already are no prize. */
function grant(game: GameData, { qiYun, daily, gear, title, frame }: Reward) {
  const prizes: ClaimedThing[] = []
  if (qiYun) prizes.push({ kind: 'qiYun', amount: qiYun })
  if (daily) prizes.push({ kind: 'dailyBonus' })
  if (gear && !game.ownedItems.includes(gear)) prizes.push({ kind: 'equip', id: gear })
  if (title && !game.titles.includes(title)) prizes.push({ kind: 'title', id: title })
  if (frame) prizes.push({ kind: game.unlockedAchievementFrames.includes(frame) ? 'avatarFrameOwned' : 'avatarFrame', id: frame })
  const add = (things: readonly string[], id?: string) => (id ? unite(things, [id]) : things)
  const richer = {
    ...(qiYun ? earn(game, qiYun) : game),
    ownedItems: add(game.ownedItems, gear),
    titles: add(game.titles, title),
    unlockedAchievementFrames: add(game.unlockedAchievementFrames, frame),
  }
  return { game: richer, prizes }
}

/** Gives the reward of an achievement, once. Prizes can be none: some rewards are open doors, which need no giving. */
export function claimReward(id: string) {
  return carryOut({ game: mascotData, claimed: claimedAchievementRewards }, (now) => {
    const achievement = findAchievement(id)
    if (!achievement || !unlockedAchievements.get().includes(id)) return refuse('mascot.achievementLocked')
    if (now.claimed.includes(id)) return refuse('mascot.rewardClaimed')
    const { game, prizes } = grant(now.game, achievement.reward)
    return { change: { game, claimed: [...now.claimed, id] }, result: { prizes } }
  })
}
