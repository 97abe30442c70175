import { firstWordsOn } from '@/matters/firstWords'
import { answerTo, cardsOf } from './answers'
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
import { type AnswerText, answerInOne, answerText, seasonEffect } from './words/answerTexts'
import { isChinese } from './words/resultI18n'
import { localizeWaiying, localizeYingQi } from './words/yingQiI18n'

/** All that a reading says. What would weigh on the answer, or say something else, is null. */
export interface Interpretation {
  answer: AnswerText | null
  /** The answer as one text. */
  typeInterpretation: string
  tiYong: StoredReading['tiYong']
  shengKeDetail: ShengKeDetail | null
  /** With a sentence on how the season goes with the verdict. */
  guaQiDetail: (GuaQiDetail & { effect: string }) | null
  comprehensiveAdvice: ComprehensiveAdvice | null
  yingQiAnalysis: YingQiAnalysis | null
  waiying: string
}

/** Days are counted from the moment of the cast, not from that of reading it again. */
function momentOf({ timeInfo, createTime }: StoredReading): YingQiTimeSource | null {
  const { absoluteUTC: utc, localCivil: civil } = timeInfo?.timeBase ?? {}
  if (timeInfo?.timeBase) return { utc, civil }
  return createTime ? { utc: createTime } : null
}

function readTiming(reading: StoredReading): YingQiAnalysis {
  const { benGua, huGua, bianGua, divinationType } = reading
  return analyzeYingQi({ benGua, huGua, bianGua, dongYao: benGua.dongYao }, divinationType || 'general', 'stand', momentOf(reading))
}

/** Computed anew for each showing and never stored. In the language in use, as far as pages show it that way. */
export function interpretReading(reading: StoredReading): Interpretation {
  const { timeInfo, waiying, waiyingIndex } = reading
  const strength = getGuaQiAnalysis(reading.tiYong, timeInfo)
  const timing = readTiming(reading)
  const key = answerTo(reading, strength.tiGuaWangShuai)
  const answer = key && answerText(key, timing.basic)
  const cards = cardsOf(key?.matter ?? 'general')
  const tiYong = cards.includes('relation') ? reading.tiYong : null
  return {
    answer,
    typeInterpretation: key && answer ? answerInOne(key, answer) : '',
    tiYong,
    shengKeDetail: tiYong && cards.includes('happenings') ? getShengKeDetail(tiYong) : null,
    guaQiDetail: key && cards.includes('strength') ? { ...strength, effect: seasonEffect(key, strength) } : null,
    comprehensiveAdvice: tiYong && key && !firstWordsOn(key.matter) ? generateComprehensiveAdvice(tiYong) : null,
    yingQiAnalysis: cards.includes('timing') ? (isChinese() ? timing : localizeYingQi(timing)) : null,
    waiying: cards.includes('omen') ? (isChinese() ? waiying : localizeWaiying(waiyingIndex, waiying)) : '',
  }
}
