import { solarToLunarSafe } from '@/calendar/lunarCalendar'
import { solarTermOfDay } from '@/calendar/solarTerms'
import { getBusinessDate } from '@/core/businessDate'

export interface LunarDay {
  /** 1 to 12. */
  month: number
  /** 1 to 30. */
  day: number
}

/** Null where the calendar doesn't reach. */
export function lunarDayOf(time: number): LunarDay | null {
  const lunar = solarToLunarSafe(time)
  return lunar.isFallback ? null : lunar
}

/** What the device's clock and the calendar say, as achievements count it. */
export function momentOf(time: number) {
  const clock = new Date(time)
  return {
    date: getBusinessDate(time),
    month: clock.getMonth() + 1,
    day: clock.getDate(),
    hour: clock.getHours(),
    isWeekend: clock.getDay() % 6 === 0,
    lunar: lunarDayOf(time),
    /** The solar term that begins on this day. */
    jieqi: solarTermOfDay(time),
  }
}

export type Moment = ReturnType<typeof momentOf>

/** The double hour of the Rat, in which one day becomes the next. */
export const isMidnight = (hour: number) => hour === 23 || hour === 0

/** The last night of the lunar year, by the date that the clock shows. */
export function isNewYearsNight(time: number): boolean {
  const lunar = lunarDayOf(new Date(time).setHours(12, 0, 0, 0))
  if (!lunar || !isMidnight(new Date(time).getHours())) return false
  return (lunar.month === 12 && lunar.day >= 29) || (lunar.month === 1 && lunar.day === 1)
}
