import type { CivilDateTime } from '@/calendar/timeBase'
import { PHASE_RELATIONS, type Phase } from '@/hexagrams/phases'
import type { MainHexagram, MeihuaHexagram, MeihuaTrigram, MutualHexagram } from '../meihuaFigures'
import { courseOf, type YingQiCourse } from './yingQiCourse'
import { datesFor, type YingQiDates } from './yingQiDates'
import { isFavourable, relationToTiGua, type YingQiRelation } from './yingQiRelation'

/** What of a cast tells its timing. Old and shared readings may lack the other two hexagrams. */
interface YingQiInput {
  benGua: MainHexagram
  huGua: MutualHexagram | null
  bianGua: MeihuaHexagram | null
}

/** How long a matter takes, counted from the cast. */
export interface YingQiSpan {
  value: number
  /** A key under `result.span`. */
  unit: '日' | '月'
}

/** The phase whose days mark the outcome. */
interface YingQiPhase {
  relation: YingQiRelation
  isAuspicious: boolean
  targetWuxing: Phase
  /** Those whose days are good, or else to be avoided. */
  dayPhases: readonly Phase[]
}

/** When a matter comes to pass. Computed anew for each showing, never stored. */
export interface YingQiAnalysis {
  basic: YingQiSpan
  wuxing: YingQiPhase
  hubian: YingQiCourse
  dates: YingQiDates
}

/** Only marriage is counted in months, and for a year at most. */
function spanOf(tiGua: MeihuaTrigram, yongGua: MeihuaTrigram, matter: string): YingQiSpan {
  const value = tiGua.number + yongGua.number
  return matter === 'hunyin' ? { value: Math.min(12, value), unit: '月' } : { value, unit: '日' }
}

function phaseOf(tiGua: MeihuaTrigram, yongGua: MeihuaTrigram): YingQiPhase {
  const relation = relationToTiGua(yongGua, tiGua)
  const isAuspicious = isFavourable(relation)
  return {
    relation,
    isAuspicious,
    targetWuxing: relation === '体克用' || relation === '比和' ? tiGua.wuxing : yongGua.wuxing,
    dayPhases: isAuspicious ? [PHASE_RELATIONS[tiGua.wuxing].beiSheng, tiGua.wuxing] : [yongGua.wuxing],
  }
}

/** Days are counted from `today`: what the clock showed at the place of the cast, as a date of this device. */
export function analyzeYingQi({ benGua, huGua, bianGua }: YingQiInput, matter: string, today: Date): YingQiAnalysis {
  // The trigram of the first moving line is the function; when no line moves, the lower one.
  const yongPlace = (benGua.dongYao[0] ?? 1) <= 3 ? 'xiaGua' : 'shangGua'
  const [tiGua, yongGua] = yongPlace === 'xiaGua' ? [benGua.shangGua, benGua.xiaGua] : [benGua.xiaGua, benGua.shangGua]
  return {
    basic: spanOf(tiGua, yongGua, matter),
    wuxing: phaseOf(tiGua, yongGua),
    hubian: courseOf({ tiGua, yongGua, huGua, bianGua, yongPlace }),
    dates: datesFor(tiGua.wuxing, today),
  }
}

/** The day of a cast: by the clock at its place, else by the instant at which it was stored. */
export function dayOfCast(civil: Partial<CivilDateTime> | undefined, utc: number | undefined): Date {
  const { year = NaN, month = NaN, day = NaN } = civil ?? {}
  const today = new Date(year, month - 1, day)
  return Number.isNaN(today.getTime()) ? new Date(utc ?? Date.now()) : today
}
