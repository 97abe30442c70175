import { type AchievementNotice, emit } from '@/core/eventBus'
import { unlockedAchievements } from './achievementRecords'

/** Adds what has been reached, and gives those that are new. They stay, even when the counters fall again. */
export function addUnlocked(ids: readonly string[]): string[] {
  let news: string[] = []
  const done = unlockedAchievements.change((known) => {
    news = ids.filter((id) => !known.includes(id))
    return news.length ? [...known, ...news] : undefined
  })
  return done ? news : []
}

/** Tells whoever shows it, once for each, in this order. */
export function announce(achievements: readonly AchievementNotice[]) {
  for (const { id, badge, rarity } of achievements) emit('achievement:unlock', { id, badge, rarity })
}
