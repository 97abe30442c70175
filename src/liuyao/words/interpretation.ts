import { getRaw } from '@/core/i18n'
import { createModuleLogger } from '@/core/logger'
import type { Namespace } from '@/core/namespaces'
import type { Wording } from '@/chance/wording'
import { textsForAnything } from '@/matters/anyAnswer'
import { isUrgent } from '@/matters/firstWords'
import type { LiuyaoCastMeta } from '../board/castLiuyao'
import type { LiuyaoPan } from '../board/liuyaoEngine'
import type { LiuyaoAnalysis } from '../judgement/liuyaoAnalyzer'
import { type LiuyaoPlainReading, buildPlain } from '../plain/liuyaoPlain'
import { type AskedPan, plainMatterOf, topicOfPan } from '../plain/plainMatters'
import type { PlainMatter } from '../plain/plainRules'
import { type MatterTexts, type PlainTexts, packOf } from '../plain/plainTexts'

const logger = createModuleLogger('LiuyaoResultPage')

/** What to load before a board can be told in everyday words, as far as it is known. */
export function textsOfReading(pan: AskedPan & { benGua?: { name: string } }, meta: Partial<LiuyaoCastMeta>): readonly Namespace[] {
  const matter = plainMatterOf(pan, meta)
  if (isUrgent(matter)) return []
  return matter ? [packOf(matter)] : textsForAnything(topicOfPan(pan, meta), meta, pan.benGua?.name ?? '')
}

/** The board in everyday words, in the language in use; null while that language has none, so that the board shows all the same. */
export function plainReadingOf(matter: PlainMatter, pan: LiuyaoPan, analysis: LiuyaoAnalysis, meta: Partial<LiuyaoCastMeta>, wording: Wording): LiuyaoPlainReading | null {
  try {
    return buildPlain(matter, pan, analysis, meta, getRaw('liuyaoPlain', {} as PlainTexts), getRaw<MatterTexts>(`${packOf(matter)}.${matter}`, {}), wording)
  } catch (error) {
    logger.warn('白话解读生成失败', { message: String(error) })
    return null
  }
}
