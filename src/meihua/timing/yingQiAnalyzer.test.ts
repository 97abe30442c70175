import { describe, expect, it } from 'vitest'
import { setLogLevel } from '@/core/logger'
import { BAGUA, type MeihuaTrigram } from '../meihuaFigures'
import { type YingQiInput, type YingQiTimeSource, analyzeYingQi } from './yingQiAnalyzer'
import { combineHuRelations } from './yingQiRelation'
import { calculateEstimatedTime } from './yingQiSpan'

setLogLevel('ERROR', false)

const trigram = (name: string) => Object.values(BAGUA).find((gua) => gua.name === name)!
const TEN_O_CLOCK = at(2024, 3, 5, 10)

function at(year: number, month: number, day: number, hour: number, minute = 0): YingQiTimeSource {
  return { civil: { year, month, day, hour, minute, second: 0 } }
}

/** The first line moves, so that the upper trigram is the body. */
function cast(body: string, use: string, rest: YingQiInput = {}): YingQiInput {
  return { benGua: { shangGua: trigram(body), xiaGua: trigram(use) }, dongYao: [1], ...rest }
}

const days = (entries: { dateStr: string; ganZhi: string }[], count = entries.length) =>
  entries.slice(0, count).map(({ dateStr, ganZhi }) => `${dateStr.slice(5)} ${ganZhi}`)

describe('the time that a matter takes', () => {
  it.each([
    ['general', 'stand', '乾', '坤', '9日', '适中'],
    ['hunyin', 'stand', '坤', '坤', '12月', '较慢'],
    ['jibing', 'stand', '坤', '坤', '16日', '较快'],
    ['tianqi', 'stand', '坤', '坤', '12时辰', '极快'],
    ['guansong', 'stand', '坤', '坤', '16日', '适中'],
    ['', 'dancing', '乾', '坤', '9日', '适中'],
    ['constructor', 'constructor', '乾', '坤', '9日', '适中'],
    ['general', 'sit', '乾', '坤', '18日', '适中'],
    ['general', 'lie', '坤', '坤', '30日', '适中'],
    ['general', 'walk', '乾', '坤', '5日', '适中'],
    ['general', 'run', '乾', '乾', '1日', '适中'],
  ])('%s, %s: %s and %s', (type, posture, body, use, timeRange, urgencyText) => {
    const { basic } = analyzeYingQi(cast(body, use), type, posture, TEN_O_CLOCK)
    expect(basic).toMatchObject({ timeRange, urgencyText, description: `${timeRange}内应验` })
  })

  it('runs past the end of a short month', () => {
    expect(calculateEstimatedTime(new Date(2023, 0, 31), 1, '月')).toEqual(new Date(2023, 2, 3))
    expect(calculateEstimatedTime(new Date(2024, 1, 29), 1, '年')).toEqual(new Date(2025, 2, 1))
    expect(calculateEstimatedTime(new Date(2024, 1, 28, 9), 12, '时辰')).toEqual(new Date(2024, 1, 29, 9))
  })
})

describe('the phase that marks the outcome', () => {
  it.each([
    ['乾', '坤', '生体', '土', '辰戌丑未日、申酉日', '土生体 金同体'],
    ['离', '坎', '克体', '水', '亥子日（需避开）', '水需避开'],
    ['震', '离', '体生用', '火', '巳午日（需避开）', '火需避开'],
    ['乾', '震', '体克用', '金', '辰戌丑未日、申酉日', '土生体 金同体'],
    ['乾', '兑', '比和', '金', '辰戌丑未日、申酉日', '土生体 金同体'],
  ])('%s and %s', (body, use, relation, targetWuxing, description, tags) => {
    const { wuxing, summary } = analyzeYingQi(cast(body, use), 'general', 'stand', TEN_O_CLOCK)
    expect(wuxing).toMatchObject({ relation, targetWuxing, description, isAuspicious: !description.includes('避开') })
    expect(wuxing.jiLiWuxing.map(({ name, type }) => name + type).join(' ')).toBe(tags)
    expect(summary).toMatchObject({ keyWuxing: targetWuxing, relation })
  })

  it('gives advice for it', () => {
    const good = analyzeYingQi(cast('乾', '坤'), 'general', 'stand', TEN_O_CLOCK)
    expect(good.wuxing.advice).toEqual(['选择戊、己日或辰、戌、丑、未日最为吉利', '辰时、未时、戌时、丑时为最佳时辰'])
    expect(good.advice).toEqual(['坤卦生体，为吉庆之应', '宜选择辰戌丑未日、申酉日行动', '土旺之时最为有利，金旺之时亦吉'])
    const bad = analyzeYingQi(cast('离', '坎'), 'general', 'stand', TEN_O_CLOCK)
    expect(bad.advice).toEqual(['坎卦克体，需谨慎应对', '宜避开亥子日、亥子时', '可寻找土旺之日化解'])
    expect(bad.summary.warnings).toContain('当前卦象显示有克制之力，宜谨慎行事')
  })

  it('takes the strength of the body from the month of the instant, whatever the clocks show', () => {
    // 立春 came on 2024-02-04 at 08:27 UTC. The civil times are those of Los Angeles and Auckland.
    const levelAt = (utc: number, source: YingQiTimeSource) => analyzeYingQi(cast('乾', '坤'), '', '', { ...source, utc }).wuxing.guaQiLevel
    expect(levelAt(Date.UTC(2024, 1, 4, 8), at(2024, 2, 4, 21))).toBe('相')
    expect(levelAt(Date.UTC(2024, 1, 4, 9), at(2024, 2, 4, 1))).toBe('囚')
  })
})

describe('the course of a matter', () => {
  it.each([
    ['坤', '坤', '坤', '始终吉利', '生体 生体 生体'],
    ['坤', '坤', '离', '先吉后凶', '生体 生体 克体'],
    ['坤', '离', '坤', '先吉后凶再吉', '生体 克体 生体'],
    ['坤', '离', '离', '初吉后凶', '生体 克体 克体'],
    ['离', '坤', '坤', '初凶后吉', '克体 生体 生体'],
    ['离', '坤', '离', '先凶后吉再凶', '克体 生体 克体'],
    ['离', '离', '坤', '先凶后吉', '克体 克体 生体'],
    ['坎', '离', '离', '始终凶险', '体生用 克体 克体'],
  ])('body 乾, with %s, %s and %s: %s', (use, mutual, changed, trend, relations) => {
    const gua = cast('乾', use, {
      huGua: { shangHuGua: trigram('坤'), xiaHuGua: trigram(mutual) },
      bianGua: { shangGua: trigram('乾'), xiaGua: trigram(changed) },
    })
    const { hubian } = analyzeYingQi(gua, 'general', 'stand', TEN_O_CLOCK)
    expect(hubian.trend).toBe(trend)
    expect([hubian.ben, hubian.hu, hubian.bian].map(({ relation }) => relation).join(' ')).toBe(relations)
  })

  it('goes by the worse of the two mutual trigrams', () => {
    expect(combineHuRelations('生体', '克体')).toBe('克体')
    expect(combineHuRelations('比和', '体克用')).toBe('体克用')
    expect(combineHuRelations('比和', '比和')).toBe('比和')
  })

  it('reads the changed hexagram where the moving line is', () => {
    const gua = { ...cast('坤', '乾'), bianGua: { shangGua: trigram('离'), xiaGua: trigram('乾') } }
    const changed = (dongYao: number[]) => analyzeYingQi({ ...gua, dongYao }, '', '', TEN_O_CLOCK).hubian.bian.relation
    expect([changed([4]), changed([])]).toEqual(['克体', '体生用'])
  })
})

describe('good and bad days', () => {
  it('lists the thirty days after the cast', () => {
    const { jiRi, xiongRi, jiShi, xiongShi } = analyzeYingQi(cast('乾', '坤'), 'general', 'stand', TEN_O_CLOCK).dates
    expect(days(jiRi, 5)).toEqual(['03-08 辛未', '03-09 壬申', '03-10 癸酉', '03-11 甲戌', '03-14 丁丑'])
    expect(days(xiongRi, 3)).toEqual(['03-06 己巳', '03-07 庚午', '03-12 乙亥'])
    expect([jiRi.length, xiongRi.length]).toEqual([16, 10])
    expect(xiongRi[0]).toMatchObject({ weekday: '星期三', lunar: '正月廿六', wuxing: '火' })
    expect(jiShi.map(({ timeStr }) => timeStr.slice(0, 2) + timeStr.slice(5, 8))).toEqual(['15-17', '17-19', '07-09', '13-15', '19-21', '01-03'])
    expect(xiongShi.map(({ dizhi, type }) => dizhi + type)).toEqual(['巳时克体', '午时克体', '亥时泄体', '子时泄体'])
  })

  it('gives each date its own pillar when the cast was made late in the evening', () => {
    const late = analyzeYingQi(cast('乾', '坤'), 'general', 'stand', at(2024, 3, 5, 23, 30)).dates
    const early = analyzeYingQi(cast('乾', '坤'), 'general', 'stand', TEN_O_CLOCK).dates
    expect([days(late.jiRi), days(late.xiongRi)]).toEqual([days(early.jiRi), days(early.xiongRi)])
    expect(late.xiongRi[1]!.date).toEqual(new Date(2024, 2, 7, 23, 30))
  })

  it('leaves out days that the calendar does not know', () => {
    const { jiRi, xiongRi } = analyzeYingQi(cast('乾', '坤'), 'general', 'stand', at(2100, 12, 20, 10)).dates
    expect([...jiRi, ...xiongRi].every(({ dateStr }) => dateStr <= '2100-12-31')).toBe(true)
  })
})

describe('an incomplete cast', () => {
  it.each([
    ['nothing', null, '戊己日、辰戌丑未日'],
    ['no main hexagram', {}, '戊己日、辰戌丑未日'],
    ['one trigram', { benGua: { shangGua: trigram('乾') } }, '戊己日、辰戌丑未日、四季月'],
  ])('gets a whole record that says so: %s', (_, gua, description) => {
    const analysis = analyzeYingQi(gua, 'general', 'stand', TEN_O_CLOCK)
    expect(analysis).toMatchObject({
      basic: { timeRange: '近日内', value: 1 },
      wuxing: { relation: '比和', isAuspicious: true, targetWuxing: '土', description },
      hubian: { trend: '平', trendDescription: '卦象数据不完整' },
      dates: { jiRi: [], xiongRi: [], jiShi: [], xiongShi: [] },
      advice: ['卦象数据不完整，建议重新排盘'],
      summary: { overall: '平', coreAdvice: '卦象数据不完整' },
    })
  })

  it('may have a trigram of no known phase', () => {
    const strange = { ...trigram('巽'), wuxing: 'constructor' } as unknown as MeihuaTrigram
    const analyze = (shangGua: MeihuaTrigram, xiaGua: MeihuaTrigram) => analyzeYingQi({ benGua: { shangGua, xiaGua } }, '', '', TEN_O_CLOCK)
    expect(analyze(strange, trigram('坤'))).toMatchObject({
      wuxing: { relation: '比和', targetWuxingClass: 'tu', advice: ['五行数据不完整，建议重新排盘'] },
      dates: { jiRi: [], jiShi: [] },
      advice: ['五行数据不完整，建议重新排盘'],
    })
    expect(analyze(trigram('坤'), strange).wuxing).toMatchObject({ relation: '比和', targetWuxing: '土' })
  })
})

it('counts from the instant when no clock is known, and from now without either', () => {
  const now = new Date(2024, 2, 5, 10).getTime()
  const firstDay = (source: YingQiTimeSource | null) => analyzeYingQi(cast('乾', '坤'), '', '', source, now).dates.xiongRi[0]!.dateStr
  expect([firstDay(null), firstDay({ utc: 0 }), firstDay({ utc: new Date(2025, 4, 1).getTime() })]).toEqual(['2024-03-06', '2024-03-06', '2025-05-06'])
})
