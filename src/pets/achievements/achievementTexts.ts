import type { AchievementNotice } from '@/core/eventBus'
import { t } from '@/core/i18n'

/** In the user's language. What a reward brings is told by its Chinese text alone. */
export function getAchievementTexts({ id, title, desc, reward }: Pick<AchievementNotice, 'id' | 'title' | 'desc' | 'reward'>) {
  const text = (name: string, chinese: string) => t(`achievements.ach.${id}.${name}`, null, chinese)
  return { title: text('title', title), desc: text('desc', desc), reward: text('reward', reward) }
}
