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
  ['zh', '健康疾病盘', '健康|疾病盘'],
  ['zh', '婚恋感情盘', '婚恋|感情盘'],
  ['zh', '七色霞带交错回旋，', '七色|霞带|交错|回旋，'],
  ['zh', '看「灵光化虹」约10分钟。', '看「灵光|化虹」约|10分钟。'],
  ['ja', '二時間のうちはっきり立ったので、', '二時間のうちはっきり|立ったので、'],
  ['ja', '読み解きは、ひと休みのあとで。', '読み解きは、|ひと休みのあとで。'],
  ['ja', '少し冷たいかもしれません。たぶん、あなたのせいではありません。', '少し|冷たい|かもしれません。|たぶん、|あなたのせいではありません。'],
  ['ja', '梅花心易、心のままに', '梅花心易、|心のままに'],
] as const)('a phrase that is longer than its line breaks between words, and never before a mark: %s %s', (language, text, words) => {
  expect(byWord(text, language).replaceAll('\u200B', '|')).toBe(words)
})

test('a list breaks behind its dots, which no line begins with', () => {
  expect([partsOf('1 back = Yang · 2 backs = Yin'), partsOf('Yang')]).toEqual([['1 back = Yang\u00A0·', ' ', '2 backs = Yin'], ['Yang']])
})
