/*
 * Checks when a set is announced and stored, and that the catalogue and the sets agree. The set
 * test is one sequence: each step relies on the activatedSets that the step before left behind.
 */
import { beforeEach, expect, test } from 'vitest'
import { useFakeStorage } from '@/platform/fakeStorage'
import { type MascotRecord, mascotData, newPet, setCurrentPet } from '../pet/petRecords'
import { checkAllSetBonuses, EQUIPMENT_SETS, getActiveSetBonuses } from './equipmentSets'
import { SHOP_ITEMS } from './shopItems'

beforeEach(() => void useFakeStorage())

const ITEMS = Object.values(SHOP_ITEMS).flat()
/**
 * Counts only what is sold, so a set made up of won gear costs 0.
 */
const priceOf = (ids: readonly string[]) => ITEMS.filter(({ id, achievementOnly }) => ids.includes(id) && !achievementOnly).reduce((sum, { price }) => sum + price, 0)

function wear(slots: Partial<MascotRecord['slots']>) {
  const bare = newPet()
  mascotData.change((now) => ({ ...now, mascots: { tuan: { ...bare, slots: { ...bare.slots, ...slots } }, jiu: bare } }))
}

test('a set shines while the pet that is out wears it whole', () => {
  expect(checkAllSetBonuses()).toEqual([])
  // With no set changed, withActiveSets returns the same game, and nothing is written.
  expect(mascotData.state()).toBe('missing')
  wear({ lingguang: 'lingguang_yuehua' })
  expect(checkAllSetBonuses()).toEqual([])
  wear({ lingguang: 'lingguang_yuehua', ruixiang: 'ruixiang_yinghuo' })
  // The first check announces the set and notes it as whole, so the second finds nothing new.
  expect([checkAllSetBonuses(), checkAllSetBonuses(), getActiveSetBonuses()]).toEqual([['自然绽放特效'], [], ['nature_bloom']])
  setCurrentPet('jiu')
  expect([checkAllSetBonuses(), getActiveSetBonuses()]).toEqual([[], []])
  // A set that ends is stored as false but not announced, which lets it be announced again below.
  expect(mascotData.get().activatedSets).toEqual({ nature_bloom: false })
  setCurrentPet('tuan')
  expect(checkAllSetBonuses()).toEqual(['自然绽放特效'])
})

test('the catalogue costs what the economy counts on, and every set can be worn', () => {
  expect(Object.values(SHOP_ITEMS).map((items) => items.length)).toEqual([10, 9, 9, 10])
  expect(priceOf(ITEMS.map(({ id }) => id))).toBe(41_470)
  expect(EQUIPMENT_SETS.map(({ items }) => priceOf(items))).toEqual([560, 0, 3010, 4480, 8200])
  for (const { items } of EQUIPMENT_SETS) {
    const slots = items.map((id) => ITEMS.find((item) => item.id === id)?.type)
    // A place holds one item, so two items for the same place could never be worn together.
    expect(new Set(slots).size).toBe(items.length)
    expect(slots).not.toContain(undefined)
  }
})
