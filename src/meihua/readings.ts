import { type Begun, wordingOf } from '@/chance/wording'
import { answerTo, cardsOf } from './answers'
import { type GuaQi, guaQiOf } from './guaQi'
import type { StoredReading } from './resultValidator'
import { analyzeYingQi, dayOfCast, type YingQiAnalysis } from './timing/yingQiAnalyzer'
import { type AnswerText, answerInOne, answerText, seasonEffect } from './words/answerTexts'
import { omenText } from './words/omenTexts'
import { trendExplained } from './words/yingQiTexts'

/** All that a reading says. What would weigh on the answer, or say something else, is null. */
export interface Interpretation {
  answer: AnswerText | null
  /** The answer as one text. */
  typeInterpretation: string
  tiYong: StoredReading['tiYong']
  /** With a sentence on how the season goes with the verdict. */
  guaQi: (GuaQi & { effect: string }) | null
  /** With a sentence on how the matter runs. */
  timing: (YingQiAnalysis & { says: string }) | null
  waiying: string
}

/** Computed anew for each showing and never stored. `begun` says with what it began before, and others. */
export function interpretReading(reading: StoredReading, begun?: Begun): Interpretation {
  const { timeInfo, createTime, divinationType, waiying, waiyingIndex } = reading
  const { localCivil, absoluteUTC } = timeInfo?.timeBase ?? {}
  const guaQi = reading.tiYong && guaQiOf(reading.tiYong, timeInfo?.ganZhiMonth)
  // Days are counted from the moment of the cast, not from that of reading it again.
  const key = answerTo(reading, guaQi)
  const timing = analyzeYingQi(reading, key?.matter ?? divinationType, dayOfCast(localCivil, absoluteUTC ?? createTime))
  const wording = wordingOf(`${reading.benGua.name} ${reading.bianGua?.name} ${absoluteUTC ?? createTime}`, begun)
  const answer = key && answerText(key, timing.basic, reading, wording)
  const cards = cardsOf(key?.matter ?? '')
  const hasRelation = cards.includes('relation')
  return {
    answer,
    typeInterpretation: answer ? answerInOne(answer) : '',
    tiYong: hasRelation ? reading.tiYong : null,
    guaQi: hasRelation && key && guaQi ? { ...guaQi, effect: seasonEffect(key, guaQi, wording) } : null,
    timing: cards.includes('timing') ? { ...timing, says: trendExplained(timing.hubian, wording) } : null,
    waiying: cards.includes('omen') ? omenText(waiyingIndex, waiying) : '',
  }
}
