import { afterEach, expect, test, vi } from 'vitest'
import { useFakeStorage } from '@/platform/fakeStorage'
import { mascotData } from '../pet/petRecords'
import { getShareStatus, shareForQiYun } from './shareReward'

afterEach(() => {
  vi.useRealTimers()
})

test('sharing pays three times a day', () => {
  vi.useFakeTimers({ now: new Date(2024, 2, 1, 9) })
  useFakeStorage()
  expect(getShareStatus()).toMatchObject({ todayCount: 0, remaining: 3, canEarn: true })
  const shares = [1, 2, 3, 4].map(() => shareForQiYun())
  expect(shares.map(({ success, remaining, totalEarned }) => [success, remaining, totalEarned])).toEqual([[true, 2, 15], [true, 1, 30], [true, 0, 45], [false, 0, 45]])
  vi.setSystemTime(new Date(2024, 2, 2, 9))
  expect(shareForQiYun()).toMatchObject({ success: true, reward: 15, todayCount: 1, remaining: 2 })
  expect(mascotData.get()).toMatchObject({ shareCount: 4, qiYun: { balance: 60, totalEarned: 0, checkInTotal: 0, updatedAt: Date.now() } })
})
