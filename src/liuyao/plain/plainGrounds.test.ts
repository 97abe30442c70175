/*
 * Feeds groundKindsOf invented weights and compares the kinds it picks, in order, as one string.
 * Each row may also override fields of the card, which otherwise has no defects and isn't hidden.
 */
import { expect, test } from 'vitest'
import type { LiuyaoAnalysis } from '../judgement/liuyaoAnalyzer'
import { groundKindsOf } from './plainGrounds'
import type { PlainVerdict } from './plainRules'

/** What the focus god, the asker's line and the others weigh. */
function kindsOf([yong, shi, ...others]: number[], verdict: PlainVerdict, card: object = {}) {
  // The hexagram's 9 outweighs everything else but must never show in a result. Further weights
  // become separate grounds that have to be summed: in the first row 3 + 1 = 4 puts "helped" ahead
  // of "strong" with 2.
  const grounds = [{ about: 'yong', w: yong }, { about: 'shi', w: shi }, ...others.map((w) => ({ about: 'others', w })), { about: 'hexagram', w: 9 }]
  return groundKindsOf({ conclusion: { grounds }, yongShenCard: { defects: [], source: '本卦', ...card } } as unknown as LiuyaoAnalysis, verdict).join(' ')
}

test.each<[string, number[], PlainVerdict, string, object?]>([
  ['the weightiest comes first', [2, 1, 3, 1], 'good', 'helped strong steady'],
  ['what speaks against a good verdict is left out', [5, -4, 0], 'good', 'strong'],
  ['and what speaks for a bad one', [-2, -6, 3], 'bad', 'tired weak'],
  ['an open one has one of each', [-2, 1, -3], 'open', 'steady opposed'],
  ['strength that is held is no comfort', [5, -1, 1], 'bad', 'held tired', { defects: ['旬空'] }],
  ['nor is what lies hidden', [5, 0, 0], 'open', 'held', { source: '伏神' }],
  ['but it may still make a verdict good', [5, 0, 0], 'good', 'strong', { defects: ['旬空'] }],
])('%s', (_what, weights, verdict, kinds, card) => {
  expect(kindsOf(weights, verdict, card)).toBe(kinds)
})
