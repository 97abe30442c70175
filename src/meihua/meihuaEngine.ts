import { DI_ZHI, type Zhi } from '@/calendar/ganzhi'
import { solarToLunar } from '@/calendar/lunarCalendar'
import {
  attachLunarFields,
  type CivilDateTime,
  localCivilOf,
  normalizeTime,
  type ResolvedTimeZone,
  resolveTimeZone,
  type TimeBase,
  type TimeZoneSetting,
} from '@/calendar/timeBase'
import type { Chance } from '@/chance/draws'
import { entryOf } from '@/core/storage'
import {
  generateBianGua,
  generateHuGua,
  generateYaoArray,
  get64Gua,
  judgeTiYong,
  type MainHexagram,
  type MeihuaHexagram,
  type MutualHexagram,
  type TiYong,
} from './meihuaFigures'

export * from './meihuaFigures'

/** When a cast was made. `lunarMonth` and `lunarDay` are names here, numbers in `timeBase`. */
export interface MeihuaTimeInfo extends CivilDateTime {
  timeBase: TimeBase
  lunarYear: number
  lunarMonth: string
  lunarDay: string
  shiChen: string
  ganZhiYear: string
  ganZhiMonth: string
  ganZhiDay: string
  ganZhiHour: string
}

/** A finished cast, as plain data. */
export interface DivinationResult {
  id: string
  method: string
  params: Readonly<Record<string, number | readonly number[]>>
  timeInfo: MeihuaTimeInfo
  benGua: MainHexagram
  huGua: MutualHexagram
  bianGua: MeihuaHexagram
  tiYong: TiYong
  timestamp: number
}

/** Each method reads its own: see `CASTS`. */
export interface DivinationOptions extends Chance {
  timeZone?: TimeZoneSetting
  /** An instant for "time", a text "YYYY-MM-DD" for "selectTime". */
  date?: Date | number | string
  time?: string
  num1?: number
  num2?: number
  shangGua?: number
  xiaGua?: number
  dongYao?: readonly number[]
}

// ---------- Time ----------

/** A civil time is read in the zone of the cast and goes before the instant. */
interface Moment {
  instant: Date | number | string
  civil?: CivilDateTime
}

/** The moment that a request names, else the present one. */
function momentOf(method: string, { date, time }: DivinationOptions, now: number): Moment {
  if (method === 'time') return { instant: date ?? now }
  if (method !== 'selectTime' || !date || !time) return { instant: now }
  const [year = NaN, month = NaN, day = NaN] = String(date).split('-').map(Number)
  const [hour = NaN, minute = NaN] = time.split(':').map(Number)
  // No date at all is for the calendar to refuse: it must not become a cast of the present time.
  if (Number.isNaN(year + month + day + hour + minute)) return { instant: NaN }
  return { instant: now, civil: { year, month, day, hour, minute, second: 0 } }
}

/** Without a zone the device's own clock is all there is. */
function deviceTimeBase(instant: Date, source: ResolvedTimeZone['source'], civil?: CivilDateTime): TimeBase {
  const moment = civil ? new Date(civil.year, civil.month - 1, civil.day, civil.hour, civil.minute, civil.second) : instant
  const base = normalizeTime({ tz: null, source, now: moment, utcOffsetMinutes: -moment.getTimezoneOffset() })
  return { ...base, localCivil: localCivilOf(moment) }
}

/** 子 is 1, 亥 is 12. */
const branchNumber = (branch: Zhi) => DI_ZHI.indexOf(branch) + 1

/** A moment in both calendars, with the four numbers that a cast by time counts. Throws the calendar's error for a moment that it doesn't know. */
function timeOfCast({ instant, civil }: Moment, { tz, source }: ResolvedTimeZone) {
  const now = new Date(instant)
  const timeBase = tz ? normalizeTime({ tz, source, civil, now }) : deviceTimeBase(now, source, civil)
  const lunar = solarToLunar(civil ? timeBase.absoluteUTC : now, { tz, civilDateTime: timeBase.localCivil })
  const { shiChen, ganZhiYear, ganZhiMonth, ganZhiDay, ganZhiHour } = lunar
  const timeInfo: MeihuaTimeInfo = {
    ...timeBase.localCivil,
    timeBase: attachLunarFields(timeBase, lunar),
    lunarYear: lunar.year,
    lunarMonth: lunar.monthName,
    lunarDay: lunar.dayName,
    shiChen,
    ganZhiYear,
    ganZhiMonth,
    ganZhiDay,
    ganZhiHour,
  }
  return { timeInfo, numbers: { year: branchNumber(lunar.yearZhi), month: lunar.month, day: lunar.day, hour: branchNumber(lunar.hourZhi) } }
}

// ---------- Ways to cast ----------

type TimeNumbers = ReturnType<typeof timeOfCast>['numbers']

/** The numbers of the trigrams, the lines that move, and what they were made from. */
interface MeihuaCast extends Pick<DivinationResult, 'params'> {
  upper: number
  lower: number
  dongYao: number[]
}

/** The remainder, with 0 read as the divisor: 1 to 8 for a trigram, 1 to 6 for a line. */
const countOff = (number: number, divisor: 6 | 8) => number % divisor || divisor

function timeDivination(_: DivinationOptions, numbers: TimeNumbers): MeihuaCast {
  const date = numbers.year + numbers.month + numbers.day
  const total = date + numbers.hour
  return { upper: countOff(date, 8), lower: countOff(total, 8), dongYao: [countOff(total, 6)], params: numbers }
}

/** Of numbers that the user gives. */
export const NUMBER_RANGE = { min: 1, max: 999 }

function wholeNumber(value: number | undefined, cast: string) {
  const number = Math.abs(Math.floor(value ?? NaN))
  const { min, max } = NUMBER_RANGE
  if (number >= min && number <= max) return number
  throw new Error(`${cast}：请选择${min}~${max}之间的数字`)
}

/** Each number counts off a trigram, both together the line. */
function castNumbers(request: DivinationOptions, cast: string) {
  const [num1, num2] = [wholeNumber(request.num1, cast), wholeNumber(request.num2, cast)]
  return { upper: countOff(num1, 8), lower: countOff(num2, 8), dongYao: [countOff(num1 + num2, 6)], params: { num1, num2 } }
}

function reportDivination(request: DivinationOptions): MeihuaCast {
  const cast = castNumbers(request, '报数排盘')
  return { ...cast, params: { ...cast.params, shangNum: cast.upper, xiaNum: cast.lower } }
}

function randomDivination({ random = Math.random }: DivinationOptions): MeihuaCast {
  const draw = (count: number) => Math.floor(count * random()) + 1
  const [upper, lower, line] = [draw(8), draw(8), draw(6)]
  return { upper, lower, dongYao: [line], params: { shangNum: upper, xiaNum: lower, dongYao: line } }
}

/** A chosen number as it comes from a picker or a link: 1 when there is none, and never past the last. */
function chosen(value: unknown, last: number) {
  return Math.min(last, Math.max(1, Number.parseInt(String(value), 10) || 1))
}

function customDivination(request: DivinationOptions): MeihuaCast {
  const [upper, lower] = [chosen(request.shangGua, 8), chosen(request.xiaGua, 8)]
  const dongYao = Array.isArray(request.dongYao) && request.dongYao.length ? request.dongYao.map((line) => chosen(line, 6)) : [1]
  return { upper, lower, dongYao, params: { shangNum: upper, xiaNum: lower, dongYao } }
}

/** Any other word casts by the time. */
const CASTS: Readonly<Record<string, (request: DivinationOptions, numbers: TimeNumbers) => MeihuaCast>> = {
  number: (request) => castNumbers(request, '数字排盘'),
  report: reportDivination,
  random: randomDivination,
  custom: customDivination,
}

/** Casts a hexagram. Throws for numbers outside 1 to 999 and for a date that the calendar doesn't know. */
export function performDivination(method: string, request: DivinationOptions = {}): DivinationResult {
  const { now = Date.now(), timeZone } = request
  const { timeInfo, numbers } = timeOfCast(momentOf(method, request, now), resolveTimeZone({ timeZone }))
  const { upper, lower, dongYao, params } = (entryOf(CASTS, method) ?? timeDivination)(request, numbers)

  const main = get64Gua(upper, lower)
  const lines = generateYaoArray(upper, lower)
  const mutual = generateHuGua(lines)
  const changed = generateBianGua(lines, dongYao)
  return {
    id: `div_${now}`,
    method,
    params,
    timeInfo,
    benGua: { ...main, yaoArray: lines, dongYao },
    huGua: {
      ...get64Gua(mutual.shangGua.number, mutual.xiaGua.number),
      yaoArray: mutual.yaoArray,
      shangHuGua: mutual.shangGua,
      xiaHuGua: mutual.xiaGua,
    },
    bianGua: { ...get64Gua(changed.shangGua.number, changed.xiaGua.number), yaoArray: changed.yaoArray },
    tiYong: judgeTiYong(main.shangGua, main.xiaGua, dongYao),
    timestamp: now,
  }
}
