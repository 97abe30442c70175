/*
 * Compares the languages of the app with those that the service and its AI can answer in, so that
 * a language added on one side alone is noticed.
 */
import { expect, test } from 'vitest'
import { replyLanguageTable } from '../src/chat/reply/replyLanguages.ts'
import { LOCALES } from '../src/core/locales.ts'
import { answerTo } from './ai/answer.ts'
import { LANGUAGES } from './words.ts'

test('the service speaks every language of the app', () => {
  expect(Object.values(LOCALES).map(({ prefix }) => prefix).sort()).toEqual([...LANGUAGES].sort())
})

test('the AI answers in every language that the app can ask for', () => {
  // Parts without content, such as thoughts, are skipped.
  const firstWords = (reply_language: string) => answerTo({ app_id: 'vlmq', model: '', temperature: 1, messages: [], reply_language }).find(({ content }) => content)!.content
  const names = [...Object.values(LOCALES).map(({ name }) => name), ...replyLanguageTable.flatMap(({ prompt }) => prompt ?? [])]
  // A name counts as untold where its answer begins like the English one.
  const untold = names.filter((name) => name !== 'English' && firstWords(name) === firstWords('English'))
  expect(untold).toEqual([])
})
