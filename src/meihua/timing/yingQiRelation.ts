import { type RelationWord, relationOf } from '@/hexagrams/phases'
import type { MeihuaTrigram } from '../meihuaFigures'

/** How a trigram treats the body. Not the words of a cast's own judgement, which name both sides. */
export type YingQiRelation = '生体' | '克体' | '体克用' | '体生用' | '比和'

const RELATIONS: Readonly<Record<RelationWord, YingQiRelation>> = { 生: '生体', 克: '克体', 被生: '体生用', 被克: '体克用', 比和: '比和' }

export const relationToTiGua = (gua: MeihuaTrigram, tiGua: MeihuaTrigram): YingQiRelation => RELATIONS[relationOf(gua.wuxing, tiGua.wuxing)]

const WORST_FIRST: readonly YingQiRelation[] = ['克体', '体生用', '体克用', '比和', '生体']

/** Two trigrams at once do what the worse of them does. */
export const worseOf = (...relations: readonly YingQiRelation[]) => WORST_FIRST.find((relation) => relations.includes(relation))!

export const isFavourable = (relation: YingQiRelation) => relation !== '克体' && relation !== '体生用'
