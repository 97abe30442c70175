/*
 * Checks that text is cut after a punctuation mark with its closing quotes and around a new line,
 * and a list at its spaced dots.
 */
import { expect, test } from 'vitest'
import { partsOf, phrasesOf } from './phrases'

// No break falls before another mark, so …… stays whole; the Western comma is none of the marks,
// so the English sentence stays in one piece.
test.each([
  ['“先看全局，再看变化，最后看自己。”', ['“先看全局，', '再看变化，', '最后看自己。”']],
  ['「まず全体を、」と言う……そして次へ。', ['「まず全体を、」', 'と言う……', 'そして次へ。']],
  ['达成「灵光化虹」即可获得', ['达成「灵光化虹」', '即可获得']],
  ['先看。\n再摇', ['先看。', '\n', '再摇']],
  ['First the whole, then the changes.', ['First the whole, then the changes.']],
])('a text may break where one draws breath: %s', (text, phrases) => {
  expect(phrasesOf(text)).toEqual(phrases)
})

test('a list has its dots between its parts', () => {
  expect([partsOf('1 back = Yang · 2 backs = Yin'), partsOf('Yang')]).toEqual([['1 back = Yang', '2 backs = Yin'], ['Yang']])
})
