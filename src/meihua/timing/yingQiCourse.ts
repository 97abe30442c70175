import { type MeihuaHexagram, type MeihuaTrigram, type MutualHexagram } from '../meihuaFigures'
import { combineHuRelations, getShengKeRelation, isFavourable, relationWord } from './yingQiRelation'
import { SHENGKE_YINGQI_EXPLANATION, TRENDS, type Trend, type YingQiRelation } from './yingQiTables'

interface MutualStage {
  name: string
  gua: MeihuaTrigram | null
  relation: string
  relationClass: string
}

/** The beginning, the middle or the end of a matter. */
interface YingQiStage {
  name: string
  period: string
  gua: Partial<MeihuaHexagram> | null
  relation: string
  relationClass: string
  explain: { description: string }
  timing: string
  weight: number
}

export interface YingQiCourse extends Trend {
  ben: YingQiStage
  /** Its two trigrams are missing when the cast is incomplete. */
  hu: YingQiStage & { shangHu?: MutualStage; xiaHu?: MutualStage }
  bian: YingQiStage
  processAdvice: string[]
  /** The trend in the language in use, in a translated copy. */
  trendText?: string
}

const STAGES = {
  ben: { name: '本卦', period: '初应', timing: '事情初始阶段', weight: 0.3 },
  hu: { name: '互卦', period: '中应', timing: '事情发展过程中', weight: 0.4 },
  bian: { name: '变卦', period: '末应', timing: '事情最终结果', weight: 0.3 },
} as const

/** For each stage what to do when it favours the body, and when it doesn't. */
const STAGE_ADVICE = [
  ['初始阶段较为顺利，宜把握时机启动', '初始阶段需谨慎，做好充分准备'],
  ['发展过程中较为顺利，宜积极推进', '发展过程中可能有阻滞，需耐心应对'],
  ['最终结果向好，坚持则有所成', '最终结果需谨慎对待，宜早做防范'],
] as const

function stage(part: keyof typeof STAGES, relation: YingQiRelation, gua: Partial<MeihuaHexagram> | null = null): YingQiStage {
  return { ...STAGES[part], gua, ...relationWord(relation), explain: SHENGKE_YINGQI_EXPLANATION[relation] }
}

/** A matter runs from the main through the mutual to the changed hexagram, each measured against the body. */
export function calculateHuBianYingQi(
  body: MeihuaTrigram,
  use: MeihuaTrigram,
  huGua: Partial<MutualHexagram> | null,
  bianGua: Partial<MeihuaHexagram> | null,
  usePlace: 'shangGua' | 'xiaGua',
): YingQiCourse {
  const upper = getShengKeRelation(huGua?.shangHuGua, body)
  const lower = getShengKeRelation(huGua?.xiaHuGua, body)
  const isWhole = bianGua?.shangGua && bianGua.xiaGua
  const relations = [
    getShengKeRelation(use, body),
    combineHuRelations(upper, lower),
    getShengKeRelation(isWhole ? bianGua[usePlace] : null, body),
  ] as const
  const favours = relations.map(isFavourable)
  return {
    ben: stage('ben', relations[0], { shangGua: body, xiaGua: use }),
    hu: {
      ...stage('hu', relations[1], huGua),
      shangHu: { name: '上互卦', gua: huGua?.shangHuGua ?? null, ...relationWord(upper) },
      xiaHu: { name: '下互卦', gua: huGua?.xiaHuGua ?? null, ...relationWord(lower) },
    },
    bian: stage('bian', relations[2], bianGua),
    ...TRENDS[favours.map(Number).join('')]!,
    processAdvice: STAGE_ADVICE.map(([go, wait], place) => (favours[place] ? go : wait)),
  }
}

export function unknownCourse(): YingQiCourse {
  return {
    ben: stage('ben', '比和'),
    hu: stage('hu', '比和'),
    bian: stage('bian', '比和'),
    trend: '平',
    trendDescription: '卦象数据不完整',
    processAdvice: ['卦象数据不完整，建议重新排盘'],
  }
}
