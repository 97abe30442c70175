/*
 * Checks putting gear on and taking it off, together with what follows from it: the active sets
 * and the counters for hidden achievements. Each test starts with a level 10 pet that wears
 * nothing and a user who owns the four items of SET.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { refuseToStore, useFakeStorage } from '@/platform/fakeStorage'
import { hiddenAchievementTracker } from '../achievements/achievementRecords'
import { mascotData, newPet } from '../pet/petRecords'
import { getActiveSetBonuses } from './equipmentSets'
import { equipItem, findOwnedGear, unequipAll, unequipItem } from './wearGear'

/**
 * One item for each place; the first two make up nature_bloom, the other two belong to no set.
 */
const SET = { lingguang: 'lingguang_yuehua', ruixiang: 'ruixiang_yinghuo', jieyu: 'jieyu_danxia', faxiang: 'faxiang_cuilv' } as const

beforeEach(() => {
  useFakeStorage()
  mascotData.change((game) => ({ ...game, mascots: { tuan: newPet({ level: 10 }) }, ownedItems: Object.values(SET) }))
})
afterEach(() => vi.restoreAllMocks())

const worn = () => mascotData.get().mascots.tuan!.slots

test('a pet puts on what the user owns, and takes it off again', () => {
  const { social } = hiddenAchievementTracker.get()
  expect(equipItem('lingguang', 'lingguang_tiandao')).toMatchObject({ success: false })
  for (const type of ['lingguang', 'ruixiang', 'jieyu'] as const) equipItem(type, SET[type])
  // The refused item wasn't counted, and three filled places of four leave the rest of the record
  // as it was.
  expect(hiddenAchievementTracker.get().social).toEqual({ ...social, equip_change_count: 3 })
  expect(equipItem('faxiang', SET.faxiang).success).toBe(true)
  expect([worn(), getActiveSetBonuses()]).toEqual([SET, ['nature_bloom']])
  expect(hiddenAchievementTracker.get().social).toMatchObject({ equip_change_count: 4, all_slots_equipped: true })

  unequipItem('ruixiang')
  // Taking off one part ends the set in the same change, without a separate check.
  expect([worn(), getActiveSetBonuses()]).toEqual([{ ...SET, ruixiang: '' }, []])
  unequipAll()
  expect(Object.values(worn())).toEqual(['', '', '', ''])
})

test('gear that can’t be stored isn’t worn, and counts for nothing', () => {
  vi.spyOn(console, 'error').mockImplementation(() => {})
  refuseToStore('mascotData')
  expect(equipItem('lingguang', SET.lingguang)).toMatchObject({ success: false })
  // The counters are touched only after carryOut reports success, so a failed write leaves them at
  // 0.
  expect([worn().lingguang, hiddenAchievementTracker.get().social.equip_change_count]).toEqual(['', 0])
})

test('the wardrobe offers what the user has for a place, in the order in which it came', () => {
  mascotData.change((game) => ({ ...game, ownedItems: ['lingguang_tiandao', 'faxiang_cuilv', 'lingguang_of_another_version', 'lingguang_cuiyu'] }))
  // The order is that of ownedItems, not of the catalogue; gear for another place and unknown ids
  // drop out.
  expect(findOwnedGear('lingguang').map(({ id }) => id)).toEqual(['lingguang_tiandao', 'lingguang_cuiyu'])
})
