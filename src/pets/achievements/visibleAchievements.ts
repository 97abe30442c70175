/*
 * Holds the texts and signs of achievements, grouped into categories for display. It is plain
 * data: nothing here checks whether a goal is reached or pays its reward, so the wording has to
 * agree with the rules that do. The daily amounts in calculateCheckInQiYun, for instance, come
 * from the number reward.daily that findAchievement gives for an id, while the reward here is a
 * string. mascot_partner promises 1 a day and five_saints 10, which agrees with the 11 that
 * doCheckIn.test.ts expects from the two together.
 */
import type { Rarity } from '../rarity'

/** A goal that the user sees from the start. The reward waits for him on the page of achievements. */
interface VisibleAchievement {
  /**
   * Unique across all categories, not just within one. Check-in rewards look achievements up by
   * ids of this kind, so renaming one here alone would part the text from its daily bonus.
   */
  id: string
  /**
   * Chinese text written out here, not a key for t(), unlike the reasons in unlockStatus.ts.
   */
  name: string
  /**
   * The condition in words only. Changing a number here changes what the user reads, not when the
   * goal is reached. It needn't repeat the number in the id: level_15 speaks of the full level.
   */
  desc: string
  /**
   * An emoji, not a key: 🏆 stands for mascot_legend, five_saints and favorite_20 alike.
   * pictureOfBadge makes a file path from such a sign, so a new one needs a picture under that
   * path to be shown that way.
   */
  badge: string
  /**
   * Set for each goal by itself, not taken from the category: collection is rare, yet its
   * mascot_legend is legend.
   */
  rarity: Rarity
  /**
   * Meant for reading, not for parsing. The phrasing varies, as in 每日气运+3点 and 每日+5气运, and one
   * text can join several rewards with a plus sign.
   */
  reward: string
}

/**
 * Categories are the values of one object, and their order is that of its keys. JavaScript keeps
 * string keys in the order in which they were written, but a key that looks like a whole number
 * would jump to the front.
 */
interface Category {
  /**
   * Shown text; code finds a category by its key, such as growth, so this can change freely.
   */
  title: string
  /**
   * May be the same sign as a badge inside the category, as 🍖 is for feeding and feed_100.
   */
  icon: string
  /**
   * Not the highest rarity among the items: growth is epic but holds the mythical five_saints.
   * Adding a rarer goal doesn't raise it.
   */
  rarity: Rarity
  /**
   * Position says nothing about difficulty: level_15 stands before equip_lingguang_10. The type
   * forbids push or sort in place, but the array isn't frozen at run time, so sort a copy.
   */
  items: readonly VisibleAchievement[]
}

/** In the order in which they are shown. */
export const VISIBLE_ACHIEVEMENTS: Readonly<Record<string, Category>> = {
  collection: {
    title: '灵宠收集',
    icon: '🐾',
    rarity: 'rare',
    items: [
      { id: 'first_mascot', name: '初识灵宠', desc: '结缘第1个灵宠', badge: '🌱', rarity: 'rare', reward: '10气运' },
      { id: 'mascot_partner', name: '灵宠伙伴', desc: '结缘2个灵宠', badge: '🌿', rarity: 'rare', reward: '每日气运+1点' },
      { id: 'mascot_collector', name: '灵宠收藏家', desc: '结缘3个灵宠', badge: '🌳', rarity: 'epic', reward: '每日气运+2点' },
      { id: 'mascot_master', name: '灵宠大师', desc: '结缘4个灵宠', badge: '🌲', rarity: 'epic', reward: '每日气运+3点' },
      { id: 'mascot_legend', name: '幻化宗师', desc: '结缘全部5个灵宠', badge: '🏆', rarity: 'legend', reward: '每日+5气运' },
    ],
  },
  growth: {
    title: '养成成长',
    icon: '💪',
    rarity: 'epic',
    items: [
      { id: 'level_3', name: '萌芽之始', desc: '任意灵宠达到3级', badge: '💫', rarity: 'rare', reward: '15气运' },
      { id: 'level_5', name: '小有所成', desc: '任意灵宠达到5级', badge: '🌟', rarity: 'rare', reward: '解锁自定义命名' },
      { id: 'equip_lingguang_5', name: '灵光初现', desc: '最高灵宠达到5级，领悟基础灵光', badge: '☀️', rarity: 'rare', reward: '「金乌曜日」装备' },
      { id: 'equip_lingguang_6', name: '紫气东来', desc: '最高灵宠达到6级，紫气盈盈祥瑞来', badge: '💜', rarity: 'epic', reward: '「紫气东来」装备' },
      { id: 'level_8', name: '大成之境', desc: '任意灵宠达到8级', badge: '👑', rarity: 'epic', reward: '解锁专属待机动作' },
      { id: 'equip_jieyu_8', name: '瑶池初现', desc: '最高灵宠达到8级，感悟界域之力', badge: '💫', rarity: 'epic', reward: '「梦幻瑶池」装备' },
      { id: 'equip_ruixiang_7', name: '瑞气东来', desc: '最高灵宠达到7级，感悟天地瑞象', badge: '✨', rarity: 'rare', reward: '「清风徐来」装备' },
      { id: 'equip_faxiang_9', name: '祥云护体', desc: '最高灵宠达到9级，法相初成', badge: '☁️', rarity: 'epic', reward: '「金焰法相」装备' },
      { id: 'level_15', name: '圣灵降临', desc: '任意灵宠满级', badge: '🔮', rarity: 'legend', reward: '解锁"圣灵使者"称号' },
      { id: 'equip_lingguang_10', name: '灵光化虹', desc: '最高灵宠达到10级，灵光化虹', badge: '🌈', rarity: 'epic', reward: '「彩虹霓裳」装备' },
      { id: 'double_saint', name: '双圣临朝', desc: '2个灵宠满级', badge: '👥', rarity: 'epic', reward: '每日气运+3点' },
      { id: 'equip_ruixiang_12', name: '星辰流转', desc: '最高灵宠达到12级，星辰之力觉醒', badge: '⭐', rarity: 'epic', reward: '「星辰流转」装备' },
      { id: 'triple_flower', name: '三花聚顶', desc: '3个灵宠满级', badge: '🌸', rarity: 'epic', reward: '每日气运+5点' },
      { id: 'equip_jieyu_14', name: '天宫降临', desc: '最高灵宠达到14级，天宫宝阙显现', badge: '🏯', rarity: 'legend', reward: '「天宫宝阙」装备' },
      { id: 'five_saints', name: '五圣同辉', desc: '全部灵宠满级', badge: '🏆', rarity: 'mythical', reward: '每日气运+10点' },
    ],
  },
  interaction: {
    title: '互动陪伴',
    icon: '🤝',
    rarity: 'rare',
    items: [
      { id: 'first_click', name: '初次互动', desc: '首次点击灵宠', badge: '👆', rarity: 'rare', reward: '5气运' },
      { id: 'first_purchase', name: '初次购物', desc: '首次在商店购买商品', badge: '🛒', rarity: 'rare', reward: '30气运' },
      { id: 'first_feed', name: '爱心投喂', desc: '首次喂养灵宠', badge: '🍖', rarity: 'rare', reward: '20气运' },
      { id: 'first_share', name: '乐于分享', desc: '首次分享给朋友', badge: '📤', rarity: 'rare', reward: '25气运' },
      { id: 'click_100', name: '亲密伙伴', desc: '累计点击100次', badge: '🤝', rarity: 'rare', reward: '互动加成' },
      { id: 'click_500', name: '心灵相通', desc: '累计点击500次', badge: '💕', rarity: 'epic', reward: '专属动作' },
      { id: 'click_1000', name: '形影不离', desc: '累计点击1000次', badge: '💖', rarity: 'legend', reward: '"挚友"称号' },
      { id: 'checkin_3', name: '小坚持', desc: '连续打卡3天', badge: '⭐', rarity: 'rare', reward: '15气运' },
      { id: 'checkin_7', name: '晨昏定省', desc: '连续打卡7天', badge: '🌅', rarity: 'rare', reward: '"勤勉"称号' },
      { id: 'checkin_30', name: '持之以恒', desc: '连续打卡30天', badge: '📅', rarity: 'epic', reward: '"恒心"称号' },
      { id: 'checkin_100', name: '百日筑基', desc: '连续打卡100天', badge: '🎯', rarity: 'legend', reward: '"百日筑基"称号' },
    ],
  },
  feeding: {
    title: '灵宠饲养',
    icon: '🍖',
    rarity: 'epic',
    items: [
      { id: 'feed_100', name: '美食家', desc: '累计喂养灵宠100次', badge: '🍖', rarity: 'rare', reward: '50气运+"饲养员"称号' },
      { id: 'feed_500', name: '饲养专家', desc: '累计喂养灵宠500次', badge: '🍗', rarity: 'epic', reward: '120气运+"饲养专家"称号' },
      { id: 'feed_crit_10', name: '暴击大师', desc: '累计触发10次喂养暴击', badge: '💥', rarity: 'epic', reward: '100气运+"暴击大师"称号' },
      { id: 'feed_crit_large', name: '欧皇附体', desc: '触发一次5倍大暴击', badge: '🌟', rarity: 'legend', reward: '150气运+"欧皇"称号' },
    ],
  },
  equipment: {
    title: '装备收集',
    icon: '⚔️',
    rarity: 'epic',
    items: [
      { id: 'equip_all_slots', name: '全副武装', desc: '4个鸿蒙真韵全部点亮', badge: '⚔️', rarity: 'epic', reward: '80气运+"装备达人"称号' },
      { id: 'equip_change_50', name: '换装达人', desc: '累计更换装备50次', badge: '👔', rarity: 'rare', reward: '40气运' },
    ],
  },
  history: {
    title: '历史收藏',
    icon: '📜',
    rarity: 'rare',
    items: [
      { id: 'history_10', name: '历史见证者', desc: '拥有10条排盘历史记录', badge: '📜', rarity: 'rare', reward: '30气运' },
      { id: 'history_50', name: '资深用户', desc: '拥有50条排盘历史记录', badge: '📚', rarity: 'epic', reward: '100气运+"资深用户"称号' },
      { id: 'favorite_5', name: '收藏爱好者', desc: '收藏5条排盘结果', badge: '⭐', rarity: 'rare', reward: '40气运' },
      { id: 'favorite_20', name: '珍藏家', desc: '收藏20条排盘结果', badge: '🏆', rarity: 'epic', reward: '100气运+"珍藏家"称号' },
    ],
  },
  consumption: {
    title: '消费成就',
    icon: '💰',
    rarity: 'epic',
    items: [
      { id: 'spend_1000', name: '小有所出', desc: '累计消费1000气运', badge: '💰', rarity: 'rare', reward: '50气运' },
      { id: 'spend_5000', name: '大手大脚', desc: '累计消费5000气运', badge: '💸', rarity: 'epic', reward: '120气运+"消费达人"称号' },
      { id: 'spend_10000', name: '挥金如土', desc: '累计消费10000气运', badge: '🤑', rarity: 'legend', reward: '250气运+"土豪"称号' },
    ],
  },
  checkinAdvanced: {
    title: '打卡进阶',
    icon: '📅',
    rarity: 'legend',
    items: [
      { id: 'checkin_365', name: '周年庆', desc: '连续打卡365天', badge: '🎂', rarity: 'mythical', reward: '500气运+"周年达人"称号+特殊用户头像框' },
      { id: 'checkin_total_100', name: '百日累计', desc: '累计打卡100天（非连续）', badge: '📅', rarity: 'epic', reward: '120气运' },
    ],
  },
}
