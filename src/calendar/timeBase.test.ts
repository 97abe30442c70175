/*
 * Checks which zone names are accepted, how civil times and instants turn into each other where
 * clocks change, and which zone or offset a time base ends up with. Further tests add lunar fields
 * to a time base and search and name the zones of the list. What depends on the device is either
 * read from it for the expected value or replaced by a spy, which the test takes away again at its
 * end.
 */
import { expect, test, vi } from 'vitest'
import { solarToLunar } from './lunarCalendar'
import {
  attachLunarFields,
  civilPartsInZone,
  formatUtcOffset,
  getDeviceTimeZone,
  isDstInEffect,
  isTimeZoneAvailable,
  localCivilOf,
  normalizeTime,
  offsetAt,
  resolveTimeZone,
} from './timeBase'
import { TIME_ZONE_CANDIDATES, zoneDisplayName } from './timeZoneCandidates'
import { DAY, civilToAbsolute, isValidTimeZone } from './timeZoneUtils'

/**
 * Splits at whatever is not a digit, so a text without seconds gives five numbers and the second
 * becomes 0.
 */
const civilOf = (text: string) => {
  const [year, month, day, hour, minute, second = 0] = text.split(/\D/).map(Number) as [number, number, number, number, number, number?]
  return { year, month, day, hour, minute, second }
}

// An offset needs its sign: '+8' passes, '8' and 'UTC8' don't. Hours go up to 14 and minutes to
// 59, and a value that isn't a string is refused, not thrown at.
test.each([
  [true, ['UTC', 'GMT', 'UTC+8', '+8', '-3', 'UTC-03:30', '+0530', '+14:59', 'Asia/Shanghai', 'America/Argentina/Buenos_Aires']],
  [false, ['', 'UTC+15', '+8:60', 'UTC8', '8', 'Mars/Olympus', null, undefined, 8]],
])('zones known: %s', (valid, zones) => {
  for (const zone of zones) expect(isValidTimeZone(zone), String(zone)).toBe(valid)
})

/** Zone, civil time, its instant, and the civil time that the zone's clock shows then, when it is another. */
test.each<[string, string, string, string?]>([
  ['Asia/Shanghai', '2024-02-04 16:27:30', '2024-02-04T08:27:30Z'],
  ['Asia/Shanghai', '1900-02-01 00:00:00', '1900-01-31T15:54:17Z'],
  ['Asia/Riyadh', '1940-06-01 12:00:08', '1940-06-01T08:53:16Z'],
  ['Asia/Kolkata', '2024-01-01 00:00', '2023-12-31T18:30:00Z'],
  ['UTC-03:30', '2024-01-01 00:00', '2024-01-01T03:30:00Z'],
  // The clock is put forward: the time never shows.
  ['America/New_York', '2024-03-10 02:30', '2024-03-10T07:30:00Z', '2024-03-10 03:30:00'],
  ['Australia/Sydney', '2024-10-06 02:30', '2024-10-05T16:30:00Z', '2024-10-06 03:30:00'],
  ['America/New_York', '2024-03-10 01:59', '2024-03-10T06:59:00Z'],
  ['America/New_York', '2024-03-10 03:00', '2024-03-10T07:00:00Z'],
  // It is put back: the time shows twice.
  ['America/New_York', '2024-11-03 01:30', '2024-11-03T05:30:00Z'],
  ['Australia/Sydney', '2024-04-07 02:30', '2024-04-06T16:30:00Z'],
  // A whole day is left out.
  ['Pacific/Apia', '2011-12-30 12:00', '2011-12-30T22:00:00Z', '2011-12-31 12:00:00'],
])('%s %s', (tz, text, instant, shown) => {
  // There and back: the civil time gives the instant, and the instant gives what the clock shows.
  // In a gap the offset from before the change counts: 02:30 in New York at UTC-5 is 07:30Z, which
  // shows as 03:30. Of two showings, New York's row expects the earlier, at UTC-4, and Sydney's
  // the later, at UTC+10. The rows of 1900 and 1940 need offsets with seconds, such as 3:06:52 for
  // Riyadh.
  const base = normalizeTime({ tz, source: 'manual', civil: civilOf(text) })
  expect(new Date(base.absoluteUTC)).toEqual(new Date(instant))
  expect(base.localCivil).toEqual(civilOf(shown ?? text))
  expect(civilToAbsolute(civilOf(text), tz)).toBe(base.absoluteUTC)
})

test('a civil time or an instant that makes no sense has no answer', () => {
  // `normalizeTime` leans on this null: it then takes the instant instead of the civil time.
  expect(civilToAbsolute(null, 'Asia/Shanghai')).toBeNull()
  expect(civilToAbsolute(civilOf('2024-01-01 00:00'), 'Mars/Olympus')).toBeNull()
  expect(civilPartsInZone(0, 'Mars/Olympus')).toBeNull()
  // 'UTC+8' counts as a valid zone above, yet this function has no answer for it, just as for an
  // unknown name.
  expect(civilPartsInZone(0, 'UTC+8')).toBeNull()
  expect(civilPartsInZone(NaN, 'Asia/Shanghai')).toBeNull()
  expect(offsetAt(0, 'Mars/Olympus')).toBeNull()
})

test('offsets and summer time follow the date', () => {
  const [january, july] = [Date.UTC(2024, 0, 15), Date.UTC(2024, 6, 15)]
  // Each pair is January, then July, so Sydney has its summer time in the first place. A fixed
  // offset has none.
  const summers = ['Europe/Berlin', 'Australia/Sydney', 'Asia/Tokyo', 'UTC+2'].map((tz) => [isDstInEffect(january, tz), isDstInEffect(july, tz)])
  expect(summers).toEqual([[false, true], [true, false], [false, false], [false, false]])
  // `toEqual` tells 0 from -0, so '-00:00' has to give a plain 0.
  expect([offsetAt(july, 'Europe/Berlin'), offsetAt(january, 'America/St_Johns'), offsetAt(january, '-00:00')]).toEqual([120, -210, 0])
  expect([480, -300, 0, -210, NaN, undefined].map(formatUtcOffset)).toEqual([
    ...['UTC+08:00', 'UTC-05:00', 'UTC+00:00'],
    ...['UTC-03:30', 'UTC+00:00', 'UTC+00:00'],
  ])
})

test('the chosen zone goes before the device’s, a wrong one doesn’t', () => {
  // Read from the machine, not written down, so the expected value fits wherever the test runs.
  const device = { tz: getDeviceTimeZone(), source: 'auto' }
  expect(isTimeZoneAvailable()).toBe(true)
  expect(resolveTimeZone({ timeZone: { mode: 'manual', tz: 'Asia/Tokyo' } })).toEqual({ tz: 'Asia/Tokyo', source: 'manual' })
  expect(resolveTimeZone({ timeZone: { mode: 'manual', tz: 'Mars/Olympus' } })).toEqual(device)
  expect(resolveTimeZone({ timeZone: { mode: 'auto', tz: 'Asia/Tokyo' } })).toEqual(device)
  expect(resolveTimeZone()).toEqual(device)
})

test('a device in India is where the list of zones has it, though browsers say Calcutta', () => {
  // Until the return value is set, the spy passes calls on to the real clock, so the argument
  // still reads the present time. After that the time stands still, one day ahead.
  vi.spyOn(Date, 'now').mockReturnValue(Date.now() + DAY)
  // The list is searched by exact name. Under the old name the zone would miss its entry and be
  // shown as plain "Calcutta".
  vi.spyOn(Intl.DateTimeFormat.prototype, 'resolvedOptions').mockReturnValue({ timeZone: 'Asia/Calcutta' } as Intl.ResolvedDateTimeFormatOptions)
  expect(getDeviceTimeZone()).toBe('Asia/Kolkata')
  // Both spies sit on globals and would otherwise reach into the tests that follow.
  vi.restoreAllMocks()
})

test('without a zone the offset alone tells the time', () => {
  const base = { tzSource: 'offset-only', tz: null, utcOffsetMinutes: 330, dstInEffect: false }
  const [civil, absoluteUTC] = [civilOf('2024-01-01 05:30'), Date.UTC(2024, 0, 1)]
  // The unknown zone is dropped along with its source. 05:30 less 330 minutes is midnight UTC, the
  // same instant that the next line starts from.
  expect(normalizeTime({ tz: 'Mars/Olympus', source: 'auto', civil, utcOffsetMinutes: 330 })).toEqual({ ...base, localCivil: civil, absoluteUTC })
  expect(normalizeTime({ now: absoluteUTC, utcOffsetMinutes: 330 })).toEqual({ ...base, localCivil: civil, absoluteUTC })
  const now = new Date()
  expect(normalizeTime({ now }).localCivil).toEqual(localCivilOf(now))
  // The instant 0 is a real one and must not be taken for a missing `now`. A source left out
  // counts as manual.
  expect(normalizeTime({ tz: 'Asia/Tokyo', now: 0 })).toMatchObject({ tzSource: 'manual', utcOffsetMinutes: 540, absoluteUTC: 0 })
})

test('a time base takes the lunar date along', () => {
  const base = normalizeTime({ tz: 'Asia/Shanghai', source: 'auto', now: Date.UTC(2024, 1, 10, 4) })
  // 04:00 UTC is noon in Shanghai, hence 午时 and 庚午.
  const lunar = solarToLunar(base.absoluteUTC, { civilDateTime: base.localCivil })
  expect(attachLunarFields(base, lunar)).toEqual({
    ...base,
    ...{ lunarYear: 2024, lunarMonth: 1, isLeapMonth: false, lunarDay: 1, shiChen: '午时' },
    ...{ ganZhiYear: '甲辰', ganZhiMonth: '丙寅', ganZhiDay: '甲辰', ganZhiHour: '庚午' },
  })
  expect(attachLunarFields(base, null)).toEqual(base)
  expect(attachLunarFields(null, lunar)).toBeNull()
})

test('all zones to choose from are known, and a search finds them by country', () => {
  expect(TIME_ZONE_CANDIDATES).toHaveLength(48)
  expect(TIME_ZONE_CANDIDATES.filter(({ tz }) => !isValidTimeZone(tz))).toEqual([])
  // Names are put in lower case but the search text isn't, so it has to come in lower case.
  const found = (text: string) => TIME_ZONE_CANDIDATES.filter((zone) => Object.values(zone).some((name) => name.toLowerCase().includes(text)))
  expect(found('china').map(({ tz }) => tz)).toEqual(['Asia/Shanghai', 'Asia/Hong_Kong', 'Asia/Taipei'])
  expect(found('中国')).toEqual(found('china'))
  // Six zones in the USA and Asia/Jerusalem, whose name happens to contain "usa". The twelve for
  // "america" match through their `tz`, which includes Canada and Latin America.
  expect(found('usa').map(({ tz }) => tz)).toHaveLength(7)
  expect(found('america')).toHaveLength(12)
})

// Locales other than Chinese get the English name, Japanese too. San Juan isn't in the list and
// shows the last part of its `tz`.
test.each([
  ['Asia/Tokyo', 'zh-CN', '日本 东京'],
  ['Asia/Tokyo', 'ja-JP', 'Tokyo, Japan'],
  ['America/Argentina/San_Juan', 'zh-CN', 'San Juan'],
  [null, 'en-US', ''],
])('the name of %s in %s', (tz, locale, name) => {
  expect(zoneDisplayName(tz, locale)).toBe(name)
})

test('where neither a zone nor an offset is known, the clock of the device counts', () => {
  // getTimezoneOffset counts minutes west of UTC, so -480 is eight hours east, and instant 0 shows
  // as 8 o'clock.
  vi.spyOn(Date.prototype, 'getTimezoneOffset').mockReturnValue(-480)
  expect(normalizeTime({ now: 0 })).toMatchObject({ utcOffsetMinutes: 480, localCivil: { hour: 8 } })
  vi.restoreAllMocks()
})
