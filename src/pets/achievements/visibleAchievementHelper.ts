/*
 * Decides which visible achievements the account has reached, stores the new ones and passes on
 * those that have a catalogue entry. Pets, clicks, check-ins and the tracker's social counters are
 * first flattened into one object, whose keys the goals refer to. The order of GOALS carries
 * through to the stored list and the announcements.
 */
import { checkInData } from '../checkIn/checkInRecords'
import { mascotData, mascotStats } from '../mascots/mascotRecords'
import { hiddenAchievementTracker } from './achievementRecords'
import { addUnlocked, announce } from './unlocking'
import { VISIBLE_ACHIEVEMENTS } from './visibleAchievements'

/** What visible achievements ask for. Reactive. */
export function getAchievementData() {
  const { mascots, purchaseCount, shareCount } = mascotData.get()
  const { totalClicks, feedCount } = mascotStats.get()
  const { maxContinuous, continuousDays } = checkInData.get()
  const { social } = hiddenAchievementTracker.get()
  const pets = Object.values(mascots)
  // Levels are taken from all pets, while unlockedCount takes only the unlocked ones. Pets at 15,
  // 15 and 3 give a maxLevel of 15 and a level15Count of 2, enough for double_saint but not for
  // triple_flower.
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

/**
 * Derived from the function, so a goal that names a counter which isn't gathered there fails to
 * compile.
 */
export type AchievementData = ReturnType<typeof getAchievementData>

/** From how much on each is reached, in the order in which they are announced. */
const GOALS: readonly (readonly [id: string, counter: keyof AchievementData, from: number])[] = [
  ['first_mascot', 'unlockedCount', 1],
  ['mascot_partner', 'unlockedCount', 2],
  ['mascot_collector', 'unlockedCount', 3],
  ['mascot_master', 'unlockedCount', 4],
  ['mascot_legend', 'unlockedCount', 5],
  ['level_3', 'maxLevel', 3],
  ['level_5', 'maxLevel', 5],
  ['equip_lingguang_5', 'maxLevel', 5],
  ['equip_lingguang_6', 'maxLevel', 6],
  ['level_8', 'maxLevel', 8],
  ['equip_ruixiang_7', 'maxLevel', 7],
  ['level_15', 'maxLevel', 15],
  ['equip_lingguang_10', 'maxLevel', 10],
  ['double_saint', 'level15Count', 2],
  // Other versions know it as well. It has no reward and is never shown.
  ['equip_lingguang_13', 'maxLevel', 13],
  ['triple_flower', 'level15Count', 3],
  ['five_saints', 'level15Count', 5],
  ['equip_jieyu_8', 'maxLevel', 8],
  ['equip_faxiang_9', 'maxLevel', 9],
  ['equip_ruixiang_12', 'maxLevel', 12],
  ['equip_jieyu_14', 'maxLevel', 14],
  ['first_click', 'totalClicks', 1],
  ['first_purchase', 'purchaseCount', 1],
  ['first_feed', 'feedCount', 1],
  ['first_share', 'shareCount', 1],
  ['click_100', 'totalClicks', 100],
  ['click_500', 'totalClicks', 500],
  ['click_1000', 'totalClicks', 1000],
  ['checkin_3', 'maxContinuous', 3],
  ['checkin_7', 'maxContinuous', 7],
  ['checkin_30', 'maxContinuous', 30],
  ['checkin_100', 'maxContinuous', 100],
  ['feed_100', 'feedCountTracker', 100],
  ['feed_500', 'feedCountTracker', 500],
  ['feed_crit_10', 'feedCritCount', 10],
  ['feed_crit_large', 'hasLargeCrit', 1],
  ['equip_all_slots', 'allSlotsEquipped', 1],
  ['equip_change_50', 'equipChangeCount', 50],
  ['history_10', 'historyTotal', 10],
  ['history_50', 'historyTotal', 50],
  ['favorite_5', 'favoriteCount', 5],
  ['favorite_20', 'favoriteCount', 20],
  ['spend_1000', 'totalSpent', 1000],
  ['spend_5000', 'totalSpent', 5000],
  ['spend_10000', 'totalSpent', 10_000],
  ['checkin_365', 'maxContinuous', 365],
  ['checkin_total_100', 'totalDaysActive', 100],
]

/**
 * The result keeps the order of GOALS because text keys stay in the order of insertion; an id made
 * of digits alone would move to the front. Reaching the number exactly is enough: 100 clicks meet
 * click_100, 99 don't.
 */
export const checkVisibleAchievements = (data: AchievementData): Record<string, boolean> => Object.fromEntries(GOALS.map(([id, counter, from]) => [id, Number(data[counter]) >= from]))

/**
 * One flat list of the items of all groups, made once when the module loads, to look up an id
 * without knowing its group.
 */
const CATALOGUE = Object.values(VISIBLE_ACHIEVEMENTS).flatMap(({ items }) => items)

/** Stores and announces what has been reached since the last time, and gives its ids. */
export function checkAndUnlockVisibleAchievements(): string[] {
  const checks = checkVisibleAchievements(getAchievementData())
  // Goals met long ago are still true in `checks` each time; addUnlocked drops those already
  // stored, and gives an empty list if storing fails.
  const reached = addUnlocked(Object.keys(checks).filter((id) => checks[id]))
  // An id without an entry becomes an empty list, which flatMap drops. It remains in `reached` and
  // so in the returned ids.
  const found = reached.flatMap((id) => CATALOGUE.find((item) => item.id === id) ?? [])
  announce(found.map(({ name, badge, ...achievement }) => ({ ...achievement, title: name, icon: badge })))
  return reached
}
