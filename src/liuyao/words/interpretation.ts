import { getRaw, getRawLocal } from '@/core/i18n'
import { createModuleLogger } from '@/core/logger'
import { isUrgent } from '@/matters/firstWords'
import type { LiuyaoCastMeta } from '../board/castLiuyao'
import type { LiuyaoPan } from '../board/liuyaoEngine'
import type { LiuyaoAnalysis } from '../judgement/liuyaoAnalyzer'
import { buildPlain as buildPlainBefore } from '../plain/before/liuyaoPlain'
import type { PlainTexts as PlainTextsBefore } from '../plain/before/plainTexts'
import { type LiuyaoPlainReading, buildPlain } from '../plain/liuyaoPlain'
import { plainMatterOf } from '../plain/plainMatters'
import type { PlainTexts } from '../plain/plainTexts'

const logger = createModuleLogger('LiuyaoResultPage')

/** A language whose answers are still to be written speaks as before, but not where something must be done now. */
function readingBefore(pan: LiuyaoPan, analysis: LiuyaoAnalysis, meta: Partial<LiuyaoCastMeta>): LiuyaoPlainReading | null {
  if (isUrgent(plainMatterOf(pan, meta))) return null
  const { whenRisk, ...reading } = buildPlainBefore(pan, analysis, meta, getRaw<PlainTextsBefore>('liuyaoPlainBefore', {} as PlainTextsBefore))
  return { ...reading, whenNext: whenRisk, agrees: false }
}

/** The board in everyday words, in the language in use; null while that language has none, so that the board shows all the same. */
export function plainReadingOf(pan: LiuyaoPan, analysis: LiuyaoAnalysis, meta: Partial<LiuyaoCastMeta>): LiuyaoPlainReading | null {
  try {
    const texts = getRawLocal<PlainTexts | null>('liuyaoPlain', null)
    return texts ? buildPlain(pan, analysis, meta, texts) : readingBefore(pan, analysis, meta)
  } catch (error) {
    logger.warn('白话解读生成失败', { message: String(error) })
    return null
  }
}
