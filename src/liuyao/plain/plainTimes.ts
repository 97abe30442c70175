import type { Zhi } from '@/calendar/ganzhi'
import { type TextParams, fill } from '@/core/i18n'
import type { CivilDay } from '../board/castCalendar'
import type { BoardCalendar } from '../board/liuyaoEngine'
import type { LiuyaoTiming, MonthKind, TimingDay } from '../judgement/timing'
import type { PlainTimes } from './plainTexts'

/** The civil month in which a branch's month mostly falls. */
const MONTH_OF_BRANCH: Readonly<Record<Zhi, number>> = { 寅: 2, 卯: 3, 辰: 4, 巳: 5, 午: 6, 未: 7, 申: 8, 酉: 9, 戌: 10, 亥: 11, 子: 12, 丑: 1 }

/** Months in which something happens to the thing asked about. */
const TURNING: readonly MonthKind[] = ['yongPresent', 'yongClashed', 'yongBuried']

/** The end of the void is when waiting begins, not a day to wait for. */
function daysAhead(days: readonly TimingDay[]): CivilDay[] {
  const ahead = days.filter(({ kinds }) => !kinds.includes('voidEnds')).sort((a, b) => a.days - b.days)
  return ahead.flatMap(({ date }) => date ?? [])
}

function dayText({ year, month, day }: CivilDay, castYear: number, times: PlainTimes): string {
  return fill(year > castYear ? times.dayNextYear : times.day, { month: times.months[month - 1]!, day })
}

/** The next month in which something happens, as seen from that of the cast. */
function monthText({ monthZhi, castCivil }: BoardCalendar, { months }: LiuyaoTiming, times: PlainTimes): string {
  const castMonth = monthZhi ? MONTH_OF_BRANCH[monthZhi] : 0
  const [away] = months
    .filter(({ kinds }) => kinds.some((kind) => TURNING.includes(kind)))
    .map(({ zhi }) => (MONTH_OF_BRANCH[zhi] - castMonth + 12) % 12)
    .sort((a, b) => a - b)
  if (monthZhi && away! < 2) return away ? times.nextMonth : times.thisMonth
  const month = castMonth + away!
  // The 子 month runs on into January, when the months ahead belong to the year that has already begun.
  const isAfterNewYear = monthZhi === '子' && castCivil?.month === 1
  return fill(month > 12 && !isAfterNewYear ? times.monthNextYear : times.month, { month: times.months[(month + 11) % 12]! })
}

/** The times that a text may name, and the day after the first. Without a {date} the board tells no day. */
export function timesOf(calendar: BoardCalendar, timing: LiuyaoTiming, times: PlainTimes): { params: TextParams; next: string } {
  const castYear = calendar.castCivil?.year ?? 0
  const [date, next] = daysAhead(timing.days).map((day) => dayText(day, castYear, times))
  const month = monthText(calendar, timing, times)
  if (!date) return { params: { month, by: times.aWhile }, next: '' }
  return { params: { date, month, by: fill(times.by, { date }) }, next: next ? fill(times.next, { date: next }) : '' }
}
