import { solarToLunarSafe } from '@/calendar/lunarCalendar'
import { getBusinessDate } from '@/core/businessDate'
import { BRANCH_ELEMENT, type Phase, PHASE_RELATIONS } from '@/hexagrams/phases'

/** A day in both calendars. */
export interface YingQiDayEntry {
  /** "YYYY-MM-DD" */
  dateStr: string
  /** From 0, a Sunday. */
  weekday: number
  lunarMonth: string
  lunarDay: string
  ganZhi: string
}

/** Good and bad days in their order. */
export interface YingQiDates {
  jiRi: YingQiDayEntry[]
  xiongRi: YingQiDayEntry[]
}

const DAYS_AHEAD = 30

/** Read at noon: late in the evening the next lunar day has begun. */
function dayAfter(today: Date, ahead: number) {
  const date = new Date(today.getFullYear(), today.getMonth(), today.getDate() + ahead, 12)
  const { isFallback, monthName, dayName, ganZhiDay, dayZhi } = solarToLunarSafe(date)
  if (isFallback) return null
  return { phase: BRANCH_ELEMENT[dayZhi], day: { dateStr: getBusinessDate(date), weekday: date.getDay(), lunarMonth: monthName, lunarDay: dayName, ganZhi: ganZhiDay } }
}

/** The coming days by what their phase does to the body's: its own and the one that feeds it are good. */
export function datesFor(tiPhase: Phase, today: Date): YingQiDates {
  const { beiSheng, beiKe, sheng } = PHASE_RELATIONS[tiPhase]
  const days = Array.from({ length: DAYS_AHEAD }, (_, place) => dayAfter(today, place + 1)).filter((day) => day !== null)
  const daysOf = (...phases: readonly Phase[]) => days.filter(({ phase }) => phases.includes(phase)).map(({ day }) => day)
  return { jiRi: daysOf(tiPhase, beiSheng), xiongRi: daysOf(beiKe, sheng) }
}
