import { t } from '@/core/i18n'
import { getEquipmentName } from '../gear/equipmentNames'
import { getTitleName } from '../titles/titleSystem'
import { findAchievement, type Reward } from './achievementTable'

const word = (name: string, params?: Record<string, string | number>) => t(`achievements.reward.${name}`, params)

/** All that a reward brings, in a line. */
function describeReward({ qiYun, daily, gear, title, frame, perk }: Reward): string {
  const parts = [
    qiYun && word('qiYun', { amount: qiYun }),
    daily && word('daily', { amount: daily }),
    gear && word('gear', { name: getEquipmentName(gear) }),
    title && word('title', { name: getTitleName(title) }),
    frame && word('frame'),
    perk && word(`perk.${perk}`),
  ]
  // What comes daily may begin with a sign of its own.
  return parts.filter(Boolean).join(word('and')).replaceAll('+ +', '+ ')
}

export const getAchievementTitle = (id: string) => t(`achievements.ach.${id}.title`)

/** In the user's language. */
export const getAchievementTexts = (id: string) => ({
  title: getAchievementTitle(id),
  desc: t(`achievements.ach.${id}.desc`),
  reward: describeReward(findAchievement(id)?.reward ?? {}),
})
