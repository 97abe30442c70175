import { type TextParams, fill } from '@/core/i18n'
import type { CivilDay } from '../board/castCalendar'
import type { BoardCalendar } from '../board/liuyaoEngine'
import type { LiuyaoTiming } from '../judgement/timing'
import type { PlainTimes } from './plainTexts'

function dayText({ year, month, day }: CivilDay, castYear: number, times: PlainTimes): string {
  return fill(year > castYear ? times.dayNextYear : times.day, { month: times.months[month - 1]!, day })
}

/** The day that a text may name, and the one after it. Months are for those who read the board themselves. */
export function timesOf({ castCivil }: BoardCalendar, { days }: Pick<LiuyaoTiming, 'days'>, times: PlainTimes): { params: TextParams; next: string } {
  // The end of the void is when waiting begins, not a day to wait for.
  const ahead = days.filter(({ kinds }) => !kinds.includes('voidEnds')).sort((a, b) => a.days - b.days)
  const [date, next] = ahead.flatMap((day) => (day.date && castCivil ? dayText(day.date, castCivil.year, times) : []))
  if (!date) return { params: { by: times.aWhile }, next: '' }
  return { params: { date, by: fill(times.by, { date }) }, next: next ? fill(times.next, { date: next }) : '' }
}
