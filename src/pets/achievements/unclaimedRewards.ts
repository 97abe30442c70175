import { claimedAchievementRewards, unlockedAchievements } from './achievementRecords'
import { getAllStatus } from './achievementTracker'
import { VISIBLE_ACHIEVEMENTS } from './visibleAchievements'

/** How many achievements have a reward that waits for the user. Reactive. */
export function countUnclaimedRewards(): number {
  const unlocked = unlockedAchievements.get()
  const claimed = claimedAchievementRewards.get()
  const visible = Object.values(VISIBLE_ACHIEVEMENTS).flatMap(({ items }) => items.filter(({ id }) => unlocked.includes(id)))
  const hidden = getAllStatus().filter((achievement) => achievement.unlocked)
  return [...visible, ...hidden].filter(({ id }) => !claimed.includes(id)).length
}
