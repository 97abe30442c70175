import { createModuleLogger } from '@/core/logger'
import { analyzePan } from './liuyaoAnalyzer'
import { isChinese } from './localizeTerms'
import { buildPlain, type LiuyaoPlainReading } from './plain/liuyaoPlain'
import { type LiuyaoPlainReadingEn, localizePlain } from './plain/liuyaoPlainEn'
import type { LiuyaoCastMeta, LiuyaoPan } from './types'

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

/** What a board says. Never stored: whoever opens the reading has it made anew. */
export function interpretPan(pan: LiuyaoPan, meta: Partial<LiuyaoCastMeta>) {
  const analysis = attempt('盘面分析失败', () => analyzePan(pan))
  return { analysis, plain: attempt('白话解读生成失败', () => buildPlain(pan, analysis, meta)) }
}

/** The plain reading is written in Chinese and English; whoever reads neither gets the English one. */
export function localizedPlain(plain: LiuyaoPlainReading | null): LiuyaoPlainReadingEn | null {
  return plain && !isChinese() ? attempt('白话解读生成失败', () => localizePlain(plain)) : plain
}
