/*
 * Checks the achievement table together with the code that unlocks from it. The first set of cases
 * writes a counter just below a goal and then right at it, runs both checks and looks for the id
 * among the unlocked ones. The second compares the rarities on the cards with full lists of ids.
 * Goals that depend on the run of good and bad readings, on special dates or hours, or on sets of
 * gear appear in the second set alone.
 */
import { expect, test } from 'vitest'
import { addBusinessDays } from '@/core/businessDate'
import { useFakeStorage } from '@/platform/fakeStorage'
import { checkInData } from '../checkIn/checkInRecords'
import { mascotData, mascotStats, newPet } from '../pet/petRecords'
import { MASCOT_LIST } from '../pet/petTable'
import { adSystemStatus, type HiddenAchievementTracker, hiddenAchievementTracker, unlockedAchievements } from './achievementRecords'
import { hiddenCards, visibleCards } from './achievementCards'
import type { AchievementId } from './achievementTable'
import { checkAll } from './achievementTracker'
import { checkAndUnlockVisibleAchievements } from './unlockVisible'

/**
 * Written out again and not taken from the table, so a trick renamed there alone makes the case
 * fail. The case takes its tricks from the end: slice(-11) leaves out 'jump', and one missing
 * trick must be enough to miss the goal. An amount of 0 wouldn't do here, as slice(-0) gives the
 * whole list.
 */
const ACTIONS = ['jump', 'bounce', 'float', 'swing', 'wiggle', 'nod', 'spin', 'dance', 'fly', 'meditate', 'transform', 'ultimate']

/**
 * upTo(3) gives 1, 2 and 3, and upTo(0) an empty list. The days of study are made from it, each a
 * different date, since that goal goes by the length of a list and not by a number.
 */
const upTo = (last: number) => Array.from({ length: last }, (_, place) => place + 1)
/**
 * The first pets of the list, all at the same level. `slice` gives fewer without complaint when
 * the list is too short, so the goals for five pets need at least five in MASCOT_LIST.
 */
const pets = (count: number, level: number) => Object.fromEntries(MASCOT_LIST.slice(0, count).map(({ id }) => [id, newPet({ level })]))

/** As if it had been counted. */
const counted = <S extends 'divination' | 'learning' | 'social'>(section: S, counters: Partial<HiddenAchievementTracker[S]>) =>
  hiddenAchievementTracker.change((now) => ({ ...now, [section]: { ...now[section], ...counters } }))

/** What players work towards, and from how much on they have it. */
test.each<[string, (amount: number) => unknown, Partial<Record<AchievementId, number>>]>([
  ['pets', (amount) => mascotData.change((now) => ({ ...now, mascots: pets(amount, 1) })), { first_mascot: 1, mascot_partner: 2, mascot_collector: 3, mascot_master: 4, mascot_legend: 5 }],
  [
    'the level of a pet',
    (level) => mascotData.change((now) => ({ ...now, mascots: pets(1, level) })),
    { level_3: 3, level_5: 5, equip_lingguang_5: 5, equip_lingguang_6: 6, equip_ruixiang_7: 7, level_8: 8, equip_jieyu_8: 8, equip_faxiang_9: 9, equip_lingguang_10: 10, equip_ruixiang_12: 12, equip_jieyu_14: 14, level_15: 15 },
  ],
  ['grown pets', (amount) => mascotData.change((now) => ({ ...now, mascots: pets(amount, 15) })), { double_saint: 2, triple_flower: 3, five_saints: 5 }],
  ['taps', (totalClicks) => mascotStats.change((now) => ({ ...now, totalClicks })), { first_click: 1, click_100: 100, click_500: 500, click_mascot_777: 777, click_1000: 1000 }],
  ['purchases', (purchaseCount) => mascotData.change((now) => ({ ...now, purchaseCount })), { first_purchase: 1 }],
  ['a meal', (feedCount) => mascotStats.change((now) => ({ ...now, feedCount })), { first_feed: 1 }],
  ['meals', (feed_count) => counted('social', { feed_count }), { feed_100: 100, feed_500: 500 }],
  ['lucky meals', (feed_crit_count) => counted('social', { feed_crit_count }), { feed_crit_10: 10 }],
  ['a very lucky meal', (amount) => counted('social', { has_large_crit: amount > 0 }), { feed_crit_large: 1 }],
  ['a meal at midnight', (feed_midnight_count) => counted('social', { feed_midnight_count }), { feed_special_time: 1 }],
  ['tricks', (amount) => counted('social', { unlocked_actions: ACTIONS.slice(-amount) }), { all_actions_unlock: 12 }],
  ['days in a row', (continuousDays) => checkInData.change((now) => ({ ...now, continuousDays })), { checkin_3: 3, checkin_7: 7, checkin_30: 30, checkin_100: 100, checkin_365: 365 }],
  ['days in all', (total_days_active) => counted('social', { total_days_active }), { checkin_total_100: 100 }],
  ['changes of gear', (equip_change_count) => counted('social', { equip_change_count }), { equip_change_50: 50 }],
  ['gear in every place', (amount) => counted('social', { all_slots_equipped: amount > 0 }), { equip_all_slots: 1 }],
  ['qiYun spent', (total_spent) => counted('social', { total_spent }), { spend_1000: 1000, spend_5000: 5000, spend_10000: 10_000 }],
  ['readings kept', (history_total) => counted('social', { history_total }), { history_10: 10, history_50: 50 }],
  ['favourites', (favorite_count) => counted('social', { favorite_count }), { favorite_5: 5, favorite_20: 20 }],
  ['a share', (shareCount) => mascotData.change((now) => ({ ...now, shareCount })), { first_share: 1 }],
  ['shares', (share_count) => counted('social', { share_count }), { share_result_first: 1, share_result_10: 10 }],
  ['friends', (invite_success_count) => counted('social', { invite_success_count }), { invite_friend_success: 1 }],
  ['casts', (total) => counted('divination', { total }), { divination_veteran: 50, divination_master: 200, divination_legend: 1000 }],
  ['readings of the guide', (read_guide_complete_times) => counted('learning', { read_guide_complete_times }), { read_guide_first: 1, read_guide_3times: 3 }],
  ['hexagrams studied', (total_gua_studied) => counted('learning', { total_gua_studied }), { learn_10_gua: 10, learn_32_gua: 32, learn_64_gua: 64 }],
  ['studies of one hexagram', (times) => counted('learning', { deep_dive_gua: { 7: times, 8: 1 } }), { deep_dive_one: 5 }],
  ['days of study', (days) => counted('learning', { learning_days_set: upTo(days).map((day) => addBusinessDays('2024-01-01', day)) }), { learning_10days: 10, learning_30days: 30, learning_100days: 100 }],
  ['seconds of study', (total_time_seconds) => counted('learning', { total_time_seconds }), { time_10min: 600, time_1hour: 3600, time_5hours: 18_000, time_10hours: 36_000, time_50hours: 180_000 }],
  ['a film watched', (amount) => adSystemStatus.change((now) => ({ ...now, hasWatchedFirstAd: amount > 0 })), { ach_sponsor: 1 }],
])('%s', (_, count, goals) => {
  // Begins on fake storage every time, so that nothing reached with one amount is still there for
  // the next. Both checks run because a case may mix the two kinds: the one for taps holds the
  // visible click_500 and the hidden click_mascot_777, and both end up in the same list of
  // unlocked ids.
  function reachedWith(amount: number) {
    useFakeStorage()
    // Writes the amount straight into a record, past the code that counts what players do. What is
    // tested is therefore the goal, not the counting.
    count(amount)
    checkAndUnlockVisibleAchievements()
    checkAll()
    return unlockedAchievements.get()
  }
  // One less than the goal must not be enough, and the goal itself must be: checkin_7 is tried
  // with 6 days and with 7. A goal of 1 is tried with 0, which `amount > 0` turns into false for
  // the yes-or-no counters. For deep_dive_one the lower try holds 4 studies of one hexagram and 1
  // of another: five in all, yet not reached, because they don't add up across hexagrams.
  for (const [id, from] of Object.entries(goals)) {
    // The id stands on both sides so that a failure within the loop tells which achievement it
    // was.
    expect([id, reachedWith(from - 1).includes(id), reachedWith(from).includes(id)]).toEqual([id, false, true])
  }
})

// Each row names all achievements of its rarity, visible and hidden together. A new achievement,
// or one whose rarity changes, has to be entered here too, or its row fails.
test.each([
  ['rare', 'first_mascot mascot_partner level_3 level_5 equip_lingguang_5 equip_ruixiang_7 first_click first_purchase first_feed first_share click_100 checkin_3 checkin_7 feed_100 equip_change_50 history_10 favorite_5 spend_1000 read_guide_first learn_10_gua time_10min share_result_first'],
  ['epic', 'mascot_collector mascot_master equip_lingguang_6 level_8 equip_jieyu_8 equip_faxiang_9 equip_lingguang_10 double_saint equip_ruixiang_12 triple_flower click_500 checkin_30 feed_500 feed_crit_10 equip_all_slots history_50 favorite_20 spend_5000 checkin_total_100 da_ji_3 midnight_divine divination_veteran read_guide_3times deep_dive_one learning_10days time_1hour share_result_10 click_mascot_777 feed_special_time spring_festival midnight_checkin jieqi_first fullmoon_divine'],
  ['legend', 'mascot_legend level_15 equip_jieyu_14 click_1000 checkin_100 feed_crit_large spend_10000 da_ji_5 da_xiong_3 all_daji_today same_gua_3 learn_32_gua learning_30days time_5hours invite_friend_success all_actions_unlock ach_set_nature'],
  ['mythical', 'five_saints checkin_365 xiong_ji_alt wuxing_daji divination_master divination_legend learn_64_gua learning_100days time_10hours time_50hours ach_set_cosmic ach_set_mystic ach_set_dragon ach_set_ultimate'],
  ['chaotic', 'ach_sponsor'],
])('%s: %s', (rarity, ids) => {
  useFakeStorage()
  // Nothing has to be unlocked for this: locked achievements have cards as well, and a hidden one
  // covers its deed and reward but not its rarity.
  const found = [...visibleCards(), ...hiddenCards()].filter((card) => card.rarity === rarity).map(({ id }) => id)
  // Both sides are sorted because the cards come in an order of their own. An id that appears
  // twice still fails, as the lists then differ in length.
  expect(found.sort()).toEqual(ids.split(' ').sort())
})
