import type { TextParams } from '@/core/i18n'
import type { LiuyaoPan } from '../board/liuyaoEngine'
import type { YongShen } from '../board/useGod'
import { type LiuyaoConclusion, conclude, offSeasonAdvice, offSeasonFinding } from './conclusion'
import type { LiuyaoFinding } from './findings/finding'
import { hexagramFindings, imageFindings } from './findings/hexagramFindings'
import { frameFindings, movementFindings, worldFindings } from './findings/lineFindings'
import { sideFindings } from './findings/sideFindings'
import { directionFindings, troubleSiteFindings } from './findings/siteFindings'
import { useGodFindings } from './findings/useGodFindings'
import { type Judgement, judge } from './judgement'
import type { Defect, Grade, YaoState, YaoStateKey } from './lineStrength'
import { type LiuyaoTiming, timingOf } from './timing'

export interface CardLine {
  key: `state.${YaoStateKey}`
  params: TextParams
  text: string
}

/** How strong a line is, and why. */
export interface LineCard {
  /** Its name and how it stands, in one line. */
  main: string
  grade: Grade
  wangsaiItems: CardLine[]
  defects: Defect[]
}

interface YongShenCard extends LineCard {
  source: YongShen['source']
  note: string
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

const strengthOf = ({ grade, items, defects }: YaoState): Omit<LineCard, 'main'> => ({
  grade,
  wangsaiItems: items.map(({ key, params, text }) => ({ key: `state.${key}`, params, text })),
  defects: [...defects],
})

function yongShenCard({ pan, yong, yongState }: Judgement): YongShenCard {
  const { note } = pan.yongShenConfig
  const name = `${yong.source === '伏神' ? '伏神·' : ''}${yong.liuqin}${yong.zhi}`
  const main = [name, yong.posName, yong.chiShi && '持世', yong.faDong ? '发动' : '安静', yongState.grade].filter(Boolean).join(' · ')
  return { main, source: yong.source, note, ...strengthOf(yongState) }
}

function shiCard({ shi: { row, state } }: Judgement): LineCard {
  return { main: `世爻${row.liuqin}${row.zhi} · ${state.grade}`, ...strengthOf(state) }
}
