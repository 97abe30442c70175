import { createModuleLogger } from '@/core/logger'
import { DI_ZHI, type Gan, type Zhi, cycleIndex, pillarAt } from './ganzhi'
import { lunarMonthOf } from './lunarYears'
import { solarMonthCountAt } from './solarTerms'
import { type CivilInput, DAY, civilInZone, dayNumber, hasCivilDate, instantOf, localCivilOf } from './timeZoneUtils'

type LunarErrorType = 'INVALID_DATE' | 'OUT_OF_RANGE'

class LunarError extends Error {
  override readonly name = 'LunarError'
  readonly timestamp = Date.now()

  constructor(
    readonly type: LunarErrorType,
    message: string,
    readonly details: Record<string, unknown> = {},
  ) {
    super(message)
  }
}

/** A lunar date with the four pillars, in Chinese. */
export interface LunarInfo {
  year: number
  /** 1 to 12; a leap month has the number of the month that it repeats. */
  month: number
  day: number
  isLeapMonth: boolean
  yearGan: Gan
  yearZhi: Zhi
  ganZhiYear: string
  monthGan: Gan
  monthZhi: Zhi
  ganZhiMonth: string
  dayGan: Gan
  dayZhi: Zhi
  ganZhiDay: string
  hourGan: Gan
  hourZhi: Zhi
  ganZhiHour: string
  monthName: string
  dayName: string
  shiChen: string
  shengXiao: string
}

/** The answer of `solarToLunarSafe` to a date without a lunar one. */
type LunarFallback = LunarInfo & { error?: string; isFallback?: true }

interface LunarOptions {
  tz?: string | null
  /** What the clock showed; goes before `tz`. */
  civilDateTime?: CivilInput | null
}

const logger = createModuleLogger('LunarCalendar')

const tenDays = (prefix: string, tenth: string) => [...[...'一二三四五六七八九'].map((digit) => prefix + digit), tenth]
const DAY_NAMES = [...tenDays('初', '初十'), ...tenDays('十', '二十'), ...tenDays('廿', '三十')]
const SHENG_XIAO = ['鼠', '牛', '虎', '兔', '龙', '蛇', '马', '羊', '猴', '鸡', '狗', '猪']
const SHI_CHEN = DI_ZHI.map((zhi) => `${zhi}时`)

const FIRST_DAY = dayNumber(1900, 1, 31)
const RANGE = { from: dayNumber(1900, 1, 1), to: dayNumber(2100, 12, 31) }
/** 1900-01-01 was a day 甲戌, the eleventh pillar. */
const JIA_ZI_DAY = RANGE.from - 10
/** 1900 was a year 庚子 and opened with a month 戊寅. */
const [YEAR_1900, MONTH_1900] = [36, 14]

function checkRange(day: number) {
  if (day >= FIRST_DAY && day <= RANGE.to) return
  const date = new Date(day * DAY)
  const details = { year: date.getUTCFullYear(), month: date.getUTCMonth() + 1, day: date.getUTCDate() }
  const inRange = day >= RANGE.from && day <= RANGE.to
  const message = inRange ? '日期早于基准日' : `日期 ${details.year}年${details.month}月${details.day}日 超出支持范围 (1900-2100)`
  throw new LunarError('OUT_OF_RANGE', message, details)
}

function checkInstant(date: unknown): number {
  const ms = instantOf(date)
  if (Number.isNaN(ms)) throw new LunarError('INVALID_DATE', '日期无效', { date })
  return ms
}

/**
 * The lunar date and pillars of an instant. Pillars of year and month turn with the solar terms, the same moment everywhere;
 * lunar date, day and hour follow the clock, and a day begins at 23:00.
 */
export function solarToLunar(date: Date | number, { tz, civilDateTime }: LunarOptions = {}): LunarInfo {
  const ms = checkInstant(date)
  const civil = hasCivilDate(civilDateTime) ? civilDateTime : ((tz && civilInZone(ms, tz)) || localCivilOf(ms))
  const { hour: clockHour = 0 } = civil
  const today = dayNumber(civil.year, civil.month, civil.day) + (clockHour >= 23 ? 1 : 0)
  checkRange(today)

  const lunarMonth = lunarMonthOf(today - FIRST_DAY)
  const dayOfMonth = today - FIRST_DAY - lunarMonth.start + 1
  const solarMonth = solarMonthCountAt(ms)
  const doubleHour = Math.floor(((clockHour + 1) % 24) / 2)
  const year = pillarAt(YEAR_1900 + Math.floor(solarMonth / 12))
  const month = pillarAt(MONTH_1900 + solarMonth)
  const day = pillarAt(today - JIA_ZI_DAY)
  const hour = pillarAt((today - JIA_ZI_DAY) * 12 + doubleHour)
  return {
    year: lunarMonth.year,
    month: lunarMonth.month,
    day: dayOfMonth,
    isLeapMonth: lunarMonth.isLeapMonth,
    yearGan: year.gan,
    yearZhi: year.zhi,
    ganZhiYear: year.ganZhi,
    monthGan: month.gan,
    monthZhi: month.zhi,
    ganZhiMonth: month.ganZhi,
    dayGan: day.gan,
    dayZhi: day.zhi,
    ganZhiDay: day.ganZhi,
    hourGan: hour.gan,
    hourZhi: hour.zhi,
    ganZhiHour: hour.ganZhi,
    monthName: lunarMonth.name,
    dayName: DAY_NAMES[dayOfMonth - 1]!,
    shiChen: SHI_CHEN[doubleHour]!,
    shengXiao: SHENG_XIAO[DI_ZHI.indexOf(year.zhi)]!,
  }
}

const FALLBACK: LunarInfo = {
  year: 1900,
  month: 1,
  day: 1,
  isLeapMonth: false,
  yearGan: '甲',
  yearZhi: '子',
  ganZhiYear: '甲子',
  monthGan: '丙',
  monthZhi: '寅',
  ganZhiMonth: '丙寅',
  dayGan: '甲',
  dayZhi: '子',
  ganZhiDay: '甲子',
  hourGan: '甲',
  hourZhi: '子',
  ganZhiHour: '甲子',
  monthName: '正月',
  dayName: '初一',
  shiChen: '子时',
  shengXiao: '鼠',
}

/** By the device's clock. Never throws: a date that has no lunar one gives the fallback. */
export function solarToLunarSafe(date: Date | number, fallback?: LunarInfo | null): LunarFallback {
  try {
    return solarToLunar(date)
  } catch (failure) {
    const error = failure instanceof Error ? failure.message : String(failure)
    logger.warn('日期没有对应的农历，已用兜底值', { error })
    return fallback ?? { ...FALLBACK, error, isFallback: true }
  }
}

/** The branch that commands the solar month of an instant: 寅 from 立春 on, 卯 from 惊蛰 on. */
export function getYueLing(date: Date | number): Zhi {
  return DI_ZHI[cycleIndex(solarMonthCountAt(checkInstant(date)) + 2, 12)]!
}
