/*
 * Unlocks the visible achievements whose goals the stored records now meet. The records are
 * gathered into one flat set of counters, each goal names a counter and the least value it needs,
 * and addUnlocked sorts out what was known before. The counters are only read here.
 */
import { checkInData } from '../checkIn/checkInRecords'
import { mascotData, mascotStats } from '../pet/petRecords'
import { hiddenAchievementTracker } from './achievementRecords'
import { VISIBLE_ACHIEVEMENTS } from './achievementTable'
import { addUnlocked, announce } from './unlocking'

/** What visible achievements ask for. Reactive. */
function getAchievementData() {
  const { mascots, purchaseCount, shareCount } = mascotData.get()
  const { totalClicks, feedCount } = mascotStats.get()
  const { maxContinuous, continuousDays } = checkInData.get()
  const { social } = hiddenAchievementTracker.get()
  const pets = Object.values(mascots)
  // The highest level is at least 1, also without pets. A longest streak of 0 gives way to the
  // current one.
  return {
    unlockedCount: pets.filter(({ unlocked }) => unlocked).length,
    maxLevel: Math.max(1, ...pets.map(({ level }) => level)),
    level15Count: pets.filter(({ level }) => level >= 15).length,
    totalClicks,
    feedCount,
    purchaseCount,
    shareCount,
    maxContinuous: maxContinuous || continuousDays,
    feedCountTracker: social.feed_count,
    feedCritCount: social.feed_crit_count,
    hasLargeCrit: social.has_large_crit,
    equipChangeCount: social.equip_change_count,
    allSlotsEquipped: social.all_slots_equipped,
    historyTotal: social.history_total,
    favoriteCount: social.favorite_count,
    totalSpent: social.total_spent,
    totalDaysActive: social.total_days_active,
  }
}

export type AchievementData = ReturnType<typeof getAchievementData>

/** Other versions know it as well. It has no reward and is never shown. */
const UNSEEN = { id: 'equip_lingguang_13', goal: ['maxLevel', 13] } as const

/**
 * Number makes true a 1, so a yes-or-no counter can have a goal of 1.
 */
const checkVisibleAchievements = (data: AchievementData): Record<string, boolean> =>
  Object.fromEntries([...VISIBLE_ACHIEVEMENTS, UNSEEN].map(({ id, goal: [counter, from] }) => [id, Number(data[counter]) >= from]))

/** Stores and announces what has been reached since the last time, and gives its ids. */
export function checkAndUnlockVisibleAchievements(): string[] {
  const checks = checkVisibleAchievements(getAchievementData())
  // Empty when nothing is new or storing failed, so nothing is announced then.
  const reached = addUnlocked(Object.keys(checks).filter((id) => checks[id]))
  // Goes through the table and not the ids, which leaves UNSEEN out.
  announce(VISIBLE_ACHIEVEMENTS.filter(({ id }) => reached.includes(id)))
  return reached
}
