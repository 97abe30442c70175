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
import {
  BAGUA,
  generateBianGua,
  generateHuGua,
  generateYaoArray,
  get64Gua,
  judgeTiYong,
  type MainHexagram,
  type MeihuaHexagram,
  type MeihuaTrigram,
  type MutualHexagram,
  type TiYong,
} from './meihuaFigures'

export * from './meihuaFigures'

export interface NumberedPillar {
  gan: string
  zhi: string
  number: number
}

interface PillarTexts {
  ganZhiYear: string
  ganZhiMonth: string
  ganZhiDay: string
  ganZhiHour: string
}

/** An instant in both calendars. The pillars of year and month turn with the solar terms, their numbers with the lunar months. */
export interface LunarTime extends PillarTexts {
  year: NumberedPillar
  month: NumberedPillar
  day: NumberedPillar
  hour: NumberedPillar
  shiChen: string
  lunarYear: number
  lunarMonth: string
  lunarDay: string
  shengXiao: string
  isLeapMonth: boolean
  timeBase: TimeBase
  absoluteUTC: number
  localCivil: CivilDateTime
}

/** When a cast was made. `lunarMonth` and `lunarDay` are names here, numbers in `timeBase`. */
export interface MeihuaTimeInfo extends CivilDateTime, PillarTexts {
  timeBase: TimeBase
  lunarYear: number
  lunarMonth: string
  lunarDay: string
  shiChen: string
}

export type CastParams = Readonly<Record<string, number | readonly number[]>>

/** What a way of casting gives, before the hexagrams are built. */
export interface MeihuaCast {
  method: string
  lunar: LunarTime
  shangGua: MeihuaTrigram
  xiaGua: MeihuaTrigram
  dongYao: number[]
  params: CastParams
}

/** A finished cast, as plain data. */
export interface DivinationResult {
  id: string
  method: string
  params: CastParams
  timeInfo: MeihuaTimeInfo
  benGua: MainHexagram
  huGua: MutualHexagram
  bianGua: MeihuaHexagram
  tiYong: TiYong
  timestamp: number
}

export interface LunarTimeOptions {
  /** A zone that is settled already; without one `timeZone` decides. */
  tz?: string | null
  source?: ResolvedTimeZone['source']
  timeZone?: TimeZoneSetting
  /** Read in the zone, in place of the instant. */
  civilDateTime?: CivilDateTime
}

export interface CastOptions extends LunarTimeOptions {
  now?: number
  random?: () => number
}

/** Each method reads its own: see `CASTS`. */
export interface DivinationOptions {
  timeZone?: TimeZoneSetting
  /** An instant for "time", a text "YYYY-MM-DD" for "selectTime". */
  date?: Date | number | string
  time?: string
  num1?: number
  num2?: number
  shangGua?: number
  xiaGua?: number
  dongYao?: readonly number[]
  now?: number
  random?: () => number
}

// ---------- Time ----------

function resolveCastZone(timeZone?: TimeZoneSetting): ResolvedTimeZone {
  return timeZone?.mode ? resolveTimeZone({ timeZone }) : resolveTimeZone()
}

/** Without a zone the device's own clock is all there is. */
function deviceTimeBase(instant: Date, source: ResolvedTimeZone['source'], civil?: CivilDateTime): TimeBase {
  const moment = civil ? new Date(civil.year, civil.month - 1, civil.day, civil.hour, civil.minute, civil.second) : instant
  const base = normalizeTime({ tz: null, source, now: moment, utcOffsetMinutes: -moment.getTimezoneOffset() })
  return { ...base, localCivil: localCivilOf(moment) }
}

/** Throws the calendar's error for an instant that it doesn't know. */
export function getLunarTime(instant: Date | number = Date.now(), options: LunarTimeOptions = {}): LunarTime {
  const { tz, source } = options.tz ? { tz: options.tz, source: options.source ?? 'auto' } : resolveCastZone(options.timeZone)
  const moment = new Date(instant)
  const civil = options.civilDateTime
  const base = tz ? normalizeTime({ tz, source, civil, now: moment }) : deviceTimeBase(moment, source, civil)
  const lunar = solarToLunar(civil ? base.absoluteUTC : moment, { tz, civilDateTime: base.localCivil })
  const { ganZhiYear, ganZhiMonth, ganZhiDay, ganZhiHour } = lunar
  return {
    year: { gan: lunar.yearGan, zhi: lunar.yearZhi, number: branchNumber(lunar.yearZhi) },
    month: { gan: lunar.monthGan, zhi: lunar.monthZhi, number: lunar.month },
    day: { gan: lunar.dayGan, zhi: lunar.dayZhi, number: lunar.day },
    hour: { gan: lunar.hourGan, zhi: lunar.hourZhi, number: branchNumber(lunar.hourZhi) },
    ganZhiYear,
    ganZhiMonth,
    ganZhiDay,
    ganZhiHour,
    shiChen: lunar.shiChen,
    lunarYear: lunar.year,
    lunarMonth: lunar.monthName,
    lunarDay: lunar.dayName,
    shengXiao: lunar.shengXiao,
    isLeapMonth: lunar.isLeapMonth,
    timeBase: attachLunarFields(base, lunar),
    absoluteUTC: base.absoluteUTC,
    localCivil: base.localCivil,
  }
}

/** 子 is 1, 亥 is 12. */
const branchNumber = (branch: Zhi) => DI_ZHI.indexOf(branch) + 1

function timeInfoOf(lunar: LunarTime): MeihuaTimeInfo {
  const { timeBase, lunarYear, lunarMonth, lunarDay, shiChen, ganZhiYear, ganZhiMonth, ganZhiDay, ganZhiHour } = lunar
  return { ...timeBase.localCivil, timeBase, lunarYear, lunarMonth, lunarDay, shiChen, ganZhiYear, ganZhiMonth, ganZhiDay, ganZhiHour }
}

// ---------- Ways to cast ----------

/** The remainder, with 0 read as the divisor: 1 to 8 for a trigram, 1 to 6 for a line. */
const countOff = (number: number, divisor: 6 | 8) => number % divisor || divisor

export function timeDivination(instant: Date | number = Date.now(), options: LunarTimeOptions = {}): MeihuaCast {
  const lunar = getLunarTime(instant, options)
  const params = { year: lunar.year.number, month: lunar.month.number, day: lunar.day.number, hour: lunar.hour.number }
  const date = params.year + params.month + params.day
  const total = date + params.hour
  return {
    method: 'time',
    lunar,
    shangGua: BAGUA[countOff(date, 8)]!,
    xiaGua: BAGUA[countOff(total, 8)]!,
    dongYao: [countOff(total, 6)],
    params,
  }
}

/** A cast that is made now, from trigrams and lines that something else than the time has chosen. */
function castNow(method: string, upper: number, lower: number, dongYao: number[], params: CastParams, options: CastOptions): MeihuaCast {
  return { method, lunar: getLunarTime(options.now, options), shangGua: BAGUA[upper]!, xiaGua: BAGUA[lower]!, dongYao, params }
}

function wholeNumber(value: number, cast: string) {
  const number = Math.abs(Math.floor(value))
  if (number >= 1 && number <= 999) return number
  throw new Error(`${cast}：请选择1~999之间的数字`)
}

export function numberDivination(first: number, second: number, options: CastOptions = {}): MeihuaCast {
  const [num1, num2] = [wholeNumber(first, '数字排盘'), wholeNumber(second, '数字排盘')]
  return castNow('number', countOff(num1, 8), countOff(num2, 8), [countOff(num1 + num2, 6)], { num1, num2 }, options)
}

export function reportDivination(first: number, second: number, options: CastOptions = {}): MeihuaCast {
  const [num1, num2] = [wholeNumber(first, '报数排盘'), wholeNumber(second, '报数排盘')]
  const [shangNum, xiaNum] = [countOff(num1, 8), countOff(num2, 8)]
  return castNow('report', shangNum, xiaNum, [countOff(num1 + num2, 6)], { num1, num2, shangNum, xiaNum }, options)
}

export function randomDivination(options: CastOptions = {}): MeihuaCast {
  const { random = Math.random } = options
  const draw = (count: number) => Math.floor(count * random()) + 1
  const [shangNum, xiaNum, dongYao] = [draw(8), draw(8), draw(6)]
  return castNow('random', shangNum, xiaNum, [dongYao], { shangNum, xiaNum, dongYao }, options)
}

/** A chosen number as it comes from a picker or a link: 1 when there is none, and never past the last. */
function chosen(value: unknown, last: number) {
  return Math.min(last, Math.max(1, Number.parseInt(String(value), 10) || 1))
}

function customDivination({ shangGua, xiaGua, dongYao }: DivinationOptions, options: CastOptions): MeihuaCast {
  const [shangNum, xiaNum] = [chosen(shangGua, 8), chosen(xiaGua, 8)]
  const lines = Array.isArray(dongYao) && dongYao.length ? dongYao.map((line) => chosen(line, 6)) : [1]
  return castNow('custom', shangNum, xiaNum, lines, { shangNum, xiaNum, dongYao: lines }, options)
}

function selectTimeDivination({ date, time }: DivinationOptions, options: CastOptions): MeihuaCast {
  if (!date || !time) return timeDivination(options.now, options)
  const [year = NaN, month = NaN, day = NaN] = String(date).split('-').map(Number)
  const [hour = NaN, minute = NaN] = time.split(':').map(Number)
  // No date at all is for the calendar to refuse: it must not become a cast of the present time.
  if (Number.isNaN(year + month + day + hour + minute)) return timeDivination(NaN, options)
  return timeDivination(options.now, { ...options, civilDateTime: { year, month, day, hour, minute, second: 0 } })
}

/** What each method reads of the request. Any other word casts by the present time. */
const CASTS: Readonly<Record<string, (request: DivinationOptions, options: CastOptions) => MeihuaCast>> = {
  time: ({ date }, options) => timeDivination((date as Date | number | undefined) ?? options.now, options),
  number: ({ num1, num2 }, options) => numberDivination(num1!, num2!, options),
  report: ({ num1, num2 }, options) => reportDivination(num1!, num2!, options),
  random: (_, options) => randomDivination(options),
  selectTime: selectTimeDivination,
  custom: customDivination,
}

/** Casts a hexagram. Throws for numbers outside 1 to 999 and for a date that the calendar doesn't know. */
export function performDivination(method: string, request: DivinationOptions = {}): DivinationResult {
  const { now = Date.now(), random } = request
  const options: CastOptions = { ...resolveCastZone(request.timeZone), now, random }
  const cast = Object.hasOwn(CASTS, method) ? CASTS[method]!(request, options) : timeDivination(now, options)

  const [upper, lower] = [cast.shangGua.number, cast.xiaGua.number]
  const lines = generateYaoArray(upper, lower)
  const mutual = generateHuGua(lines)
  const changed = generateBianGua(lines, cast.dongYao)
  return {
    id: `div_${now}`,
    method,
    params: cast.params,
    timeInfo: timeInfoOf(cast.lunar),
    benGua: { ...get64Gua(upper, lower), yaoArray: lines, dongYao: cast.dongYao },
    huGua: {
      ...get64Gua(mutual.shangGua.number, mutual.xiaGua.number),
      yaoArray: mutual.yaoArray,
      shangHuGua: mutual.shangGua,
      xiaHuGua: mutual.xiaGua,
    },
    bianGua: { ...get64Gua(changed.shangGua.number, changed.xiaGua.number), yaoArray: changed.yaoArray },
    tiYong: judgeTiYong(cast.shangGua, cast.xiaGua, cast.dongYao),
    timestamp: now,
  }
}
