import { solarToLunarSafe } from '@/calendar/lunarCalendar'
import { BRANCH_ELEMENT, PHASE_RELATIONS, type Phase } from '@/hexagrams/phases'
import { entryOf } from '../entryOf'
import { WUXING_TIME_MAPPING } from './yingQiTables'

export interface YingQiDayEntry {
  date: Date
  dateStr: string
  lunar: string
  ganZhi: string
  wuxing: string
  weekday: string
}

interface YingQiHourEntry {
  hour: number
  timeStr: string
  dizhi: string
  wuxing: string
  type: string
}

/** Good and bad days in their order, and good and bad double hours. */
export interface YingQiDates {
  jiRi: YingQiDayEntry[]
  xiongRi: YingQiDayEntry[]
  jiShi: YingQiHourEntry[]
  xiongShi: YingQiHourEntry[]
}

const DAYS_AHEAD = 30

const twoDigits = (number: number) => String(number).padStart(2, '0')

function formatDate(date: Date): string {
  return `${date.getFullYear()}-${twoDigits(date.getMonth() + 1)}-${twoDigits(date.getDate())}`
}

function getWeekday(date: Date): string {
  return `星期${'日一二三四五六'[date.getDay()]}`
}

/** A day in both calendars, read at noon: late in the evening the next lunar day has begun. */
function dayEntry(today: Date, ahead: number): YingQiDayEntry | null {
  const date = new Date(today)
  date.setDate(date.getDate() + ahead)
  const lunar = solarToLunarSafe(new Date(date.getFullYear(), date.getMonth(), date.getDate(), 12))
  if (lunar.isFallback) return null
  const wuxing = BRANCH_ELEMENT[lunar.dayZhi]
  return { date, dateStr: formatDate(date), lunar: lunar.monthName + lunar.dayName, ganZhi: lunar.ganZhiDay, wuxing, weekday: getWeekday(date) }
}

function hoursOf(wuxing: Phase, type: string): YingQiHourEntry[] {
  const { hours, hourNames } = WUXING_TIME_MAPPING[wuxing]
  return hours.map((hour, place) => ({
    hour,
    timeStr: `${twoDigits(hour)}:00-${twoDigits((hour + 2) % 24)}:00`,
    dizhi: hourNames[place]!,
    wuxing,
    type,
  }))
}

/** The coming days by what their phase does to the body's: its own and the one that feeds it are good. */
export function calculateSpecificDates(bodyPhase: Phase, today: Date): YingQiDates {
  const relations = entryOf(PHASE_RELATIONS, bodyPhase)
  if (!relations) return noDates()
  const { beiSheng, beiKe, sheng } = relations
  const days = Array.from({ length: DAYS_AHEAD }, (_, place) => dayEntry(today, place + 1)).filter((day) => day !== null)
  return {
    jiRi: days.filter(({ wuxing }) => wuxing === bodyPhase || wuxing === beiSheng),
    xiongRi: days.filter(({ wuxing }) => wuxing === beiKe || wuxing === sheng),
    jiShi: [...hoursOf(bodyPhase, '同体'), ...hoursOf(beiSheng, '生体')],
    xiongShi: [...hoursOf(beiKe, '克体'), ...hoursOf(sheng, '泄体')],
  }
}

export function noDates(): YingQiDates {
  return { jiRi: [], xiongRi: [], jiShi: [], xiongShi: [] }
}
