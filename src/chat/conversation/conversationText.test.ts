/*
 * Checks the plain text made from a conversation: the reading's heading, a mark before each
 * question and answer, the fault under a failed answer, and a footer with title and time.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { init, registerParts } from '@/core/i18n'
import { useFakeStorage } from '@/platform/fakeStorage'
import aiChat from '../texts/aiChat.zh-CN.json'
import type { ChatAnswer } from './chatAnswer'
import { conversationText } from './conversationText'

afterEach(() => void vi.useRealTimers())

const answer = (content: string, fault = ''): ChatAnswer => ({ role: 'assistant', id: content, question: '', stage: fault ? 'failed' : 'done', content, reasoning: '', fault, timeStr: '' })

test('a copied conversation tells the reading, who said what, and where an answer has broken off', async () => {
  // The footer prints the current time, so the clock is pinned. Months count from zero: 2 gives
  // the "03" expected below.
  vi.useFakeTimers({ now: new Date(2026, 2, 5, 9, 30) })
  useFakeStorage()
  registerParts({ 'zh-CN': { aiChat, app: { name: '易' } } })
  await init('zh-CN')
  const messages = [answer('**吉**。'), { role: 'user', id: 'a2?', content: '何时？', timeStr: '' } as const, answer('三月', '网络异常')]
  const said = ['【答】吉。', '【问】何时？', '【答】三月\n\n---\n⚠️ 网络异常', `---\n易 ${aiChat.nav.title} · 2026-03-05 09:30`]
  expect(conversationText(messages, '雷火丰')).toBe([`【${aiChat.guaInfo.title}】\n雷火丰`, ...said].join('\n\n'))
  // An empty reading takes its heading and blank lines away with it.
  expect(conversationText(messages, '')).toBe(said.join('\n\n'))
})
