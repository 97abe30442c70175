import type { Zhi } from '@/calendar/ganzhi'
import { BRANCH_ELEMENT, type Phase, type RelationWord, relationOf } from '@/hexagrams/phases'
import { JUE_DI, MU_KU } from './najiaTable'

export type Tendency = 'good' | 'bad' | 'neutral'

/** What a moving line meets: itself again, its grave or its end; more or less of its kind; help, harm or a drain from the new branch; or no answer. */
export type ChangeKind = '伏吟' | '化墓' | '化绝' | '化进神' | '化退神' | '回头生' | '回头克' | '化泄' | '变爻受制'

/** A moving line towards what it changes into. */
export interface BianRelation {
  kind: ChangeKind
  /** The new branch is void, and gives nothing yet. */
  isVoid: boolean
  /** Both in words: 回头生（化空）. */
  type: string
  text: string
  tendency: Tendency
  score: number
}

/** A moving line that grows in changing. */
const JIN_SHEN: Readonly<Partial<Record<Zhi, Zhi>>> = { 寅: '卯', 巳: '午', 申: '酉', 亥: '子', 丑: '辰', 辰: '未', 未: '戌', 戌: '丑' }
/** One that shrinks: the same pairs backwards. */
const TUI_SHEN: Readonly<Partial<Record<Zhi, Zhi>>> = { 卯: '寅', 午: '巳', 酉: '申', 子: '亥', 辰: '丑', 未: '辰', 戌: '未', 丑: '戌' }

/** What a moving line's branch meets in the branch that it changes into. */
export function bianRelationOf(moving: Zhi, changed: Zhi, kong: readonly Zhi[] = []): BianRelation {
  const elem = BRANCH_ELEMENT[moving]
  return byStage(moving, changed, elem) ?? withVoid(byPhase(moving, changed, elem), changed, kong)
}

/** Grave and extinction come before advance and retreat: 丑 to 辰 is a burial. */
function byStage(moving: Zhi, changed: Zhi, elem: Phase): BianRelation | null {
  const bad = (kind: ChangeKind, text: string): BianRelation => ({ kind, isVoid: false, type: kind, text, tendency: 'bad', score: -1.5 })
  if (changed === moving) {
    const text = '化出同支为伏吟，事情迟滞反复、原地打转'
    return { kind: '伏吟', isVoid: false, type: '化出同支（伏吟）', text, tendency: 'neutral', score: -0.5 }
  }
  if (changed === MU_KU[elem]) return bad('化墓', `化出${changed}为${elem}之墓，入墓则困，事体受阻（须待冲墓）`)
  if (changed === JUE_DI[elem]) return bad('化绝', `化出${changed}为${elem}之绝地，气尽而衰`)
  if (JIN_SHEN[moving] === changed) {
    return { ...bad('化进神', `${moving}化${changed}为化进神，势头越来越旺`), tendency: 'good', score: 1.5 }
  }
  if (TUI_SHEN[moving] === changed) return bad('化退神', `${moving}化${changed}为化退神，势头越来越弱`)
  return null
}

function byPhase(moving: Zhi, changed: Zhi, elem: Phase): BianRelation {
  const held: [ChangeKind, string, Tendency, number] = ['变爻受制', `变爻${changed}反受动爻${moving}克制，变化之力受阻`, 'neutral', -0.5]
  const outcomes: Record<RelationWord, typeof held> = {
    生: ['回头生', `变爻${changed}回头相生动爻${moving}，后劲得到接续`, 'good', 1.5],
    克: ['回头克', `变爻${changed}回头相克动爻${moving}，自己伤自己，事有反覆`, 'bad', -1.5],
    被生: ['化泄', `动爻生变爻${changed}，力量往外送（泄气）`, 'neutral', -0.5],
    被克: held,
    比和: held,
  }
  const [kind, text, tendency, score] = outcomes[relationOf(BRANCH_ELEMENT[changed], elem)]
  return { kind, isVoid: false, type: kind, text, tendency, score }
}

/** A void branch gives nothing yet, whatever it promises. */
function withVoid(relation: BianRelation, changed: Zhi, kong: readonly Zhi[]): BianRelation {
  if (!kong.includes(changed)) return relation
  const promised = relation.tendency === 'good'
  return {
    kind: relation.kind,
    isVoid: true,
    type: `${relation.kind}（化空）`,
    text: `${relation.text}；但变爻${changed}落旬空，化而不实，须待出空填实方为真`,
    tendency: promised ? 'neutral' : relation.tendency,
    score: promised ? 0 : relation.score - 0.5,
  }
}
