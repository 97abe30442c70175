import type { TextParams } from '@/core/i18n'
import type { LiuyaoPan } from '../board/liuyaoEngine'
import { type LiuyaoConclusion, conclude, offSeasonAdvice, offSeasonFinding } from './conclusion'
import type { LiuyaoFinding } from './findings/finding'
import { hexagramFindings, imageFindings } from './findings/hexagramFindings'
import { frameFindings, movementFindings, worldFindings } from './findings/lineFindings'
import { sideFindings } from './findings/sideFindings'
import { directionFindings, troubleSiteFindings } from './findings/siteFindings'
import { useGodFindings } from './findings/useGodFindings'
import { type Judgement, judge } from './judgement'
import type { Defect, YaoState, YaoStateKey } from './lineStrength'
import { type LiuyaoTiming, timingOf } from './timing'

export interface CardLine {
  key: `state.${YaoStateKey}`
  params: TextParams
  text: string
}

export interface ShiCard {
  /** Ends in " · " and the grade. */
  main: string
  wangsaiItems: CardLine[]
  defects: Defect[]
}

export interface YongShenCard extends ShiCard {
  source: '本卦' | '伏神' | null
  note: string
}

export interface LiuyaoAnalysis {
  yongShenCard: YongShenCard
  /** Null when the board has no world line. */
  shiCard: ShiCard | null
  findings: LiuyaoFinding[]
  /** Null when there is no use god. */
  timing: LiuyaoTiming | null
  conclusion: LiuyaoConclusion
}

export { chuKongDate, nextDayWithZhi } from '../board/castDays'
export { JIN_SHEN, TUI_SHEN, bianRelationOf } from '../board/changeRelation'
export { evalYaoState } from './lineStrength'
export { relationOf } from '../board/phaseRelation'
export { zhiChong, zhiHe } from '../board/pillars'

/** Judges a board by the rules of the tradition; null without one. */
export function analyzePan(pan: LiuyaoPan | null | undefined): LiuyaoAnalysis | null {
  if (!pan?.benGua || !Array.isArray(pan.rows)) return null
  const judgement = judge(pan)
  const advice = offSeasonAdvice(judgement)
  const findings = [
    ...useGodFindings(judgement),
    ...sideFindings(judgement),
    ...troubleSiteFindings(judgement),
    ...movementFindings(judgement),
    ...worldFindings(judgement),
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

const strengthOf = (state: YaoState | null): Omit<ShiCard, 'main'> => ({
  wangsaiItems: (state?.items ?? []).map(({ key, params, text }) => ({ key: `state.${key}`, params, text })),
  defects: [...(state?.defects ?? [])],
})

// The plain reading takes the grade from behind the last " · ".

function yongShenCard({ pan, yong, yongState }: Judgement): YongShenCard {
  const { note = '' } = pan.yongShenConfig ?? {}
  if (!yong || !yongState) return { main: '用神不上卦（以世爻参断）', source: null, note, ...strengthOf(null) }
  const name = `${yong.source === '伏神' ? '伏神·' : ''}${yong.liuqin}${yong.zhi}`
  const main = [name, yong.posName, yong.chiShi && '持世', yong.faDong ? '发动' : '安静', yongState.grade].filter(Boolean).join(' · ')
  return { main, source: yong.source, note, ...strengthOf(yongState) }
}

function shiCard({ shi }: Judgement): ShiCard | null {
  return shi && { main: `世爻${shi.row.liuqin}${shi.row.zhi} · ${shi.state.grade}`, ...strengthOf(shi.state) }
}
