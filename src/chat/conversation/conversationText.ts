import { getBusinessDate } from '@/core/businessDate'
import { t } from '@/core/i18n'
import { stripMarkdown } from '../reply/replyText'
import { brokenOff } from './brokenOff'
import type { ChatAnswer } from './chatAnswer'
import { type Question, timeOf } from './conversation'

const say = (key: string, params?: Record<string, string>) => t(`aiChat.${key}`, params)

/** "2026-03-05 09:30", by the phone's clock. */
const dayAndTime = (ms: number) => `${getBusinessDate(ms)} ${timeOf(ms)}`

function textOf(message: Question | ChatAnswer): string {
  if (message.role === 'user') return say('copy.qPrefix') + message.content
  const text = stripMarkdown(message.content)
  return say('copy.aPrefix') + (message.fault ? brokenOff(text, message.fault) : text)
}

/** All that was said about a reading, led by the reading itself, for wherever the user wants to paste it. */
export function conversationText(messages: readonly (Question | ChatAnswer)[], reading: string): string {
  const head = reading && `【${say('guaInfo.title')}】\n${reading}\n\n`
  const footer = say('copy.footer', { app: t('app.name'), page: say('nav.title'), time: dayAndTime(Date.now()) })
  return `${head}${messages.map((message) => `${textOf(message)}\n\n`).join('')}---\n${footer}`
}
