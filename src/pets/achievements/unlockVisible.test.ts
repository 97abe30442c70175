/*
 * Checks which visible achievements a deed brings, in which order they are stored and announced,
 * and what happens when storing fails. Every test starts on fresh fake storage, changes the
 * records as the app would, and then runs checkAndUnlockVisibleAchievements by hand.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { on } from '@/core/eventBus'
import { refuseToStore, useFakeStorage } from '@/platform/fakeStorage'
import { checkInData } from '../checkIn/checkInRecords'
import { type MascotRecord, mascotData, mascotStats, newPet } from '../pet/petRecords'
import { unlockedAchievements } from './achievementRecords'
import { recordFeed, recordHistoryStats, recordSpend } from './achievementTracker'
import { checkAndUnlockVisibleAchievements } from './unlockVisible'

beforeEach(() => void useFakeStorage())
afterEach(() => vi.restoreAllMocks())

/**
 * Replaces all pets at once, so own({}) takes every pet away. Fields that aren't given come from
 * newPet.
 */
const own = (mascots: Record<string, Partial<MascotRecord>>) => mascotData.change((now) => ({ ...now, mascots: Object.fromEntries(Object.entries(mascots).map(([id, fields]) => [id, newPet(fields)])) }))
const streak = (days: object) => checkInData.change((now) => ({ ...now, ...days }))

// Counters that follow the latest value and those that add up differ here: a history of 60 that
// falls to 10 before the check brings only history_10, while 600 and 4400 spent make 5000 and
// reach two goals. The `&&` runs the second deed only if the first reports success.
test.each<{ what: string; deed: () => unknown; reached: string[] }>([
  { what: 'nothing', deed: () => {}, reached: [] },
  { what: 'a pet that is not bonded yet', deed: () => own({ jiu: { unlocked: false } }), reached: [] },
  { what: 'two pets', deed: () => own({ tuan: {}, jiu: { level: 3 } }), reached: ['first_mascot', 'mascot_partner', 'level_3'] },
  { what: 'a week', deed: () => streak({ continuousDays: 7 }), reached: ['checkin_3', 'checkin_7'] },
  { what: 'a longest streak of none', deed: () => streak({ continuousDays: 30, maxContinuous: 0 }), reached: ['checkin_3', 'checkin_7', 'checkin_30'] },
  { what: 'a lucky meal', deed: () => recordFeed(true, 2.9), reached: [] },
  { what: 'a history that has shrunk', deed: () => recordHistoryStats(60, 5) && recordHistoryStats(10, 4), reached: ['history_10'] },
  { what: 'shopping', deed: () => recordSpend(600) && recordSpend(4400), reached: ['spend_1000', 'spend_5000'] },
])('$what brings $reached', ({ deed, reached }) => {
  deed()
  expect(checkAndUnlockVisibleAchievements()).toEqual(reached)
})

test('a pet at its last level brings all at once, in their order, and stays when it is gone', () => {
  const heard = vi.fn()
  const stop = on('achievement:unlock', heard)
  own({ tuan: { level: 15 } })
  const reached = checkAndUnlockVisibleAchievements()
  expect(reached.slice(0, 5)).toEqual(['first_mascot', 'level_3', 'level_5', 'equip_lingguang_5', 'equip_lingguang_6'])
  // With no pets the highest level is back at 1, yet nothing is taken from the stored list.
  own({})
  expect([checkAndUnlockVisibleAchievements(), unlockedAchievements.get()]).toEqual([[], reached])
  stop()
  const announced = heard.mock.calls.map(([notice]) => notice.id)
  // This one is stored like the others but never announced.
  expect(announced).toEqual(reached.filter((id) => id !== 'equip_lingguang_13'))
  expect(heard.mock.calls[1]).toEqual([{ id: 'level_3', badge: '💫', rarity: 'rare' }])
})

test('what can’t be stored is neither announced nor lost', () => {
  mascotStats.change((now) => ({ ...now, totalClicks: 1 }))
  refuseToStore('unlockedAchievements')
  expect(checkAndUnlockVisibleAchievements()).toEqual([])
  // Storing works again from here, and the same click is found as new.
  vi.restoreAllMocks()
  expect(checkAndUnlockVisibleAchievements()).toEqual(['first_click'])
})
