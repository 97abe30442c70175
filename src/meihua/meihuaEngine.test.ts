/*
 * Checks the engine from request to finished cast. Numbers, a time, chance or chosen trigrams
 * yield two trigrams and the moving lines, and from these follow the middle and changed hexagrams
 * and the relation of body and function. Further cases cover calendar edges, refused input and
 * what happens when no usable time zone is known. The last test calls the figure functions
 * directly.
 */
import { expect, test, vi } from 'vitest'
import { BAGUA, type DivinationOptions, generateBianGua, generateYaoArray, judgeTiYong, performDivination } from './meihuaEngine'

const SHANGHAI = { mode: 'manual', tz: 'Asia/Shanghai' } as const
const NEW_YORK = { mode: 'manual', tz: 'America/New_York' } as const

/** The hexagrams and the verdict of a cast in a few words. */
function summary(method: string, request: DivinationOptions) {
  // Body comes before function in the joined pair, and several moving lines show as "2,5".
  const { benGua, huGua, bianGua, tiYong } = performDivination(method, request)
  return [benGua.name, huGua.name, bianGua.name, benGua.dongYao, tiYong.tiGua.name + tiYong.yongGua.name, tiYong.relationType].join(' ')
}

test.each([
  ['two numbers', 'number', { num1: 12, num2: 35 }, '雷火丰 泽风大过 泽火革 5 离震 用生体'],
  ['numbers without a remainder', 'number', { num1: 8, num2: 8 }, '坤为地 坤为地 雷地豫 4 坤坤 体用比和'],
  ['the largest numbers', 'report', { num1: 999, num2: 999 }, '艮为山 雷水解 地山谦 6 艮艮 体用比和'],
  ['numbers below zero and with fractions', 'number', { num1: -12, num2: 35.7 }, '雷火丰 泽风大过 泽火革 5 离震 用生体'],
  ['a chosen time', 'selectTime', { date: '2024-04-23', time: '12:00', timeZone: SHANGHAI }, '山水蒙 地雷复 地水师 6 坎艮 用克体'],
  ['chosen trigrams, both moving', 'custom', { shangGua: 1, xiaGua: 8, dongYao: [2, 5] }, '天地否 风山渐 火水未济 2,5 坤乾 体生用'],
  ['a line that moves twice', 'custom', { shangGua: 1, xiaGua: 8, dongYao: [3, 3] }, '天地否 风山渐 天地否 3,3 乾坤 用生体'],
  ['choices out of range', 'custom', { shangGua: 9, xiaGua: 0, dongYao: [7] }, '地天泰 雷泽归妹 山天大畜 6 乾坤 用生体'],
  ['no line chosen', 'custom', { shangGua: 1, xiaGua: 1, dongYao: [] }, '乾为天 乾为天 天风姤 1 乾乾 体用比和'],
])('casts from %s', (_, method, request, expected) => {
  expect(summary(method, request)).toBe(expected)
})

test('a cast is a plain record of all it was made from', () => {
  const cast = performDivination('selectTime', { date: '2024-04-23', time: '12:00', timeZone: SHANGHAI, now: 1_700_000_000_000 })
  expect(cast).toMatchObject({
    id: 'div_1700000000000',
    method: 'selectTime',
    params: { year: 5, month: 3, day: 15, hour: 7 },
    timestamp: 1_700_000_000_000,
    timeInfo: {
      ...{ year: 2024, month: 4, day: 23, hour: 12, minute: 0, second: 0 },
      ...{ lunarYear: 2024, lunarMonth: '三月', lunarDay: '十五', shiChen: '午时' },
      ...{ ganZhiYear: '甲辰', ganZhiMonth: '戊辰', ganZhiDay: '丁巳', ganZhiHour: '丙午' },
      timeBase: { tz: 'Asia/Shanghai', tzSource: 'manual', lunarMonth: 3, lunarDay: 15, absoluteUTC: Date.UTC(2024, 3, 23, 4) },
    },
    benGua: { index: 47, yaoArray: [0, 1, 0, 0, 0, 1] },
    huGua: { index: 32, yaoArray: [1, 0, 0, 0, 0, 0], shangHuGua: BAGUA[8], xiaHuGua: BAGUA[4] },
    bianGua: { index: 48 },
    tiYong: { relationType: '用克体' },
  })
  // Cloning throws on a function, so none may hide in a cast.
  expect(structuredClone(cast)).toEqual(cast)
})

test('a random cast draws upper trigram, lower trigram and line', () => {
  // The order of the draws matters: 0 gives trigram 1, 0.999 gives 8, and 0.5 of six lines gives
  // 4. Drawing the lower trigram first would turn the hexagram over.
  const draws = [0, 0.999, 0.5]
  const cast = performDivination('random', { random: () => draws.shift()! })
  expect(cast.params).toEqual({ shangNum: 1, xiaNum: 8, dongYao: 4 })
  expect(cast.benGua).toMatchObject({ name: '天地否', dongYao: [4] })
})

test.each(['time', 'selectTime', 'constructor', ''])('the method "%s" without a time casts by the present one', (method) => {
  const now = Date.UTC(2024, 3, 23, 4)
  const cast = performDivination(method, { now, timeZone: SHANGHAI })
  // An unknown method casts by the time but keeps its name in the record. 04:00 UTC is noon in
  // Shanghai, hence the same four numbers as for the chosen time above.
  expect(cast).toMatchObject({ method, params: { year: 5, month: 3, day: 15, hour: 7 }, timeInfo: { timeBase: { absoluteUTC: now } } })
})

// The year's number changes at 立春, while month, day and lunarYear follow the lunar calendar, so
// the two can disagree around new year. A leap month keeps the number of the month it repeats.
// From 23:00 the hour is 1 and the day already the next, here 16 instead of 15. The skipped 02:30
// lands in the third double hour, which begins at 03:00.
test.each([
  ['after 立春, before the lunar new year', '2024-02-05', '12:00', SHANGHAI, [5, 12, 26, 7], 2023],
  ['after the lunar new year, before 立春', '2025-01-30', '12:00', SHANGHAI, [5, 1, 2, 7], 2025],
  ['in a leap month', '2023-04-01', '12:00', SHANGHAI, [4, 2, 11, 7], 2023],
  ['in the last hour of the day', '2024-04-23', '23:30', SHANGHAI, [5, 3, 16, 1], 2024],
  ['in an hour that summer time skips', '2024-03-10', '02:30', NEW_YORK, [5, 2, 1, 3], 2024],
])('counts year, month, day and hour %s', (_, date, time, timeZone, numbers, lunarYear) => {
  const cast = performDivination('selectTime', { date, time, timeZone })
  // Relies on params listing year, month, day and hour in this order.
  expect(Object.values(cast.params)).toEqual(numbers)
  expect(cast.timeInfo.lunarYear).toBe(lunarYear)
})

test.each([
  ['number', { num1: 0, num2: 5 }, '数字排盘：请选择1~999之间的数字'],
  ['number', { num1: 5, num2: 1000 }, '数字排盘：请选择1~999之间的数字'],
  ['report', { num1: NaN, num2: 5 }, '报数排盘：请选择1~999之间的数字'],
  ['selectTime', { date: '1899-12-31', time: '10:00' }, '日期'],
  ['selectTime', { date: 'soon', time: '10:00' }, '日期无效'],
  ['time', { date: new Date(NaN) }, '日期无效'],
])('%s refuses %o', (method, request, message) => {
  // A text given to toThrow needs only to be contained in the message, so the bare 日期 leaves the
  // rest of it open.
  expect(() => performDivination(method, request)).toThrow(message)
})

test('a zone that is none leaves the cast to the device', () => {
  // Asked of the machine itself, so that the test holds wherever it runs. The instant 0 must count
  // as a given time, not as a missing one.
  const device = Intl.DateTimeFormat().resolvedOptions().timeZone
  const { timeBase } = performDivination('time', { now: 0, timeZone: { mode: 'manual', tz: 'Nowhere/Land' } }).timeInfo
  expect(timeBase).toMatchObject({ tz: device, tzSource: 'auto', absoluteUTC: 0 })
})

test('a device that names no zone casts by its own clock', () => {
  const options = vi.spyOn(Intl.DateTimeFormat.prototype, 'resolvedOptions').mockReturnValue({} as Intl.ResolvedDateTimeFormatOptions)
  // The clock is set to another year to show that the numbers come from the chosen date. The
  // expected instant is built from local time, as the engine has no zone name to go by.
  vi.useFakeTimers({ now: new Date(2030, 0, 1) })
  const { params, timeInfo } = performDivination('selectTime', { date: '2024-04-23', time: '12:00' })
  expect(Object.values(params)).toEqual([5, 3, 15, 7])
  expect(timeInfo).toMatchObject({ day: 23, hour: 12, timeBase: { tz: null, tzSource: 'offset-only', absoluteUTC: +new Date(2024, 3, 23, 12) } })
  vi.useRealTimers()
  options.mockRestore()
})

test('without a list of moving lines the first one moves; with an empty one none does', () => {
  const lines = generateYaoArray(1, 8)
  expect(generateBianGua(lines, undefined).yaoArray).toEqual([1, 0, 0, 1, 1, 1])
  expect(generateBianGua(lines, []).yaoArray).toEqual(lines)
  expect(judgeTiYong(BAGUA[1]!, BAGUA[8]!, undefined).tiGua.name).toBe('乾')
  expect(judgeTiYong(BAGUA[1]!, BAGUA[8]!, []).tiGua.name).toBe('坤')
})
