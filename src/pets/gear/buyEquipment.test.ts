/*
 * Checks buying gear and the order of a shop shelf against a fake store that is set up anew for
 * each test. A test first gives the user a balance and one pet through own, then buys by id and
 * reads the stored game back. The shelf test buys between readings, because shelfOf sorts by what
 * is owned at that moment.
 */
import { beforeEach, expect, test } from 'vitest'
import { useFakeStorage } from '@/platform/fakeStorage'
import { mascotData, newPet } from '../pet/petRecords'
import { earn } from '../wallet/wallet'
import { buyEquipment } from './buyEquipment'
import { shelfOf } from './shelves'

beforeEach(() => void useFakeStorage())

/**
 * The mascots are replaced, not merged, so tuan is the only pet with a record.
 */
const own = (balance: number, level = 1) => mascotData.change((game) => ({ ...earn(game, balance), mascots: { tuan: newPet({ level }) } }))

test.each([
  { what: 'too dear', id: 'lingguang_yuehua', balance: 279, level: 1, left: 279 },
  { what: 'the last coin', id: 'lingguang_yuehua', balance: 280, level: 1, left: 0 },
  { what: 'too young', id: 'lingguang_cuiyu', balance: 10, level: 4, left: 10 },
  { what: 'free', id: 'lingguang_cuiyu', balance: 10, level: 5, left: 10 },
  { what: 'only for a deed', id: 'lingguang_jinwu', balance: 9999, level: 15, left: 9999 },
])('$what: $id', ({ id, balance, level, left }) => {
  own(balance, level)
  const { success } = buyEquipment(id)
  const { ownedItems, purchaseCount, qiYun } = mascotData.get()
  // The row fixes only the balance; the expected wardrobe and count follow from success.
  expect([ownedItems, purchaseCount, qiYun.balance]).toEqual([success ? [id] : [], Number(success), left])
  // After a purchase the second try fails because the id is owned; after a refusal the same reason
  // still holds.
  expect(buyEquipment(id).success).toBe(false)
})

test('a shelf shows what waits, the rarest first, then what can be bought, then what is owned', () => {
  own(10_000)
  const ids = () => shelfOf('lingguang').map(({ id }) => id.slice('lingguang_'.length)).join(' ')
  // At level 1 cuiyu (from level 5) waits beside the three that are only won; the other six follow
  // by price, 280 to 2600.
  expect(ids()).toBe('caihong ziqi jinwu cuiyu yuehua wuxing shenlong fenghuang xiantian tiandao')
  buyEquipment('lingguang_yuehua')
  expect(ids()).toBe('caihong ziqi jinwu cuiyu wuxing shenlong fenghuang xiantian tiandao yuehua')
  buyEquipment('lingguang_wuxing')
  expect(ids()).toBe('caihong ziqi jinwu cuiyu shenlong fenghuang xiantian tiandao wuxing yuehua')
})
