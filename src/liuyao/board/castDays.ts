import { DI_ZHI, TIAN_GAN, type Zhi, cycleIndex, pillarAt } from '@/calendar/ganzhi'
import { solarMonthCountAt, solarMonthStart } from '@/calendar/solarTerms'
import { civilAsUtc, civilOfUtc } from '@/calendar/timeZoneUtils'
import { type CivilDay, civilDayAfter } from './castCalendar'
import type { LiuyaoPan } from './liuyaoEngine'
import { dayGzIndex } from './pillars'

/** A day counted from the cast day. */
export interface CastDay {
  days: number
  gz: string
  zhi: Zhi
  /** Null when the board doesn't know its date. */
  date: CivilDay | null
}

type DatedBoard = Pick<LiuyaoPan, 'calendar'>

const castDayIndex = ({ calendar }: DatedBoard) => dayGzIndex(TIAN_GAN.indexOf(calendar.dayGan), DI_ZHI.indexOf(calendar.dayZhi))

export function dayAfterCast(pan: DatedBoard, days: number): CastDay {
  const { ganZhi: gz, zhi } = pillarAt(castDayIndex(pan) + days)
  const { castCivil } = pan.calendar
  return { days, gz, zhi, date: castCivil && civilDayAfter(castCivil, days) }
}

/** The day on which the void of the cast day's week of ten ends. */
export const chuKongDate = (pan: DatedBoard): CastDay => dayAfterCast(pan, 10 - (castDayIndex(pan) % 10))

/** The first day after the cast day that carries a branch. */
export function nextDayWithZhi(pan: DatedBoard, zhi: Zhi): CastDay {
  const days = cycleIndex(DI_ZHI.indexOf(zhi) - DI_ZHI.indexOf(pan.calendar.dayZhi), 12)
  return dayAfterCast(pan, days || 12)
}

// ---------- Months and years of the solar terms ----------

/** Both days belong to it. */
export interface DaySpan {
  from: CivilDay
  to: CivilDay
}

/** From one solar month to another, as `between` finds them from that of the cast; null on a board without a date. */
function solarSpan({ calendar: { castCivil, castTs, monthZhi } }: DatedBoard, between: (castMonth: number) => readonly [number, number]): DaySpan | null {
  if (!castCivil) return null
  const noon = civilAsUtc({ ...castCivil, hour: 12 })
  const instant = castTs ?? noon
  const count = solarMonthCountAt(instant)
  // On a day on which the month turns, the hour of the cast has decided which it was.
  const castMonth = monthZhi ? count + cycleIndex(DI_ZHI.indexOf(monthZhi) - branchOfMonth(count) + 6, 12) - 6 : count
  const [start, end] = between(castMonth).map((month) => solarMonthStart(month) + noon - instant)
  if (Number.isNaN(end)) return null
  return { from: civilDayAfter(civilOfUtc(start!), 0), to: civilDayAfter(civilOfUtc(end!), -1) }
}

/** Spring begins with 寅. */
const branchOfMonth = (month: number) => cycleIndex(month + 2, 12)

/** The month of this branch: that of the cast, or the next that comes. */
export function nextMonthWithZhi(pan: DatedBoard, zhi: Zhi): DaySpan | null {
  return solarSpan(pan, (castMonth) => {
    const month = castMonth + cycleIndex(DI_ZHI.indexOf(zhi) - branchOfMonth(castMonth), 12)
    return [month, month + 1]
  })
}

/** The year that begins so many springs after the cast. */
export function yearAfterCast(pan: DatedBoard, springs: number): DaySpan | null {
  return solarSpan(pan, (castMonth) => {
    const spring = 12 * (Math.floor(castMonth / 12) + springs)
    return [spring, spring + 12]
  })
}
