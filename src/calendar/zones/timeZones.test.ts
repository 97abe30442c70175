/*
 * Checks the zone list, the search, the names and the previews against the real zone data of the
 * platform. The time base is mocked as a spy, so its functions go on working and only the device's
 * zone is replaced, where a test depends on it.
 */
import { afterEach, expect, test, vi } from 'vitest'
import * as timeBase from '../timeBase'
import { listTimeZones, previewTimeZone, searchTimeZones, timeZoneName, zoneClock } from './timeZones'

vi.mock('../timeBase', { spy: true })
afterEach(() => void vi.resetAllMocks())

const JANUARY = Date.UTC(2026, 0, 15)
const JULY = Date.UTC(2026, 6, 15)
const device = (tz: string | null) => vi.mocked(timeBase.getDeviceTimeZone).mockReturnValue(tz)

// The search takes any part of the text, so "usa" also finds "Jerusalem". Results keep the order
// of the list.
test.each([
  ['China', ['Asia/Shanghai', 'Asia/Hong_Kong', 'Asia/Taipei']],
  ['中国', ['Asia/Shanghai', 'Asia/Hong_Kong', 'Asia/Taipei']],
  ['  Tokyo ', ['Asia/Tokyo']],
  ['usa', ['Asia/Jerusalem', 'America/New_York', 'America/Chicago', 'America/Denver', 'America/Los_Angeles', 'America/Phoenix', 'America/Anchorage']],
  ['nowhere', []],
])('a search for "%s" finds its zones', (keyword, zones) => {
  // A zone of the list adds nothing to it, so the results don't depend on the machine that runs
  // the test.
  device('Asia/Shanghai')
  expect(searchTimeZones(listTimeZones(''), keyword)).toEqual(zones)
})

// Summer time is an offset above the lower one of January and July. Sydney in January has 660
// minutes against 600 in July, so it counts; Kolkata has 330 in both.
test.each([
  ['America/New_York', JULY, 'UTC-04:00', true],
  ['America/New_York', JANUARY, 'UTC-05:00', false],
  ['Australia/Sydney', JANUARY, 'UTC+11:00', true],
  ['Asia/Kolkata', JULY, 'UTC+05:30', false],
  ['Mars/Olympus', JULY, null, false],
])('%s has its offset and its summer time', (tz, now, offset, dst) => {
  expect(zoneClock(tz, now)).toEqual({ offset, dst })
})

test('the list ends with the stored zone and that of the device, where it lacks them', () => {
  device('Europe/Warsaw')
  // The list itself has 48 zones. What it lacks comes after them, the stored zone first.
  expect(listTimeZones('Mars/Olympus').slice(48)).toEqual(['Mars/Olympus', 'Europe/Warsaw'])
  device('Asia/Tokyo')
  expect(listTimeZones('Asia/Seoul')).toHaveLength(48)
})

test('a zone is named in Chinese or in English, and outside the list by its id', () => {
  expect(timeZoneName('Asia/Tokyo', 'zh-CN')).toBe('日本 东京')
  expect(timeZoneName('Asia/Tokyo', 'ko-KR')).toBe('Tokyo, Japan')
  expect(timeZoneName('Europe/Warsaw', 'zh-CN')).toBe('Europe/Warsaw')
})

test('the preview shows the clock of the zone, without one that of the device', () => {
  // Midnight in UTC is 8:00 in Shanghai.
  expect(previewTimeZone('Asia/Shanghai', JANUARY)).toMatchObject({ civil: { year: 2026, month: 1, day: 15, hour: 8, minute: 0 }, offset: 'UTC+08:00', dst: false })
  expect(previewTimeZone('Mars/Olympus', JANUARY)).toEqual(previewTimeZone(null, JANUARY))
})
