/*
 * The bars show where breaks are expected: they are taken out, and joining the found phrases must
 * put them back in the same places.
 */
import { expect, test } from 'vitest'
import { chinesePhrases } from './chinesePhrases'

test.each([
  '梅花|易数',
  '变卦 → 水风井',
  '婚恋|感情盘',
  '健康|疾病盘',
  '七色|霞带|交错|回旋，',
  '看|「灵光|化虹」|约10分钟。',
  '谈得来，|只是|今晚|别再|准备了。',
  '一个|实在人，|身上|有光，|不晃眼。',
  '下一次|就在|2027年|1月|2日',
])('Chinese breaks between words, and never before a mark: %s', (text) => {
  expect(chinesePhrases(text.replaceAll('|', '')).join('|')).toBe(text)
})
