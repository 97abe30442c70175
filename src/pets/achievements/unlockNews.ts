import { shallowRef } from 'vue'
import { type AchievementNotice, on } from '@/core/eventBus'

/** Achievements of which the user has still to be told, in the order in which he reached them. */
export const news = shallowRef<readonly AchievementNotice[]>([])

on('achievement:unlock', (notice) => (news.value = [...news.value, notice]))

export const forgetNews = (ids: readonly string[]) => void (news.value = news.value.filter(({ id }) => !ids.includes(id)))
