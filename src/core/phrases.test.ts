import { expect, test } from 'vitest'
import { byPhrase } from './phrases'

test.each([
  ['“先看全局，再看变化，最后看自己。”', ['“先看全局，', '再看变化，', '最后看自己。”']],
  ['「まず全体を、」と言う……そして次へ。', ['「まず全体を、」', 'と言う……', 'そして次へ。']],
  ['达成「灵光化虹」即可获得', ['达成「灵光化虹」', '即可获得']],
  ['First the whole, then the changes.', ['First the whole, then the changes.']],
])('a text may break where one draws breath: %s', (text, phrases) => {
  expect(byPhrase(text).split('\u200B')).toEqual(phrases)
})
