import { getRaw } from '@/core/i18n'
import { createModuleLogger } from '@/core/logger'
import type { LiuyaoCastMeta } from '../board/castLiuyao'
import type { LiuyaoPan } from '../board/liuyaoEngine'
import type { LiuyaoAnalysis } from '../judgement/liuyaoAnalyzer'
import { type LiuyaoPlainReading, buildPlain } from '../plain/liuyaoPlain'
import type { PlainMatter } from '../plain/plainRules'
import type { PlainTexts } from '../plain/plainTexts'

const logger = createModuleLogger('LiuyaoResultPage')

/** The board in everyday words, in the language in use; null while that language has none, so that the board shows all the same. */
export function plainReadingOf(matter: PlainMatter, pan: LiuyaoPan, analysis: LiuyaoAnalysis, meta: Partial<LiuyaoCastMeta>): LiuyaoPlainReading | null {
  try {
    return buildPlain(matter, pan, analysis, meta, getRaw<PlainTexts>('liuyaoPlain', {} as PlainTexts))
  } catch (error) {
    logger.warn('白话解读生成失败', { message: String(error) })
    return null
  }
}
