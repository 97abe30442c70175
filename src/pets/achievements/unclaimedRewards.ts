import { claimedAchievementRewards, unlockedAchievements } from './achievementRecords'
import { VISIBLE_ACHIEVEMENTS } from './achievementTable'
import { getAllStatus } from './achievementTracker'

/** How many achievements have a reward that waits for the user. Reactive. */
export function countUnclaimedRewards(): number {
  const unlocked = unlockedAchievements.get()
  const claimed = claimedAchievementRewards.get()
  const visible = VISIBLE_ACHIEVEMENTS.filter(({ id }) => unlocked.includes(id))
  const hidden = getAllStatus().filter((achievement) => achievement.unlocked)
  return [...visible, ...hidden].filter(({ id }) => !claimed.includes(id)).length
}
