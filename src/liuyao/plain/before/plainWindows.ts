import type { Zhi } from '@/calendar/ganzhi'
import { fill } from '@/core/i18n'
import type { BoardCalendar } from '../../board/liuyaoEngine'
import type { LiuyaoTiming, MonthKind, TimingDay, TimingMonth } from '../../judgement/timing'
import type { PlainTimes } from './plainTexts'

/** The civil month in which a branch's month mostly falls. */
const MONTH_OF_BRANCH: Readonly<Record<Zhi, number>> = { 寅: 2, 卯: 3, 辰: 4, 巳: 5, 午: 6, 未: 7, 申: 8, 酉: 9, 戌: 10, 亥: 11, 子: 12, 丑: 1 }

/** When the matter may move, as people say it: days, and a month near and far; `risk` is a near month in which it may stall. */
export interface LiuyaoPlainWindows {
  days: string[]
  near: string | null
  far: string | null
  risk: string | null
}

const RISKY: readonly MonthKind[] = ['yongBuried', 'yongClashed']
const TURNING: readonly MonthKind[] = ['yongPresent', ...RISKY]
/** A month up to this many months away is near. */
const NEAR = 2

const doesAny = ({ kinds }: TimingMonth, wanted: readonly MonthKind[]) => kinds.some((kind) => wanted.includes(kind))

/** Seen from the month of the cast, if the board knows it. */
function monthLabel(zhi: Zhi, { monthZhi, castCivil }: BoardCalendar, times: PlainTimes): string {
  const number = MONTH_OF_BRANCH[zhi]
  const month = times.months[number - 1]!
  if (!monthZhi) return fill(times.someMonth, { month })
  const castMonth = MONTH_OF_BRANCH[monthZhi]
  if (number === castMonth) return times.thisMonth
  if (number === (castMonth % 12) + 1) return times.nextMonth
  // The 子 month runs on into January, when the months ahead belong to the year that has already begun.
  const isAfterNewYear = monthZhi === '子' && castCivil?.month === 1
  return fill(number < castMonth && !isAfterNewYear ? times.monthNextYear : times.month, { month })
}

/** The end of the void counts as the beginning of a time, not as a day to wait for. */
function dayLabel({ date, kinds }: TimingDay, { castCivil }: BoardCalendar, times: PlainTimes): string[] {
  if (!date || !castCivil || kinds.includes('voidEnds')) return []
  return [fill(date.year > castCivil.year ? times.dayNextYear : times.day, { month: times.months[date.month - 1]!, day: date.day })]
}

export function windowsOf(calendar: BoardCalendar, { days, months }: LiuyaoTiming, times: PlainTimes): LiuyaoPlainWindows {
  const { monthZhi } = calendar
  const distance = ({ zhi }: TimingMonth) => (monthZhi ? (MONTH_OF_BRANCH[zhi] - MONTH_OF_BRANCH[monthZhi] + 12) % 12 : 12)
  const isNear = (month: TimingMonth) => distance(month) <= NEAR
  const labelOf = (month: TimingMonth | undefined) => (month ? monthLabel(month.zhi, calendar, times) : null)

  const turning = months.filter((month) => doesAny(month, TURNING)).sort((a, b) => distance(a) - distance(b))
  const near = turning.find(isNear)
  const far = turning.find((month) => !isNear(month))
  const risk = turning.find((month) => month !== near && isNear(month) && doesAny(month, RISKY))
  return {
    days: days.flatMap((day) => dayLabel(day, calendar, times)),
    near: labelOf(near),
    far: labelOf(far),
    risk: labelOf(risk),
  }
}
