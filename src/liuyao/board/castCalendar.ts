import { DI_ZHI, TIAN_GAN, type Zhi, cycleIndex } from '@/calendar/ganzhi'
import { type LunarInfo, getYueLing, solarToLunar } from '@/calendar/lunarCalendar'
import type { ResolvedTimeZone } from '@/calendar/timeBase'
import { type CivilDateTime, DAY, civilAsUtc, civilInZone, civilOfUtc, civilToAbsolute, instantOf, localCivilOf } from '@/calendar/timeZoneUtils'
import { sexagenaryIndex } from './pillars'
import type { TimeCastInput } from './timeCast'

export interface CivilDay {
  year: number
  /** 1 to 12. */
  month: number
  day: number
}

/** The day a board is built for. */
export interface LiuyaoCalendar {
  dayGanIdx: number
  dayZhiIdx: number
  /** Branch of the solar-term month. */
  monthZhi?: Zhi | null
  hourZhi?: Zhi | null
  yearGanIdx?: number | null
  yearZhiIdx?: number | null
  /** The Gregorian year that carries the year pillar. */
  year?: number | null
  /** Noon of the cast day in the zone, in milliseconds. */
  castTs?: number | null
  castCivil?: CivilDay | null
  /** The moment itself. */
  castAt?: number | null
  tz?: string | null
}

/** The moment of a cast, as the calendar sees it in the user's zone. */
interface CastContext {
  tz: string | null
  castAt: number
  civil: CivilDateTime
  /** The day that the cast belongs to: from 23:00 on the next one. */
  castCivil: CivilDay
  /** Noon of that day. */
  castTs: number
  lunarInfo: LunarInfo
  yueLing: Zhi
}

type Zone = Pick<ResolvedTimeZone, 'tz'> | null | undefined

function castContextFromNow(date?: Date | number | null, zone?: Zone): CastContext {
  const given = instantOf(date)
  const instant = Number.isNaN(given) ? Date.now() : given
  const tz = zone?.tz || null
  const civil = clockAt(instant, tz)
  const castCivil = civilDayAfter(civil, civil.hour >= 23 ? 1 : 0)
  return {
    tz,
    castAt: instant,
    civil,
    castCivil,
    castTs: noonOf(castCivil, tz),
    lunarInfo: solarToLunar(instant, { tz }),
    yueLing: getYueLing(instant),
  }
}

/** By the device's own clock where the zone is unknown. */
export const clockAt = (instant: number, tz: string | null): CivilDateTime => (tz && civilInZone(instant, tz)) || localCivilOf(instant)

export function civilDayAfter(civil: CivilDay, days: number): CivilDay {
  const { year, month, day } = civilOfUtc(civilAsUtc(civil) + days * DAY)
  return { year, month, day }
}

function noonOf({ year, month, day }: CivilDay, tz: string | null): number {
  const inZone = tz && civilToAbsolute({ year, month, day, hour: 12 }, tz)
  return typeof inZone === 'number' ? inZone : new Date(year, month - 1, day, 12).getTime()
}

interface CastCalendar extends Pick<CastContext, 'castTs' | 'castCivil' | 'tz' | 'civil'> {
  calendarInfo: LiuyaoCalendar
}

/** What a board needs to know of the moment of its cast. */
export function calendarFromNow(date?: Date | number | null, zone?: Zone): CastCalendar {
  const { lunarInfo, yueLing, castAt, castTs, castCivil, tz, civil } = castContextFromNow(date, zone)
  const year = yearOfGanZhi(TIAN_GAN.indexOf(lunarInfo.yearGan), DI_ZHI.indexOf(lunarInfo.yearZhi), castCivil.year)
  const calendarInfo = { ...calendarFromLunarInfo(lunarInfo, { yueLing, year }), castTs, castCivil, castAt, tz }
  return { calendarInfo, castTs, castCivil, tz, civil }
}

type CastPillars = Partial<Pick<LunarInfo, 'yearGan' | 'yearZhi' | 'monthZhi' | 'dayGan' | 'dayZhi' | 'hourZhi'>>

export function calendarFromLunarInfo(lunarInfo: CastPillars, known: { yueLing?: Zhi | null; year?: number | null } = {}): LiuyaoCalendar {
  const indexIn = <T>(table: readonly T[], value: T | undefined) => {
    const index = table.indexOf(value as T)
    return index < 0 ? null : index
  }
  const dayGanIdx = indexIn(TIAN_GAN, lunarInfo.dayGan)
  const dayZhiIdx = indexIn(DI_ZHI, lunarInfo.dayZhi)
  if (dayGanIdx === null || dayZhiIdx === null) throw new Error('calendarFromLunarInfo: lunarInfo 缺少合法的 dayGan / dayZhi')
  return {
    dayGanIdx,
    dayZhiIdx,
    monthZhi: known.yueLing || lunarInfo.monthZhi || null,
    hourZhi: lunarInfo.hourZhi || null,
    yearGanIdx: indexIn(TIAN_GAN, lunarInfo.yearGan),
    yearZhiIdx: indexIn(DI_ZHI, lunarInfo.yearZhi),
    year: known.year ?? null,
  }
}

/** The Gregorian year with this pillar, at most one away from the year given. */
export function yearOfGanZhi(gan: number, zhi: number, around: number): number | null {
  const index = sexagenaryIndex(gan, zhi)
  if (index === null) return null
  // 1984 was a year 甲子.
  return [around - 1, around, around + 1].find((year) => cycleIndex(year - 1984, 60) === index) ?? null
}

export function timeCastInputFromNow(date?: Date | number | null, zone?: Zone): TimeCastInput {
  const { lunarInfo, civil } = castContextFromNow(date, zone)
  return {
    yearZhi: lunarInfo.yearZhi,
    lunarMonth: lunarInfo.month,
    lunarDay: lunarInfo.day,
    hourOrdinal: Math.floor((civil.hour + 1) / 2) % 12,
  }
}
