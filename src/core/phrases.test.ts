import { expect, test } from 'vitest'
import { byWord, partsOf, phrasesOf } from './phrases'

test.each([
  ['“先看全局，再看变化，最后看自己。”', ['“先看全局，', '再看变化，', '最后看自己。”']],
  ['「まず全体を、」と言う……そして次へ。', ['「まず全体を、」', 'と言う……', 'そして次へ。']],
  ['达成「灵光化虹」即可获得', ['达成「灵光化虹」', '即可获得']],
  ['先看。\n再摇', ['先看。', '\n', '再摇']],
  ['First the whole, then the changes.', ['First the whole, then the changes.']],
])('a text may break where one draws breath: %s', (text, phrases) => {
  expect(phrasesOf(text)).toEqual(phrases)
})

test.each([
  ['健康疾病盘', '健康|疾病盘'],
  ['婚恋感情盘', '婚恋|感情盘'],
  ['七色霞带交错回旋，', '七色|霞带|交错|回旋，'],
  ['看「灵光化虹」约10分钟。', '看「灵光|化虹」约|10分钟。'],
])('a phrase that is longer than its line breaks between words, and never before a mark: %s', (text, words) => {
  expect(byWord(text).replaceAll('\u200B', '|')).toBe(words)
})

test('a list has its dots between its parts', () => {
  expect([partsOf('1 back = Yang · 2 backs = Yin'), partsOf('Yang')]).toEqual([['1 back = Yang', '2 backs = Yin'], ['Yang']])
})
