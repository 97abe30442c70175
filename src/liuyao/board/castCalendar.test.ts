/*
 * Pins down how a moment becomes the calendar of a cast: which day it belongs to, its pillars, and
 * the Gregorian year behind a year pillar. Moments carry their own offset and the zone is passed
 * in, so the results don't hang on the clock or zone of the machine.
 */
import { describe, expect, test } from 'vitest'
import type { LunarInfo } from '@/calendar/lunarCalendar'
import { calendarFromLunarInfo, calendarFromNow, timeCastInputFromNow, yearOfGanZhi } from './castCalendar'

const shanghai = { tz: 'Asia/Shanghai' }

describe('a cast belongs to a day', () => {
  test.each([
    // From 23:00 the day is the next one, over the end of the year as well.
    ['2025-12-31T23:30+08:00', { year: 2026, month: 1, day: 1 }, '2026-01-01T12:00+08:00', 0],
    ['2025-12-31T22:59+08:00', { year: 2025, month: 12, day: 31 }, '2025-12-31T12:00+08:00', 11],
    ['2026-03-05T00:30+08:00', { year: 2026, month: 3, day: 5 }, '2026-03-05T12:00+08:00', 0],
  ])('%s', (moment, castCivil, noon, hourOrdinal) => {
    // The day and its noon are handed out twice, beside calendarInfo and within it, and both must
    // agree.
    const { calendarInfo, ...cast } = calendarFromNow(new Date(moment), shanghai)
    expect(cast).toMatchObject({ castCivil, castTs: Date.parse(noon), tz: 'Asia/Shanghai' })
    expect(calendarInfo).toMatchObject({ castCivil, castTs: Date.parse(noon), tz: 'Asia/Shanghai' })
    // Two hours share an ordinal and 23:00 wraps to 0: hour 23 gives 24 / 2 = 12, then 0, while
    // hour 22 gives 11.
    expect(timeCastInputFromNow(new Date(moment), shanghai).hourOrdinal).toBe(hourOrdinal)
  })

  test('with its pillars', () => {
    // 甲辰年 丙寅月 甲辰日: the first day of the lunar year 2024.
    expect(calendarFromNow(new Date('2024-02-10T12:00+08:00'), shanghai).calendarInfo).toMatchObject({
      dayGanIdx: 0,
      dayZhiIdx: 4,
      monthZhi: '寅',
      hourZhi: '午',
      yearGanIdx: 0,
      yearZhiIdx: 4,
      year: 2024,
    })
    // In January the pillar of the old year still holds.
    expect(calendarFromNow(new Date('2024-01-10T12:00+08:00'), shanghai).calendarInfo).toMatchObject({ yearZhiIdx: 3, year: 2023 })
    expect(timeCastInputFromNow(new Date('2024-02-10T12:00+08:00'), shanghai)).toEqual({
      yearZhi: '辰',
      lunarMonth: 1,
      lunarDay: 1,
      hourOrdinal: 6,
    })
  })

  test('or fails when the calendar has none', () => {
    // A board can't do without the day pillar, so its absence throws, whereas other pillars may be
    // null.
    expect(() => calendarFromLunarInfo({} as LunarInfo)).toThrow('calendarFromLunarInfo: lunarInfo 缺少合法的 dayGan / dayZhi')
    expect(() => calendarFromNow(new Date('2101-06-01T12:00Z'), shanghai)).toThrow('超出支持范围')
  })

  // Stem 0 with branch 4 is place 40 in the cycle, and 1984 + 40 is 2024. From 2022 the search
  // reaches only 2023. Stem 0 never meets branch 1, as their parities differ.
  test.each([
    [0, 4, 2023, 2024],
    [0, 4, 2025, 2024],
    [0, 4, 2022, null],
    [0, 1, 2024, null],
    [-1, 4, 2024, null],
  ])('the year with stem %i and branch %i around %i is %s', (gan, zhi, around, year) => {
    expect(yearOfGanZhi(gan, zhi, around)).toBe(year)
  })
})
