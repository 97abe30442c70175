/*
 * Runs the claims of the three gifts against a fake storage and a clock that stands still, then
 * reads the outcome back from the records. Tests of the week and month gifts first set the days of
 * check-in, since those decide which days are open, and then claim by day number. The return gift
 * goes by the date of the last check-in instead, and its claim takes the offer that
 * checkReturnGift made.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { refuseToStore, useFakeStorage } from '@/platform/fakeStorage'
import { checkInData } from '../checkIn/checkInRecords'
import { mascotData, newPet } from '../pet/petRecords'
import { monthlySkinData, signin7Data } from './giftRecords'
import { claimMonthGift, getMonthGift } from './monthGift'
import { nameSkin } from './prizes'
import { checkReturnGift, claimReturnGift } from './returnGift'
import { SKIN_POOL } from './skinPool'
import { claimWeekGift, getWeekGift } from './weekGift'

beforeEach(() => {
  // The clock stays here until a test moves it, so Date.now() in an expectation equals the time
  // that a claim stored. The cases of days away count back from this 31 March too.
  vi.useFakeTimers({ now: new Date(2024, 2, 31, 9) })
  vi.spyOn(console, 'error').mockImplementation(() => {})
  useFakeStorage()
})
afterEach(() => {
  vi.useRealTimers()
  vi.restoreAllMocks()
})

const checkedIn = (totalDays: number) => checkInData.change((now) => ({ ...now, totalDays }))
const daysUpTo = (last: number) => Array.from({ length: last }, (_, place) => place + 1)

test('seven days bring 880, a ring, a title and a whole pet in its true form', () => {
  // Two days more than the gift has: progress stops at 7.
  checkedIn(9)
  expect(getWeekGift()).toMatchObject({ status: 'claimable', progress: 7 })
  // Out of order on purpose: the gift is complete with the seventh claim, not with day 7, and
  // claimedDays still ends up sorted.
  const claims = [3, 1, 7, 2, 4, 6, 5].map((day) => claimWeekGift(day))
  expect(claims.map((claim) => 'isCompleted' in claim && claim.isCompleted)).toEqual([false, false, false, false, false, false, true])
  expect(claims[0]).toMatchObject({ grantedAvatarFrame: '主角光环', grantedItems: [expect.any(String), expect.any(String)] })
  // 30 + 40 + 50 + 60 + 80 + 100 + 520 = 880. None of it counts towards checkInTotal.
  expect(mascotData.get()).toMatchObject({
    qiYun: { balance: 880, totalEarned: 880, checkInTotal: 0, updatedAt: Date.now() },
    ownedAvatarFrames: ['signin_daomen'],
    ownedTitles: ['混沌修士'],
    mascots: { tuan: newPet({ name: '团团', specialForm: true }) },
  })
  expect(getWeekGift()).toMatchObject({ status: 'completed', completed: true })
  expect(signin7Data.get()).toEqual({ claimedDays: daysUpTo(7), totalClaimed: 7, startTime: Date.now(), completed: true })
})

test('two of the seven days bring more than qiYun, and say so', () => {
  expect(getWeekGift().rewards.filter(({ extraDesc }) => extraDesc).map(({ day }) => day)).toEqual([3, 7])
})

test('what the user has already is neither taken away nor given twice', () => {
  checkedIn(7)
  mascotData.change((game) => ({ ...game, ownedAvatarFrames: ['signin_daomen'], mascots: { tuan: newPet({ level: 9, customName: 'Bao' }) } }))
  // The frame is owned, so award drops it from the news; the one text left is that of the 50
  // qiYun.
  expect(claimWeekGift(3)).toMatchObject({ grantedAvatarFrame: null, grantedItems: [expect.any(String)] })
  claimWeekGift(7)
  // withTrueForm spreads the pet he has before it sets the form, which is why level and customName
  // survive.
  expect(mascotData.get()).toMatchObject({ ownedAvatarFrames: ['signin_daomen'], mascots: { tuan: { level: 9, customName: 'Bao', specialForm: true } } })
})

test.each([
  { what: 'the day of tomorrow', day: 4, error: 'needCheckInDays' },
  { what: 'one that was taken', day: 1, error: 'alreadyClaimedDay' },
  { what: 'none of the gift', day: 0, error: 'invalidDay' },
  { what: 'one after the last', day: 31, error: 'invalidDay' },
])('refused, and nothing is written: $what', ({ day, error }) => {
  checkedIn(3)
  for (const claim of [claimWeekGift, claimMonthGift]) {
    // Taking day 1 first makes the second case a repeat. Day 31 lies beyond both lists, so one
    // table of cases serves both gifts.
    claim(1)
    const before = { ...localStorage }
    expect(claim(day)).toEqual({ success: false, error: `utilsMisc.checkin.${error}` })
    expect({ ...localStorage }).toEqual(before)
  }
})

test.each(['signin_7day_data', 'monthly_skin_data', 'returnGiftData', 'mascotData'])('a gift that could not be stored pays once all the same: no room for %s', (key) => {
  checkInData.change((now) => ({ ...now, totalDays: 2, lastDate: '2024-03-28' }))
  // Three days away, from 28 to 31 March, reach the tier of 88. The same offer is used for both
  // attempts, as a screen that is still open would do.
  const offer = checkReturnGift()!
  const claimAll = () => [claimWeekGift(2), claimMonthGift(2), claimReturnGift(offer)].map(({ success }) => success)
  // One record refuses its write. Gift and wallet have to change together: a wallet paid without
  // its gift marked would pay again on the second attempt, and a gift marked without pay would
  // leave the balance short.
  refuseToStore(key)
  expect(claimAll()).toContain(false)
  vi.restoreAllMocks()
  claimAll()
  // Day 2 of the week, day 2 of the month, and the first return gift: 88 * 1.2 = 105.6, rounded
  // down to 105.
  expect(mascotData.get().qiYun.balance).toBe(40 + 15 + 105)
})

test.each([
  { what: 'first to last', days: daysUpTo(30) },
  { what: 'last to first', days: daysUpTo(30).reverse() },
])('thirty days bring 835, a title and all ten themes: $what', ({ days }) => {
  checkedIn(30)
  for (const day of days) claimMonthGift(day)
  const { status, progress, collectedSkins, rewards } = getMonthGift()
  expect({ status, progress }).toEqual({ status: 'completed', progress: 30 })
  expect(new Set(collectedSkins.map(({ key }) => key))).toEqual(new Set(SKIN_POOL.map(({ key }) => key)))
  // The rewards stay in the order of days even when the boxes were opened from 27 down to 1,
  // because skinResult is found through the place of the day in openedBoxes.
  expect(rewards.filter(({ skinResult }) => skinResult).map(({ day }) => day)).toEqual([1, 3, 6, 9, 12, 15, 18, 21, 24, 27])
  expect(mascotData.get()).toMatchObject({ qiYun: { balance: 835 }, ownedTitles: ['拾色行者'] })
  expect(mascotData.get().unlockedThemes).toHaveLength(10)
})

test('the boxes hold two themes of each element', () => {
  checkedIn(30)
  for (const day of daysUpTo(30)) claimMonthGift(day)
  // The element is put in front of the name so that its first character can be picked out again
  // below, while the whole text still tells two themes of one element apart.
  const found = getMonthGift().collectedSkins.map(({ element, name }) => `${String(element)}${name}`)
  expect(new Set(found).size).toBe(10)
  expect(found.map(([element]) => element).sort()).toEqual([...'火火金金水水木木土土'].sort())
})

test('a box shows the theme that it gave, also beside one that another device had brought', () => {
  checkedIn(30)
  const [first, second] = SKIN_POOL
  // One box is open but two themes are there, so the second has no box. Themes and openedBoxes are
  // matched by place, and a newly drawn theme must go in at place 1, before the second, or day 3
  // or 6 would show the wrong one.
  monthlySkinData.change((gift) => ({ ...gift, claimedDays: [1], openedBoxes: [1], collectedSkins: [first!, second!] }))
  const skinOf = (day: number) => getMonthGift().rewards[day - 1]!.skinResult
  for (const day of [6, 3, 9, 12, 15, 18, 21, 24, 27]) {
    const claim = claimMonthGift(day)
    expect('skinResult' in claim && claim.skinResult).toEqual(skinOf(day))
  }
  // Eight themes were missing and nine boxes were left. The first eight claims draw one each and
  // push the spare theme back to place 9; the last finds nothing to draw and shows that spare one.
  expect([skinOf(1), skinOf(27)]).toEqual([first, second])
  expect(monthlySkinData.get().collectedSkins).toHaveLength(10)
})

test.each([
  { missed: 2, base: undefined, first: undefined },
  { missed: 3, base: 88, first: 105 },
  { missed: 9, base: 168, first: 201 },
  { missed: 10, base: 238, first: 285 },
  { missed: 29, base: 368, first: 441 },
  { missed: 400, base: 588, first: 705 },
])('after $missed days away $base waits, the first time $first', ({ missed, base, first }) => {
  // A day of zero or less rolls back into earlier months, so 400 works as well. UTC on both sides
  // keeps the time zone from shifting the date.
  const lastDate = new Date(Date.UTC(2024, 2, 31 - missed)).toISOString().slice(0, 10)
  checkInData.change((now) => ({ ...now, lastDate }))
  const offer = checkReturnGift()
  // Days 9 and 29 sit just below the tiers of 10 and 30, and 2 just below the lowest, where no
  // offer comes.
  expect([offer?.qiYun, offer?.missedDays]).toEqual(base ? [base, missed] : [undefined, undefined])
  if (offer) expect(claimReturnGift(offer)).toMatchObject({ success: true, qiYun: first, isFirstTime: true })
})

test('whoever stays away is welcomed once a week, and twice a month', () => {
  checkInData.change((now) => ({ ...now, lastDate: '2024-01-01' }))
  // Day numbers run on past March: 32 is 1 April and 62 is 1 May. lastDate stays put, so the tier
  // of 30 days is reached throughout.
  const welcomed = daysUpTo(62).filter((day) => {
    vi.setSystemTime(new Date(2024, 2, day, 9))
    const offer = checkReturnGift()
    // Claiming the same offer again at once must fail, since the cooldown has begun.
    return offer && claimReturnGift(offer).success && !claimReturnGift(offer).success
  })
  // Day 8 is open because exactly seven days have passed. Day 15 is not, as March has had its two;
  // April starts a new count.
  expect(welcomed).toEqual([1, 8, 32, 39, 62])
})

test.each([undefined, '', '2024-04-02', 'yesterday'])('no gift for whoever was never here: %s', (lastDate) => {
  if (lastDate !== undefined) useFakeStorage({ checkInData: JSON.stringify({ lastDate }) })
  expect(checkReturnGift()).toBeNull()
})

test.each([
  [{ key: 'muMint', name: '薄荷' }, '薄荷清新'],
  [{ key: 'of_another_version', name: '新色' }, '新色'],
  [{ key: 'of_another_version' }, 'of_another_version'],
])('a theme from a box is called as where it is worn: %o', (skin, name) => {
  // A known key takes the theme's own name over the stored one; an unknown key keeps its stored
  // name, or shows the key when it has none.
  expect(nameSkin(skin)).toEqual({ ...skin, name })
})

test('a gift is as far as the days of check-in, and whole once it is done, however few of them this device knows', () => {
  checkedIn(3)
  expect(getWeekGift()).toMatchObject({ status: 'claimable', progress: 3 })
  // The total is still 3 here, as when the gift was finished on another device; completed
  // outweighs it.
  signin7Data.change((gift) => ({ ...gift, completed: true }))
  expect(getWeekGift()).toMatchObject({ status: 'completed', progress: 7 })
})
