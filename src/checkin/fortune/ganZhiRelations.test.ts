/*
 * Pins the tables and rules of stems and branches to known answers, from single relations up to
 * the face levels and pitfalls that are built on them. Samples show which rule wins; two counts
 * over whole ranges also cover pairs that no sample names.
 */
import { expect, test } from 'vitest'
import { DI_ZHI, type Gan, TIAN_GAN, type Zhi } from '@/calendar/ganzhi'
import { calculateFaceLevel, type GanZhi, getAvoidInfo, getGanRelation, getNaYin, getOutfitInfo, getShiShen, getZhiRelation } from './ganZhiRelations'

const pillar = (text: string) => ({ gan: text[0], zhi: text[1] }) as GanZhi
const CYCLE = Array.from({ length: 60 }, (_, i) => ({ gan: TIAN_GAN[i % 10]!, zhi: DI_ZHI[i % 12]! }))

test.each<[Gan, Gan, string]>([
  ['甲', '甲', '比'],
  ['甲', '己', '合'],
  ['己', '甲', '合'],
  ['甲', '乙', '无'],
  ['甲', '庚', '被克'],
])('stem %s meets %s: %s', (a, b, relation) => expect(getGanRelation(a, b)).toBe(relation))

// The order of the words counts: the rules' own order, with the phase last. 申 and 辰 lack their
// middle branch 子, hence 三合 without 半合.
test.each<[Zhi, Zhi, string]>([
  ['子', '子', '伏吟'],
  ['辰', '辰', '伏吟 刑'],
  ['巳', '申', '六合 刑 克'],
  ['寅', '巳', '害 刑 生'],
  ['申', '辰', '三合 被生'],
  ['申', '子', '三合 半合 生'],
  ['丑', '辰', '无'],
])('branch %s meets %s: %s', (a, b, relations) => expect(getZhiRelation(a, b).join(' ')).toBe(relations))

test('a pillar and the next make a face', () => {
  const faces = ['甲子庚午', '戊辰戊辰', '甲子甲子', '甲子己丑', '甲子乙亥'].map((pair) => calculateFaceLevel(pillar(pair.slice(0, 2)), pillar(pair.slice(2))))
  expect(faces).toEqual([5, 4, 2, 1, 3])

  const counts = [0, 0, 0, 0, 0]
  for (const earlier of CYCLE) for (const later of CYCLE) counts[calculateFaceLevel(earlier, later) - 1]!++
  // Together 60 × 60 = 3600 ordered pairs.
  expect(counts).toEqual([420, 1080, 1430, 550, 120])
})

test('the ten gods, the name of a pillar and the colours of a day', () => {
  expect(TIAN_GAN.map((gan) => getShiShen('甲', gan)).join(' ')).toBe('比肩 劫财 食神 伤官 偏财 正财 七杀 正官 偏印 正印')
  expect(getShiShen('壬', '癸')).toBe('劫财')
  // 甲丑 isn't in the cycle: the search gives -1, which stays -1 when halved and finds no name.
  expect(['甲子', '乙丑', '壬戌', '癸亥', '甲丑'].map(getNaYin)).toEqual(['海中金', '海中金', '大海水', '大海水', ''])
  expect(getOutfitInfo('午')).toEqual({ lucky: '土', benming: '火', fatigue: '金', constraint: '水', lazy: '木' })
})

test('a day may clash with its month, and then has better hours', () => {
  expect(getAvoidInfo('子', '子')).toBeNull()
  expect(getAvoidInfo('午', '午')?.types).toEqual(['刑'])
  expect(getAvoidInfo('寅', '巳')?.types).toEqual(['刑', '害'])
  expect(getAvoidInfo('申', '寅')?.types).toEqual(['冲', '刑'])
  // The day's 午 gets on with 未, 寅 and 戌; 寅 comes last, being a night hour.
  expect(getAvoidInfo('子', '午')).toEqual({
    types: ['冲'],
    primaryPeriods: ['13:00-14:59', '19:00-20:59', '03:00-04:59'],
    secondaryPeriods: ['15:00-16:59', '07:00-08:59', '01:00-02:59'],
  })
  const pits = DI_ZHI.flatMap((month) => DI_ZHI.map((day) => getAvoidInfo(month, day))).filter(Boolean)
  // In ordered pairs, 12 冲, 18 刑 and 12 害 make 42, less 6 that fall under two kinds.
  expect(pits).toHaveLength(36)
})
