import { beforeAll, expect, test, vi } from 'vitest'
import { messages } from '@/core/dialogs'
import { init, setLocale } from '@/core/i18n'
import { useFakeStorage } from '@/platform/fakeStorage'
import { copyReading } from './readingActions'

const writeText = vi.fn(async () => {})

beforeAll(async () => {
  useFakeStorage()
  vi.stubGlobal('navigator', { clipboard: { writeText } })
  await init('zh-CN')
})

test.each([
  ['zh-CN', '【本卦】地天泰'],
  ['en-US', '【本卦】地天泰\n【Answer language】Reply in English.'],
  ['ja-JP', '【本卦】地天泰\n【回答の言語】日本語で答えてください。'],
  ['ko-KR', '【本卦】地天泰\n【답변 언어】한국어로 답해 주세요.'],
])('a reading that is copied in %s asks for an answer in that language', async (locale, text) => {
  await setLocale(locale)
  void copyReading('【本卦】地天泰', 'result')
  await vi.waitFor(() => expect(messages.value).not.toEqual([]))
  expect(writeText).toHaveBeenLastCalledWith(text)
})
