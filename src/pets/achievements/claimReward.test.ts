/*
 * Claims the reward of every achievement and compares what arrives in the user's records with a
 * fixed list. An achievement has to be in `unlockedAchievements` before `claimReward` pays, and
 * its id then goes into `claimedAchievementRewards`, which bars a second claim. Since `PAID` is
 * typed by `AchievementId`, the type check asks for an entry as soon as an achievement is added.
 * Each test starts with empty storage, so whatever is found afterwards came from the claim.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { refuseToStore, useFakeStorage } from '@/platform/fakeStorage'
import { getDailyBonus } from '../checkIn/checkInRewards'
import { mascotData } from '../pet/petRecords'
import { claimedAchievementRewards, unlockedAchievements } from './achievementRecords'
import type { AchievementId } from './achievementTable'
import { claimReward } from './claimReward'

beforeEach(() => {
  useFakeStorage()
  // The tests provoke failures on purpose; whatever is logged as an error meanwhile stays out of
  // their output. `afterEach` puts the real function back.
  vi.spyOn(console, 'error').mockImplementation(() => {})
})
afterEach(() => void vi.restoreAllMocks())

/** What users rely on: whoever changes a reward here takes it from some and gives it to others. */
const PAID: Record<AchievementId, string> = {
  first_mascot: 'qiYun 10',
  mascot_partner: 'daily 1',
  mascot_collector: 'daily 2',
  mascot_master: 'daily 3',
  mascot_legend: 'qiYun 5, daily 5',
  level_3: 'qiYun 15',
  level_5: '',
  equip_lingguang_5: 'lingguang_jinwu',
  equip_lingguang_6: 'lingguang_ziqi',
  level_8: '',
  equip_jieyu_8: 'jieyu_menghuan',
  equip_ruixiang_7: 'ruixiang_qingfeng',
  equip_faxiang_9: 'faxiang_jinyan',
  level_15: '圣灵使者',
  equip_lingguang_10: 'lingguang_caihong',
  double_saint: 'daily 3',
  equip_ruixiang_12: 'ruixiang_xingchen',
  triple_flower: 'daily 5',
  equip_jieyu_14: 'jieyu_tianque',
  five_saints: 'daily 10',
  first_click: 'qiYun 5',
  first_purchase: 'qiYun 30',
  first_feed: 'qiYun 20',
  first_share: 'qiYun 25',
  click_100: '',
  click_500: '',
  click_1000: '挚友',
  checkin_3: 'qiYun 15',
  checkin_7: '勤勉',
  checkin_30: '恒心',
  checkin_100: '百日筑基',
  feed_100: 'qiYun 50, 饲养员',
  feed_500: 'qiYun 120, 饲养专家',
  feed_crit_10: 'qiYun 100, 暴击大师',
  feed_crit_large: 'qiYun 150, 欧皇',
  equip_all_slots: 'qiYun 80, 装备达人',
  equip_change_50: 'qiYun 40',
  history_10: 'qiYun 30',
  history_50: 'qiYun 100, 资深用户',
  favorite_5: 'qiYun 40',
  favorite_20: 'qiYun 100, 珍藏家',
  spend_1000: 'qiYun 50',
  spend_5000: 'qiYun 120, 消费达人',
  spend_10000: 'qiYun 250, 土豪',
  checkin_365: 'qiYun 500, 周年达人, ach_anniversary',
  checkin_total_100: 'qiYun 120',
  da_ji_3: 'qiYun 100, 幸运儿',
  da_ji_5: 'qiYun 200, 天之骄子',
  da_xiong_3: 'qiYun 150, 逆袭者',
  xiong_ji_alt: 'qiYun 180, 阴阳师',
  all_daji_today: 'qiYun 250, 日进斗金',
  wuxing_daji: 'qiYun 300, 五行大师',
  midnight_divine: 'qiYun 120, 夜观星象',
  same_gua_3: 'qiYun 160, 缘分天定',
  divination_veteran: 'qiYun 150, 老手',
  divination_master: 'qiYun 300, 大师',
  divination_legend: 'qiYun 600, 传奇',
  read_guide_first: 'qiYun 50, 虚心者',
  read_guide_3times: 'qiYun 100, 勤奋者',
  learn_10_gua: 'qiYun 90, 十卦达人',
  learn_32_gua: 'qiYun 200, 半仙',
  learn_64_gua: 'qiYun 500, 易学大师',
  deep_dive_one: 'qiYun 130, 专精者',
  learning_10days: 'qiYun 100, 坚持者',
  learning_30days: 'qiYun 250, 勤奋者',
  learning_100days: 'qiYun 500, 修行者',
  time_10min: 'qiYun 50, 初学者',
  time_1hour: 'qiYun 120, 入门者',
  time_5hours: 'qiYun 300, 进阶者',
  time_10hours: 'qiYun 500, 学者',
  time_50hours: 'qiYun 1000, 博学者',
  share_result_first: 'qiYun 40, 传播者',
  share_result_10: 'qiYun 150, 社交达人',
  invite_friend_success: 'qiYun 200, 引路人',
  click_mascot_777: 'qiYun 177, 数字控',
  feed_special_time: 'qiYun 88, 夜猫饲养员',
  all_actions_unlock: 'qiYun 280, 全能教练',
  spring_festival: 'qiYun 188, 新春使者',
  midnight_checkin: 'qiYun 266, 守岁人',
  jieqi_first: 'qiYun 99, 知时节者',
  fullmoon_divine: 'qiYun 166, 月下占卜',
  ach_set_nature: 'qiYun 50, 自然守护者',
  ach_set_cosmic: 'qiYun 100, 星辰领航员',
  ach_set_mystic: 'qiYun 100, 道法自然',
  ach_set_dragon: 'qiYun 200, 真龙传人',
  ach_set_ultimate: 'qiYun 500, 混元始祖, ach_ultimate_set',
  ach_sponsor: 'qiYun 200, 赞助侠',
}

test.each(Object.entries(PAID))('%s brings, once: %s', (id, paid) => {
  unlockedAchievements.change(() => [id])
  const outcome = claimReward(id)
  // The first outcome is kept for the comparison below. This second claim must fail and leave the
  // id in the list just once.
  expect(claimReward(id)).toMatchObject({ success: false })
  expect(claimedAchievementRewards.get()).toEqual([id])

  const { qiYun, ownedItems, titles, unlockedAchievementFrames } = mascotData.get()
  // The daily part isn't among the fields read from `mascotData`, so it is asked for by the id.
  const daily = getDailyBonus(id)
  // Follows the order used in `PAID`: qiYun, daily, items, titles, frames. Amounts of 0 are left
  // out, so an achievement that brings none of these gives an empty text. `checkin_365` gives
  // `qiYun 500, 周年达人, ach_anniversary`.
  const found = [...(qiYun.balance ? [`qiYun ${qiYun.balance}`] : []), ...(daily ? [`daily ${daily}`] : []), ...ownedItems, ...titles, ...unlockedAchievementFrames]
  // The outcome must list as many prizes as were found, 3 for `checkin_365` and 0 for `level_5`. A
  // failed claim gives `false` here, which equals no number, so even an empty reward has to be
  // claimed successfully.
  expect([found.join(', '), outcome.success && outcome.prizes.length]).toEqual([paid, found.length])
})

test('what is locked brings nothing, and what cannot be stored can be claimed again', () => {
  expect(claimReward('first_feed')).toMatchObject({ success: false })
  unlockedAchievements.change(() => ['first_feed'])
  // If the claim can't be noted, the 20 qiYun must not be paid either; otherwise the same reward
  // could be collected again and again.
  refuseToStore('claimedAchievementRewards')
  expect(claimReward('first_feed')).toMatchObject({ success: false })
  expect(mascotData.get().qiYun.balance).toBe(0)
})

test('a prize that the user has already says so', () => {
  const kindsOf = (owned: string[]) => {
    // Called twice in one test, so it needs a storage of its own each time: with the first claim
    // still noted, the second would fail.
    useFakeStorage()
    unlockedAchievements.change(() => ['checkin_365'])
    mascotData.change((game) => ({ ...game, unlockedAchievementFrames: owned }))
    const outcome = claimReward('checkin_365')
    return outcome.success && outcome.prizes.map(({ kind }) => kind).join(' ')
  }
  // Only the kind of the frame changes. The qiYun and the title are paid in both cases, and the
  // prize is still listed instead of being dropped.
  expect([kindsOf([]), kindsOf(['ach_anniversary'])]).toEqual(['qiYun title avatarFrame', 'qiYun title avatarFrameOwned'])
})
