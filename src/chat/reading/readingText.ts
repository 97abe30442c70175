import { quote } from '@/components/readingActions'
import { getHistoryById } from '@/core/historyStore'
import { t } from '@/core/i18n'
import { textOf } from '@/core/storage'
import { type AiChatGuaInfo, historyIdOf } from './askedReading'
import { describeAsked } from './readingCard'

/** As its own page tells of the reading. Of one from a link nothing is known but what the card shows. */
async function ownText(info: AiChatGuaInfo): Promise<string> {
  const stored = info.aiContextText ? null : getHistoryById(historyIdOf(info))
  if (!stored) return textOf(info.aiContextText).trim()
  const { readAgain } = await import('./readAgain')
  return (await readAgain(stored)).trim()
}

function cardText(info: AiChatGuaInfo): string {
  const question = textOf(info.question).trim()
  const { hexagrams, position, facts } = describeAsked(info)
  const names = hexagrams.map(({ label, name }, at) => `【${label}】${name}${at ? '' : position}`)
  return [...(question ? [quote(question)] : []), ...names, ...facts.map(({ label, value }) => label + value)].join('\n')
}

/** The reading as plain text. */
export const reportText = async (info: AiChatGuaInfo) => (await ownText(info)) || cardText(info)

/** The same as a question to the AI. The text of a Liuyao board asks by itself. */
export async function readingText(info: AiChatGuaInfo): Promise<string> {
  const text = await ownText(info)
  return text && info.system === 'liuyao' ? text : `${text || cardText(info)}\n\n${t('aiChat.request')}`
}
