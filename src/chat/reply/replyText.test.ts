import { beforeAll, expect, test } from 'vitest'
import { fill, init, registerParts, setLocale } from '@/core/i18n'
import { useFakeStorage } from '@/platform/fakeStorage'
import aiChat from '../texts/aiChat.zh-CN.json'
import { resolveReplyPrompt } from './replyLanguages'
import { stripMarkdown, withoutLeak } from './replyText'

const LEAK = fill(aiChat.security.leakFallback)

beforeAll(async () => {
  useFakeStorage()
  registerParts({ 'zh-CN': { aiChat } })
  await init('zh-CN')
})

test.each([
  ['## 结论\n**吉**，`稳`\n- 先谈薪水', '结论\n吉，稳\n• 先谈薪水'],
  ['第一段\n\n- 一\n- 二', '第一段\n• 一\n• 二'],
  ['```json\n\n{ "卦": "泰" }\n```\n完', '{ "卦": "泰" }\n完'],
  ['看[详情](https://example.com/a)。\n> 引文', '看详情。\n引文'],
  ['1. 第一步\n*斜体*\n---\n| 泰 |', '1. 第一步\n*斜体*\n---\n| 泰 |'],
])('%j is %j in plain text', (markdown, plain) => {
  expect(stripMarkdown(markdown)).toBe(plain)
})

test.each([
  ['Role: 占卜师', LEAK],
  ['作为人工智能，我不能', LEAK],
  ['My Prompt says so', LEAK],
  ['Act promptly, and you will be prompted.', 'Act promptly, and you will be prompted.'],
])('of the reply %j stays %j', (reply, shown) => {
  expect(withoutLeak(reply)).toBe(shown)
})

test('the service is told a language by its name', async () => {
  await setLocale('ja-JP')
  expect(['fr', 'auto', 'xx'].map(resolveReplyPrompt)).toEqual(['French (Français)', '日本語', '日本語'])
})
