import { DI_ZHI, type Gan, TIAN_GAN, type Zhi, cycleIndex, pillarAt } from '@/calendar/ganzhi'
import { solarMonthCountAt, solarMonthStart } from '@/calendar/solarTerms'
import { DAY, civilAsUtc, civilOfUtc } from '@/calendar/timeZoneUtils'
import { type CivilDay, civilDayAfter } from './castCalendar'
import type { LiuyaoPan } from './liuyaoEngine'
import { dayGzIndex } from './pillars'

/** A day counted from the cast day. */
export interface CastDay {
  days: number
  gan: Gan
  zhi: Zhi
  /** Null when the board doesn't know its date. */
  date: CivilDay | null
}

type DatedBoard = Pick<LiuyaoPan, 'calendar'>

const castDayIndex = ({ calendar }: DatedBoard) => dayGzIndex(TIAN_GAN.indexOf(calendar.dayGan), DI_ZHI.indexOf(calendar.dayZhi))

export function dayAfterCast(pan: DatedBoard, days: number): CastDay {
  const { gan, zhi } = pillarAt(castDayIndex(pan) + days)
  const { castCivil } = pan.calendar
  return { days, gan, zhi, date: castCivil && civilDayAfter(castCivil, days) }
}

/** The day on which the void of the cast day's week of ten ends. */
export const chuKongDate = (pan: DatedBoard): CastDay => dayAfterCast(pan, 10 - (castDayIndex(pan) % 10))

/** The first day that carries a branch, so many days after the cast day at the earliest. */
export function nextDayWithZhi(pan: DatedBoard, zhi: Zhi, soonest = 1): CastDay {
  const days = cycleIndex(DI_ZHI.indexOf(zhi) - DI_ZHI.indexOf(pan.calendar.dayZhi) - soonest, 12)
  return dayAfterCast(pan, soonest + days)
}

// ---------- Months of the solar terms ----------

/** Both days belong to it. */
export interface DaySpan {
  from: CivilDay
  to: CivilDay
}

/** Spring begins with 寅. */
const branchOfMonth = (month: number) => cycleIndex(month + 2, 12)

/** The month of this branch: that of the cast, or the next that comes; null on a board without a date. */
export function nextMonthWithZhi({ calendar: { castCivil, castTs, monthZhi } }: DatedBoard, zhi: Zhi): DaySpan | null {
  if (!castCivil) return null
  const noon = civilAsUtc({ ...castCivil, hour: 12 })
  const instant = castTs ?? noon
  const count = solarMonthCountAt(instant)
  // On a day on which the month turns, the hour of the cast has decided which it was.
  const castMonth = monthZhi ? count + cycleIndex(DI_ZHI.indexOf(monthZhi) - branchOfMonth(count) + 6, 12) - 6 : count
  const month = castMonth + cycleIndex(DI_ZHI.indexOf(zhi) - branchOfMonth(castMonth), 12)
  const [start, end] = [month, month + 1].map((at) => solarMonthStart(at) + noon - instant)
  if (Number.isNaN(end)) return null
  return { from: civilDayAfter(civilOfUtc(start!), 0), to: civilDayAfter(civilOfUtc(end!), -1) }
}

/** How many days after the cast the next solar month begins; the very next one on a board that doesn't know its date. */
export function daysLeftInMonth(pan: DatedBoard): number {
  const { castCivil, monthZhi } = pan.calendar
  const month = castCivil && monthZhi && nextMonthWithZhi(pan, monthZhi)
  return month ? (civilAsUtc(month.to) - civilAsUtc(castCivil)) / DAY + 1 : 1
}
