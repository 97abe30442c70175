import { dayText } from '@/calendar/dateTexts'
import { type TextParams, fill } from '@/core/i18n'
import { civilDayAfter } from '../board/castCalendar'
import type { BoardCalendar } from '../board/liuyaoEngine'
import type { LiuyaoTiming } from '../judgement/timing'
import type { PlainTimes } from './plainTexts'

/** What comes again after so many days is the same branch. */
const ROUND = 12
/** Two days closer than this are one to whoever reads "around". */
const APART = 3

/** The day that a text may name, not before the `soonest`, and the one after it. Months are for those who read the board themselves. */
export function timesOf(
  { castCivil }: BoardCalendar,
  { days }: Pick<LiuyaoTiming, 'days'>,
  times: PlainTimes,
  soonest = 0,
): { params: TextParams; next: string } {
  // The end of the void is when waiting begins, not a day to wait for.
  const ahead = castCivil ? days.filter(({ kinds, date }) => date && !kinds.includes('voidEnds')).map((day) => (day.days < soonest ? day.days + ROUND : day.days)) : []
  if (!castCivil || !ahead.length) return { params: { by: times.aWhile }, next: '' }
  const textOf = (after: number) => fill(times.day, { date: dayText(civilDayAfter(castCivil, after)) })
  const first = Math.min(...ahead)
  const next = ahead.find((day) => day - first >= APART)
  const date = textOf(first)
  return { params: { date, by: fill(times.by, { date }) }, next: next ? fill(times.next, { date: textOf(next) }) : '' }
}
