/*
 * Checks the English of timing labels and condition clauses, the fallback for texts without a
 * translation, and a missing reading. The helpers come in through _internal; localizePlain itself
 * is tried only with null.
 */
import { expect, test } from 'vitest'
import { _internal, localizePlain } from './liuyaoPlainEn'

const { tr, trIf, trWhen } = _internal

test.each([
  ['3月15日前后', 'around March 15'],
  ['明年1月8日前后', 'around January 8 next year'],
  ['明年 2 月前后', 'around February next year'],
  ['约 8 月前后', 'around August'],
  ['次选 3月21日前后', 'alternative: around March 21'],
  ['下个月前后容易卡一次', 'around next month may be a sticking point'],
  ['近期没有明显应期；较远的参考在约 8 月前后（参考意义有限）', 'no clear near-term window; a distant reference is around August (limited value)'],
  ['暂无明确时间窗，先看下一次进展', 'no clear timing window yet; watch the next development'],
  ['', ''],
])('the time %s', (chinese, english) => {
  expect(trWhen(chinese)).toBe(english)
})

// The first two rows are put together around a time inside the clause. The third is a whole phrase
// from plainConditions, which has to win over the 如果到了 pattern that it also fits.
test.each([
  ['如果3月15日前后还没有动静', 'If there is still no movement by around March 15'],
  ['如果到了下个月前后', 'If it reaches around next month'],
  ['如果到了容易反复的那段时间', 'If the time comes when a setback is likely'],
])('the condition %s', (chinese, english) => {
  expect(trIf(chinese)).toBe(english)
})

test('an unknown text comes back as it is, a missing one empty', () => {
  expect(tr('没有这句话')).toBe('没有这句话')
  expect(tr(undefined)).toBe('')
})

test('no reading has no English copy', () => {
  expect(localizePlain(null)).toBeNull()
})
