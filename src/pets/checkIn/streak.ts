import { addBusinessDays, differenceInBusinessDays } from '@/core/businessDate'

/** What is known of the check-ins up to the last one. */
interface Streak {
  /** "YYYY-MM-DD"; empty before the first. */
  readonly lastDate: string
  /** "YYYY-MM". */
  readonly lastMonth: string
  /** Days in a row. */
  readonly continuousDays: number
  readonly totalDays: number
  /** The one missed day that a month forgives. */
  readonly monthlyGraceUsed: boolean
}

/** The days between two check-ins, with the streak that is left of them. */
interface MissedCheckInInfo {
  missed: boolean
  continuousDays: number
  missedDays?: number
  graceUsed?: boolean
}

export function handleMissedCheckIn({ lastDate, continuousDays, monthlyGraceUsed }: Streak, today: string): MissedCheckInInfo {
  const gap = differenceInBusinessDays(lastDate, today) ?? 0
  if (gap <= 1) return { missed: false, continuousDays }
  const graceUsed = gap === 2 && !monthlyGraceUsed
  return { missed: true, missedDays: gap - 1, continuousDays: graceUsed ? continuousDays : 0, graceUsed }
}

/** The streak with today in it; undefined when today is done or unknown. A new month brings its own grace, also to the check-in that begins it. */
export function checkInOn<S extends Streak>(streak: S, today: string): { streak: S; missedInfo: MissedCheckInInfo } | undefined {
  if (!today || streak.lastDate >= today) return undefined
  const missedInfo = handleMissedCheckIn(streak, today)
  const lastMonth = today.slice(0, 7)
  const isGraceUsed = streak.monthlyGraceUsed || missedInfo.graceUsed === true
  const next = {
    lastDate: today,
    lastMonth,
    continuousDays: missedInfo.continuousDays + 1,
    totalDays: streak.totalDays + 1,
    monthlyGraceUsed: streak.lastMonth === lastMonth && isGraceUsed,
  }
  return { streak: { ...streak, ...next }, missedInfo }
}

/** The check-ins of a seed one after the other: a digit a day from the register date on, 0 for a day without. */
export function checkInBySeed<S extends Streak>(start: S, seed: string, registerDate: string): S {
  const days = [...seed].flatMap((digit, day) => (digit === '0' ? [] : [addBusinessDays(registerDate, day)]))
  return days.reduce((streak, date) => checkInOn(streak, date)?.streak ?? streak, start)
}
