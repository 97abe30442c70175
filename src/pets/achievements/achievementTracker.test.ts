/*
 * Plays a user's deeds against a fake clock and a fake storage and checks which hidden
 * achievements they bring. The recorders write counters into one stored tracker; `checkAll` holds
 * these, the pet's records and the lunar day against the goals and gives only what is newly
 * reached. Storage and clock start anew before each test. Readings go through `cast`, which moves
 * the clock and runs `checkAll` after each one.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { on } from '@/core/eventBus'
import { refuseToStore, useFakeStorage } from '@/platform/fakeStorage'
import { EQUIPMENT_SETS } from '../gear/equipmentSets'
import { mascotData, mascotStats } from '../pet/petRecords'
import { hiddenAchievementTracker, unlockedAchievements } from './achievementRecords'
import { checkAll, getAllStatus, recordCheckIn, recordDivination, recordFeed, recordGuaStudied, recordGuideRead, recordHistoryStats, recordMascotClick, recordShare, recordSpend, recordStudyTime } from './achievementTracker'

beforeEach(() => {
  // Months count from 0: this is Friday, 1 March 2024, at 9. Expected weekends, hours and rows of
  // days depend on it.
  vi.useFakeTimers({ now: new Date(2024, 2, 1, 9) })
  useFakeStorage()
})
afterEach(() => {
  vi.useRealTimers()
  vi.restoreAllMocks()
})

const RELATIONS = { 吉: '体用比和', 凶: '用克体', 平: '体克用' }
const PHASES = ['金', '木', '水', '火', '土']
const unlocked = () => hiddenAchievementTracker.get().unlocked_ids

/**
 * Kept outside `cast`, so that a second call in the same test doesn't use an id again and pass for
 * a reading opened twice.
 */
let casts = 0

/** Readings one after the other: good, bad or neither. A space begins the next day. */
function cast(signs: string, more: { guaId?: string; types?: string[]; phases?: string[] } = {}) {
  const found: string[] = []
  let number = 0
  for (const sign of signs) {
    if (sign === ' ') {
      vi.setSystemTime(Date.now() + 86_400_000)
      continue
    }
    // By default the gua runs from `1_1` to `8_1` and round again, so a plain row of signs doesn't
    // repeat one three times in a row.
    const { guaId = `${(number % 8) + 1}_1`, types = ['number'], phases = ['金'] } = more
    const tiGuaWuxing = phases[number % phases.length]!
    const reading = { id: `${casts++}`, castAt: Date.now(), guaId, divinationType: types[number % types.length]!, relationType: RELATIONS[sign as keyof typeof RELATIONS], tiGuaWuxing, yongGuaWuxing: '木' }
    recordDivination(reading)
    // Opened again, it is no other deed.
    recordDivination(reading)
    // Cast a day ago and recorded only now, it must not count either: three calls for each sign,
    // but one count.
    recordDivination({ ...reading, id: 'old', castAt: Date.now() - 86_400_000 })
    number++
    // Checking after each reading lets the number tell which one reached the goal. Spaces take no
    // number.
    found.push(...checkAll().map(({ id }) => `${number} ${id}`))
  }
  return found
}

// A neutral reading ends a row of good ones, a new day doesn't: `吉吉 吉平` reaches `da_ji_3` at the
// third. For `da_xiong_3` a good reading must directly follow a bad one, but the three bad ones
// may lie further back, hence 7 in `凶凶凶平吉凶吉`. With five phases in turn, the good readings 1, 3, 5,
// 7 and 9 have 金, 水, 土, 木 and 火, so the ninth completes `wuxing_daji`.
test.each<{ signs: string; more?: Parameters<typeof cast>[1]; reached: string[] }>([
  { signs: '吉吉平吉吉', reached: [] },
  { signs: '吉吉 吉平', reached: ['3 da_ji_3'] },
  { signs: '平吉吉吉吉吉', reached: ['4 da_ji_3', '6 da_ji_5'] },
  { signs: '吉吉吉', reached: ['3 da_ji_3', '3 all_daji_today'] },
  { signs: '凶凶凶平吉', reached: [] },
  { signs: '凶凶凶吉', reached: ['4 da_xiong_3'] },
  { signs: '凶凶凶平吉凶吉', reached: ['7 da_xiong_3'] },
  { signs: '吉凶吉凶吉凶吉凶吉凶', reached: ['10 xiong_ji_alt'] },
  { signs: '吉凶吉凶吉 凶吉凶吉凶', reached: [] },
  { signs: '吉平吉平吉平吉平吉', more: { phases: PHASES }, reached: ['9 wuxing_daji'] },
  { signs: '平平平', more: { guaId: '4_3', types: ['time', 'time', 'number'] }, reached: ['3 same_gua_3'] },
  { signs: '平 平平平', more: { guaId: '4_3', types: ['time', 'number'] }, reached: [] },
])('readings $signs bring $reached', ({ signs, more, reached }) => {
  expect(cast(signs, more)).toEqual(reached)
})

// The readings fall on 1, 2 and 4 March, then the clock goes back to Saturday the 2nd. The best
// row stays at 2 days while the present one starts again at 1. `shiye_health` raises career and
// health together.
test('readings are counted by day, hour and subject', () => {
  cast('平 平  平', { types: ['love', 'career', 'shiye_health'] })
  vi.setSystemTime(new Date(2024, 2, 2, 5))
  cast('平')
  const { divination, timing } = hiddenAchievementTracker.get()
  expect(divination).toMatchObject({ total: 4, consecutive_daily: 1, max_consecutive_daily: 2, last_divination_date: '2024-03-02', love_divinations: 1, career_divinations: 2, health_divinations: 1 })
  expect(divination.specific_hour_counts).toEqual({ 5: 1, 9: 3 })
  expect(timing).toMatchObject({ first_of_month_divinations: 1, weekend_divinations: 2, midnight_divinations: 1, dawn_divinations: 1 })
})

// The hours test the borders: 4 and 5 count as midnight, 6 doesn't; 5 to 7 count as dawn, 4 and 8
// don't. So 5 is both.
test.each([
  { at: [2024, 0, 1, 4], first: 1, night: 1, dawn: 0, weekend: 0, holidays: ['1-1'] },
  { at: [2024, 1, 14, 5], first: 0, night: 1, dawn: 1, weekend: 0, holidays: ['2-14'] },
  { at: [2024, 7, 15, 6], first: 0, night: 0, dawn: 1, weekend: 0, holidays: ['8-15'] },
  { at: [2024, 8, 1, 7], first: 1, night: 0, dawn: 1, weekend: 1, holidays: [] },
  { at: [2024, 9, 1, 8], first: 1, night: 0, dawn: 0, weekend: 0, holidays: ['10-1'] },
  { at: [2024, 11, 25, 9], first: 0, night: 0, dawn: 0, weekend: 0, holidays: ['12-25'] },
  { at: [2024, 11, 28, 9], first: 0, night: 0, dawn: 0, weekend: 1, holidays: [] },
])('other versions read when a reading was cast: $at', ({ at, first, night, dawn, weekend, holidays }) => {
  vi.setSystemTime(new Date(...(at as [number, number])))
  cast('平')
  const counted = { first_of_month_divinations: first, midnight_divinations: night, dawn_divinations: dawn, weekend_divinations: weekend, holiday_divinations: holidays }
  expect(hiddenAchievementTracker.get().timing).toMatchObject(counted)
})

// The lunar day begins at 23: on 23 March 2024 at 23:30 it is already the 15th lunar day. The
// lunar year began on 10 February, so the 16th is its seventh day and the 17th comes too late. The
// full moon asks for a good reading; spring and the new year accept a neutral one.
test.each([
  { what: 'the hour of the Rat', at: [2024, 2, 6, 23, 30], signs: '吉', reached: ['1 midnight_divine'] },
  { what: 'the eve of the full moon, when its day has begun', at: [2024, 2, 23, 23, 30], signs: '吉', reached: ['1 midnight_divine', '1 fullmoon_divine'] },
  { what: 'the end of the full moon', at: [2024, 2, 25, 23, 30], signs: '吉', reached: ['1 midnight_divine'] },
  { what: 'full moon without luck', at: [2024, 2, 24, 20], signs: '平', reached: [] },
  { what: 'the day on which spring begins', at: [2024, 1, 4, 9], signs: '平', reached: ['1 jieqi_first'] },
  { what: 'the week of the new lunar year', at: [2024, 1, 16, 22], signs: '平', reached: ['1 spring_festival'] },
  { what: 'the day after that week', at: [2024, 1, 17, 9], signs: '平', reached: [] },
])('a reading at $what', ({ at, signs, reached }) => {
  vi.setSystemTime(new Date(...(at as [number, number])))
  expect(cast(signs)).toEqual(reached)
})

test.each([
  { at: [2024, 1, 9, 23], reached: true },
  { at: [2024, 1, 10, 0], reached: true },
  { at: [2024, 1, 10, 23], reached: true },
  { at: [2024, 1, 11, 0], reached: false },
  { at: [2024, 1, 9, 22], reached: false },
])('a check-in at the turn of the lunar year: $at', ({ at, reached }) => {
  vi.setSystemTime(new Date(...(at as [number, number])))
  // The night is judged when the check-in is recorded and kept as a flag that later check-ins
  // don't take back.
  recordCheckIn(3)
  checkAll()
  expect(unlocked().includes('midnight_checkin')).toBe(reached)
})

test('studying counts hexagrams, days and how often one was read', () => {
  for (let id = 1; id <= 10; id++) recordGuaStudied(id)
  // Hexagram 7 is read again on 2, 3, 5 and 6 March. With the 1st that makes five times, a best
  // row of 3 days and a present one of 2.
  for (const later of [1, 2, 4, 5]) {
    vi.setSystemTime(new Date(2024, 2, 1 + later))
    recordGuaStudied(7)
  }
  expect(hiddenAchievementTracker.get().learning).toMatchObject({ total_gua_studied: 10, consecutive_days: 2, max_consecutive_days: 3, deep_dive_gua: { 7: 5, 8: 1 } })
  expect(checkAll().map(({ id }) => id)).toEqual(['learn_10_gua', 'deep_dive_one'])
})

// Clicks and owned items come from the pet's records, not from the tracker, so these goals can be
// reached with all counters at their start.
test('some achievements look at the game itself, before anything was counted', () => {
  expect(getAllStatus().filter((achievement) => achievement.unlocked)).toEqual([])
  mascotStats.change((now) => ({ ...now, totalClicks: 777 }))
  mascotData.change((now) => ({ ...now, ownedItems: EQUIPMENT_SETS.at(-1)!.items }))
  expect(checkAll().map(({ id }) => id)).toEqual(['click_mascot_777', 'ach_set_ultimate'])
  expect(getAllStatus().filter((achievement) => achievement.unlocked)).toHaveLength(2)
})

test('each is announced once, after it has been stored', () => {
  // Looks at the stored list during the announcement itself; looking afterwards couldn't show
  // which came first.
  const heard = vi.fn(({ id }: { id: string }) => [id, unlockedAchievements.get().includes(id)])
  const stop = on('achievement:unlock', heard)
  unlockedAchievements.change(() => ['first_feed'])
  cast('吉吉吉吉')
  const before = { ...localStorage }
  expect(checkAll()).toEqual([])
  stop()
  expect({ ...localStorage }).toEqual(before)
  expect(heard.mock.results.map(({ value }) => value)).toEqual([['da_ji_3', true], ['all_daji_today', true]])
  expect(heard.mock.calls[0]).toEqual([{ id: 'da_ji_3', badge: '🌟', rarity: 'epic' }])
  expect(unlockedAchievements.get()).toEqual(['first_feed', 'da_ji_3', 'all_daji_today'])
})

test('without room nothing is announced, and the next check finds it again', () => {
  cast('吉吉')
  // The third good reading can't be stored, so the row stays at 2 and the next reading becomes the
  // third.
  refuseToStore('hidden_achievement_tracker')
  expect(cast('吉')).toEqual([])
  vi.restoreAllMocks()
  refuseToStore('unlockedAchievements')
  expect(cast('吉')).toEqual(['1 da_ji_3', '1 all_daji_today'])
  expect(unlockedAchievements.get()).toEqual([])
  vi.restoreAllMocks()
  // Finds nothing new, yet hands all ids in the tracker to `addUnlocked`, which brings in the two
  // that were refused.
  checkAll()
  expect(unlockedAchievements.get()).toEqual(['da_ji_3', 'all_daji_today'])
})

test('counters that can’t be read are left as they are', () => {
  // 777 clicks would be enough for `click_mascot_777`, but nothing is reached while the tracker
  // can't be changed.
  useFakeStorage({ hidden_achievement_tracker: '{"version":2,', mascotStats: '{"totalClicks":777}' })
  expect([recordHistoryStats(3, 1), cast('吉吉吉')]).toEqual([false, []])
  expect(localStorage.getItem('hidden_achievement_tracker')).toBe('{"version":2,')
})

test('what an older version has counted goes on', () => {
  // One reading on top of 49 brings `divination_veteran`. `da_ji_3` is unlocked already, so the
  // third brings only `all_daji_today`. Fields of the wrong kind don't stop the counting, and the
  // unknown `note` survives.
  const old = { version: 1, divination: { total: 49, multiple_types: 'time' }, learning: null, unlocked_ids: ['da_ji_3'], note: 'kept' }
  useFakeStorage({ hidden_achievement_tracker: JSON.stringify(old) })
  expect(cast('吉吉吉')).toEqual(['1 divination_veteran', '3 all_daji_today'])
  expect(JSON.parse(localStorage.getItem('hidden_achievement_tracker')!)).toMatchObject({ version: 2, note: 'kept', divination: { total: 52, multiple_types: ['number'] } })
})

test('each deed counts for what it is', () => {
  // 4.9 stays just below a large critical meal, which starts at 5. After check-ins with rows of 5
  // and 1 the present row is 1 and the best still 5.
  const deeds = [recordFeed, () => recordFeed(true, 4.9), recordShare, recordMascotClick, () => recordSpend(280), () => recordSpend(20), () => recordCheckIn(5), () => recordCheckIn(1)]
  for (const deed of deeds) deed()
  const social = { feed_count: 2, feed_crit_count: 1, has_large_crit: false, share_count: 1, mascot_clicks: 1, total_spent: 300, total_days_active: 2, checkin_streak: 1, max_checkin_streak: 5 }
  expect(hiddenAchievementTracker.get().social).toMatchObject(social)
  recordFeed(true, 5)
  expect(hiddenAchievementTracker.get().social.has_large_crit).toBe(true)

  recordGuideRead('four_pillars')
  recordGuideRead('meihua_detail', true)
  recordStudyTime(60)
  recordStudyTime(30)
  expect(hiddenAchievementTracker.get().learning).toMatchObject({ guides_read: 2, read_guide_complete_times: 1, four_pillars: 1, meihua_detail: 1, total_time_seconds: 90 })
})
