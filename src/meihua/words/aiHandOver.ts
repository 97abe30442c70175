/*
 * Gathers a stored reading and its interpretation into one record, has a report written from it,
 * and hands that on either as text to copy or as an object for the AI chat. Both ways go through
 * the same record, so a change to it reaches both.
 */
import { quote } from '@/components/readingActions'
import { fill, getLocaleName } from '@/core/i18n'
import type { Interpretation } from '../readings'
import type { StoredReading } from '../resultValidator'
import { DIVINER_PROMPT } from './divinerPrompt'
import { type AiIntegratedData, generateFullReport } from './fullReport'
import { isChinese } from './resultI18n'

const REQUEST = '请根据以上完整起卦信息进行详细解读，并给出针对性的建议。'

function integratedData(reading: StoredReading, interpretation: Interpretation): AiIntegratedData {
  const { benGua, huGua, bianGua, timeInfo, matter, question } = reading
  // Without a named matter the type reads 占卜. An empty question stays as it is and never reaches
  // `quote`.
  return {
    basic: { benGua, huGua, bianGua },
    timeInfo,
    divinationType: matter?.name || '占卜',
    question: question && quote(question),
    tiYong: interpretation.tiYong,
    shengKe: interpretation.shengKeDetail,
    guaQi: interpretation.guaQiDetail,
    interpretation: interpretation.typeInterpretation,
    advice: interpretation.comprehensiveAdvice,
    yingQi: interpretation.yingQiAnalysis,
    waiying: interpretation.waiying,
  }
}

/** For any AI: who it shall be, then the whole reading. */
export function buildCopyText(reading: StoredReading, interpretation: Interpretation): string {
  const prompt = fill(DIVINER_PROMPT, { language: isChinese() ? '中文' : getLocaleName() })
  // The closing request is left out here; only the chat's text carries it.
  return `${prompt}\n\n${generateFullReport(integratedData(reading, interpretation))}`
}

/** What the AI chat takes over. `aiConversation` is what was said about the reading before. */
export function buildAiChatGuaInfo(reading: StoredReading, interpretation: Interpretation, aiConversation: unknown = null) {
  const data = integratedData(reading, interpretation)
  // Trimmed so that exactly one blank line parts the report from the request added below.
  const fullReport = generateFullReport(data).trim()
  // The question goes out as stored, while the record holds the quoted one. Several parts change
  // their names, such as `yingQi` to `yingQiDetail`.
  return {
    ...data.basic,
    timeInfo: data.timeInfo,
    question: reading.question,
    tiYong: data.tiYong,
    divinationType: reading.divinationType,
    divinationTypeName: data.divinationType,
    guaCiDetail: null,
    shengKeDetail: data.shengKe,
    guaQiDetail: data.guaQi,
    typeInterpretation: data.interpretation,
    comprehensiveAdvice: data.advice,
    yingQiDetail: data.yingQi,
    waiYing: data.waiying,
    historyId: reading.id,
    aiConversation,
    dongYao: reading.benGua.dongYao,
    fullReport,
    aiContextText: `${fullReport}\n\n${REQUEST}`,
  }
}
