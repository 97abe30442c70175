/*
 * Judges a board once and lays the result out for display. That one judgement feeds the finders,
 * both strength cards, the timing and the conclusion, so they speak of the same reading. The
 * off-season advice is worked out before the rest, because the last finding and the conclusion
 * both need it and must agree.
 */
import type { LiuyaoPan } from '../board/liuyaoEngine'
import type { YongShen } from '../board/yongShen'
import { type LiuyaoConclusion, conclude, offSeasonAdvice, offSeasonFinding } from './conclusion'
import type { LiuyaoFinding } from './findings/finding'
import { hexagramFindings, imageFindings } from './findings/hexagramFindings'
import { frameFindings, movementFindings, shiFindings } from './findings/lineFindings'
import { sideFindings } from './findings/sideFindings'
import { directionFindings, troubleSiteFindings } from './findings/siteFindings'
import { yongShenFindings } from './findings/yongShenFindings'
import { type Judgement, judge } from './judgement'
import { type Defect, type Grade, type YaoState, stateOf } from './lineStrength'
import { type Phrase, type Said, holder } from './phrase'
import { type LiuyaoTiming, timingOf } from './timing'

/** How strong a line is, and why. */
export interface LineCard {
  /** Its name and how it stands. */
  main: Said[]
  grade: Grade
  states: Phrase[]
  defects: Defect[]
}

interface YongShenCard extends LineCard {
  source: YongShen['source']
}

export interface LiuyaoAnalysis {
  yongShenCard: YongShenCard
  shiCard: LineCard
  findings: LiuyaoFinding[]
  timing: LiuyaoTiming
  conclusion: LiuyaoConclusion
}

/** Judges a board by the rules of the tradition. */
export function analyzePan(pan: LiuyaoPan): LiuyaoAnalysis {
  const judgement = judge(pan)
  const advice = offSeasonAdvice(judgement)
  // The order here is the order of the findings in the result. The last entry is a single value
  // that may be missing, not a list, so empty entries are filtered out below.
  const findings = [
    ...yongShenFindings(judgement),
    ...sideFindings(judgement),
    ...troubleSiteFindings(judgement),
    ...movementFindings(judgement),
    ...shiFindings(judgement),
    ...frameFindings(judgement),
    ...hexagramFindings(judgement),
    ...imageFindings(judgement),
    ...directionFindings(judgement),
    offSeasonFinding(judgement, advice),
  ]
  return {
    yongShenCard: yongShenCard(judgement),
    shiCard: shiCard(judgement),
    findings: findings.filter((finding): finding is LiuyaoFinding => !!finding),
    timing: timingOf(judgement),
    conclusion: conclude(judgement, advice),
  }
}

/**
 * Leaves out `main`, which the two cards word differently.
 */
const strengthOf = ({ grade, items, defects }: YaoState): Omit<LineCard, 'main'> => ({ grade, states: items.map(stateOf), defects })

function yongShenCard({ yong, yongState }: Judgement): YongShenCard {
  const name: Phrase = yong.source === '伏神' ? { key: 'parts.hidden', params: { name: holder(yong) } } : holder(yong)
  // A moving focus god on the asker's own line reads: name, line name, 持世, 发动, grade. Without
  // `chiShi` the third part drops out and leaves no gap.
  const main: Said[] = [name, yong.posName, ...(yong.chiShi ? ['持世' as const] : []), yong.faDong ? '发动' : '安静', yongState.grade]
  return { main, source: yong.source, ...strengthOf(yongState) }
}

function shiCard({ shi: { row, state } }: Judgement): LineCard {
  return { main: [{ key: 'parts.shi', params: { name: holder(row) } }, state.grade], ...strengthOf(state) }
}
