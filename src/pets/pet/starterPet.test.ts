/*
 * Checks the ways to the first pet and the newcomer's gift: without a guide, at the guide's end
 * and at the first visit to the house. Each case starts from fake storage, calls the givers in
 * some order and compares what they return with the records left behind. Flags, pet and balance
 * have to change together or not at all.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { refuseToStore, useFakeStorage } from '@/platform/fakeStorage'
import { getCurrentPet, hasSelectedMascot, mascotData, newbieGiftClaimed, newPet } from './petRecords'
import { claimNewbieGift, giveReaderPet, giveStarterPet } from './starterPet'

beforeEach(() => void useFakeStorage())
afterEach(() => {
  vi.restoreAllMocks()
})

test('a new user gets a pet and both gifts, each once', () => {
  // The pet brings 50 and the house visit another 50, which makes the 100 below.
  expect([giveStarterPet(), giveStarterPet(), claimNewbieGift(), claimNewbieGift()]).toEqual([true, false, true, false])
  expect(mascotData.get()).toMatchObject({ mascots: { tuan: { name: '团团', level: 1, unlocked: true } }, qiYun: { balance: 100, totalEarned: 100 } })
})

test('a user with pets keeps them as they are, and gets no gift for them', () => {
  useFakeStorage({ userMascot: '"jiu"' })
  mascotData.change((game) => ({ ...game, mascots: { tuan: newPet({ level: 9 }) } }))
  const before = mascotData.get()
  // True, as this user hadn't been welcomed yet. The unlocked `tuan` keeps level 9 and earns
  // nothing, and the choice of `jiu` is stored again unchanged.
  expect(giveStarterPet()).toBe(true)
  expect([mascotData.get(), getCurrentPet()]).toEqual([before, 'jiu'])
})

// The gift hangs on `newbieGiftClaimed`, not on owning a pet: the second keeps 120 without another
// 50, while the third has a pet and still gets 50.
test.each<{ who: string; records: Record<string, string>; level: number; balance: number }>([
  { who: 'a newcomer', records: {}, level: 1, balance: 50 },
  { who: 'somebody who has had the gift', records: { newbieGiftClaimed: 'true', mascotData: '{"qiYun":{"balance":120}}' }, level: 1, balance: 120 },
  { who: 'somebody with a pet from another device', records: { mascotData: '{"mascots":{"tuan":{"level":6,"unlocked":true}}}' }, level: 6, balance: 50 },
])('$who gets pet and gift at the end of the guide, once', ({ records, level, balance }) => {
  useFakeStorage(records)
  // The first call sets both flags, so neither the starter pet nor the house gift can follow.
  expect([giveReaderPet(), giveReaderPet(), giveStarterPet(), claimNewbieGift()]).toEqual([true, false, false, false])
  expect(mascotData.get()).toMatchObject({ mascots: { tuan: { level } }, qiYun: { balance } })
})

test('whoever has a pet gets nothing for the guide', () => {
  giveStarterPet()
  const before = mascotData.get()
  // `newbieGiftClaimed` stays false, so the gift for the first house visit remains open.
  expect([giveReaderPet(), mascotData.get(), newbieGiftClaimed.get()]).toEqual([false, before, false])
})

test.each([giveStarterPet, giveReaderPet])('without room for the pet nobody has been welcomed yet', (give) => {
  vi.spyOn(console, 'error').mockImplementation(() => {})
  // `welcome` sets `hasSelectedMascot` before the pet is written, so the failed write has to take
  // that flag back. Otherwise the user would count as welcomed without a pet.
  refuseToStore('mascotData')
  expect([give(), hasSelectedMascot.get(), newbieGiftClaimed.get()]).toEqual([false, false, false])
})

test('pets that can’t be read are not written over', () => {
  // The JSON breaks off in the middle. The stored text must survive as it is, and no flag may be
  // set.
  useFakeStorage({ mascotData: '{"mascots":' })
  expect([giveReaderPet(), localStorage.getItem('mascotData'), hasSelectedMascot.get()]).toEqual([false, '{"mascots":', false])
})
