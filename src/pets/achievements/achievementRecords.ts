import { type Field, type ValueOf, chosen, count, flag, group, listOf, mapOf, perDay, texts, wholeRecord } from '@/core/fields'
import { storedRecord } from '@/core/records'
import { isRecord } from '@/core/storage'

/** A list that can't be read is no empty one. */
function readIds(stored: unknown = []): readonly string[] {
  if (!Array.isArray(stored)) throw new TypeError('No list.')
  return texts.read(stored)
}
const ids = { owner: 'account', read: readIds, merge: texts.merge } as const

/** Ids of visible and hidden achievements, in the order in which they were reached. */
export const unlockedAchievements = storedRecord('unlockedAchievements', { ...ids, ofGuests: 'new' })

/** Ids of those whose reward the user has taken. What a guest got for them isn't in his new account's purse, so there he takes it again. */
export const claimedAchievementRewards = storedRecord('claimedAchievementRewards', ids)

// ---------- What hidden achievements count ----------

const isText = (stored: unknown): stored is string => typeof stored === 'string' && stored !== ''
const orNull = (stored: unknown) => (isText(stored) ? stored : null)

/** The last of its kind, or null. */
const last = chosen(orNull)

/** "YYYY-MM-DD", or null. */
const lastDay: Field<string | null> = { read: orNull, merge: (mine, theirs) => ((mine ?? '') > (theirs ?? '') ? mine : theirs) }

const counts = mapOf(count)

/** Hexagrams by their number. */
const hexagrams = listOf((entry): entry is string | number => typeof entry === 'string' || typeof entry === 'number')

const KINDS = ['daji', 'daxiong', 'normal'] as const

const divination = perDay(
  group({
    total: count,
    consecutive_daily: count,
    max_consecutive_daily: count,
    last_divination_date: lastDay,
    gua_frequency: counts,
    correct_count: count,
    consecutive_correct: count,
    max_consecutive_correct: count,
    waiying_triggers: count,
    multiple_types: texts,
    first_gua: last,
    last_gua: last,
    same_gua_streak: count,
    max_same_gua_streak: count,
    full_moon_divinations: count,
    specific_hour_counts: counts,
    love_divinations: count,
    career_divinations: count,
    health_divinations: count,
    consecutive_daji: count,
    consecutive_daxiong: count,
    last_result_type: chosen((stored) => KINDS.find((kind) => kind === stored) ?? null),
    today_daji_count: count,
    today_total_divination: count,
    today_date: lastDay,
    /** Ids of the readings that were cast and counted. */
    today_readings: texts,
    wuxing_daji_set: texts,
    alternate_daji: count,
    alternate_daxiong: count,
    wuxing_set: texts,
    has_3_consecutive_daxiong: flag,
    daxiong_recovery_pending: flag,
    same_gua_methods: texts,
    same_gua_start_date: lastDay,
    /** True until a reading of the day was anything else. */
    today_all_daji: { read: (stored: unknown) => stored !== false, merge: (mine: boolean, theirs: boolean) => mine && theirs },
  }),
  'today_date',
  'today_daji_count',
  'today_total_divination',
  'today_readings',
  'alternate_daji',
  'alternate_daxiong',
  'today_all_daji',
)

const learning = group({
  total_gua_studied: count,
  guides_read: count,
  total_time_seconds: count,
  consecutive_days: count,
  last_study_date: lastDay,
  max_consecutive_days: count,
  bagua_mastered: flag,
  gua_studied_set: hexagrams,
  four_pillars: count,
  meihua_detail: count,
  read_guide_complete_times: count,
  deep_dive_gua: counts,
  learning_days_set: texts,
})

const social = group({
  share_count: count,
  total_days_active: count,
  checkin_streak: count,
  max_checkin_streak: count,
  invite_success_count: count,
  mascot_clicks: count,
  feed_midnight_count: count,
  unlocked_actions: texts,
  feed_count: count,
  feed_crit_count: count,
  has_large_crit: flag,
  equip_change_count: count,
  all_slots_equipped: flag,
  history_total: count,
  favorite_count: count,
  total_spent: count,
})

const timing = group({
  first_of_month_divinations: count,
  holiday_divinations: texts,
  midnight_divinations: count,
  dawn_divinations: count,
  weekend_divinations: count,
  jieqi_set: texts,
  holiday_checkin: count,
  has_midnight_divine_daji: flag,
  has_fullmoon_divine_daji: flag,
  has_midnight_checkin: flag,
})

const VERSION = 2
const tracker = group({
  version: { read: (stored: unknown) => Math.max(VERSION, count.read(stored)), merge: count.merge },
  divination,
  learning,
  social,
  timing,
  /** Ids of hidden achievements, in the order in which they were reached. */
  unlocked_ids: texts,
})

export type HiddenAchievementTracker = ValueOf<typeof tracker>

/** What version 1 lacked is filled in; what has no version is no tracker yet. */
export const hiddenAchievementTracker = storedRecord('hidden_achievement_tracker', {
  owner: 'account',
  ofGuests: 'new',
  place: 'hiddenAchievementTracker',
  ...wholeRecord<HiddenAchievementTracker>({
    read: (stored) => tracker.read(isRecord(stored) && stored.version ? stored : {}),
    merge: tracker.merge,
  }),
})

/** Kept by other versions, whose users could watch an advertisement. */
export const adSystemStatus = storedRecord('ad_system_status', {
  owner: 'account',
  read: (stored) => ({ hasWatchedFirstAd: isRecord(stored) && stored.hasWatchedFirstAd === true }),
})
