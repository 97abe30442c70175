/*
 * Holds the lunar conversion against two yardsticks: the tyme4ts calendar, day by day and at
 * random instants, and fixed values for the moments where a pillar or date turns. The long loops
 * gather the days that differ and compare the list once at the end, so a failure shows them
 * together. Instants are milliseconds, and Beijing time is made by adding or taking off a fixed
 * eight hours. Later tests cover leap months, solar terms, dates without a lunar one and the
 * fallback.
 */
import { LunarYear, SolarDay, SolarTerm, SolarTime } from 'tyme4ts'
import { expect, test, vi } from 'vitest'
import { type LunarInfo, getYueLing, solarToLunar, solarToLunarSafe } from './lunarCalendar'
import { SOLAR_TERMS, solarTermOfDay, termStart } from './solarTerms'
import { DAY, MINUTE, dayNumber } from './timeZoneUtils'

const BEIJING = 8 * 60 * MINUTE
const LAST_DAY = dayNumber(2100, 12, 31)

const pillars = ({ ganZhiYear, ganZhiMonth, ganZhiDay, ganZhiHour }: LunarInfo) => [ganZhiYear, ganZhiMonth, ganZhiDay, ganZhiHour].join(' ')
/**
 * The offset in the text fixes the instant whatever zone the machine is in; `tz` then makes the
 * conversion read Shanghai's clock. The two agree for the dates of 2020 and 2024 used here.
 */
const inShanghai = (text: string) => solarToLunar(new Date(`${text}+08:00`), { tz: 'Asia/Shanghai' })

/** Repeatable numbers from 0 to 1. */
function randomNumbers(seed: number) {
  // The seed lives in the closure and moves on with each call. `>>> 0` wraps it to an unsigned
  // 32-bit number, so the quotient stays below 1: a seed of 0 would become 12345 and give about
  // 0.0000029.
  return () => {
    seed = (Math.imul(seed, 1_103_515_245) + 12_345) >>> 0
    return seed / 2 ** 32
  }
}

// ---------- Against another calendar ----------

test('every day of the 201 years has the lunar date of an independent calendar', () => {
  const differences: string[] = []
  // The first day of lunar 1900. The count runs on through the months without being set anew, so
  // one month of a wrong length would shift every date after it.
  let day = dayNumber(1900, 1, 31)
  for (let year = 1900; year <= 2100; year++) {
    for (const month of LunarYear.fromYear(year).getMonths()) {
      const [number, isLeap, length] = [month.getMonth(), month.isLeap(), month.getDayCount()]
      // Lunar 2100 reaches into 2101, past the supported range, so the last day cuts the loop
      // short.
      for (let date = 1; date <= length && day <= LAST_DAY; date++, day++) {
        // Noon keeps clear of 23:00, from which the conversion counts the next day.
        const noon = day * DAY + DAY / 2
        const lunar = solarToLunar(noon, { tz: 'UTC' })
        const same = lunar.year === year && lunar.month === number && lunar.day === date && lunar.isLeapMonth === isLeap
        if (!same) differences.push(new Date(noon).toISOString())
      }
    }
  }
  // Shows that the loops reached the last day; without it, an empty list could also come from too
  // few days.
  expect(day).toBe(LAST_DAY + 1)
  expect(differences).toEqual([])
})

test('every day of the 201 years has the pillars of an independent calendar', () => {
  const differences: string[] = []
  let solarDay = SolarDay.fromYmd(1900, 1, 31)
  for (let day = dayNumber(1900, 1, 31); day <= LAST_DAY; day++, solarDay = solarDay.next(1)) {
    const [year, month, date] = [solarDay.getYear(), solarDay.getMonth(), solarDay.getDay()]
    // Its pillars of year and month are those that a day ends with.
    const endOfDay = (day + 1) * DAY - MINUTE - BEIJING
    // Two inputs for two rules: the instant, 23:59 in Beijing, decides the pillars of year and
    // month, and the civil hour 12 keeps the day's pillar on this date. A civil hour of 23 would
    // give the next one.
    const lunar = solarToLunar(endOfDay, { civilDateTime: { year, month, day: date, hour: 12 } })
    const theirs = solarDay.getSixtyCycleDay()
    const same = lunar.ganZhiDay === theirs.getSixtyCycle().getName() && lunar.ganZhiMonth === theirs.getMonth().getName()
    if (!same || lunar.ganZhiYear !== theirs.getYear().getName()) differences.push(solarDay.toString())
  }
  // Terms that began one and five minutes after midnight; the almanacs of the time had them on the evening before.
  expect(differences).toEqual(['1917年12月7日', '1927年9月8日'])
})

test('random instants have the pillars of an independent calendar', () => {
  const random = randomNumbers(1900)
  const [from, to] = [Date.UTC(1900, 1, 1), Date.UTC(2100, 11, 31)]
  for (let i = 0; i < 1500; i++) {
    // Cut to whole seconds, since the other calendar is handed no fractions.
    const ms = from + Math.floor((random() * (to - from)) / 1000) * 1000
    // Shifted by eight hours, so that the UTC getters read Beijing's clock on any machine.
    const clock = new Date(ms + BEIJING)
    const [hour, minute, second] = [clock.getUTCHours(), clock.getUTCMinutes(), clock.getUTCSeconds()]
    const theirs = SolarTime.fromYmdHms(clock.getUTCFullYear(), clock.getUTCMonth() + 1, clock.getUTCDate(), hour, minute, second)
    // A fixed offset and not Asia/Shanghai, whose clock in 1900 was 8:05:43 ahead of UTC.
    const ours = solarToLunar(ms, { tz: 'UTC+8' })
    expect(pillars(ours), theirs.toString()).toBe(theirs.getSixtyCycleHour().getEightChar().toString())
  }
})

test('all solar terms begin within two minutes of an independent reckoning', () => {
  let widest = 0
  for (let year = 1900; year <= 2100; year++) {
    for (const [index, term] of SOLAR_TERMS.entries()) {
      // 小寒 has index 0 in SOLAR_TERMS but 1 in the library.
      const time = SolarTerm.fromIndex(year, index + 1).getJulianDay().getSolarTime()
      const minutes = time.getHour() * 60 + time.getMinute() + time.getSecond() / 60
      const theirs = dayNumber(time.getYear(), time.getMonth(), time.getDay()) * DAY + minutes * MINUTE - BEIJING
      // `termStart` gives NaN outside its table. Math.max would carry that NaN to the end, where
      // the comparison fails.
      widest = Math.max(widest, Math.abs(termStart(year, term) - theirs))
    }
  }
  expect(widest).toBeLessThan(2 * MINUTE)
})

// ---------- Turns of the day, the month and the year ----------

test.each([
  ['1900-02-04T05:52Z', '1950-02-04T09:21Z', '1984-02-04T15:19Z', '2000-02-04T12:40Z', '2017-02-03T15:34Z', '2021-02-03T14:59Z'],
  ['2024-02-04T08:27Z', '2025-02-03T14:10Z', '2026-02-03T20:02Z', '2050-02-03T15:44Z', '2100-02-03T19:00Z'],
])('spring begins in the minute of the almanac: %s …', (...starts) => {
  const reckoned = starts.map((start) => termStart(Number(start.slice(0, 4)), '立春'))
  expect(reckoned).toEqual(starts.map((start) => Date.parse(start)))
})

// The clock hour gives the double hour: 16 leads to floor(17 / 2) = 8, 申, and 22 to 11, 亥, while
// 23 and 0 both lead to 0, 子. That is why the last two rows share all four pillars.
test.each([
  ['a minute before the start of spring', '2024-02-04T16:26', '癸卯 乙丑 戊戌 庚申'],
  ['at the start of spring', '2024-02-04T16:27', '甲辰 丙寅 戊戌 庚申'],
  ['the last minute of a day', '2024-03-05T22:59', '甲辰 丁卯 戊辰 癸亥'],
  ['23:00, when the next day begins', '2024-03-05T23:00', '甲辰 丁卯 己巳 甲子'],
  ['midnight, within that double hour', '2024-03-06T00:59', '甲辰 丁卯 己巳 甲子'],
])('pillars %s', (_when, time, expected) => {
  expect(pillars(inShanghai(time))).toBe(expected)
})

test('the pillars of year and month turn at one moment everywhere, the date with the clock', () => {
  const spring = termStart(2024, '立春')
  // The instant is 08:27 UTC on 4 February: 21:27 that day in Auckland, but 22:27 on the 3rd in
  // Honolulu. Hence the day pillars are one apart.
  const [auckland, honolulu] = ['Pacific/Auckland', 'Pacific/Honolulu'].map((tz) => solarToLunar(spring, { tz }))
  expect(auckland).toMatchObject({ ganZhiYear: '甲辰', ganZhiMonth: '丙寅', ganZhiDay: '戊戌' })
  expect(honolulu).toMatchObject({ ganZhiYear: '甲辰', ganZhiMonth: '丙寅', ganZhiDay: '丁酉' })
  expect(getYueLing(spring - MINUTE)).toBe('丑')
  expect(getYueLing(spring)).toBe('寅')
})

// The year table codes 2020 as 07954, and its last digit makes month 4 come twice. The month's
// pillar ignores this: 1443 solar months after 立春 of 1900, it is 14 + 1443 = 1457, or 17 within
// the cycle of sixty, 辛巳.
test('a leap month repeats the number of its forerunner', () => {
  expect(inShanghai('2020-05-23T12:00')).toEqual({
    year: 2020,
    month: 4,
    day: 1,
    isLeapMonth: true,
    yearGan: '庚',
    yearZhi: '子',
    ganZhiYear: '庚子',
    monthGan: '辛',
    monthZhi: '巳',
    ganZhiMonth: '辛巳',
    dayGan: '丙',
    dayZhi: '寅',
    ganZhiDay: '丙寅',
    hourGan: '甲',
    hourZhi: '午',
    ganZhiHour: '甲午',
    monthName: '四月(闰)',
    dayName: '初一',
    shiChen: '午时',
    shengXiao: '鼠',
  })
})

test('a solar term belongs to the civil day in which it begins', () => {
  // Noon in Shanghai, about eleven hours before the term begins at 22:59. So the search must also
  // look at the term after the latest one. In Auckland the same term falls at 03:59 on the 4th.
  const noon = Date.parse('2021-02-03T04:00Z')
  expect(solarTermOfDay(noon, 'Asia/Shanghai')).toBe('立春')
  expect(solarTermOfDay(noon + DAY, 'Asia/Shanghai')).toBeNull()
  expect(solarTermOfDay(noon + DAY, 'Pacific/Auckland')).toBe('立春')
})

// ---------- What has no lunar date ----------

test.each([
  ['no date', new Date(NaN), {}, 'INVALID_DATE', '日期无效'],
  ['a day before the first lunar year', new Date('1900-01-30T12:00Z'), { tz: 'UTC' }, 'OUT_OF_RANGE', '日期早于基准日'],
  ['a year before 1900', new Date('1899-12-31T12:00Z'), { tz: 'UTC' }, 'OUT_OF_RANGE', '日期 1899年12月31日 超出支持范围 (1900-2100)'],
  ['the last hour of 2100', new Date('2100-12-31T23:00Z'), { tz: 'UTC' }, 'OUT_OF_RANGE', '日期 2101年1月1日 超出支持范围 (1900-2100)'],
  ['a year of two digits', new Date(0), { civilDateTime: { year: 50, month: 2, day: 3 } }, 'OUT_OF_RANGE', '日期 50年2月3日 超出支持范围 (1900-2100)'],
])('%s gives the calendar’s error', (_case, date, options, type, message) => {
  // At 23:00 the next day has begun, so the message for the last hour of 2100 names 2101年1月1日. The
  // year 50 must stay 50, though Date.UTC by itself reads it as 1950.
  expect(() => solarToLunar(date, options)).toThrow(expect.objectContaining({ name: 'LunarError', type, message, timestamp: expect.any(Number) }))
})

test('the safe conversion answers with a fallback and a warning', () => {
  const warn = vi.spyOn(console, 'warn').mockImplementation(() => {})
  // Built from local parts because the safe conversion reads the device's clock; it is noon on 10
  // February in whatever zone the test runs.
  const chosen = solarToLunarSafe(new Date(2024, 1, 10, 12))
  expect(chosen).toMatchObject({ year: 2024, monthName: '正月', dayName: '初一' })
  expect(warn).not.toHaveBeenCalled()
  // A caller's fallback comes back as the same object, without an error mark. The built-in one is
  // copied and marked.
  expect(solarToLunarSafe(new Date(NaN), chosen)).toBe(chosen)
  expect(solarToLunarSafe(new Date(NaN))).toMatchObject({ ganZhiDay: '甲子', ganZhiMonth: '丙寅', shengXiao: '鼠', error: '日期无效', isFallback: true })
  expect(warn).toHaveBeenCalledTimes(2)
  warn.mockRestore()
})
