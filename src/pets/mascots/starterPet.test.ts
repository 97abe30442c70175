/*
 * Checks that the starter pet and the newbie gift are given once, and that flag, choice and pet
 * are stored together or not at all.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { refuseToStore, useFakeStorage } from '@/platform/fakeStorage'
import { getCurrentMascot, hasSelectedMascot, mascotData, newMascot } from './mascotRecords'
import { claimNewbieGift, giveStarterPet } from './starterPet'

beforeEach(() => void useFakeStorage())
afterEach(() => {
  vi.restoreAllMocks()
})

test('a new user gets a pet and both gifts, each once', () => {
  expect([giveStarterPet(), giveStarterPet(), claimNewbieGift(), claimNewbieGift()]).toEqual([true, false, true, false])
  // 50 from the pet and 50 from the newbie gift.
  expect(mascotData.get()).toMatchObject({ mascots: { tuan: { name: '团团', level: 1, unlocked: true } }, qiYun: { balance: 100, totalEarned: 100 } })
})

test('a user with pets keeps them as they are, and gets no gift for them', () => {
  useFakeStorage({ userMascot: '"jiu"' })
  mascotData.change((game) => ({ ...game, mascots: { tuan: newMascot({ level: 9 }) } }))
  const before = mascotData.get()
  // True although no pet came: the welcome itself was new, and an unlocked pet skips bringPet.
  expect(giveStarterPet()).toBe(true)
  expect([mascotData.get(), getCurrentMascot()]).toEqual([before, 'jiu'])
})

test('without room for the pet nobody has been welcomed yet', () => {
  vi.spyOn(console, 'error').mockImplementation(() => {})
  refuseToStore('mascotData')
  // The flag is changed before the pet, so the failed write has to undo it; otherwise the user
  // would stay without a pet.
  expect([giveStarterPet(), hasSelectedMascot.get()]).toEqual([false, false])
})
