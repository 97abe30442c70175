/*
 * Makes the cards for visible and hidden achievements by joining the table, the records and the
 * texts. Both lists take the same path: each entry first gets its `unlocked` flag, then its
 * claimed state and its words, and at last the whole list is sorted. The cards are worked out anew
 * at every call.
 */
import { byRarity } from '../rarity'
import { claimedAchievementRewards, unlockedAchievements } from './achievementRecords'
import { type Achievement, VISIBLE_ACHIEVEMENTS } from './achievementTable'
import { getAchievementTexts } from './achievementTexts'
import { getAllStatus } from './achievementTracker'

/** What nobody knows yet. */
const SECRET = '???'

/** Reactive, in the language in use; first what can be claimed, then what was claimed, then what is still locked. */
function inOrder(achievements: readonly (Achievement & { unlocked: boolean })[], isSecret: boolean) {
  const claimed = claimedAchievementRewards.get()
  // `map` makes a new array, so the sort, which works in place, leaves the order of the table
  // alone. Entries that are equal in all three comparisons keep that order.
  return achievements
    .map(({ id, rarity, badge, unlocked }) => {
      const texts = getAchievementTexts(id)
      // For a locked secret just the deed and the reward are covered; the title stays readable.
      const known = !isSecret || unlocked ? texts : { ...texts, desc: SECRET, reward: SECRET }
      const isClaimed = claimed.includes(id)
      return { id, rarity, badge, unlocked, isClaimed, isReady: unlocked && !isClaimed, ...known }
    })
    .sort((a, b) => Number(b.isReady) - Number(a.isReady) || Number(b.unlocked) - Number(a.unlocked) || byRarity(a, b))
}

export type AchievementCard = ReturnType<typeof inOrder>[number]

export function visibleCards(): AchievementCard[] {
  const unlocked = unlockedAchievements.get()
  return inOrder(VISIBLE_ACHIEVEMENTS.map((achievement) => ({ ...achievement, unlocked: unlocked.includes(achievement.id) })), false)
}

/**
 * Here the `unlocked` flag comes with the status, while visible ones get theirs from the stored
 * ids.
 */
export const hiddenCards = (): AchievementCard[] => inOrder(getAllStatus(), true)
