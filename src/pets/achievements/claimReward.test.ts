import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { refuseToStore, useFakeStorage } from '@/platform/fakeStorage'
import { mascotData } from '../mascots/mascotRecords'
import { claimedAchievementRewards, unlockedAchievements } from './achievementRecords'
import { claimReward } from './claimReward'

beforeEach(() => {
  useFakeStorage()
  vi.spyOn(console, 'error').mockImplementation(() => {})
})
afterEach(() => void vi.restoreAllMocks())

test.each([
  ['mascot_legend', ['qiYun 5', 'dailyBonus']],
  ['mascot_partner', ['dailyBonus']],
  ['level_5', []],
  ['checkin_365', ['qiYun 500', 'title 周年达人', 'avatarFrame ach_anniversary']],
  ['invite_friend_success', ['qiYun 200', 'title 引路人']],
  ['da_ji_3', ['qiYun 100', 'title 幸运儿']],
  ['equip_lingguang_5', ['equip lingguang_jinwu']],
])('%s brings %j', (id, prizes) => {
  unlockedAchievements.change(() => [id])
  const outcome = claimReward(id)
  expect(outcome.success && outcome.prizes.map((prize) => Object.values(prize).join(' '))).toEqual(prizes)
  expect(claimReward(id)).toMatchObject({ success: false })
  expect(claimedAchievementRewards.get()).toEqual([id])
})

test('what is locked brings nothing, and what cannot be stored can be claimed again', () => {
  expect(claimReward('first_feed')).toMatchObject({ success: false })
  unlockedAchievements.change(() => ['first_feed'])
  refuseToStore('claimedAchievementRewards')
  expect(claimReward('first_feed')).toMatchObject({ success: false })
  expect(mascotData.get().qiYun.balance).toBe(0)
})
