/*
 * Checks the strength score of a single branch, the relation between a line and what it changes
 * into, and the counting of days from a cast. Strength cases go through one helper that builds the
 * context from month and day; the other two groups call the board functions directly. Expected
 * scores are sums of fixed weights, so changing a weight moves several rows at once.
 */
import { describe, expect, test } from 'vitest'
import { DI_ZHI, TIAN_GAN, type Zhi } from '@/calendar/ganzhi'
import { chuKongDate, dayAfterCast, daysLeftInMonth, nextDayWithZhi } from '../board/castDays'
import { bianRelationOf } from '../board/changeRelation'
import type { LiuyaoPan } from '../board/liuyaoEngine'
import { xunKong } from '../board/pillars'
import { evalYaoState } from './lineStrength'

/**
 * The void branches are worked out from the same day that judges the line, so a row can't
 * contradict itself. Moving branches come as a string and are spread into single characters.
 */
function state(zhi: string, month: string, day: string, { moving = false, movingZhis = '' } = {}) {
  const dayZhi = day[1] as Zhi
  const kong = xunKong(TIAN_GAN.indexOf(day[0] as never), DI_ZHI.indexOf(dayZhi))
  return evalYaoState(zhi as Zhi, { calendar: { monthZhi: month as Zhi, dayZhi }, kong, movingZhis: [...movingZhis] as Zhi[], moving })
}

describe('a line draws its strength from month and day', () => {
  test.each([
    // line, month, day, score, grade, what counts, defects
    ['午', '寅', '甲子', 3, '旺', 'yue.xiang anDong', ''],
    ['亥', '寅', '甲子', 1.5, '偏旺', 'yueHe ri.bihe kong', '旬空'],
    ['午', '酉', '甲子', -5, '衰弱', 'yue.qiu riPo', '日破'],
    ['申', '寅', '甲戌', -3, '衰弱', 'yuePo ri.sheng kong', '月破 旬空'],
    ['寅', '寅', '丙寅', 6, '旺', 'linYue linRi', ''],
    ['辰', '子', '甲辰', 1, '偏旺', 'yue.qiu linRi', ''],
    ['未', '巳', '甲辰', 1, '偏旺', 'yue.xiang ri.bihe ruMu.riMu', '入墓'],
    ['子', '卯', '丁丑', 0, '中和', 'yue.xiu riHe', ''],
    ['巳', '戌', '乙丑', -3.5, '衰弱', 'yue.xiu ri.beisheng ruMu.yueMu', '入墓'],
  ])('%s in the month %s on a day %s: %f, %s', (zhi, month, day, score, grade, keys, defects) => {
    // The first row adds up as 2 for the month 寅 feeding 午, and 1 because the clash of 子 stirs a
    // line in season: 3, 旺. For 申 in 寅 on 甲戌 it is -3 + 1.5 - 1.5 = -3.
    const found = state(zhi, month, day)
    expect(found).toMatchObject({ score, grade })
    expect([found.items.map(({ key }) => key).join(' '), found.defects.join(' ')]).toEqual([keys, defects])
  })

  test.each([
    ['午', '寅', '甲子', 3, 'yue.xiang riChongDong.firm dong', ''],
    ['午', '酉', '甲子', -3, 'yue.qiu riChongDong.scattered dong', ''],
    ['午', '寅', '戊子', 3, 'yue.xiang chongKong kongMoving dong', '旬空'],
  ])('%s moving in the month %s on a day %s that clashes it: %f', (zhi, month, day, score, keys, defects) => {
    // Moving adds 1 at the end. 午 on 戊子 is both void and clashed: 2 + 0.5 - 0.5 + 1 = 3, and 旬空
    // still stays among its defects.
    const found = state(zhi, month, day, { moving: true })
    expect([found.score, found.items.map(({ key }) => key).join(' '), found.defects.join(' ')]).toEqual([score, keys, defects])
  })

  test('a moving line can be the grave of another, never of itself', () => {
    // Neither month nor day is 未, so the search gets as far as the moving lines.
    expect(state('卯', '子', '甲子', { movingZhis: '未' }).mu).toEqual({ type: '动爻墓', w: -2, zhi: '未' })
    expect(state('辰', '子', '甲子', { movingZhis: '辰', moving: true }).mu).toBeNull()
  })

  test('what a calendar lacks counts for nothing', () => {
    // An empty calendar yields no items, and a sum of nothing is 0, which is graded 中和.
    const found = evalYaoState('午', { calendar: {}, kong: [], movingZhis: [], moving: false })
    expect(found).toMatchObject({ monthGrade: null, isWangXiang: false, score: 0, grade: '中和', items: [] })
  })
})

// Being void costs 回头克 another 0.5 and cancels the gain of 回头生, but leaves 化进神 as it is: 寅 into 卯
// scores 1.5 either way.
test.each([
  ['寅', '卯', '', '化进神', 'good', 1.5],
  ['卯', '寅', '', '化退神', 'bad', -1.5],
  ['丑', '辰', '', '化墓', 'bad', -1.5],
  ['申', '寅', '', '化绝', 'bad', -1.5],
  ['寅', '寅', '', '伏吟', 'neutral', -0.5],
  ['子', '丑', '', '回头克', 'bad', -1.5],
  ['子', '丑', '丑', '回头克（化空）', 'bad', -2],
  ['子', '申', '', '回头生', 'good', 1.5],
  ['子', '申', '申', '回头生（化空）', 'neutral', 0],
  ['子', '寅', '', '化泄', 'neutral', -0.5],
  ['子', '午', '', '变爻受制', 'neutral', -0.5],
  ['寅', '卯', '卯', '化进神', 'good', 1.5],
])('%s changes into %s, with %j void: %s', (moving, changed, kong, name, tendency, score) => {
  expect(bianRelationOf(moving as Zhi, changed as Zhi, [...kong] as Zhi[])).toEqual({ kind: name.replace('（化空）', ''), isVoid: name.includes('化空'), tendency, score })
})

describe('days are counted from the cast', () => {
  // Holds just the calendar fields these counts need, hence the cast through unknown. The default
  // date is the last day of a year, so that one step crosses it.
  const castOn = (day: string, castCivil = { year: 2025, month: 12, day: 31 }) =>
    ({ calendar: { dayGan: day[0], dayZhi: day[1], castCivil } }) as unknown as LiuyaoPan

  test('over the end of the year', () => {
    expect(dayAfterCast(castOn('甲子'), 1)).toEqual({ days: 1, gan: '乙', zhi: '丑', date: { year: 2026, month: 1, day: 1 } })
  })

  test('to the end of the void', () => {
    // 甲子 opens a run of ten days and 癸酉 closes it, so the same 甲戌 is ten days off or one.
    expect(chuKongDate(castOn('甲子'))).toMatchObject({ days: 10, gan: '甲', zhi: '戌' })
    expect(chuKongDate(castOn('癸酉'))).toMatchObject({ days: 1, gan: '甲', zhi: '戌' })
  })

  test('to the end of the solar month', () => {
    const board = { calendar: { ...castOn('甲子').calendar, monthZhi: '子' } } as LiuyaoPan
    // 小寒 begins on January 5.
    expect([daysLeftInMonth(board), daysLeftInMonth(castOn('甲子'))]).toEqual([5, 1])
  })

  // Twelve days on, the branch returns with another stem: 甲子 becomes 丙子.
  test('to the next day of a branch, never to the cast day itself', () => {
    expect(nextDayWithZhi(castOn('甲子'), '子')).toMatchObject({ days: 12, gan: '丙', zhi: '子' })
  })
})
