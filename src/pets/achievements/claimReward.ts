import { unite } from '@/core/merges'
import { carryOut, refuse } from '../carryOut'
import { ACHIEVEMENT_AVATAR_FRAMES } from '../frames/userAvatarFrames'
import { type MascotData, mascotData, newMascot } from '../mascots/mascotRecords'
import { DEFAULT_MASCOT } from '../mascots/mascotTable'
import { earn } from '../wallet/wallet'
import { claimedAchievementRewards, unlockedAchievements } from './achievementRecords'
import { HIDDEN_ACHIEVEMENT_CHECKS } from './hiddenAchievements'
import { VISIBLE_ACHIEVEMENTS } from './visibleAchievements'

/** What a claim has brought, for whoever puts it into words. */
export type Prize =
  | { kind: 'qiYun'; amount: number }
  | { kind: 'equip' | 'title' | 'avatarFrame' | 'avatarFrameOwned'; id: string }
  | { kind: 'dailyBonus' | 'tuanTrueForm' | 'avatarFrameGeneric' }

const ITEMS: Readonly<Record<string, string>> = {
  equip_lingguang_5: 'lingguang_jinwu',
  equip_lingguang_6: 'lingguang_ziqi',
  equip_lingguang_10: 'lingguang_caihong',
  equip_ruixiang_7: 'ruixiang_qingfeng',
  equip_ruixiang_12: 'ruixiang_xingchen',
  equip_jieyu_8: 'jieyu_menghuan',
  equip_jieyu_14: 'jieyu_tianque',
  equip_faxiang_9: 'faxiang_jinyan',
}

/** Where the title isn't quoted in the words of the reward, or is called otherwise there. */
const TITLES: Readonly<Record<string, string>> = {
  level_15: '圣灵使者',
  click_1000: '挚友',
  checkin_7: '勤勉',
  checkin_30: '恒心',
  checkin_100: '百日筑基',
  checkin_365: '周年达人',
  share_result_first: '传播者',
  feed_100: '饲养员',
  feed_500: '饲养专家',
  feed_crit_10: '暴击大师',
  feed_crit_large: '欧皇',
  equip_all_slots: '装备达人',
  history_50: '资深用户',
  favorite_20: '珍藏家',
  spend_5000: '消费达人',
  spend_10000: '土豪',
}

const FRAMES: Readonly<Record<string, string>> = { checkin_365: 'ach_anniversary', ach_set_ultimate: 'ach_ultimate_set' }

const REWARDS = new Map([...Object.values(VISIBLE_ACHIEVEMENTS).flatMap(({ items }) => items), ...HIDDEN_ACHIEVEMENT_CHECKS].map(({ id, reward }) => [id, reward]))

interface Grant {
  game: MascotData
  prize?: Prize
}
type Rule = (game: MascotData, id: string, reward: string) => Grant

/** Each reads the words of the reward, which are the same in every language, and gives what they promise. */
const RULES: readonly Rule[] = [
  function qiYun(game, _id, reward) {
    const amount = Number((/^(\d+)气运/.exec(reward) ?? /(\d+)气运/.exec(reward))?.[1] ?? 0)
    return amount ? { game: earn(game, amount), prize: { kind: 'qiYun', amount } } : { game }
  },
  /** Paid with each check-in. */
  function dailyBonus(game, _id, reward) {
    return /每日气运\+\d+点|每日\+\d+气运/.test(reward) ? { game, prize: { kind: 'dailyBonus' } } : { game }
  },
  function gear(game, id) {
    const item = ITEMS[id]
    if (!item || game.ownedItems.includes(item)) return { game }
    return { game: { ...game, ownedItems: [...game.ownedItems, item] }, prize: { kind: 'equip', id: item } }
  },
  function title(game, id, reward) {
    const name = TITLES[id] ?? (/["']([^"']+)["']称号/.exec(reward) ?? /["']([^"']+)["']/.exec(reward))?.[1]
    if (!name || game.titles.includes(name)) return { game }
    return { game: { ...game, titles: [...game.titles, name] }, prize: { kind: 'title', id: name } }
  },
  function trueForm(game, _id, reward) {
    if (!/(团团|本源)真身/.test(reward)) return { game }
    const { [DEFAULT_MASCOT]: first = newMascot() } = game.mascots
    return { game: { ...game, mascots: { ...game.mascots, [DEFAULT_MASCOT]: { ...first, specialForm: true } } }, prize: { kind: 'tuanTrueForm' } }
  },
  function frame(game, id, reward) {
    if (!reward.includes('头像框')) return { game }
    const found = ACHIEVEMENT_AVATAR_FRAMES.find((known) => known.id === FRAMES[id])
    if (!found) return { game, prize: { kind: 'avatarFrameGeneric' } }
    if (game.unlockedAchievementFrames.includes(found.id)) return { game, prize: { kind: 'avatarFrameOwned', id: found.id } }
    return { game: { ...game, unlockedAchievementFrames: unite(game.unlockedAchievementFrames, [found.id]) }, prize: { kind: 'avatarFrame', id: found.id } }
  },
]

/** Gives the reward of an achievement, once. Prizes can be none: some rewards are open doors, which need no giving. */
export function claimReward(id: string) {
  return carryOut({ game: mascotData, claimed: claimedAchievementRewards }, ({ game, claimed }) => {
    const reward = REWARDS.get(id)
    if (reward === undefined || !unlockedAchievements.get().includes(id)) return refuse('mascot.achievementLocked')
    if (claimed.includes(id)) return refuse('mascot.rewardClaimed')
    const prizes: Prize[] = []
    let after = game
    for (const rule of RULES) {
      const grant = rule(after, id, reward)
      after = grant.game
      if (grant.prize) prizes.push(grant.prize)
    }
    return { change: { game: after, claimed: [...claimed, id] }, result: { prizes } }
  })
}
