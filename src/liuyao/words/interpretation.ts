import { getRaw } from '@/core/i18n'
import { createModuleLogger } from '@/core/logger'
import type { LiuyaoCastMeta } from '../board/castLiuyao'
import type { LiuyaoPan } from '../board/liuyaoEngine'
import { type LiuyaoAnalysis, analyzePan } from '../judgement/liuyaoAnalyzer'
import { buildPlain } from '../plain/liuyaoPlain'
import type { PlainTexts } from '../plain/plainTexts'

// What a board says is never stored: whoever opens the reading has it made anew.

const logger = createModuleLogger('LiuyaoResultPage')

/** A damaged board can defeat one step; the page then shows the others. */
function attempt<T>(failure: string, step: () => T): T | null {
  try {
    return step()
  } catch (error) {
    logger.warn(failure, { message: String(error) })
    return null
  }
}

export const analysisOf = (pan: LiuyaoPan) => attempt('盘面分析失败', () => analyzePan(pan))

/** The board in everyday words, in the language in use. */
export const plainReadingOf = (pan: LiuyaoPan, analysis: LiuyaoAnalysis | null, meta: Partial<LiuyaoCastMeta>) =>
  attempt('白话解读生成失败', () => buildPlain(pan, analysis, meta, getRaw<PlainTexts | null>('liuyaoPlain', null)))
