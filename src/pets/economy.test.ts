/*
 * Pins the numbers of the pet economy: check-in rewards, levels and realms, food and gear prices,
 * equipment sets and gifts. Expected values are written out by hand instead of being read from the
 * source tables, so a changed table fails here. Tests that need a state set it through begin or a
 * record's change, call the real function and then read the balance or the result. The clock is
 * fixed because daily limits depend on the date.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { useFakeStorage } from '@/platform/fakeStorage'
import { VISIBLE_ACHIEVEMENTS } from './achievements/achievementTable'
import { checkInData } from './checkIn/checkInRecords'
import { calculateCheckInQiYun, calculateContinuousReward, calculateTotalReward } from './checkIn/checkInRewards'
import { getRealmByCheckInDays, getRealmCritBonus } from './checkIn/realms'
import { feedMascot } from './feeding/feedMascot'
import { getLevelUpNeed, MAX_LEVEL } from './feeding/levels'
import { buyEquipment } from './gear/buyEquipment'
import { getActiveSetBonuses } from './gear/equipmentSets'
import { shelfOf } from './gear/shelves'
import type { GearId } from './gear/shopItems'
import { claimMonthGift } from './gifts/monthGift'
import { claimWeekGift } from './gifts/weekGift'
import { mascotData, newPet, type SlotType } from './pet/petRecords'
import { earn } from './wallet/wallet'

// Months count from 0 here, so this is 1 March 2024, nine in the morning local time.
beforeEach(() => {
  vi.useFakeTimers({ now: new Date(2024, 2, 1, 9) })
  useFakeStorage()
})
afterEach(() => void vi.useRealTimers())

/**
 * upTo(3) is [1, 2, 3]: levels and days count from 1, array places from 0.
 */
const upTo = (last: number) => Array.from({ length: last }, (_, place) => place + 1)
/**
 * Read anew at each call, so it can be compared before and after a purchase or a claim.
 */
const balance = () => mascotData.get().qiYun.balance

/** A purse with so much in it, and Tuan at a level. */
const begin = (qiYun: number, level = 1) => mascotData.change(() => earn({ ...mascotData.read(undefined), mascots: { tuan: newPet({ level }) } }, qiYun))

// What players rely on. Whoever changes a number here changes what their days are worth.

test.each<[string, unknown, unknown]>([
  ['a day of a streak', [1, 2, 3, 6, 7, 13, 14, 29, 30, 59, 60, 99, 100, 199, 200, 364, 365].map(calculateContinuousReward), [1, 1, 2, 2, 4, 4, 7, 7, 12, 12, 20, 20, 32, 32, 50, 50, 75]],
  ['a day after so many in all', [29, 30, 99, 100, 364, 365].map(calculateTotalReward), [0, 2, 2, 5, 5, 10]],
  ['the best of all days', calculateCheckInQiYun(8, 365, 365, true, VISIBLE_ACHIEVEMENTS.map(({ id }) => id)).sum, 127],
  ['what leads a pet out of each level', upTo(MAX_LEVEL - 1).map(getLevelUpNeed), [20, 40, 70, 110, 160, 220, 300, 400, 520, 660, 820, 1000, 1200, 1500]],
  ['the days at which a realm begins', upTo(1000).filter((days) => getRealmByCheckInDays(days).current.level > getRealmByCheckInDays(days - 1).current.level), [7, 36, 49, 72, 81, 99, 108, 144, 216, 360, 720, 999]],
  ['the way to the next realm', [0, 7, 1050, 2000].map((days) => getRealmByCheckInDays(days).current.progress), [0, 0, 51, 99.9]],
  ['luck of a realm', [6, 7, 35, 36, 48, 49, 71, 72, 99, 100].map(getRealmCritBonus), [0, 1, 1, 2, 2, 4, 4, 6, 6, 10]],
])('%s', (_what, found, expected) => {
  // The found values were computed while the table was built, before beforeEach ran. A row that
  // needs the fixed clock or the fake storage does not belong in this table.
  expect(found).toEqual(expected)
})

// luck is the exact chance of a critical meal for a user with no realm bonus and no critical row:
// 0.05 plus what the food adds, so 0.05 + 0.02 = 0.07 for essence.
test.each([
  { food: 'dew', price: 3, experience: 5, aDay: 9, luck: 0.05 },
  { food: 'essence', price: 9, experience: 12, aDay: 9, luck: 0.07 },
  { food: 'pill', price: 16, experience: 30, aDay: 3, luck: 0.1 },
  { food: 'liquid', price: 38, experience: 80, aDay: 1, luck: 0.08 },
])('$food costs $price and brings $experience', ({ food, price, experience, aDay, luck }) => {
  // Money for nine meals, so that only the daily limit can turn one down.
  begin(9 * price)
  // A draw equal to the chance is not critical, since drawMultiplier asks for a number below it.
  // The row therefore stays at 0 and the chance is the same for all nine meals.
  const meals = upTo(9).map(() => feedMascot('tuan', food, () => luck))
  expect(meals[0]).toMatchObject({ isCrit: false, expGained: experience })
  // Refused meals cost nothing: of nine pills three are served, and 6 × 16 = 96 stays in the
  // purse.
  expect([meals.filter(({ success }) => success).length, balance()]).toEqual([aDay, (9 - aDay) * price])
  // Pill and liquid have used up their limit by now; without a new day the next meal would be
  // refused whatever the luck.
  vi.setSystemTime(new Date(2024, 2, 2, 9))
  begin(price)
  // Just below the chance the meal turns critical. The same number also serves as the draw for the
  // band and for the place within it.
  expect(feedMascot('tuan', food, () => luck - 0.001)).toMatchObject({ isCrit: true })
})

/** How it is sold; the price after "not" is struck through. */
const GEAR: Record<GearId, string> = {
  lingguang_cuiyu: 'rare, 0, from level 5',
  lingguang_yuehua: 'rare, 280, not 380',
  lingguang_ziqi: 'epic, for a deed',
  lingguang_jinwu: 'epic, for a deed',
  lingguang_caihong: 'legend, for a deed',
  lingguang_wuxing: 'legend, 1480, not 1980',
  lingguang_shenlong: 'legend, 1850, not 2480',
  lingguang_fenghuang: 'mythical, 2100, not 2800',
  lingguang_xiantian: 'mythical, 2400, not 3200',
  lingguang_tiandao: 'mythical, 2600, not 3500',
  ruixiang_qingfeng: 'rare, for a deed',
  ruixiang_yinghuo: 'rare, 280, not 380',
  ruixiang_xingchen: 'epic, for a deed',
  ruixiang_fuwen: 'epic, 650, not 880',
  ruixiang_huayan: 'legend, 880, not 1180',
  ruixiang_longfeng: 'legend, 1480, not 1980',
  ruixiang_shenglin: 'mythical, 2100, not 2800',
  ruixiang_wanjian: 'mythical, 2100, not 2800',
  ruixiang_qinglian: 'mythical, 2400, not 3200',
  jieyu_penglai: 'rare, 0, from level 7',
  jieyu_danxia: 'epic, 420, not 560',
  jieyu_menghuan: 'epic, for a deed',
  jieyu_honghuang: 'epic, 880, not 1180',
  jieyu_saiabo: 'legend, 1150, not 1550',
  jieyu_tianque: 'legend, for a deed',
  jieyu_jiuyou: 'legend, 1850, not 2480',
  jieyu_hongmeng: 'mythical, 2400, not 3200',
  jieyu_wuliang: 'mythical, 2600, not 3500',
  faxiang_cuilv: 'rare, 280, not 380',
  faxiang_lanjing: 'rare, 280, not 380',
  faxiang_jinyan: 'epic, for a deed',
  faxiang_zidian: 'epic, 650, not 880',
  faxiang_chaoxi: 'epic, 880, not 1180',
  faxiang_longwen: 'legend, 1150, not 1550',
  faxiang_fengyu: 'legend, 1480, not 1980',
  faxiang_hundun: 'legend, 1850, not 2480',
  faxiang_tiandao: 'mythical, 2400, not 3200',
  faxiang_wuliang: 'mythical, 2600, not 3500',
}

// GEAR is a Record over GearId, so the type check asks for a line here whenever an id is added.
test.each(Object.entries(GEAR))('%s: %s', (id, sold) => {
  // The part before the underscore names the slot: lingguang_cuiyu belongs on the shelf of
  // lingguang.
  const type = id.split('_')[0] as SlotType
  begin(0)
  const { rarity, price, originalPrice, unlockLevel, achievementOnly } = shelfOf(type).find((ware) => ware.id === id)!
  // Terms that do not apply stay undefined and are dropped below. The filter tests for undefined
  // and not for falsy values, because a price of 0 has to remain, as in "rare, 0, from level 5".
  const terms = [rarity, achievementOnly ? 'for a deed' : price, originalPrice && `not ${originalPrice}`, unlockLevel && `from level ${unlockLevel}`]
  expect(terms.filter((term) => term !== undefined).join(', ')).toBe(sold)

  // Level 15 is the highest, so a level that is too low cannot be the reason for the refusal.
  begin(price - 1, 15)
  expect(buyEquipment(id).success).toBe(false)
  begin(price, 15)
  // The exact price empties the purse. Gear that is earned by a deed cannot be bought even with
  // enough money, and the purse keeps its sum.
  expect([buyEquipment(id).success, balance()]).toEqual(achievementOnly ? [false, price] : [true, 0])
})

test.each<[SlotType, number]>([['lingguang', 5], ['ruixiang', 7], ['jieyu', 7], ['faxiang', 10]])('a pet wears %s from level %i', (type, from) => {
  // begin stands in the condition for its effect: it puts the pet at the level before the shelf is
  // read. The filter counts on it returning something truthy.
  const levels = upTo(MAX_LEVEL).filter((level) => begin(0, level) && !shelfOf(type)[0]!.wearLevel)
  // Levels are tried in rising order, so the first one left is the lowest at which wearLevel is no
  // longer set.
  expect(levels[0]).toBe(from)
})

test.each<[string, GearId[]]>([
  ['nature_bloom', ['lingguang_yuehua', 'ruixiang_yinghuo']],
  ['cosmic_shimmer', ['lingguang_caihong', 'ruixiang_xingchen', 'jieyu_menghuan']],
  ['mystic_glow', ['lingguang_wuxing', 'ruixiang_fuwen', 'jieyu_honghuang', 'faxiang_jinyan']],
  ['dragon_spiral', ['lingguang_shenlong', 'ruixiang_longfeng', 'jieyu_tianque', 'faxiang_longwen']],
  ['chaos_combine', ['lingguang_xiantian', 'ruixiang_shenglin', 'jieyu_jiuyou', 'faxiang_hundun']],
])('%s shines once all of it is worn', (set, items) => {
  // Dresses the pet from scratch each time, so nothing worn in an earlier try is left over.
  const wear = (worn: readonly string[]) => {
    // Slots that are not named keep what a new pet has; the others are keyed by the prefix of the
    // id.
    const slots = { ...newPet().slots, ...Object.fromEntries(worn.map((id) => [id.split('_')[0], id])) }
    mascotData.change((game) => ({ ...game, mascots: { tuan: newPet({ slots }) } }))
    return getActiveSetBonuses()
  }
  // Leaves out each piece in turn: a set of four is tried four times with three pieces, and each
  // try must give no bonus at all.
  expect(items.map((missing) => wear(items.filter((id) => id !== missing)))).toEqual(items.map(() => []))
  expect(wear(items)).toEqual([set])
})

test.each<[string, (day: number) => unknown, number[]]>([
  ['seven days', claimWeekGift, [30, 40, 50, 60, 80, 100, 520]],
  ['thirty days', claimMonthGift, [0, 15, 0, 20, 20, 0, 25, 25, 0, 30, 30, 0, 35, 35, 0, 40, 40, 0, 45, 45, 0, 50, 50, 0, 55, 55, 0, 60, 60, 100]],
])('the gift of %s', (_, claim, paid) => {
  // Sets the total to as many days as there are gifts, 7 or 30, before the first claim.
  checkInData.change((now) => ({ ...now, totalDays: paid.length }))
  // Claims run in order on one shared purse, so each is measured by the difference it makes. A 0
  // marks a day whose claim leaves the balance unchanged.
  expect(upTo(paid.length).map((day) => {
    const before = balance()
    claim(day)
    return balance() - before
  })).toEqual(paid)
})
