import type { Zhi } from '@/calendar/ganzhi'
import { BRANCH_ELEMENT, type Phase, type RelationWord, relationOf } from '@/hexagrams/phases'
import type { Tendency } from '../board/changeRelation'
import { MU_KU } from '../board/najiaTable'
import { type PillarMarks, type RulingBranches, yaoPillarMarks } from '../board/pillars'

/** Under what name the texts file what one phase does to another. */
export const RELATION_KEYS = { 比和: 'bihe', 生: 'sheng', 克: 'ke', 被生: 'beisheng', 被克: 'beike' } as const satisfies Record<RelationWord, string>
export type RelationKey = (typeof RELATION_KEYS)[RelationWord]

export type Grade = '旺' | '偏旺' | '中和' | '偏弱' | '衰弱'
type MonthGrade = '旺' | '相' | '休' | '囚' | '死' | '破' | '合'
export type Defect = '月破' | '日破' | '旬空' | '入墓'

export type YaoStateKey =
  | 'yuePo'
  | 'linYue'
  | 'yueHe'
  | `yue.${'wang' | 'xiang' | 'xiu' | 'qiu' | 'si'}`
  | 'linRi'
  | 'chongKong'
  | 'riChongDong'
  | 'anDong'
  | 'riPo'
  | 'riHe'
  | `ri.${RelationKey}`
  | 'kong'
  | 'kongMoving'
  | `ruMu.${'riMu' | 'yueMu' | 'dongMu'}`
  | 'dong'

interface YaoStateItem {
  key: YaoStateKey
  /** What it adds to the score. */
  w: number
  params: Record<string, string>
  text: string
  defect?: Defect
  grade?: MonthGrade
}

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
  const isWangXiang = !!month && ['旺', '相', '合'].includes(month.monthGrade)
  const mu = graveOf(zhi, context)
  const items = [
    month?.item,
    calendar.dayZhi && byDay(zhi, calendar.dayZhi, marks, moving, isWangXiang),
    byVoid(zhi, marks, moving),
    mu && buried(zhi, mu),
    moving && { key: 'dong' as const, w: 1, params: { zhi }, text: '自己发动：事情已经在动' },
  ].filter((item): item is YaoStateItem => !!item)
  const score = items.reduce((sum, item) => sum + item.w, 0)
  const defects = items.flatMap((item): Defect[] => (item.defect ? [item.defect] : []))
  return { marks, monthGrade: month?.monthGrade ?? null, isWangXiang, score, grade: gradeOf(score), items, defects, mu }
}

function gradeOf(score: number): Grade {
  if (score >= 2.5) return '旺'
  if (score >= 1) return '偏旺'
  if (score > -1) return '中和'
  return score > -2.5 ? '偏弱' : '衰弱'
}

// ---------- The month ----------

const SEASONS = {
  比和: { grade: '旺', w: 3, key: 'yue.wang', plain: '临月建同气，最旺' },
  生: { grade: '相', w: 2, key: 'yue.xiang', plain: '得月令生扶，次旺' },
  被生: { grade: '休', w: -1, key: 'yue.xiu', plain: '生月令外流，气数渐衰' },
  被克: { grade: '囚', w: -2, key: 'yue.qiu', plain: '克月令者囚，困而少助' },
  克: { grade: '死', w: -3, key: 'yue.si', plain: '受月令克制至极' },
} as const satisfies Record<RelationWord, unknown>

function byMonth(zhi: Zhi, month: Zhi, marks: PillarMarks): { monthGrade: MonthGrade; item: YaoStateItem } {
  if (marks.yuePo) {
    const text = `月令${month}冲${zhi}：逢月破，本月内气数受折（出月、逢合、值日可解）`
    return { monthGrade: '破', item: { key: 'yuePo', w: -3, params: { month, zhi }, text, defect: '月破' } }
  }
  if (marks.linYue) return { monthGrade: '旺', item: { key: 'linYue', w: 3, params: { zhi }, text: `临月建（${zhi}），当令最旺` } }
  if (marks.yueHe) {
    const text = `月令${month}合${zhi}：月合而气聚，得月令之助`
    return { monthGrade: '合', item: { key: 'yueHe', w: 2, params: { month, zhi }, text } }
  }
  const monthElem = BRANCH_ELEMENT[month]
  const { grade, w, key, plain } = SEASONS[relationOf(monthElem, BRANCH_ELEMENT[zhi])]
  // The line is a person, most of the time.
  const text = `月令${month}（${monthElem}）对${zhi}：处「${grade === '死' ? '最弱' : grade}」——${plain}`
  return { monthGrade: grade, item: { key, w, params: { month, monthElem, zhi, grade, plain }, text, grade } }
}

// ---------- The day ----------

const DAY_RELATIONS = {
  比和: { w: 1, plain: '与日辰同气，得日辰之助' },
  生: { w: 1.5, plain: '得日辰生扶，有源头活水' },
  被生: { w: -0.5, plain: '泄气于日辰，力量外流' },
  被克: { w: -0.5, plain: '克日辰（耗气），虽有力而费力' },
  克: { w: -1, plain: '被日辰克制，受压' },
} as const satisfies Record<RelationWord, unknown>

function byDay(zhi: Zhi, day: Zhi, marks: PillarMarks, moving: boolean, isWangXiang: boolean): YaoStateItem {
  if (marks.linRi) return { key: 'linRi', w: 3, params: { zhi }, text: `临日辰（值日${zhi}），日建当权，最为有力` }
  if (marks.riChong) return clashedByDay(day, marks, moving, isWangXiang)
  if (marks.riHe) return { key: 'riHe', w: 1, params: { day }, text: `日辰${day}合之（合起／合绊）：得日辰之助而略有牵绊` }
  const dayElem = BRANCH_ELEMENT[day]
  const relation = relationOf(dayElem, BRANCH_ELEMENT[zhi])
  const { w, plain } = DAY_RELATIONS[relation]
  return { key: `ri.${RELATION_KEYS[relation]}`, w, params: { day, dayElem }, text: `日辰${day}（${dayElem}）：${plain}` }
}

function clashedByDay(day: Zhi, marks: PillarMarks, moving: boolean, isWangXiang: boolean): YaoStateItem {
  if (marks.xunKong) {
    return { key: 'chongKong', w: 0.5, params: { day }, text: `空亡之爻被日辰${day}冲为「冲空」——冲空则实，即不作空论，可以发力` }
  }
  if (moving) {
    const outcome = isWangXiang ? '旺相不散，反主事来急促' : '休囚则冲散无力'
    const params = { day, wang: isWangXiang ? '1' : '0' }
    return { key: 'riChongDong', w: isWangXiang ? 0 : -2, params, text: `动爻被日辰${day}冲：冲动而急，${outcome}` }
  }
  if (isWangXiang) {
    return { key: 'anDong', w: 1, params: { day }, text: `静爻旺相被日辰${day}冲为「暗动」——暗中发动，福来不知、祸来不觉` }
  }
  return { key: 'riPo', w: -3, params: { day }, text: `静爻休囚被日辰${day}冲为「日破」——气散难用`, defect: '日破' }
}

// ---------- Void and grave ----------

function byVoid(zhi: Zhi, marks: PillarMarks, moving: boolean): YaoStateItem | null {
  if (!marks.xunKong) return null
  if (moving) {
    const text = '落旬空而发动：「动不为空」，出空填实之后即能发力'
    return { key: 'kongMoving', w: -0.5, params: { zhi }, text, defect: '旬空' }
  }
  if (marks.riChong) return null
  return { key: 'kong', w: -1.5, params: { zhi }, text: '落旬空：暂时使不上劲，出空后才见分晓', defect: '旬空' }
}

export interface Grave {
  type: '日墓' | '月墓' | '动爻墓'
  w: number
  zhi: Zhi
}

const GRAVE_KEYS = { 日墓: 'ruMu.riMu', 月墓: 'ruMu.yueMu', 动爻墓: 'ruMu.dongMu' } as const

function graveOf(zhi: Zhi, { calendar, movingZhis }: StrengthContext): Grave | null {
  const grave = MU_KU[BRANCH_ELEMENT[zhi]]
  if (grave === zhi) return null
  if (calendar.dayZhi === grave) return { type: '日墓', w: -2, zhi: grave }
  if (calendar.monthZhi === grave) return { type: '月墓', w: -2, zhi: grave }
  return movingZhis.includes(grave) ? { type: '动爻墓', w: -2, zhi: grave } : null
}

function buried(zhi: Zhi, { type, w, zhi: mu }: Grave): YaoStateItem {
  const text = `入${type}（${mu}）：事困于中，须待冲墓（冲${mu}）之日方解`
  return { key: GRAVE_KEYS[type], w, params: { type, mu, zhi }, text, defect: '入墓' }
}

// ---------- Frames ----------

const FRAME_ROLES = {
  比和: { tendency: 'good', role: '用神同气' },
  生: { tendency: 'good', role: '生用神' },
  克: { tendency: 'bad', role: '克用神' },
  被生: { tendency: 'bad', role: '泄用神' },
  被克: { tendency: 'neutral', role: '耗用神' },
} as const satisfies Record<RelationWord, { tendency: Tendency; role: string }>

/** What a three-combination frame does to the use god. */
export const frameRole = (frame: Phase, yong: Phase): { tendency: Tendency; role: string } => FRAME_ROLES[relationOf(frame, yong)]
