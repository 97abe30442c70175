/*
 * Checks that followDeeds holds back what happens during the start until the given promise
 * resolves, then counts it and unlocks what it brings. Time is faked, so the delays pass on
 * demand.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { emit } from '@/core/eventBus'
import { useFakeStorage } from '@/platform/fakeStorage'
import { mascotStats } from '../pet/petRecords'
import { hiddenAchievementTracker, unlockedAchievements } from './achievementRecords'
// At hand before the clock is held.
import './checkAchievements'
import { followDeeds } from './followDeeds'

afterEach(() => {
  vi.useRealTimers()
})

test('what happens while the app starts is counted later, and every deed can bring achievements', async () => {
  vi.useFakeTimers({ now: new Date(2024, 2, 1, 9) })
  useFakeStorage()
  let settle = () => {}
  followDeeds(new Promise<void>((resolve) => (settle = resolve)))
  emit('reading:shown', { id: 'a', castAt: Date.now(), guaId: '4_3', divinationType: 'time', relationType: '体用比和', tiGuaWuxing: '木', yongGuaWuxing: '木' })
  emit('history:shown', { total: 12, favorites: 5 })
  mascotStats.change((now) => ({ ...now, totalClicks: 1 }))
  // Even a full second changes nothing while the promise is open: the tracker hasn't been written
  // yet.
  await vi.advanceTimersByTimeAsync(1000)
  expect(hiddenAchievementTracker.state()).toBe('missing')

  settle()
  await expect.poll(() => hiddenAchievementTracker.get()).toMatchObject({ divination: { total: 1 }, social: { history_total: 12 } })
  // The check runs a little after the counting. One click, 12 readings in the history and 5
  // favorites reach one goal each.
  await vi.advanceTimersByTimeAsync(200)
  expect(unlockedAchievements.get()).toEqual(['first_click', 'history_10', 'favorite_5'])

  mascotStats.change((now) => ({ ...now, totalClicks: 100 }))
  await vi.advanceTimersByTimeAsync(200)
  expect(unlockedAchievements.get()).toContain('click_100')
})
