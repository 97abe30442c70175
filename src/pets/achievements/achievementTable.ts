/*
 * Holds the rules of the achievements: what each one asks for, how rare it is and what it brings.
 * A visible goal is plain data, a counter and an amount, while a hidden goal is a function over
 * the tracker's counters and a few values from elsewhere. Nothing is unlocked or paid out here;
 * the goals wait for other code to apply them. `as const satisfies` checks each entry against its
 * interface and still keeps the literal ids, from which the type of all ids is made. Those ids are
 * also what the records store, so a renamed one no longer matches what users have reached.
 */
import type { FrameId } from '../frames/userAvatarFrames'
import { EQUIPMENT_SETS } from '../gear/equipmentSets'
import type { GearId } from '../gear/shopItems'
import type { Rarity } from '../rarity'
import type { TitleId } from '../titles/titleTable'
import type { HiddenAchievementTracker } from './achievementRecords'
import type { LunarDay } from './moment'
import type { AchievementData } from './unlockVisible'

/** What the user gets for an achievement. Its words are made from this, in every language. */
export interface Reward {
  /**
   * A single sum, apart from `daily`. An achievement may bring both: mascot_legend gives 5 at once
   * and 5 more with every check-in.
   */
  qiYun?: number
  /** In qiYun, with every check-in from then on. */
  daily?: number
  /**
   * The type ties the table to the shop, so an unknown id doesn't compile. `findSource` searches
   * this field, and `frame` likewise, and takes the first match; a piece of gear should therefore
   * stand in one reward alone.
   */
  gear?: GearId
  /**
   * The Chinese word itself is the id. Two achievements may bring the same title, as
   * read_guide_3times and learning_30days both do with '勤奋者', so a title doesn't lead back to one
   * achievement.
   */
  title?: TitleId
  frame?: FrameId
  /** Needs no giving, or is a kind word alone. */
  perk?: 'naming' | 'waiting' | 'welcome' | 'move'
}

/** Its title and the deed that it asks for stand under its id in the texts. */
export interface Achievement {
  /**
   * Has to be unique across both tables: the unlocked ids of both kinds share one list, and
   * `findAchievement` returns the first match.
   */
  id: string
  badge: string
  /**
   * Also decides the place of a card among those in the same state, the rarest first.
   */
  rarity: Rarity
  reward: Reward
}

/** The user sees from the start what it asks for: a counter, and from how much on. */
interface VisibleAchievement extends Achievement {
  /**
   * ['maxLevel', 5] is met at level 5 and not at 4. Counters that only say yes or no use 1, as
   * hasLargeCrit does. Several entries may share a counter, so one new level can meet more than
   * one goal: level 8 meets both level_8 and equip_jieyu_8. A counter that AchievementData doesn't
   * have fails to compile.
   */
  goal: readonly [counter: keyof AchievementData, from: number]
}

/** What some hidden ones ask for beside the counters. */
export interface Surroundings {
  /** Taps on pets. */
  totalClicks: number
  /** Ids of gear. */
  ownedItems: readonly string[]
  /**
   * May be null. The goal of spring_festival is then not met, because `lunar?.month` gives
   * undefined, which isn't 1, and the day is never read.
   */
  lunar: LunarDay | null
  /**
   * Kept in a record of its own, not in the tracker; ach_sponsor is the one goal that asks for it.
   */
  hasWatchedFirstAd: boolean
}

/**
 * Answers for the state at the moment of the call and remembers nothing. Some goals hold for a
 * short while only, so the check has to run while they do: da_xiong_3 wants consecutive_daji to be
 * exactly 1 and is no longer met once it reaches 2.
 */
type Check = (counted: HiddenAchievementTracker, around: Surroundings) => boolean

/** Shows nothing but its title until it is reached. */
export interface HiddenAchievement extends Achievement {
  /**
   * A function and not a pair, because some goals join several counters, ask for an exact value or
   * look through a list, which a single lower bound can't express.
   */
  goal: Check
}

// Both in the order in which they are shown and told of.

export const VISIBLE_ACHIEVEMENTS = [
  { id: 'first_mascot', badge: '🌱', rarity: 'rare', goal: ['unlockedCount', 1], reward: { qiYun: 10 } },
  { id: 'mascot_partner', badge: '🌿', rarity: 'rare', goal: ['unlockedCount', 2], reward: { daily: 1 } },
  { id: 'mascot_collector', badge: '🌳', rarity: 'epic', goal: ['unlockedCount', 3], reward: { daily: 2 } },
  { id: 'mascot_master', badge: '🌲', rarity: 'epic', goal: ['unlockedCount', 4], reward: { daily: 3 } },
  { id: 'mascot_legend', badge: '🏆', rarity: 'legend', goal: ['unlockedCount', 5], reward: { qiYun: 5, daily: 5 } },

  { id: 'level_3', badge: '💫', rarity: 'rare', goal: ['maxLevel', 3], reward: { qiYun: 15 } },
  { id: 'level_5', badge: '🌟', rarity: 'rare', goal: ['maxLevel', 5], reward: { perk: 'naming' } },
  { id: 'equip_lingguang_5', badge: '☀️', rarity: 'rare', goal: ['maxLevel', 5], reward: { gear: 'lingguang_jinwu' } },
  { id: 'equip_lingguang_6', badge: '💜', rarity: 'epic', goal: ['maxLevel', 6], reward: { gear: 'lingguang_ziqi' } },
  { id: 'level_8', badge: '👑', rarity: 'epic', goal: ['maxLevel', 8], reward: { perk: 'waiting' } },
  { id: 'equip_jieyu_8', badge: '💫', rarity: 'epic', goal: ['maxLevel', 8], reward: { gear: 'jieyu_menghuan' } },
  { id: 'equip_ruixiang_7', badge: '✨', rarity: 'rare', goal: ['maxLevel', 7], reward: { gear: 'ruixiang_qingfeng' } },
  { id: 'equip_faxiang_9', badge: '☁️', rarity: 'epic', goal: ['maxLevel', 9], reward: { gear: 'faxiang_jinyan' } },
  { id: 'level_15', badge: '🔮', rarity: 'legend', goal: ['maxLevel', 15], reward: { title: '圣灵使者' } },
  { id: 'equip_lingguang_10', badge: '🌈', rarity: 'epic', goal: ['maxLevel', 10], reward: { gear: 'lingguang_caihong' } },
  { id: 'double_saint', badge: '👥', rarity: 'epic', goal: ['level15Count', 2], reward: { daily: 3 } },
  { id: 'equip_ruixiang_12', badge: '⭐', rarity: 'epic', goal: ['maxLevel', 12], reward: { gear: 'ruixiang_xingchen' } },
  { id: 'triple_flower', badge: '🌸', rarity: 'epic', goal: ['level15Count', 3], reward: { daily: 5 } },
  { id: 'equip_jieyu_14', badge: '🏯', rarity: 'legend', goal: ['maxLevel', 14], reward: { gear: 'jieyu_tianque' } },
  { id: 'five_saints', badge: '🏆', rarity: 'mythical', goal: ['level15Count', 5], reward: { daily: 10 } },

  { id: 'first_click', badge: '👆', rarity: 'rare', goal: ['totalClicks', 1], reward: { qiYun: 5 } },
  { id: 'first_purchase', badge: '🛒', rarity: 'rare', goal: ['purchaseCount', 1], reward: { qiYun: 30 } },
  { id: 'first_feed', badge: '🍖', rarity: 'rare', goal: ['feedCount', 1], reward: { qiYun: 20 } },
  { id: 'first_share', badge: '📤', rarity: 'rare', goal: ['shareCount', 1], reward: { qiYun: 25 } },
  { id: 'click_100', badge: '🤝', rarity: 'rare', goal: ['totalClicks', 100], reward: { perk: 'welcome' } },
  { id: 'click_500', badge: '💕', rarity: 'epic', goal: ['totalClicks', 500], reward: { perk: 'move' } },
  { id: 'click_1000', badge: '💖', rarity: 'legend', goal: ['totalClicks', 1000], reward: { title: '挚友' } },
  { id: 'checkin_3', badge: '⭐', rarity: 'rare', goal: ['maxContinuous', 3], reward: { qiYun: 15 } },
  { id: 'checkin_7', badge: '🌅', rarity: 'rare', goal: ['maxContinuous', 7], reward: { title: '勤勉' } },
  { id: 'checkin_30', badge: '📅', rarity: 'epic', goal: ['maxContinuous', 30], reward: { title: '恒心' } },
  { id: 'checkin_100', badge: '🎯', rarity: 'legend', goal: ['maxContinuous', 100], reward: { title: '百日筑基' } },

  { id: 'feed_100', badge: '🍖', rarity: 'rare', goal: ['feedCountTracker', 100], reward: { qiYun: 50, title: '饲养员' } },
  { id: 'feed_500', badge: '🍗', rarity: 'epic', goal: ['feedCountTracker', 500], reward: { qiYun: 120, title: '饲养专家' } },
  { id: 'feed_crit_10', badge: '💥', rarity: 'epic', goal: ['feedCritCount', 10], reward: { qiYun: 100, title: '暴击大师' } },
  { id: 'feed_crit_large', badge: '🌟', rarity: 'legend', goal: ['hasLargeCrit', 1], reward: { qiYun: 150, title: '欧皇' } },

  { id: 'equip_all_slots', badge: '⚔️', rarity: 'epic', goal: ['allSlotsEquipped', 1], reward: { qiYun: 80, title: '装备达人' } },
  { id: 'equip_change_50', badge: '👔', rarity: 'rare', goal: ['equipChangeCount', 50], reward: { qiYun: 40 } },

  { id: 'history_10', badge: '📜', rarity: 'rare', goal: ['historyTotal', 10], reward: { qiYun: 30 } },
  { id: 'history_50', badge: '📚', rarity: 'epic', goal: ['historyTotal', 50], reward: { qiYun: 100, title: '资深用户' } },
  { id: 'favorite_5', badge: '⭐', rarity: 'rare', goal: ['favoriteCount', 5], reward: { qiYun: 40 } },
  { id: 'favorite_20', badge: '🏆', rarity: 'epic', goal: ['favoriteCount', 20], reward: { qiYun: 100, title: '珍藏家' } },

  { id: 'spend_1000', badge: '💰', rarity: 'rare', goal: ['totalSpent', 1000], reward: { qiYun: 50 } },
  { id: 'spend_5000', badge: '💸', rarity: 'epic', goal: ['totalSpent', 5000], reward: { qiYun: 120, title: '消费达人' } },
  { id: 'spend_10000', badge: '🤑', rarity: 'legend', goal: ['totalSpent', 10_000], reward: { qiYun: 250, title: '土豪' } },

  { id: 'checkin_365', badge: '🎂', rarity: 'mythical', goal: ['maxContinuous', 365], reward: { qiYun: 500, title: '周年达人', frame: 'ach_anniversary' } },
  { id: 'checkin_total_100', badge: '📅', rarity: 'epic', goal: ['totalDaysActive', 100], reward: { qiYun: 120 } },
] as const satisfies readonly VisibleAchievement[]

/** In seconds. */
const MINUTE = 60
/**
 * 3600 seconds, so the goal of time_10hours stands at 36,000.
 */
const HOUR = 60 * MINUTE

/**
 * all_actions_unlock wants every one of these. A name added here raises the goal for all who
 * haven't reached it yet, while other names in unlocked_actions make no difference, since only
 * these are looked for.
 */
const ACTIONS = ['jump', 'bounce', 'float', 'swing', 'wiggle', 'nod', 'spin', 'dance', 'fly', 'meditate', 'transform', 'ultimate']

/** Whether a pet wears it or not. */
function ownsSet(bonus: string): Check {
  // Runs once for each set while the table below is being built, not at every check. The `!`
  // promises that a set with this bonus exists: for an unknown name `find` gives undefined, and
  // taking `items` from it throws as the module loads, which stops everything that imports it.
  const { items } = EQUIPMENT_SETS.find(({ setBonus }) => setBonus === bonus)!
  // One missing piece is enough for false. Were a set to have no items, `every` would be true and
  // the achievement would be reached by everyone at once.
  return (_, { ownedItems }) => items.every((id) => ownedItems.includes(id))
}

/**
 * Most goals are lower bounds, so a count that jumps past the number still meets them. Others join
 * conditions. all_daji_today wants at least three, with the day's total equal to them: 3 of 3 will
 * do, 3 of 4 won't. same_gua_3 wants a streak of three or more that began on the tracker's current
 * day, with at least two methods; two dates that are both null are equal too, but a streak of 0
 * still fails. spring_festival holds from day 1 to day 7 of the first lunar month.
 */
export const HIDDEN_ACHIEVEMENTS = [
  { id: 'da_ji_3', badge: '🌟', rarity: 'epic', goal: ({ divination }) => divination.consecutive_daji >= 3, reward: { qiYun: 100, title: '幸运儿' } },
  { id: 'da_ji_5', badge: '🌈', rarity: 'legend', goal: ({ divination }) => divination.consecutive_daji >= 5, reward: { qiYun: 200, title: '天之骄子' } },
  { id: 'da_xiong_3', badge: '🔄', rarity: 'legend', goal: ({ divination }) => divination.daxiong_recovery_pending && divination.consecutive_daji === 1, reward: { qiYun: 150, title: '逆袭者' } },
  { id: 'xiong_ji_alt', badge: '☯️', rarity: 'mythical', goal: ({ divination }) => divination.alternate_daji >= 5 && divination.alternate_daxiong >= 5, reward: { qiYun: 180, title: '阴阳师' } },
  { id: 'all_daji_today', badge: '💰', rarity: 'legend', goal: ({ divination }) => divination.today_daji_count >= 3 && divination.today_all_daji && divination.today_total_divination === divination.today_daji_count, reward: { qiYun: 250, title: '日进斗金' } },
  { id: 'wuxing_daji', badge: '🔮', rarity: 'mythical', goal: ({ divination }) => divination.wuxing_daji_set.length >= 5, reward: { qiYun: 300, title: '五行大师' } },
  { id: 'midnight_divine', badge: '🌙', rarity: 'epic', goal: ({ timing }) => timing.has_midnight_divine_daji, reward: { qiYun: 120, title: '夜观星象' } },
  { id: 'same_gua_3', badge: '🔁', rarity: 'legend', goal: ({ divination }) => divination.same_gua_start_date === divination.today_date && divination.same_gua_streak >= 3 && divination.same_gua_methods.length >= 2, reward: { qiYun: 160, title: '缘分天定' } },
  { id: 'divination_veteran', badge: '⚔️', rarity: 'epic', goal: ({ divination }) => divination.total >= 50, reward: { qiYun: 150, title: '老手' } },
  { id: 'divination_master', badge: '🎯', rarity: 'mythical', goal: ({ divination }) => divination.total >= 200, reward: { qiYun: 300, title: '大师' } },
  { id: 'divination_legend', badge: '👑', rarity: 'mythical', goal: ({ divination }) => divination.total >= 1000, reward: { qiYun: 600, title: '传奇' } },
  { id: 'read_guide_first', badge: '📝', rarity: 'rare', goal: ({ learning }) => learning.read_guide_complete_times >= 1, reward: { qiYun: 50, title: '虚心者' } },
  { id: 'read_guide_3times', badge: '🔄', rarity: 'epic', goal: ({ learning }) => learning.read_guide_complete_times >= 3, reward: { qiYun: 100, title: '勤奋者' } },
  { id: 'learn_10_gua', badge: '🔟', rarity: 'rare', goal: ({ learning }) => learning.total_gua_studied >= 10, reward: { qiYun: 90, title: '十卦达人' } },
  { id: 'learn_32_gua', badge: '📖', rarity: 'legend', goal: ({ learning }) => learning.total_gua_studied >= 32, reward: { qiYun: 200, title: '半仙' } },
  { id: 'learn_64_gua', badge: '📚', rarity: 'mythical', goal: ({ learning }) => learning.total_gua_studied >= 64, reward: { qiYun: 500, title: '易学大师' } },
  { id: 'deep_dive_one', badge: '🎯', rarity: 'epic', goal: ({ learning }) => Object.values(learning.deep_dive_gua).some((times) => times >= 5), reward: { qiYun: 130, title: '专精者' } },
  { id: 'learning_10days', badge: '📅', rarity: 'epic', goal: ({ learning }) => learning.learning_days_set.length >= 10, reward: { qiYun: 100, title: '坚持者' } },
  { id: 'learning_30days', badge: '🗓️', rarity: 'legend', goal: ({ learning }) => learning.learning_days_set.length >= 30, reward: { qiYun: 250, title: '勤奋者' } },
  { id: 'learning_100days', badge: '🏆', rarity: 'mythical', goal: ({ learning }) => learning.learning_days_set.length >= 100, reward: { qiYun: 500, title: '修行者' } },
  { id: 'time_10min', badge: '⏱️', rarity: 'rare', goal: ({ learning }) => learning.total_time_seconds >= 10 * MINUTE, reward: { qiYun: 50, title: '初学者' } },
  { id: 'time_1hour', badge: '⏰', rarity: 'epic', goal: ({ learning }) => learning.total_time_seconds >= HOUR, reward: { qiYun: 120, title: '入门者' } },
  { id: 'time_5hours', badge: '🕐', rarity: 'legend', goal: ({ learning }) => learning.total_time_seconds >= 5 * HOUR, reward: { qiYun: 300, title: '进阶者' } },
  { id: 'time_10hours', badge: '🕑', rarity: 'mythical', goal: ({ learning }) => learning.total_time_seconds >= 10 * HOUR, reward: { qiYun: 500, title: '学者' } },
  { id: 'time_50hours', badge: '🕛', rarity: 'mythical', goal: ({ learning }) => learning.total_time_seconds >= 50 * HOUR, reward: { qiYun: 1000, title: '博学者' } },
  { id: 'share_result_first', badge: '📤', rarity: 'rare', goal: ({ social }) => social.share_count >= 1, reward: { qiYun: 40, title: '传播者' } },
  { id: 'share_result_10', badge: '🌐', rarity: 'epic', goal: ({ social }) => social.share_count >= 10, reward: { qiYun: 150, title: '社交达人' } },
  { id: 'invite_friend_success', badge: '👥', rarity: 'legend', goal: ({ social }) => social.invite_success_count >= 1, reward: { qiYun: 200, title: '引路人' } },
  { id: 'click_mascot_777', badge: '7️⃣', rarity: 'epic', goal: (_, { totalClicks }) => totalClicks >= 777, reward: { qiYun: 177, title: '数字控' } },
  { id: 'feed_special_time', badge: '🌙', rarity: 'epic', goal: ({ social }) => social.feed_midnight_count >= 1, reward: { qiYun: 88, title: '夜猫饲养员' } },
  { id: 'all_actions_unlock', badge: '🎭', rarity: 'legend', goal: ({ social }) => ACTIONS.every((action) => social.unlocked_actions.includes(action)), reward: { qiYun: 280, title: '全能教练' } },
  { id: 'spring_festival', badge: '🧧', rarity: 'epic', goal: (_, { lunar }) => lunar?.month === 1 && lunar.day <= 7, reward: { qiYun: 188, title: '新春使者' } },
  { id: 'midnight_checkin', badge: '🎆', rarity: 'epic', goal: ({ timing }) => timing.has_midnight_checkin, reward: { qiYun: 266, title: '守岁人' } },
  { id: 'jieqi_first', badge: '🍂', rarity: 'epic', goal: ({ timing }) => timing.jieqi_set.length >= 1, reward: { qiYun: 99, title: '知时节者' } },
  { id: 'fullmoon_divine', badge: '🌕', rarity: 'epic', goal: ({ timing }) => timing.has_fullmoon_divine_daji, reward: { qiYun: 166, title: '月下占卜' } },
  { id: 'ach_set_nature', badge: '🌿', rarity: 'legend', goal: ownsSet('nature_bloom'), reward: { qiYun: 50, title: '自然守护者' } },
  { id: 'ach_set_cosmic', badge: '🌌', rarity: 'mythical', goal: ownsSet('cosmic_shimmer'), reward: { qiYun: 100, title: '星辰领航员' } },
  { id: 'ach_set_mystic', badge: '🔮', rarity: 'mythical', goal: ownsSet('mystic_glow'), reward: { qiYun: 100, title: '道法自然' } },
  { id: 'ach_set_dragon', badge: '🐉', rarity: 'mythical', goal: ownsSet('dragon_spiral'), reward: { qiYun: 200, title: '真龙传人' } },
  { id: 'ach_set_ultimate', badge: '⚡', rarity: 'mythical', goal: ownsSet('chaos_combine'), reward: { qiYun: 500, title: '混元始祖', frame: 'ach_ultimate_set' } },
  { id: 'ach_sponsor', badge: '🙇', rarity: 'chaotic', goal: (_, { hasWatchedFirstAd }) => hasWatchedFirstAd, reward: { qiYun: 200, title: '赞助侠' } },
] as const satisfies readonly HiddenAchievement[]

/**
 * Made from the entries themselves, so a new one joins without further work. This rests on `as
 * const` in both tables: without it each id would be a mere string, and a misspelt id would pass
 * the compiler.
 */
export type AchievementId = (typeof VISIBLE_ACHIEVEMENTS | typeof HIDDEN_ACHIEVEMENTS)[number]['id']

/**
 * The type is widened on purpose to what both kinds share. On the literal types `reward[kind]`
 * wouldn't compile, as many rewards have neither gear nor frame; as a plain Reward the field is
 * just undefined there and doesn't match. Looking for the gear 'lingguang_jinwu' thus passes over
 * the entries before it and gives 'equip_lingguang_5', and for a piece that no achievement brings
 * the result is undefined.
 */
const ACHIEVEMENTS: readonly (Achievement & { id: AchievementId })[] = [...VISIBLE_ACHIEVEMENTS, ...HIDDEN_ACHIEVEMENTS]

/** Other versions may know more of them. */
export const findAchievement = (id: string) => ACHIEVEMENTS.find((achievement) => achievement.id === id)

/** The one that brings a piece of gear or a frame. */
export const findSource = (kind: 'gear' | 'frame', id: string) => ACHIEVEMENTS.find(({ reward }) => reward[kind] === id)?.id
