/*
 * Tests bonding from the stored records through to the result: which pet may come on which day,
 * for what price, and what stays untouched after a refusal. Each test starts on empty fake
 * storage, and most set the pets, days and balance with begin.
 */
import { beforeEach, expect, test } from 'vitest'
import { useFakeStorage } from '@/platform/fakeStorage'
import { checkInData } from '../checkIn/checkInRecords'
import { mascotData, newPet } from '../pet/petRecords'
import { MASCOT_LIST } from '../pet/petTable'
import { earn } from '../wallet/wallet'
import { checkUnlockCondition, getProspect, unlockMascot } from './unlockMascot'

beforeEach(() => void useFakeStorage())

/**
 * The realm follows from totalDays, so one number sets both demands of a tier.
 */
function begin(pets: string[], totalDays: number, balance = 0) {
  // A plain newPet() counts as unlocked, which is what makes these pets owned.
  mascotData.change((now) => earn({ ...now, mascots: Object.fromEntries(pets.map((id) => [id, newPet()])) }, balance))
  checkInData.change((now) => ({ ...now, totalDays }))
}

test('a user who comes every day can bond all pets for 900', () => {
  begin(['tuan'], 0, 900)
  // One attempt a day, for the first pet in the list that is missing. Refused days give an empty
  // row, which the filter drops.
  const bonded = Array.from({ length: 90 }, (_, day) => {
    checkInData.change((now) => ({ ...now, totalDays: day }))
    const next = MASCOT_LIST.find(({ id }) => !mascotData.get().mascots[id]?.unlocked)
    const result = next && unlockMascot(next.id)
    return result && 'pricePaid' in result ? [day, result.tier, result.pricePaid] : []
  }).filter((row) => row.length)
  // Day, tier and price. The prices 0, 150, 200, 250 and 300 add up to 900, so the balance ends at
  // exactly 0.
  expect(bonded).toEqual([[7, 1, 0], [36, 2, 150], [49, 3, 200], [72, 4, 250], [81, 5, 300]])
  expect(MASCOT_LIST.filter(({ id }) => !mascotData.get().mascots[id]?.unlocked)).toEqual([])
  expect(mascotData.get()).toMatchObject({ qiYun: { balance: 0 }, mascots: { li: { name: '阿狸', level: 1, unlocked: true, unlockTier: 5 } } })
})

test.each([
  { what: 'too early', pets: ['tuan'], days: 6, pet: 'jiu', status: { needDays: 7, needRealm: 2, price: 0 } },
  { what: 'bonded already', pets: ['tuan', 'jiu'], days: 40, pet: 'jiu', status: { alreadyUnlocked: true, price: 0 } },
  { what: 'tuan comes first', pets: [], days: 100, pet: 'mi', status: { availableCount: 1 } },
  { what: 'no pet at all', pets: ['tuan'], days: 100, pet: 'mascot_unlock_panel', status: {} },
])('not to be bonded: $what', ({ pets, days, pet, status }) => {
  // 1000 is more than any tier costs, so a refusal can't be due to the price.
  begin(pets, days, 1000)
  // A copy of the stored entries, to show below that the refusal wrote nothing.
  const before = { ...localStorage }
  expect(checkUnlockCondition(pet)).toMatchObject({ canUnlock: false, ...status })
  expect(unlockMascot(pet)).toMatchObject({ success: false })
  expect({ ...localStorage }).toEqual(before)
})

// Tier, whether it is open, and how many pets there are to choose from. With tuan, jiu and mi the
// fourth pet is due: tier 3, open from day 49, with 3 of the 5 others left.
test.each([
  { pets: ['tuan'], days: 6, prospect: [1, false, 5] },
  { pets: ['tuan'], days: 7, prospect: [1, true, 5] },
  { pets: ['tuan', 'jiu', 'mi'], days: 49, prospect: [3, true, 3] },
  { pets: MASCOT_LIST.map(({ id }) => id), days: 999, prospect: [] },
])('who has $pets after $days days can look forward to $prospect', ({ pets, days, prospect }) => {
  begin(pets, days)
  const found = getProspect()
  expect(found ? [found.next.tier, found.isOpen, found.count] : []).toEqual(prospect)
})

test('without the price a pet stays away, though it could come', () => {
  // One short of the 150 that tier 2 costs. The status looks only at pets, realm and days, so it
  // still says yes; the balance counts when buying.
  begin(['tuan', 'jiu'], 40, 149)
  expect(checkUnlockCondition('mi')).toMatchObject({ canUnlock: true, tier: 2, price: 150, isFree: false })
  expect(unlockMascot('mi')).toMatchObject({ success: false })
})

test('the first pet is made whole when a gift has left only its special form', () => {
  mascotData.change((now) => ({ ...now, mascots: { tuan: newPet({ unlocked: false, specialForm: true }) } }))
  expect(unlockMascot('tuan')).toEqual({ success: true, name: '团团', isDefault: true })
  expect(mascotData.get().mascots.tuan).toMatchObject({ unlocked: true, level: 1, name: '团团', specialForm: true })
  // Refused because the record is now unlocked; judgeBonding alone would answer 'default' for tuan
  // again.
  expect(unlockMascot('tuan')).toMatchObject({ success: false })
})
