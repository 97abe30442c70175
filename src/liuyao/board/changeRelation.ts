import type { Zhi } from '@/calendar/ganzhi'
import { BRANCH_ELEMENT, type RelationWord, relationOf } from '@/hexagrams/phases'
import { JUE_DI, MU_KU } from './najiaTable'

export type Tendency = 'good' | 'bad' | 'neutral'

/** What a moving line meets: itself again, its grave or its end; more or less of its kind; help, harm or a drain from the new branch; or no answer. */
export type ChangeKind = '伏吟' | '化墓' | '化绝' | '化进神' | '化退神' | '回头生' | '回头克' | '化泄' | '变爻受制'

/** A moving line towards what it changes into. */
export interface BianRelation {
  kind: ChangeKind
  /** The new branch is void, and gives nothing yet. */
  isVoid: boolean
  tendency: Tendency
  score: number
}

/** A moving line that grows in changing. */
const JIN_SHEN: Readonly<Partial<Record<Zhi, Zhi>>> = { 寅: '卯', 巳: '午', 申: '酉', 亥: '子', 丑: '辰', 辰: '未', 未: '戌', 戌: '丑' }
/** One that shrinks: the same pairs backwards. */
const TUI_SHEN: Readonly<Partial<Record<Zhi, Zhi>>> = { 卯: '寅', 午: '巳', 酉: '申', 子: '亥', 辰: '丑', 未: '辰', 戌: '未', 丑: '戌' }

const OUTCOMES: Readonly<Record<ChangeKind, readonly [Tendency, score: number]>> = {
  伏吟: ['neutral', -0.5],
  化墓: ['bad', -1.5],
  化绝: ['bad', -1.5],
  化进神: ['good', 1.5],
  化退神: ['bad', -1.5],
  回头生: ['good', 1.5],
  回头克: ['bad', -1.5],
  化泄: ['neutral', -0.5],
  变爻受制: ['neutral', -0.5],
}

const BY_PHASE: Readonly<Record<RelationWord, ChangeKind>> = { 生: '回头生', 克: '回头克', 被生: '化泄', 被克: '变爻受制', 比和: '变爻受制' }

/** What a moving line's branch meets in the branch that it changes into. */
export function bianRelationOf(moving: Zhi, changed: Zhi, kong: readonly Zhi[] = []): BianRelation {
  const stage = stageOf(moving, changed)
  const kind = stage ?? BY_PHASE[relationOf(BRANCH_ELEMENT[changed], BRANCH_ELEMENT[moving])]
  const [tendency, score] = OUTCOMES[kind]
  if (stage || !kong.includes(changed)) return { kind, isVoid: false, tendency, score }
  // A void branch gives nothing yet, whatever it promises.
  return tendency === 'good' ? { kind, isVoid: true, tendency: 'neutral', score: 0 } : { kind, isVoid: true, tendency, score: score - 0.5 }
}

/** Grave and extinction come before advance and retreat: 丑 to 辰 is a burial. */
function stageOf(moving: Zhi, changed: Zhi): ChangeKind | null {
  const elem = BRANCH_ELEMENT[moving]
  if (changed === moving) return '伏吟'
  if (changed === MU_KU[elem]) return '化墓'
  if (changed === JUE_DI[elem]) return '化绝'
  if (JIN_SHEN[moving] === changed) return '化进神'
  return TUI_SHEN[moving] === changed ? '化退神' : null
}
