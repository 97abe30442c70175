import { PHASES, type Phase, type RelationWord, relationOf } from '@/hexagrams/phases'
import type { MeihuaTrigram } from '../meihuaFigures'
import { RELATION_CLASS, type YingQiRelation } from './yingQiTables'

type HasPhase = Partial<Pick<MeihuaTrigram, 'wuxing'>> | null | undefined

const RELATIONS: Readonly<Record<RelationWord, YingQiRelation>> = { 生: '生体', 克: '克体', 被生: '体生用', 被克: '体克用', 比和: '比和' }

const hasPhase = (gua: HasPhase): gua is { wuxing: Phase } => PHASES.includes(gua?.wuxing as Phase)

/** How a trigram treats the body. One without a phase is taken to agree. */
export const getShengKeRelation = (gua: HasPhase, body: HasPhase): YingQiRelation =>
  hasPhase(gua) && hasPhase(body) ? RELATIONS[relationOf(gua.wuxing, body.wuxing)] : '比和'

const WORST_FIRST: readonly YingQiRelation[] = ['克体', '体生用', '体克用', '比和', '生体']

/** Two trigrams at once do what the worse of them does. */
export function combineHuRelations(first: YingQiRelation, second: YingQiRelation): YingQiRelation {
  return WORST_FIRST.find((relation) => relation === first || relation === second)!
}

export function isFavourable(relation: YingQiRelation) {
  return relation !== '克体' && relation !== '体生用'
}

/** The relation as records carry it: the word with its style class. */
export function relationWord(relation: YingQiRelation) {
  return { relation, relationClass: RELATION_CLASS[relation] }
}
