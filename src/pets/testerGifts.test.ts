import { beforeEach, expect, test } from 'vitest'
import { userSeed } from '@/chance/userSeedRecords'
import { useFakeStorage } from '@/platform/fakeStorage'
import { unlockedAchievements } from './achievements/achievementRecords'
import { checkInData } from './checkIn/checkInRecords'
import { monthlySkinData } from './gifts/giftRecords'
import { claimMonthGift, getMonthGift } from './gifts/monthGift'
import { mascotData, newPet } from './pet/petRecords'
import { MASCOT_LIST } from './pet/petTable'
import * as testing from './testerGifts'

beforeEach(() => void useFakeStorage())

test('whoever is given everything has each thing once, and his pets as they were', () => {
  mascotData.change((game) => ({ ...game, mascots: { jiu: newPet({ level: 9, unlocked: false }) }, titles: ['欧皇'] }))
  for (let times = 0; times < 2; times++) {
    expect([testing.unlockFrames(), testing.unlockMascots(), testing.unlockThemes(), testing.unlockAchievements()]).toMatchObject([{ days: 999 }, { count: MASCOT_LIST.length }, { count: 10 }, { count: 46 }])
  }
  const { mascots, titles, unlockedThemes } = mascotData.get()
  expect(mascots).toMatchObject({ jiu: { level: 9, unlocked: true }, tuan: { level: 1, unlocked: true } })
  expect([titles.length, unlockedThemes.length, unlockedAchievements.get().length]).toEqual([11, 10, 46])
})

test('days of check-in open the gifts, also when all themes are there already', () => {
  testing.unlockThemes()
  expect(testing.setCheckInDays(365)).toBe(true)
  expect([checkInData.get(), userSeed.get().length]).toMatchObject([{ maxContinuous: 365, continuousDays: 365, totalDays: 365 }, 365])
  expect(claimMonthGift(1)).toMatchObject({ success: true, skinResult: { key: expect.any(String) } })
  expect(testing.resetMonthly()).toBe(true)
  expect([getMonthGift().availableDays, monthlySkinData.get().collectedSkins]).toEqual([0, []])
})
