import type { Zhi } from '@/calendar/ganzhi'
import { fill } from '@/core/i18n'
import type { BoardCalendar, LiuyaoPan } from '../board/liuyaoEngine'
import type { LiuyaoAnalysis } from '../judgement/liuyaoAnalyzer'
import type { PlainTimes } from './plainTexts'

/** The civil month in which a branch's month mostly falls. */
export const monthOfBranch: Record<Zhi, number> = { 寅: 2, 卯: 3, 辰: 4, 巳: 5, 午: 6, 未: 7, 申: 8, 酉: 9, 戌: 10, 亥: 11, 子: 12, 丑: 1 }

export interface LiuyaoDayWindow {
  label: string
  month: number
  day: number
}

export interface LiuyaoMonthWindow {
  zhi: Zhi
  label: string
}

/** When the matter may move: dated days, and months near and far; `risk` is a near month in which it may stall. */
export interface LiuyaoPlainWindows {
  days: LiuyaoDayWindow[]
  near: LiuyaoMonthWindow | null
  far: LiuyaoMonthWindow | null
  risk: LiuyaoMonthWindow | null
}

/** A month that the analysis names, with its reasons. */
export interface LiuyaoMonthCue {
  zhi: Zhi
  why: string
  num: number
}

const DATE = /约\s*(\d{1,2})\s*月\s*(\d{1,2})\s*日/g
const MONTH_CUE = /^([子丑寅卯辰巳午未申酉戌亥])月（(.+)）$/
const TURNING_MONTH = /用神值月|冲用神|用神入墓/
const RISKY_MONTH = /用神入墓|冲用神/
/** A month up to this many months away is near. */
const NEAR = 2

/** Reads "酉月（用神值月，应事之期）". */
export function parseMonth(text: string): LiuyaoMonthCue | null {
  const [, zhi, why] = MONTH_CUE.exec(text) ?? []
  return zhi && why ? { zhi: zhi as Zhi, why, num: monthOfBranch[zhi as Zhi] } : null
}

/** Undefined without a month branch. */
const castMonthOf = (monthZhi: Zhi | null | undefined): number | undefined => (monthZhi ? monthOfBranch[monthZhi] : undefined)

/** The 子 month runs on into January, when the months ahead belong to the year that has already begun. */
const isAfterNewYear = (calendar?: BoardCalendar) => calendar?.monthZhi === '子' && calendar.castCivil?.month === 1

/** A month as people say it, seen from the month of the cast. */
export function fmtMonth(cue: LiuyaoMonthCue | null, times: PlainTimes, monthZhi?: Zhi | null, afterNewYear = false): string {
  if (!cue) return ''
  const castMonth = castMonthOf(monthZhi)
  if (cue.num === castMonth) return times.thisMonth
  if (castMonth && cue.num === (castMonth % 12) + 1) return times.nextMonth
  const isNextYear = castMonth && cue.num < castMonth && !afterNewYear
  const label = isNextYear ? times.monthNextYear : castMonth ? times.month : times.someMonth
  return fill(label, { month: times.months[cue.num - 1]! })
}

function daysIn(body: string, times: PlainTimes, calendar?: BoardCalendar): LiuyaoDayWindow[] {
  const castMonth = castMonthOf(calendar?.monthZhi) ?? 0
  const days = new Map<string, LiuyaoDayWindow>()
  for (const [, monthText, dayText] of body.matchAll(DATE)) {
    const [month, day] = [Number(monthText), Number(dayText)]
    const isNextYear = month < castMonth && !isAfterNewYear(calendar)
    const label = fill(isNextYear ? times.dayNextYear : times.day, { month: times.months[month - 1] ?? month, day })
    if (!days.has(label)) days.set(label, { label, month, day })
  }
  return [...days.values()]
}

export function windowsOf(pan: LiuyaoPan, analysis: LiuyaoAnalysis, times: PlainTimes): LiuyaoPlainWindows {
  const { calendar } = pan
  const castMonth = castMonthOf(calendar?.monthZhi)
  const distance = (cue: LiuyaoMonthCue) => (castMonth ? (cue.num - castMonth + 12) % 12 : 12)
  const isNear = (cue: LiuyaoMonthCue) => distance(cue) <= NEAR
  const toWindow = (cue?: LiuyaoMonthCue) =>
    cue ? { zhi: cue.zhi, label: fmtMonth(cue, times, calendar?.monthZhi, isAfterNewYear(calendar)) } : null

  const cues = (analysis.timing?.months ?? [])
    .map(parseMonth)
    .filter((cue) => cue !== null)
    .filter((cue) => TURNING_MONTH.test(cue.why))
    .sort((a, b) => distance(a) - distance(b))
  const near = cues.find(isNear)
  const far = cues.find((cue) => !isNear(cue))
  const risk = cues.find((cue) => cue !== (near ?? far) && isNear(cue) && RISKY_MONTH.test(cue.why))

  return { days: daysIn(analysis.timing?.body ?? '', times, calendar), near: toWindow(near), far: toWindow(far), risk: toWindow(risk) }
}
