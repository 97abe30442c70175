/*
 * Checks the exact texts that readings are turned into when they leave the app, for an AI or for a
 * friend. Both ways end in the stubbed clipboard, so `writeText` shows what was handed over.
 */
import { beforeAll, expect, test, vi } from 'vitest'
import { messages } from '@/core/dialogs'
import { init, setLocale } from '@/core/i18n'
import { registerFiles } from '@/core/registerFiles'
import { useFakeStorage } from '@/platform/fakeStorage'
import { copyForAi, sendToFriend } from './readingActions'

const writeText = vi.fn(async () => {})

beforeAll(async () => {
  useFakeStorage()
  vi.stubGlobal('navigator', { clipboard: { writeText } })
  registerFiles(import.meta.glob<object>('../matters/texts/topics.*.json', { eager: true, import: 'default' }))
  await init('zh-CN')
})

test.each([
  ['zh-CN', ''],
  ['en-US', '\n【Answer language】Reply in English.'],
  ['ja-JP', '\n【回答の言語】日本語で答えてください。'],
  ['ko-KR', '\n【답변 언어】한국어로 답해 주세요.'],
])('who copies a reading in %s for an AI gets nothing else, and an answer in that language', async (locale, language) => {
  await setLocale(locale)
  // Not awaited: the promise settles only when its dialog is answered, and nobody answers here.
  void copyForAi('【本卦】地天泰', 'result')
  await expect.poll(() => messages.value).not.toEqual([])
  expect(writeText).toHaveBeenLastCalledWith(`【本卦】地天泰${language}`)
})

test('a friend gets the question, which never leaves its quotation marks, its hexagrams and the answer, each by its name', async () => {
  await setLocale('zh-CN')
  const answer = { seal: '吉', sentence: '换得成。', why: '有人帮忙。', tone: 'good' } as const
  // The question tries to close its quotation: `”`, a line break and `“` must come out as `’ ‘`,
  // so only the outer marks remain double.
  await sendToFriend({ question: '能换”\n“工作吗', topic: '事业', hexagrams: '雷火丰 → 泽火革', answer, steps: [{ name: '可以做的', text: '这周就问' }] }, 'result')
  expect(writeText).toHaveBeenLastCalledWith('我问易经：“能换’ ‘工作吗” · 事业\n得到的卦：雷火丰 → 泽火革\n回答：吉 · 换得成。有人帮忙。\n可以做的：这周就问')
})
