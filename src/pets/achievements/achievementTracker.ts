import { getBusinessDate } from '@/core/businessDate'
import type { ReadingFacts } from '@/core/eventBus'
import { unite } from '@/core/merges'
import { mascotData, mascotStats } from '../pet/petRecords'
import { adSystemStatus, type HiddenAchievementTracker, hiddenAchievementTracker } from './achievementRecords'
import { HIDDEN_ACHIEVEMENTS, type HiddenAchievement, type Surroundings } from './achievementTable'
import { continueRow, countReading, withEntry, withOneMore } from './countReading'
import { isNewYearsNight, lunarDayOf, momentOf } from './moment'
import { addUnlocked, announce } from './unlocking'

// ---------- What the user does is counted ----------

type Section = 'learning' | 'social'

/** Changes some counters of a section. False when nothing was written. */
const count = <S extends Section>(section: S, step: (now: HiddenAchievementTracker[S]) => Partial<HiddenAchievementTracker[S]>): boolean =>
  hiddenAchievementTracker.change((tracker) => ({ ...tracker, [section]: { ...tracker[section], ...step(tracker[section]) } }))

/** A Meihua reading on the screen, new or opened again. It counts once, on the day on which it was cast. */
export const recordDivination = (reading: ReadingFacts) => hiddenAchievementTracker.change((tracker) => countReading(tracker, reading, momentOf(Date.now())))

/** With the days in a row that it has brought. */
export const recordCheckIn = (streak: number) =>
  hiddenAchievementTracker.change(({ social, timing, ...tracker }) => ({
    ...tracker,
    social: { ...social, total_days_active: social.total_days_active + 1, checkin_streak: streak, max_checkin_streak: Math.max(social.max_checkin_streak, streak) },
    timing: { ...timing, has_midnight_checkin: timing.has_midnight_checkin || isNewYearsNight(Date.now()) },
  }))

export const recordShare = () => count('social', ({ share_count }) => ({ share_count: share_count + 1 }))

export const recordMascotClick = () => count('social', ({ mascot_clicks }) => ({ mascot_clicks: mascot_clicks + 1 }))

/** What a critical meal has to be multiplied by to be a large one. */
const LARGE_CRIT = 5

export const recordFeed = (isCrit = false, multiplier = 1) =>
  count('social', ({ feed_count, feed_crit_count, has_large_crit }) => ({
    feed_count: feed_count + 1,
    feed_crit_count: feed_crit_count + Number(isCrit),
    has_large_crit: has_large_crit || (isCrit && multiplier >= LARGE_CRIT),
  }))

export const recordEquipChange = () => count('social', ({ equip_change_count }) => ({ equip_change_count: equip_change_count + 1 }))

export const recordAllSlotsEquipped = (all_slots_equipped: boolean) => count('social', () => ({ all_slots_equipped }))

/** In qiYun, for gear. */
export const recordSpend = (amount: number) => count('social', ({ total_spent }) => ({ total_spent: total_spent + amount }))

/** As many as there are now, though there were more before. */
export const recordHistoryStats = (history_total: number, favorite_count: number) => count('social', () => ({ history_total, favorite_count }))

const ALL_HEXAGRAMS = 64

/** A hexagram by its number, opened to be studied. */
export const recordGuaStudied = (id: number) =>
  count('learning', (now) => {
    const date = getBusinessDate()
    const studied = unite(now.gua_studied_set, [id])
    const days = continueRow(now.consecutive_days, now.last_study_date, date)
    return {
      gua_studied_set: studied,
      total_gua_studied: studied.length,
      bagua_mastered: now.bagua_mastered || studied.length >= ALL_HEXAGRAMS,
      deep_dive_gua: withOneMore(now.deep_dive_gua, id),
      learning_days_set: withEntry(now.learning_days_set, date),
      consecutive_days: days,
      max_consecutive_days: Math.max(now.max_consecutive_days, days),
      last_study_date: date,
    }
  })

/** "four_pillars" and "meihua_detail" are counted by themselves as well. */
export const recordGuideRead = (guide: string, isComplete = false) =>
  count('learning', (now) => ({
    guides_read: now.guides_read + 1,
    read_guide_complete_times: now.read_guide_complete_times + Number(isComplete),
    four_pillars: now.four_pillars + Number(guide === 'four_pillars'),
    meihua_detail: now.meihua_detail + Number(guide === 'meihua_detail'),
  }))

export const recordStudyTime = (seconds: number) => count('learning', ({ total_time_seconds }) => ({ total_time_seconds: total_time_seconds + seconds }))

// ---------- And brings achievements ----------

const lookAround = (): Surroundings => ({
  totalClicks: mascotStats.get().totalClicks,
  ownedItems: mascotData.get().ownedItems,
  lunar: lunarDayOf(Date.now()),
  hasWatchedFirstAd: adSystemStatus.get().hasWatchedFirstAd,
})

/** Stores and announces the hidden achievements that have been reached since the last time, and gives them. */
export function checkAll(): HiddenAchievement[] {
  const around = lookAround()
  let reached: HiddenAchievement[] = []
  const done = hiddenAchievementTracker.change((tracker) => {
    reached = HIDDEN_ACHIEVEMENTS.filter(({ id, goal }) => !tracker.unlocked_ids.includes(id) && goal(tracker, around))
    return reached.length ? { ...tracker, unlocked_ids: [...tracker.unlocked_ids, ...reached.map(({ id }) => id)] } : undefined
  })
  // All of them each time: one that couldn't be added before would never have its reward.
  addUnlocked(hiddenAchievementTracker.get().unlocked_ids)
  if (!done) return []
  announce(reached)
  return reached
}

/** All hidden achievements in their order. Reactive. */
export function getAllStatus() {
  const { unlocked_ids } = hiddenAchievementTracker.get()
  return HIDDEN_ACHIEVEMENTS.map((achievement) => ({ ...achievement, unlocked: unlocked_ids.includes(achievement.id) }))
}
