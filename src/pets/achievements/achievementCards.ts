import { byRarity } from '../rarity'
import { claimedAchievementRewards, unlockedAchievements } from './achievementRecords'
import { getAchievementTexts } from './achievementTexts'
import { getAllStatus } from './achievementTracker'
import { VISIBLE_ACHIEVEMENTS } from './visibleAchievements'

/** What nobody knows yet. */
const SECRET = '???'

/** Reactive, in the language in use; first what can be claimed, then what was claimed, then what is still locked. */
function inOrder<A extends Parameters<typeof getAchievementTexts>[0] & { rarity: Parameters<typeof byRarity>[0]['rarity']; badge: string; unlocked: boolean }>(achievements: readonly A[], isSecret: boolean) {
  const claimed = claimedAchievementRewards.get()
  return achievements
    .map((achievement) => {
      const { id, rarity, badge, unlocked } = achievement
      const texts = getAchievementTexts(achievement)
      const known = !isSecret || unlocked ? texts : { ...texts, desc: SECRET, reward: SECRET }
      const isClaimed = claimed.includes(id)
      return { id, rarity, badge, unlocked, isClaimed, isReady: unlocked && !isClaimed, ...known }
    })
    .sort((a, b) => Number(b.isReady) - Number(a.isReady) || Number(b.unlocked) - Number(a.unlocked) || byRarity(a, b))
}

export type AchievementCard = ReturnType<typeof inOrder>[number]

export function visibleCards(): AchievementCard[] {
  const unlocked = unlockedAchievements.get()
  const all = Object.values(VISIBLE_ACHIEVEMENTS).flatMap(({ items }) => items)
  return inOrder(all.map(({ name, ...achievement }) => ({ ...achievement, title: name, unlocked: unlocked.includes(achievement.id) })), false)
}

export const hiddenCards = (): AchievementCard[] => inOrder(getAllStatus().map(({ icon, ...achievement }) => ({ ...achievement, badge: icon })), true)
