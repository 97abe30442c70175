import { generateInterpretation } from './divinationTypes'
import type { StoredReading } from './resultValidator'
import {
  type ComprehensiveAdvice,
  generateComprehensiveAdvice,
  getGuaQiAnalysis,
  getShengKeDetail,
  type GuaQiDetail,
  type ShengKeDetail,
} from './theoryIntegration'
import { analyzeYingQi, type YingQiAnalysis, type YingQiTimeSource } from './timing/yingQiAnalyzer'
import { isChinese } from './words/resultI18n'
import { buildTypeInterpretation } from './words/typeInterpretationI18n'
import { localizeWaiying, localizeYingQi } from './words/yingQiI18n'

/** All that a reading says. */
export interface Interpretation {
  /** What body and use mean for the matter; empty without a matter. */
  typeInterpretation: string
  shengKeDetail: ShengKeDetail | null
  guaQiDetail: GuaQiDetail
  comprehensiveAdvice: ComprehensiveAdvice | null
  yingQiAnalysis: YingQiAnalysis
  waiying: string
}

function readMatter(reading: StoredReading): string {
  const { matter, tiYong, huGua, bianGua } = reading
  if (!matter || !tiYong) return ''
  const cast = { benGua: reading.benGua, huGua: huGua ?? undefined, bianGua: bianGua ?? undefined, tiYong }
  return isChinese() ? generateInterpretation(matter, tiYong, cast) : buildTypeInterpretation(matter, tiYong, cast)
}

/** Days are counted from the moment of the cast, not from that of reading it again. */
function momentOf({ timeInfo, createTime }: StoredReading): YingQiTimeSource | null {
  const { absoluteUTC: utc, localCivil: civil } = timeInfo?.timeBase ?? {}
  if (timeInfo?.timeBase) return { utc, civil }
  return createTime ? { utc: createTime } : null
}

function readTiming(reading: StoredReading): YingQiAnalysis {
  const { benGua, huGua, bianGua, divinationType } = reading
  const analysis = analyzeYingQi({ benGua, huGua, bianGua, dongYao: benGua.dongYao }, divinationType || 'general', 'stand', momentOf(reading))
  return isChinese() ? analysis : localizeYingQi(analysis)
}

/** Computed anew for each showing and never stored. In the language in use, as far as pages show it that way. */
export function interpretReading(reading: StoredReading): Interpretation {
  const { tiYong, timeInfo, waiying, waiyingIndex } = reading
  return {
    typeInterpretation: readMatter(reading),
    shengKeDetail: tiYong && getShengKeDetail(tiYong),
    guaQiDetail: getGuaQiAnalysis(tiYong, timeInfo),
    comprehensiveAdvice: tiYong && generateComprehensiveAdvice(tiYong),
    yingQiAnalysis: readTiming(reading),
    waiying: isChinese() ? waiying : localizeWaiying(waiyingIndex, waiying),
  }
}
