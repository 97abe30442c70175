/*
 * Puts a reading into words for an AI, either as text that stands alone with the prompt in front,
 * or as an object for the chat with the figures beside the report.
 */
import { fill, getLocaleName, isChinese } from '@/core/i18n'
import type { Interpretation } from '../readings'
import type { StoredReading } from '../resultValidator'
import { DIVINER_PROMPT } from './divinerPrompt'
import { generateFullReport } from './fullReport'

/** For any AI: who it shall be, then the whole reading. */
export function buildCopyText(reading: StoredReading, interpretation: Interpretation): string {
  const prompt = fill(DIVINER_PROMPT, { language: isChinese() ? '中文' : getLocaleName() })
  return `${prompt}\n\n${generateFullReport(reading, interpretation)}`
}

/** What the AI chat takes over. */
export function buildAiChatGuaInfo(reading: StoredReading, interpretation: Interpretation) {
  const { id, benGua, huGua, bianGua, question } = reading
  // The question is passed on as stored; inside the report it is quoted. `tiYong` comes from the
  // interpretation, not from the reading.
  return {
    historyId: id,
    question,
    benGua,
    huGua,
    bianGua,
    dongYao: benGua.dongYao,
    tiYong: interpretation.tiYong,
    aiContextText: generateFullReport(reading, interpretation),
  }
}
