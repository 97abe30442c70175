/*
 * Scores how strong a branch stands under a month, a day, the void, a grave and its own movement.
 * evalYaoState gathers one weighted item from each source that applies, then derives score, grade
 * and defects from that list, so the reasons told and the number can't drift apart. The month has
 * to be judged first, because being in season decides what a clash from the day does. frameRole
 * stands apart and only compares two phases.
 */
import type { Zhi } from '@/calendar/ganzhi'
import { BRANCH_ELEMENT, type Phase, type RelationWord, relationOf } from '@/hexagrams/phases'
import type { Tendency } from '../board/changeRelation'
import { MU_KU } from '../board/najiaTable'
import { type PillarMarks, type RulingBranches, yaoPillarMarks } from '../board/pillars'
import type { Phrase, Said, Term } from './phrase'

/** Under what name the texts file what one phase does to another. */
export const RELATION_KEYS = { 比和: 'bihe', 生: 'sheng', 克: 'ke', 被生: 'beisheng', 被克: 'beike' } as const satisfies Record<RelationWord, string>
export type RelationKey = (typeof RELATION_KEYS)[RelationWord]

export type Grade = '旺' | '偏旺' | '中和' | '偏弱' | '衰弱'
type MonthGrade = '旺' | '相' | '休' | '囚' | '死' | '破' | '合'
/**
 * A defect is kept beside the score and not folded into it: a line may score well and still count
 * as hurt.
 */
export type Defect = '月破' | '日破' | '旬空' | '入墓'

type YaoStateKey =
  | 'yuePo'
  | 'linYue'
  | 'yueHe'
  | `yue.${'wang' | 'xiang' | 'xiu' | 'qiu' | 'si'}`
  | 'linRi'
  | 'chongKong'
  | `riChongDong.${'firm' | 'scattered'}`
  | 'anDong'
  | 'riPo'
  | 'riHe'
  | `ri.${RelationKey}`
  | 'kong'
  | 'kongMoving'
  | `ruMu.${'riMu' | 'yueMu' | 'dongMu'}`
  | 'dong'

/**
 * One reason for a line's strength. The key picks the text, the params fill it, and the weight
 * goes into the sum.
 */
interface YaoStateItem {
  key: YaoStateKey
  /** What it adds to the score. */
  w: number
  params: Readonly<Record<string, Term>>
  defect?: Defect
}

/** Why a line stands as it does. */
export const stateOf = ({ key, params }: YaoStateItem): Phrase => ({ key: `state.${key}`, params })
export const groundsOf = (items: readonly YaoStateItem[]): Said => ({ clauses: items.map(stateOf) })

/**
 * Score, grade and defects all follow from items; monthGrade and mu are null when no month is
 * given or no grave applies.
 */
export interface YaoState {
  marks: PillarMarks
  monthGrade: MonthGrade | null
  isWangXiang: boolean
  score: number
  grade: Grade
  items: YaoStateItem[]
  defects: Defect[]
  mu: Grave | null
}

export interface StrengthContext {
  calendar: RulingBranches
  kong: readonly Zhi[]
  /** Branches of the moving lines, bottom line first. */
  movingZhis: readonly Zhi[]
  /** The judged line moves. */
  moving: boolean
}

/** How strong a branch stands: in the month, on the day, void, buried, moving. */
export function evalYaoState(zhi: Zhi, context: StrengthContext): YaoState {
  const { calendar, moving } = context
  const marks = yaoPillarMarks(zhi, calendar, context.kong)
  const month = calendar.monthZhi ? byMonth(zhi, calendar.monthZhi, marks) : null
  // A line combined with the month counts as in season; one broken by it doesn't.
  const isWangXiang = !!month && ['旺', '相', '合'].includes(month.monthGrade)
  const mu = graveOf(zhi, context)
  // The order is that in which the reasons are told: month, day, void, grave, movement. Sources
  // that don't apply leave a falsy entry, which the filter removes.
  const items = [
    month?.item,
    calendar.dayZhi && byDay(zhi, calendar.dayZhi, marks, moving, isWangXiang),
    byVoid(marks, moving),
    mu && buried(mu),
    moving && { key: 'dong' as const, w: 1, params: {} },
  ].filter((item): item is YaoStateItem => !!item)
  const score = items.reduce((sum, item) => sum + item.w, 0)
  const defects = items.flatMap((item): Defect[] => (item.defect ? [item.defect] : []))
  return { marks, monthGrade: month?.monthGrade ?? null, isWangXiang, score, grade: gradeOf(score), items, defects, mu }
}

/**
 * The bounds mirror each other around 0: 1 is already 偏旺 and -1 already 偏弱, 2.5 is 旺 and -2.5 is
 * 衰弱.
 */
function gradeOf(score: number): Grade {
  if (score >= 2.5) return '旺'
  if (score >= 1) return '偏旺'
  if (score > -1) return '中和'
  return score > -2.5 ? '偏弱' : '衰弱'
}

// ---------- The month ----------

const SEASONS = {
  比和: { grade: '旺', w: 3, key: 'yue.wang' },
  生: { grade: '相', w: 2, key: 'yue.xiang' },
  被生: { grade: '休', w: -1, key: 'yue.xiu' },
  被克: { grade: '囚', w: -2, key: 'yue.qiu' },
  克: { grade: '死', w: -3, key: 'yue.si' },
} as const satisfies Record<RelationWord, unknown>

/**
 * The special marks come before the phases and replace them. 亥 in the month 寅 would be 休 with -1
 * by phase, but the combination gives it 2.
 */
function byMonth(zhi: Zhi, month: Zhi, marks: PillarMarks): { monthGrade: MonthGrade; item: YaoStateItem } {
  if (marks.yuePo) return { monthGrade: '破', item: { key: 'yuePo', w: -3, params: { month, zhi }, defect: '月破' } }
  if (marks.linYue) return { monthGrade: '旺', item: { key: 'linYue', w: 3, params: { zhi } } }
  if (marks.yueHe) return { monthGrade: '合', item: { key: 'yueHe', w: 2, params: { month, zhi } } }
  const monthElem = BRANCH_ELEMENT[month]
  // Read from the month towards the line: 寅 is wood and feeds the fire of 午, so the relation is 生,
  // the grade 相 and the weight 2.
  const { grade, w, key } = SEASONS[relationOf(monthElem, BRANCH_ELEMENT[zhi])]
  return { monthGrade: grade, item: { key, w, params: { month, monthElem, zhi } } }
}

// ---------- The day ----------

const DAY_WEIGHTS: Readonly<Record<RelationWord, number>> = { 比和: 1, 生: 1.5, 被生: -0.5, 被克: -0.5, 克: -1 }

/**
 * The same branch, a clash and a combination are settled before the phases, so exactly one item
 * speaks for the day.
 */
function byDay(zhi: Zhi, day: Zhi, marks: PillarMarks, moving: boolean, isWangXiang: boolean): YaoStateItem {
  if (marks.linRi) return { key: 'linRi', w: 3, params: { zhi } }
  if (marks.riChong) return clashedByDay(day, marks, moving, isWangXiang)
  if (marks.riHe) return { key: 'riHe', w: 1, params: { day } }
  const dayElem = BRANCH_ELEMENT[day]
  const relation = relationOf(dayElem, BRANCH_ELEMENT[zhi])
  return { key: `ri.${RELATION_KEYS[relation]}`, w: DAY_WEIGHTS[relation], params: { day, dayElem } }
}

/**
 * Void is asked first: the clash then lifts the line by 0.5, moving or still. Otherwise season
 * decides. A still line is stirred (1) or broken (-3), a moving one holds (0) or scatters (-2).
 * Only the broken one gets a defect.
 */
function clashedByDay(day: Zhi, marks: PillarMarks, moving: boolean, isWangXiang: boolean): YaoStateItem {
  if (marks.xunKong) return { key: 'chongKong', w: 0.5, params: { day } }
  if (moving) return isWangXiang ? { key: 'riChongDong.firm', w: 0, params: { day } } : { key: 'riChongDong.scattered', w: -2, params: { day } }
  return isWangXiang ? { key: 'anDong', w: 1, params: { day } } : { key: 'riPo', w: -3, params: { day }, defect: '日破' }
}

// ---------- Void and grave ----------

function byVoid(marks: PillarMarks, moving: boolean): YaoStateItem | null {
  if (!marks.xunKong) return null
  // Movement softens the void from -1.5 to -0.5 but doesn't take the defect away.
  if (moving) return { key: 'kongMoving', w: -0.5, params: {}, defect: '旬空' }
  // A still void line that the day clashes already has its chongKong item from the day, so it is
  // neither charged here nor marked as void.
  return marks.riChong ? null : { key: 'kong', w: -1.5, params: {}, defect: '旬空' }
}

export interface Grave {
  type: '日墓' | '月墓' | '动爻墓'
  w: number
  zhi: Zhi
}

const GRAVE_KEYS = { 日墓: 'ruMu.riMu', 月墓: 'ruMu.yueMu', 动爻墓: 'ruMu.dongMu' } as const

/**
 * At most one grave counts, day before month before moving lines, so two graves never add up to
 * -4. A branch that is itself the grave of its phase can't be buried.
 */
function graveOf(zhi: Zhi, { calendar, movingZhis }: StrengthContext): Grave | null {
  const grave = MU_KU[BRANCH_ELEMENT[zhi]]
  if (grave === zhi) return null
  if (calendar.dayZhi === grave) return { type: '日墓', w: -2, zhi: grave }
  if (calendar.monthZhi === grave) return { type: '月墓', w: -2, zhi: grave }
  return movingZhis.includes(grave) ? { type: '动爻墓', w: -2, zhi: grave } : null
}

/**
 * The text is given the grave's branch, not that of the buried line.
 */
const buried = ({ type, w, zhi: mu }: Grave): YaoStateItem => ({ key: GRAVE_KEYS[type], w, params: { mu }, defect: '入墓' })

// ---------- Frames ----------

const FRAME_TENDENCIES: Readonly<Record<RelationWord, Tendency>> = { 比和: 'good', 生: 'good', 克: 'bad', 被生: 'bad', 被克: 'neutral' }

/** What a three-combination frame does to the focus god. */
export function frameRole(frame: Phase, yong: Phase): { tendency: Tendency; key: RelationKey } {
  // The relation runs from the frame to the focus god: a wood frame feeds a fire god, so it is 生
  // and good. Being fed by the god (被生) is bad, as the frame then drains it.
  const relation = relationOf(frame, yong)
  return { tendency: FRAME_TENDENCIES[relation], key: RELATION_KEYS[relation] }
}
