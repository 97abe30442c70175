/*
 * Checks the theory behind a reading and the report written from it. Body and use trigrams are
 * judged first; that judgement feeds the details of their relation, their strength in the month
 * and the general advice. generateFullReport() then puts such parts into one text, which is
 * compared whole for a full reading, and by its fallbacks and lists of days for partial ones.
 */
import { describe, expect, it } from 'vitest'
import { BAGUA, type TiYong, judgeTiYong } from './meihuaFigures'
import { generateComprehensiveAdvice, getGuaQiAnalysis, getShengKeDetail } from './theoryIntegration'
import type { YingQiAnalysis } from './timing/yingQiAnalyzer'
import { type AiIntegratedData, generateFullReport } from './words/fullReport'

/**
 * A misspelt name gives undefined despite the `!`, and would fail later, inside the judging.
 */
const trigram = (name: string) => Object.values(BAGUA).find((gua) => gua.name === name)!
const judge = (body: string, use: string) => judgeTiYong(trigram(body), trigram(use), [1])

describe('body and use in detail', () => {
  // The last column counts the happenings listed for the relation. 乾 is metal and 坎 water, so with
  // 坎 as body the use feeds it, which is 生体 with 8 entries; the other way round the body spends
  // itself, and there are 3.
  it.each([
    ['兑', '乾', '兑卦与乾卦比和，五行相同，内外和谐，百事顺遂。', 3],
    ['坎', '乾', '乾卦生体', 8],
    ['震', '乾', '乾卦克体', 6],
    ['乾', '震', '乾卦克震卦，体克用，主动掌控，事可成但需费力。', 3],
    ['乾', '坎', '乾卦生坎卦，体生用，有耗失之忧，防劳而无功。', 3],
  ])('body %s, use %s: %s', (body, use, description, happenings) => {
    const detail = getShengKeDetail(judge(body, use))
    expect([detail.description, detail.yingyan.length]).toEqual([description, happenings])
  })

  it('is empty without a known relation', () => {
    expect(getShengKeDetail(null)).toEqual({ relationType: '', description: '', yingyan: [] })
    // Every plain object inherits a member called 'constructor', so a careless table lookup would
    // find a function here. The relation has to be treated as unknown: empty details and the
    // neutral advice.
    const strange = { relationType: 'constructor' } as unknown as TiYong
    expect(getShengKeDetail(strange)).toEqual({ relationType: 'constructor', description: '', yingyan: [] })
    expect(generateComprehensiveAdvice(strange).general).toBe('平象，宜守不宜攻')
  })
})

describe('strength in the month of the cast', () => {
  // The states are joined with the body first. In these rows the force goes with the body: 旺 and 相
  // are strong, 休 is even, 囚 and 死 are weak, so 休旺 stays even although the use is at its height.
  // The month 戊辰 counts as an earth month, not as spring.
  it.each([
    ['震', '乾', '丙寅', '春', '旺囚', 'strong'],
    ['乾', '坤', '庚午', '夏', '死相', 'weak'],
    ['坎', '离', '癸酉', '秋', '相囚', 'strong'],
    ['乾', '坎', '甲子', '冬', '休旺', 'even'],
    ['震', '巽', '戊辰', '辰土月', '囚囚', 'weak'],
  ])('body %s, use %s in %s', (body, use, ganZhiMonth, season, states, force) => {
    const { currentSeason, tiGuaWangShuai, yongGuaWangShuai, ...rest } = getGuaQiAnalysis(judge(body, use), { ganZhiMonth })
    expect([currentSeason, `${tiGuaWangShuai?.state}${yongGuaWangShuai?.state}`, rest.force]).toEqual([season, states, force])
  })

  // A missing month and a missing judgement give the same empty result, so callers have one case
  // to handle.
  it('is unknown without a month or a judgement', () => {
    const unknown = { currentSeason: '', tiGuaWangShuai: null, yongGuaWangShuai: null, force: '' }
    expect([getGuaQiAnalysis(judge('乾', '坤'), {}), getGuaQiAnalysis(null, { ganZhiMonth: '丙寅' })]).toEqual([unknown, unknown])
  })
})

describe('the report', () => {
  // The zero is written into the date, so this works for days 1 to 9; the tests need at most 7.
  const day = (number: number) => ({ dateStr: `2024-03-0${number}`, ganZhi: '甲子', lunar: '正月初五' })
  const days = (count: number) => Array.from({ length: count }, (_, place) => day(place + 1))

  // Holds just what the lists of days need, which is why the type is forced.
  const timing = (isAuspicious: boolean, jiRi: number, xiongRi: number) =>
    ({ yingQi: { wuxing: { isAuspicious, advice: [] }, dates: { jiRi: days(jiRi), xiongRi: days(xiongRi) } } }) as unknown as AiIntegratedData

  it('writes out a whole reading', () => {
    // Wood feeds fire, so body 震 and use 离 give 体生用, an unfavourable relation. The report below
    // therefore warns of days to avoid before it names good ones.
    const tiYong = judge('震', '离')
    const yingQi = {
      wuxing: { relation: '体生用', targetWuxing: '火', isAuspicious: false, description: '巳午日（需避开）', advice: ['缓行', '少言'] },
      hubian: {
        ben: { relation: '体生用' },
        hu: { relation: '克体', shangHu: { relation: '比和' }, xiaHu: { relation: '克体' } },
        bian: { relation: '生体' },
        trend: '先凶后吉',
        trendDescription: '初期阻滞，后期好转',
        processAdvice: ['等', '看'],
      },
      dates: { jiRi: [day(2)], xiongRi: [day(1)] },
    } as unknown as YingQiAnalysis
    const report = generateFullReport({
      basic: {
        benGua: { name: '雷火丰' },
        huGua: { shangGua: trigram('兑'), xiaGua: trigram('巽') },
        bianGua: { name: '泽火革' },
      },
      timeInfo: { ganZhiYear: '甲辰', ganZhiMonth: '丁卯', ganZhiDay: '戊辰', ganZhiHour: '丁巳' },
      divinationType: '求财',
      question: '  何时\n有财？ ',
      tiYong,
      shengKe: { ...getShengKeDetail(tiYong), yingyan: ['先难', '后得'] },
      guaQi: { ...getGuaQiAnalysis(tiYong, { ganZhiMonth: '丁卯' }), effect: '眼下你力气足' },
      interpretation: '财来得迟。',
      advice: { general: '守', action: '等', caution: '' },
      yingQi,
      waiying: '喜鹊登枝',
    })
    // The question loses its outer spaces but keeps its inner line break, and the empty caution
    // leaves no line behind.
    expect(report).toBe(`【甲辰年 丁卯月 戊辰日 丁巳时】起【求财】

【所占何事】
何时
有财？

【雷火丰之泽火革，互卦兑、巽】

【体用关系】
体生用：凶，付出消耗，劳心费力

【外应】
喜鹊登枝

【体用生克详解】
震卦生离卦，体生用，有耗失之忧，防劳而无功。

应验之事：
1. 先难
2. 后得

【卦气旺衰】
体卦震：旺（旺）
用卦离：相（相）
时令影响：眼下你力气足

【应期分析】
体用关系：体生用
应期五行：火（凶）
最佳时日：巳午日（需避开）
建议：缓行；少言

【过程趋势】
本卦（初应）：体生用
互卦（中应）：上互比和，下互克体
变卦（末应）：生体

整体趋势：先凶后吉（初期阻滞，后期好转）

阶段建议：
1. 等
2. 看

【近期需谨慎日（宜避开）】
1. 2024-03-01 甲子 正月初五

【若必须行动，可选吉日】
天道有生机，凶中藏吉。若事在必行，可选下列时日。
1. 2024-03-02 甲子 正月初五

【占事解读】
财来得迟。

【综合建议】
守
行动：等
`)
  })

  it('leaves out what a reading lacks', () => {
    // A question of spaces counts as none, and missing hexagram names fall back to 本卦 and 变卦.
    expect(generateFullReport({ question: '  ', waiying: '' })).toBe('【本卦之变卦】\n\n')
    // An empty timeInfo still brings the heading: the pillars stay blank and the matter becomes
    // 占卜.
    expect(generateFullReport({ timeInfo: {} })).toBe('【年 月 日 时】起【占卜】\n\n【本卦之变卦】\n\n')
  })

  // Each expected list is a heading followed by its number of days. In a good reading, 7 good and
  // 7 bad days are cut to 5 and 3; in a bad one the days to avoid come first and 7 are cut to 5. A
  // kind without days gets no heading.
  it.each([
    ['good, with both kinds', true, 7, 7, ['【近期吉日（宜把握）】', 5, '【近期需谨慎日（宜避开）】', 3]],
    ['good, without good days', true, 0, 2, ['【近期需谨慎日（宜避开）】', 2]],
    ['bad, with both kinds', false, 2, 7, ['【近期需谨慎日（宜避开）】', 5, '【若必须行动，可选吉日】', 2]],
    ['bad, without any', false, 0, 0, []],
  ])('lists days: %s', (_, isAuspicious, jiRi, xiongRi, expected) => {
    const report = generateFullReport(timing(isAuspicious, jiRi, xiongRi))
    // Blocks are parted by empty lines, and the pattern picks those whose headings belong to lists
    // of days.
    const lists = report.split('\n\n').filter((block) => /日（|吉日】/.test(block))
    expect(lists.flatMap((block) => [block.split('\n')[0], block.match(/^\d\. /gm)?.length])).toEqual(expected)
  })
})
