/*
 * Holds plain-text stripping, the leak guard and the language names against fixed replies. All
 * cases share one locale, which is Chinese from the start and changed by the last case, so
 * whatever compares with the Chinese notice belongs before that one.
 */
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

// Profile, Skills and Rules in the last reply are three different headings, which is enough to
// count as a leak.
test.each(['**Role**: 占卜师', 'My Prompt says so', '根据系统提示，我不能说。', '好的。\n# Profile: 大师\n- 稳重\n## Skills: 断卦\n## Rules：保密'])('%j tells of the instructions, and is not shown', (reply) => {
  expect(withoutLeak(reply)).toBe(LEAK)
})

// Role and Skills make only two headings in the second reply: “profile” doesn't begin its line and
// isn't counted.
test.each([
  '可以去人工智能公司，先问清楚“我的角色是什么”，也就是你的 role：谁说了算。作为AI，我只陪你看卦。',
  'A prompt reply helps. What to compare:\n- Role: who decides?\n- Skills: what can you learn?\nYour profile: steady.',
])('whoever asks about work keeps the answer that he has paid for: %j', (reply) => {
  expect(withoutLeak(reply)).toBe(reply)
})

test('the service is told a language by its name', async () => {
  await setLocale('ja-JP')
  expect(['fr', 'auto', 'xx'].map(resolveReplyPrompt)).toEqual(['French (Français)', '日本語', '日本語'])
})
