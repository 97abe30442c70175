/*
 * Checks how the month's branch sets the strength of body and function: first by written-out
 * examples, then against the table of phase relations, last for months that can't be read.
 */
import { describe, expect, test } from 'vitest'
import { TRIGRAM_NAMES } from '@/hexagrams/baguaTable'
import { PHASE_RELATIONS } from '@/hexagrams/phases'
import { guaQiOf } from './guaQi'
import { BAGUA } from './meihuaFigures'

const trigram = (name: string) => Object.values(BAGUA).find((gua) => gua.name === name)!
const pair = (tiGua: string, yongGua: string) => ({ tiGua: trigram(tiGua), yongGua: trigram(yongGua) })

describe('the strength of body and function in a month', () => {
  test.each([
    ['震', '乾', '丙寅', '春', '旺囚', 'strong'],
    ['乾', '坤', '庚午', '夏', '死相', 'weak'],
    ['坎', '离', '癸酉', '秋', '相囚', 'strong'],
    ['乾', '坎', '甲子', '冬', '休旺', 'even'],
    ['震', '坤', '戊辰', '辰土月', '囚旺', 'weak'],
    ['兑', '坎', '己丑', '丑土月', '相死', 'strong'],
  ])('%s and %s in %s: %s, %s', (tiGua, yongGua, month, season, strengths, force) => {
    const guaQi = guaQiOf(pair(tiGua, yongGua), month)!
    // In 丙寅 wood rules, so 震 (wood) is 旺 and 乾 (metal) 囚. The force follows the body alone: 囚旺 is
    // weak although the function is at its strongest.
    expect([guaQi.season, guaQi.tiGua + guaQi.yongGua, guaQi.force]).toEqual([season, strengths, force])
  })

  test('follows from the phase that rules the month', () => {
    // One branch for each phase, and a second for earth, which rules the last month of every
    // season.
    const rulers = { 寅: '木', 巳: '火', 酉: '金', 亥: '水', 戌: '土', 丑: '土' } as const
    for (const [branch, ruler] of Object.entries(rulers)) {
      const { sheng, ke, beiSheng, beiKe } = PHASE_RELATIONS[ruler]
      const expected = { [ruler]: '旺', [sheng]: '相', [beiSheng]: '休', [beiKe]: '囚', [ke]: '死' }
      // The branch is passed without its stem, which works because only the last character is
      // read.
      for (const gua of TRIGRAM_NAMES) expect(guaQiOf(pair(gua, gua), branch)!.tiGua, `${gua} in ${branch}`).toBe(expected[trigram(gua).wuxing])
    }
  })

  test.each(['', undefined, '?x'])('is unknown in the month %o', (month) => {
    expect(guaQiOf(pair('乾', '坤'), month)).toBeNull()
  })
})
