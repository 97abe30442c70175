import { describe, expect, it } from 'vitest'
import { TRIGRAM_NAMES, trigramByName } from '@/hexagrams/baguaTable'
import { PHASE_RELATIONS } from '@/hexagrams/phases'
import { getGuaWangShuaiByGanZhiMonth, getSeasonByDiZhi } from './guaQi'

describe('the strength of a trigram in a month', () => {
  it.each([
    ['乾', '丙寅', '春', '囚', 2],
    ['坤', '戊辰', '辰土月', '旺', 5],
    ['坎', '戊辰', '辰土月', '死', 1],
    ['离', '庚午', '夏', '旺', 5],
    ['震', '甲子', '冬', '相', 4],
    ['兑', '己未', '未土月', '相', 4],
    ['乾', '', '春', '囚', 2],
    ['乾', undefined, '春', '囚', 2],
    ['乾', '?x', '春', '囚', 2],
  ])('%s in %s: %s, %s', (gua, month, season, state, level) => {
    expect(getGuaWangShuaiByGanZhiMonth(gua, month)).toMatchObject({ gua, season, state, stateName: state, level })
  })

  it('follows from the phase that rules the month', () => {
    const rulers = { 寅: '木', 巳: '火', 酉: '金', 亥: '水', 戌: '土', 丑: '土' } as const
    for (const [branch, ruler] of Object.entries(rulers)) {
      const { sheng, ke, beiSheng, beiKe } = PHASE_RELATIONS[ruler]
      const expected = { [ruler]: '旺', [sheng]: '相', [beiSheng]: '休', [beiKe]: '囚', [ke]: '死' }
      for (const gua of TRIGRAM_NAMES) {
        expect(getGuaWangShuaiByGanZhiMonth(gua, branch)?.state, `${gua} in ${branch}`).toBe(expected[trigramByName(gua).wuxing])
      }
    }
  })

  it('is not known for what is no trigram', () => {
    expect(['天', '', 'constructor'].map((name) => getGuaWangShuaiByGanZhiMonth(name, '丙寅'))).toEqual([null, null, null])
  })

  it('reads what is no branch as spring', () => {
    expect(getSeasonByDiZhi('辰')).toEqual({ season: '春', name: '辰', siji: true })
    expect(getSeasonByDiZhi('x')).toEqual({ season: '春', name: 'x', siji: false })
  })
})
