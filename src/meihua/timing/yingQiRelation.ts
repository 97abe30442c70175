import { entryOf } from '../entryOf'
import { type MeihuaTrigram, WUXING_RELATION } from '../meihuaFigures'
import { RELATION_CLASS, type YingQiRelation } from './yingQiTables'

type HasPhase = Partial<Pick<MeihuaTrigram, 'wuxing'>> | null | undefined

/** How a trigram treats the body. One without a phase is taken to agree. */
export function getShengKeRelation(gua: HasPhase, body: HasPhase): YingQiRelation {
  const acting = entryOf(WUXING_RELATION, gua?.wuxing)
  const acted = entryOf(WUXING_RELATION, body?.wuxing)
  if (!acting || !acted || acting === acted) return '比和'
  if (acting.sheng === body!.wuxing) return '生体'
  if (acting.ke === body!.wuxing) return '克体'
  return acted.ke === gua!.wuxing ? '体克用' : '体生用'
}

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
