/*
 * Holds the table of hidden achievements, each with its texts and a function that tells whether it
 * is reached. The functions get the counters of the tracker and a few facts from elsewhere, and
 * answer from these alone, without storing or announcing anything. What a goal needs must
 * therefore already be in the counters when it is checked, as countReading leaves it there for the
 * readings. Goals for gear sets take their items from EQUIPMENT_SETS through ownsSet, so a set
 * that changes there changes its goal here too.
 */
import { EQUIPMENT_SETS } from '../gear/equipmentSets'
import type { Rarity } from '../rarity'
import type { HiddenAchievementTracker } from './achievementRecords'
import type { LunarDay } from './moment'

/** What some of them ask for beside the counters. */
export interface Surroundings {
  /** Taps on pets. */
  totalClicks: number
  /** Ids of gear. */
  ownedItems: readonly string[]
  /**
   * Null where the calendar has no answer. The check of spring_festival then compares undefined
   * with 1 and is false, so it never reads the day. With a date, month 1 and the days up to 7
   * pass.
   */
  lunar: LunarDay | null
  /**
   * Handed in ready-made, because it isn't one of the tracker's counters. It is the whole
   * condition of ach_sponsor.
   */
  hasWatchedFirstAd: boolean
}

/**
 * Answers from a state and not from an event, so it can be asked again at any time with the same
 * result for the same input. Take same_gua_3: three readings of one hexagram today, by two
 * methods, give a streak of 3, a list of 2 methods and a start date equal to today's, which is
 * true. Had the first of them been yesterday, the start date would differ and the answer would be
 * false. Checks that need only the surroundings call the first parameter `_`.
 */
type Check = (counted: HiddenAchievementTracker, around: Surroundings) => boolean

/** A goal that shows nothing but its title until it is reached. The reward waits for the user on the page of achievements. */
export interface HiddenAchievement {
  /**
   * Has to stay the same once users have it. The list of claimed rewards holds these ids, and with
   * a new id a reward that was already fetched would count as waiting again.
   */
  id: string
  /**
   * A goal is placed here by hand and not by the counter that it reads. The goals in 'sets' are
   * the ones built with ownsSet.
   */
  category: 'divination' | 'learning' | 'social' | 'timing' | 'sets' | 'hidden'
  /**
   * Set for each goal on its own, not worked out from the number it asks for: 10 hours and 50
   * hours of learning are both mythical.
   */
  rarity: Rarity
  /**
   * Not unique, so it can't stand for the goal: divination_master and deep_dive_one share one.
   */
  icon: string
  title: string
  /**
   * The condition in words. Nothing ties it to `check`, so a new threshold has to be written in
   * both places, such as the 50 readings of divination_veteran.
   */
  desc: string
  /**
   * Words for the user. A claim pays out the structured Reward that findAchievement gives, with
   * its own amount, title and frame, so what is promised here has to agree with that.
   */
  reward: string
  /**
   * A playful remark that may leave the condition open; the exact wording belongs in `desc`.
   */
  hint: string
  /**
   * May turn false again, so a true answer is no lasting record. For da_xiong_3, three daxiong and
   * then a daji leave the recovery pending and consecutive_daji at 1, which is true. One more daji
   * makes it 2, and the answer is false although the recovery is still pending.
   */
  check: Check
}

/** In seconds. */
const MINUTE = 60
/**
 * 3600, to be compared with total_time_seconds. The goal of 50 hours is thus reached at 180,000
 * and the one of 10 minutes at 600.
 */
const HOUR = 60 * MINUTE

/**
 * All twelve must be among the tracker's unlocked_actions for all_actions_unlock; other names in
 * there do no harm. A name added here raises the goal for everyone who hasn't reached it, and one
 * that is spelled differently from the recorded action would make it unreachable.
 */
const ACTIONS = ['jump', 'bounce', 'float', 'swing', 'wiggle', 'nod', 'spin', 'dance', 'fly', 'meditate', 'transform', 'ultimate']

/** Whether a pet wears it or not. */
function ownsSet(bonus: string): Check {
  // Runs while the table below is being built, not when a goal is checked. A bonus that no set has
  // would therefore throw as soon as the module is loaded, since the `!` only quiets the type
  // checker. The items are looked up once and kept by the returned check, which wants every one of
  // them: with two of three owned it is false. A set without items would count as owned by
  // everybody.
  const { items } = EQUIPMENT_SETS.find(({ setBonus }) => setBonus === bonus)!
  return (_, { ownedItems }) => items.every((id) => ownedItems.includes(id))
}

/** In the order in which they are checked and shown. */
export const HIDDEN_ACHIEVEMENT_CHECKS: readonly HiddenAchievement[] = [
  { id: 'da_ji_3', category: 'divination', rarity: 'epic', icon: '🌟', title: '鸿运当头', desc: '连续3次排到大吉', reward: '100气运+"幸运儿"', hint: '连续大吉？运气爆棚啊！', check: ({ divination }) => divination.consecutive_daji >= 3 },
  { id: 'da_ji_5', category: 'divination', rarity: 'legend', icon: '🌈', title: '紫气东来', desc: '连续5次排到大吉', reward: '200气运+"天之骄子"', hint: '五连大吉？你是锦鲤吗？', check: ({ divination }) => divination.consecutive_daji >= 5 },
  { id: 'da_xiong_3', category: 'divination', rarity: 'legend', icon: '🔄', title: '否极泰来', desc: '连续3次大凶后第4次大吉', reward: '150气运+"逆袭者"', hint: '大凶之后必有大吉？', check: ({ divination }) => divination.daxiong_recovery_pending && divination.consecutive_daji === 1 },
  { id: 'xiong_ji_alt', category: 'divination', rarity: 'mythical', icon: '☯️', title: '阴阳调和', desc: '10次内交替出现大吉和大凶各5次', reward: '180气运+"阴阳师"', hint: '福祸相依，天道平衡', check: ({ divination }) => divination.alternate_daji >= 5 && divination.alternate_daxiong >= 5 },
  { id: 'all_daji_today', category: 'divination', rarity: 'legend', icon: '💰', title: '一日千金', desc: '单日内3次排盘全是大吉', reward: '250气运+"日进斗金"', hint: '今天适合买彩票！', check: ({ divination }) => divination.today_daji_count >= 3 && divination.today_all_daji && divination.today_total_divination === divination.today_daji_count },
  { id: 'wuxing_daji', category: 'divination', rarity: 'mythical', icon: '🔮', title: '五行大吉', desc: '用5种不同五行属性都排到大吉', reward: '300气运+"五行大师"', hint: '你掌握了五行奥秘', check: ({ divination }) => divination.wuxing_daji_set.length >= 5 },
  { id: 'midnight_divine', category: 'timing', rarity: 'epic', icon: '🌙', title: '子时问卜', desc: '凌晨23:00-01:00排盘且大吉', reward: '120气运+"夜观星象"', hint: '深夜问卦，心诚则灵', check: ({ timing }) => timing.has_midnight_divine_daji },
  { id: 'same_gua_3', category: 'divination', rarity: 'legend', icon: '🔁', title: '殊途同归', desc: '同一天用不同方法排到同一个卦', reward: '160气运+"缘分天定"', hint: '这就是缘分啊~', check: ({ divination }) => divination.same_gua_start_date === divination.today_date && divination.same_gua_streak >= 3 && divination.same_gua_methods.length >= 2 },
  { id: 'divination_veteran', category: 'divination', rarity: 'epic', icon: '⚔️', title: '排盘老兵', desc: '累计排盘达到50次', reward: '150气运+"老手"', hint: '老当益壮！', check: ({ divination }) => divination.total >= 50 },
  { id: 'divination_master', category: 'divination', rarity: 'mythical', icon: '🎯', title: '排盘大师', desc: '累计排盘达到200次', reward: '300气运+"大师"', hint: '大师风范！', check: ({ divination }) => divination.total >= 200 },
  { id: 'divination_legend', category: 'divination', rarity: 'mythical', icon: '👑', title: '排盘传奇', desc: '累计排盘达到1000次', reward: '600气运+"传奇"', hint: '传奇人物！', check: ({ divination }) => divination.total >= 1000 },
  { id: 'read_guide_first', category: 'learning', rarity: 'rare', icon: '📝', title: '虚心求教', desc: '首次完整阅读新手指南', reward: '50气运+"虚心者"', hint: '新手指南都看完啦？', check: ({ learning }) => learning.read_guide_complete_times >= 1 },
  { id: 'read_guide_3times', category: 'learning', rarity: 'epic', icon: '🔄', title: '温故知新', desc: '3次完整阅读新手指南', reward: '100气运+"勤奋者"', hint: '看了三遍还不懂？（开玩笑）', check: ({ learning }) => learning.read_guide_complete_times >= 3 },
  { id: 'learn_10_gua', category: 'learning', rarity: 'rare', icon: '🔟', title: '初识十卦', desc: '学习完10个不同的卦象', reward: '90气运+"十卦达人"', hint: '开始上道了~', check: ({ learning }) => learning.total_gua_studied >= 10 },
  { id: 'learn_32_gua', category: 'learning', rarity: 'legend', icon: '📖', title: '半部论语', desc: '学习完32个卦象（一半）', reward: '200气运+"半仙"', hint: '已经学会一半了！', check: ({ learning }) => learning.total_gua_studied >= 32 },
  { id: 'learn_64_gua', category: 'learning', rarity: 'mythical', icon: '📚', title: '满腹经纶', desc: '学习完全部64卦', reward: '500气运+"易学大师"', hint: '你可以出师了！', check: ({ learning }) => learning.total_gua_studied >= 64 },
  { id: 'deep_dive_one', category: 'learning', rarity: 'epic', icon: '🎯', title: '专精一门', desc: '对同一卦阅读超过5次并学完', reward: '130气运+"专精者"', hint: '这个卦对你很重要吗？', check: ({ learning }) => Object.values(learning.deep_dive_gua).some((times) => times >= 5) },
  { id: 'learning_10days', category: 'learning', rarity: 'epic', icon: '📅', title: '十日勤修', desc: '累计有学习记录的天数达到10天', reward: '100气运+"坚持者"', hint: '十天坚持，了不起！', check: ({ learning }) => learning.learning_days_set.length >= 10 },
  { id: 'learning_30days', category: 'learning', rarity: 'legend', icon: '🗓️', title: '月度勤修', desc: '累计有学习记录的天数达到30天', reward: '250气运+"勤奋者"', hint: '一个月都在学习，太强了！', check: ({ learning }) => learning.learning_days_set.length >= 30 },
  { id: 'learning_100days', category: 'learning', rarity: 'mythical', icon: '🏆', title: '百日修行', desc: '累计有学习记录的天数达到100天', reward: '500气运+"修行者"', hint: '百日修行，功德圆满！', check: ({ learning }) => learning.learning_days_set.length >= 100 },
  { id: 'time_10min', category: 'learning', rarity: 'rare', icon: '⏱️', title: '初尝易理', desc: '累计学习时长达到10分钟', reward: '50气运+"初学者"', hint: '刚刚开始~', check: ({ learning }) => learning.total_time_seconds >= 10 * MINUTE },
  { id: 'time_1hour', category: 'learning', rarity: 'epic', icon: '⏰', title: '学有小成', desc: '累计学习时长达到1小时', reward: '120气运+"入门者"', hint: '入门了！', check: ({ learning }) => learning.total_time_seconds >= HOUR },
  { id: 'time_5hours', category: 'learning', rarity: 'legend', icon: '🕐', title: '学有大成', desc: '累计学习时长达到5小时', reward: '300气运+"进阶者"', hint: '学有小成了！', check: ({ learning }) => learning.total_time_seconds >= 5 * HOUR },
  { id: 'time_10hours', category: 'learning', rarity: 'mythical', icon: '🕑', title: '学有所成', desc: '累计学习时长达到10小时', reward: '500气运+"学者"', hint: '学贯中西！', check: ({ learning }) => learning.total_time_seconds >= 10 * HOUR },
  { id: 'time_50hours', category: 'learning', rarity: 'mythical', icon: '🕛', title: '学贯古今', desc: '累计学习时长达到50小时', reward: '1000气运+"博学者"', hint: '学贯古今！', check: ({ learning }) => learning.total_time_seconds >= 50 * HOUR },
  { id: 'share_result_first', category: 'social', rarity: 'rare', icon: '📤', title: '初试锋芒', desc: '首次分享排盘结果给朋友', reward: '40气运+"传播者"', hint: '开始传播梅花易数了？', check: ({ social }) => social.share_count >= 1 },
  { id: 'share_result_10', category: 'social', rarity: 'epic', icon: '🌐', title: '广结善缘', desc: '累计分享10次排盘结果', reward: '150气运+"社交达人"', hint: '你的朋友都被你带火了', check: ({ social }) => social.share_count >= 10 },
  { id: 'invite_friend_success', category: 'social', rarity: 'legend', icon: '👥', title: '引路人', desc: '通过分享链接成功引入1位新用户注册', reward: '200气运+"引路人"+额外气运', hint: '你带来了新伙伴！', check: ({ social }) => social.invite_success_count >= 1 },
  { id: 'click_mascot_777', category: 'social', rarity: 'epic', icon: '7️⃣', title: '心灵感应', desc: '累计点击灵宠777次（特殊数字）', reward: '177气运+"数字控"', hint: '777？这是什么玄学数字？', check: (_, { totalClicks }) => totalClicks >= 777 },
  { id: 'feed_special_time', category: 'social', rarity: 'epic', icon: '🌙', title: '子时喂食', desc: '在凌晨00:00-02:00之间喂养灵宠', reward: '88气运+"夜猫饲养员"', hint: '这么晚还在喂灵宠？', check: ({ social }) => social.feed_midnight_count >= 1 },
  { id: 'all_actions_unlock', category: 'social', rarity: 'legend', icon: '🎭', title: '全能训练师', desc: '解锁并使用过所有动作', reward: '280气运+"全能教练"', hint: '所有动作都试过了？', check: ({ social }) => ACTIONS.every((action) => social.unlocked_actions.includes(action)) },
  { id: 'spring_festival', category: 'timing', rarity: 'epic', icon: '🧧', title: '新春纳福', desc: '春节期间（农历正月初一至初七）首次打卡', reward: '188气运+"新春使者"', hint: '新年快乐！恭喜发财！', check: (_, { lunar }) => lunar?.month === 1 && lunar.day <= 7 },
  { id: 'midnight_checkin', category: 'timing', rarity: 'epic', icon: '🎆', title: '守岁人', desc: '除夕或正月初一的子时(23:00-01:00)打卡', reward: '266气运+"守岁人"', hint: '跨年守岁，辞旧迎新！', check: ({ timing }) => timing.has_midnight_checkin },
  { id: 'jieqi_first', category: 'timing', rarity: 'epic', icon: '🍂', title: '知时节', desc: '在任意节气当天首次排盘', reward: '99气运+"知时节者"', hint: '今天是XX节气哦~', check: ({ timing }) => timing.jieqi_set.length >= 1 },
  { id: 'fullmoon_divine', category: 'timing', rarity: 'epic', icon: '🌕', title: '月圆之夜', desc: '满月（农历十五/十六）夜间排盘且大吉', reward: '166气运+"月下占卜"', hint: '月圆之夜，最适合占卜', check: ({ timing }) => timing.has_fullmoon_divine_daji },
  { id: 'ach_set_nature', category: 'sets', rarity: 'legend', icon: '🌿', title: '自然之子', desc: '集齐自然之道套装', reward: '50气运+"自然守护者"', hint: '自然之道，集齐！', check: ownsSet('nature_bloom') },
  { id: 'ach_set_cosmic', category: 'sets', rarity: 'mythical', icon: '🌌', title: '星际旅者', desc: '集齐星辰大海套装', reward: '100气运+"星辰领航员"', hint: '星辰大海，集齐！', check: ownsSet('cosmic_shimmer') },
  { id: 'ach_set_mystic', category: 'sets', rarity: 'mythical', icon: '🔮', title: '玄妙真人', desc: '集齐玄妙通天套装', reward: '100气运+"道法自然"', hint: '玄妙通天，集齐！', check: ownsSet('mystic_glow') },
  { id: 'ach_set_dragon', category: 'sets', rarity: 'mythical', icon: '🐉', title: '龙腾至尊', desc: '集齐龙腾万里套装', reward: '200气运+"真龙传人"', hint: '龙腾万里，集齐！', check: ownsSet('dragon_spiral') },
  { id: 'ach_set_ultimate', category: 'sets', rarity: 'mythical', icon: '⚡', title: '先天圣人', desc: '集齐先天混元套装', reward: '500气运+"混元始祖"称号+特殊用户头像框', hint: '先天混元，集齐！', check: ownsSet('chaos_combine') },
  { id: 'ach_sponsor', category: 'hidden', rarity: 'chaotic', icon: '🙇', title: '谢谢你，赞助侠', desc: '第一次完整看完广告，开发者给你磕头！咚咚咚！', reward: '200气运+"赞助侠"称号', hint: '大佬受我一拜！', check: (_, { hasWatchedFirstAd }) => hasWatchedFirstAd },
]
