import type { MeihuaHexagram, MeihuaTrigram, MutualHexagram } from '../meihuaFigures'
import { isFavourable, relationToTiGua, worseOf, type YingQiRelation } from './yingQiRelation'

/** By the beginning, the middle and the end: 1 for a stage that favours the body, 0 for one that doesn't. */
const TRENDS = {
  '111': '始终吉利',
  '110': '先吉后凶',
  '101': '先吉后凶再吉',
  '100': '初吉后凶',
  '011': '初凶后吉',
  '010': '先凶后吉再凶',
  '001': '先凶后吉',
  '000': '始终凶险',
} as const

/** A stage of a matter. Without a hexagram it is taken to agree with the body. */
interface YingQiStage {
  gua?: { name: string }
  relation: YingQiRelation
}

/** A matter runs from the main through the mutual to the changed hexagram. */
export interface YingQiCourse {
  ben: YingQiStage
  shangHu: YingQiStage
  xiaHu: YingQiStage
  bian: YingQiStage
  /** Which of beginning, middle and end favour the body. */
  favours: readonly [boolean, boolean, boolean]
  trend: (typeof TRENDS)[keyof typeof TRENDS]
}

interface Figures {
  tiGua: MeihuaTrigram
  yongGua: MeihuaTrigram
  huGua: MutualHexagram | null
  bianGua: MeihuaHexagram | null
  /** Where the function stands, in the changed hexagram, too. */
  yongPlace: 'shangGua' | 'xiaGua'
}

export function courseOf({ tiGua, yongGua, huGua, bianGua, yongPlace }: Figures): YingQiCourse {
  const stageOf = (trigram?: MeihuaTrigram, gua: YingQiStage['gua'] = trigram): YingQiStage => ({ gua, relation: trigram ? relationToTiGua(trigram, tiGua) : '比和' })
  const [ben, shangHu, xiaHu, bian] = [stageOf(yongGua), stageOf(huGua?.shangHuGua), stageOf(huGua?.xiaHuGua), stageOf(bianGua?.[yongPlace], bianGua ?? undefined)]
  const favours = [isFavourable(ben.relation), isFavourable(worseOf(shangHu.relation, xiaHu.relation)), isFavourable(bian.relation)] as const
  return { ben, shangHu, xiaHu, bian, favours, trend: TRENDS[favours.map(Number).join('') as keyof typeof TRENDS] }
}
