import fc from 'fast-check'
import { describe, expect, test } from 'vitest'
import type { Zhi } from '@/calendar/ganzhi'
import type { Locale } from '@/core/locales'
import type { Tendency } from '../board/changeRelation'
import type { LiuyaoPan } from '../board/liuyaoEngine'
import type { FindingKey } from '../judgement/findings/finding'
import type { Defect, Grade } from '../judgement/lineStrength'
import type { LiuyaoAnalysis } from '../judgement/liuyaoAnalyzer'
import type { MonthKind } from '../judgement/timing'
import { analyze, buildPan, calendarFromNow, yongShenConfigOfCategory } from '../liuyaoLib'
import { hasForeignWords } from '../words/foreignWords'
import { type LiuyaoPlainReading, buildPlain } from './liuyaoPlain'
import { type PlainMatter, plainRules, plainSubRules } from './plainRules'
import type { PlainTexts } from './plainTexts'

const packs = import.meta.glob<PlainTexts>('../texts/liuyaoPlain.*.json', { eager: true, import: 'default' })
const textsIn = (locale: Locale) => packs[`../texts/liuyaoPlain.${locale}.json`]!
const chinese = textsIn('zh-CN')

interface Signs {
  matter?: string
  tone?: Tendency
  yong?: Grade
  hidden?: boolean
  defects?: Defect[]
  shiDefects?: Defect[]
  findings?: FindingKey[]
  /** Month of the cast, by its branch and by the civil calendar. */
  monthZhi?: Zhi | null
  castMonth?: number
  /** As "3-15", or "1-8" for a day after the turn of the year. */
  days?: string[]
  months?: [Zhi, MonthKind][]
}

/** A reading's input, reduced to what the plain reading looks at. */
function signs(given: Signs): [LiuyaoPan, LiuyaoAnalysis] {
  const { matter = 'qiucai', tone = 'neutral', yong = '中和', hidden, defects = [], shiDefects = [], findings = [] } = given
  const { monthZhi = '寅', castMonth = 2, days = [], months = [] } = given
  const dated = days.map((text) => {
    const [month, day] = text.split('-').map(Number)
    return { kinds: ['filled'], date: { year: month! < castMonth ? 2027 : 2026, month, day } }
  })
  const pan = {
    yongShenConfig: { categoryId: matter },
    yongShen: { source: hidden ? '伏神' : '本卦', xunKong: defects.includes('旬空'), yuePo: defects.includes('月破') },
    calendar: { monthZhi, castCivil: { year: 2026, month: castMonth, day: 2 } },
  }
  const analysis = {
    yongShenCard: { grade: yong, defects },
    shiCard: { grade: '中和', defects: shiDefects },
    // How the two sides stand to each other shows on every board.
    findings: (findings.some((key) => key.includes('.')) ? findings : [...findings, 'shiYing.bihe']).map((key) => ({ key })),
    timing: { days: dated, months: months.map(([zhi, kind]) => ({ zhi, kinds: [kind] })) },
    conclusion: { tendency: tone },
  }
  return [pan as unknown as LiuyaoPan, analysis as unknown as LiuyaoAnalysis]
}

const read = (given: Signs, texts = chinese) => buildPlain(...signs(given), {}, texts)

/** Fixed order, so that a failure can be repeated. */
function* everySituation(): Generator<Signs> {
  const defects: Defect[][] = [[], ['旬空'], ['月破'], ['入墓']]
  const relations = Object.keys(chinese.matters.other.relations)
  const courses = [undefined, ...Object.keys(chinese.courseNames)]
  let turn = 0
  for (const tone of ['good', 'bad', 'neutral'] as const) {
    for (const yong of ['旺', '衰弱'] as const) {
      for (const yongDefects of defects) {
        for (const relation of relations) {
          for (const course of courses) {
            turn++
            for (const shiDefects of tone === 'neutral' ? [defects[turn % 4]!] : defects) {
              const findings = [`yongShiRelation.${relation}`, course].filter(Boolean) as FindingKey[]
              const months: Signs['months'] = turn % 2 ? [['寅', 'yongPresent'], ['卯', 'yongClashed']] : [['酉', 'yongPresent']]
              yield { tone, yong, defects: yongDefects, shiDefects, findings, months, days: turn % 3 ? [] : ['3-5', '3-11'], hidden: turn % 7 === 0 }
            }
          }
        }
      }
    }
  }
}

const matters = Object.keys(plainRules) as PlainMatter[]
const wordsOf = (value: unknown): string[] => (typeof value === 'string' ? [value] : Object.values(value ?? {}).flatMap(wordsOf))
const textsOf = ({ facts, ...reading }: LiuyaoPlainReading) => [
  ...wordsOf([reading.badge, reading.headline, reading.sub, reading.whenRisk, reading.reasons, reading.conditions, reading.actions]),
  ...facts.map(({ v }) => v),
]

describe('the texts', () => {
  test.each(matters)('say every verdict on %s, and no other', (matter) => {
    const { verdicts = {}, subs = {} } = chinese.matters[matter]
    expect(new Set(Object.keys(verdicts))).toEqual(new Set(plainRules[matter]))
    expect(new Set(Object.keys(subs))).toEqual(new Set(plainSubRules[matter] ?? ['always']))
  })

  describe.each(Object.entries(hasForeignWords))('in %s', (locale, isForeign) => {
    const words = wordsOf(textsIn(locale as Locale))
    const sources = wordsOf(chinese)

    test('have no word of another language', () => {
      expect(words.filter((text) => isForeign(text.replace(/\{\w+\}/g, '')))).toEqual([])
    })

    test('end like the Chinese: a sentence with a stop, a label without', () => {
      expect(words.filter((text, index) => /。$/.test(sources[index]!) !== /[.。”]$/.test(text))).toEqual([])
    })

    test('give every badge an outlook and an advice', () => {
      expect(words.filter((text, index) => sources[index]!.split(' · ').length !== text.split(' · ').length)).toEqual([])
    })
  })
})

test.each(matters)('every situation gives a whole reading about %s, and no verdict is idle', (matter) => {
  const shapes = new Set<string>()
  const verdicts = new Set<string>()
  for (const situation of everySituation()) {
    const { headline, sub, reasons, conditions, actions, facts } = read({ ...situation, matter })
    shapes.add([new Set(reasons.map(({ title }) => title)).size, conditions.length, actions.length, facts.length].join())
    verdicts.add(headline).add(sub)
  }
  expect([...shapes]).toEqual(['3,2,3,4'])
  if (matter === 'other') return
  const { verdicts: all = {}, subs = {} } = chinese.matters[matter]
  expect(verdicts).toEqual(new Set([...Object.values(all).map(([, headline]) => headline), ...Object.values(subs)]))
})

test('the words on a real analysis are whole in every language', () => {
  const line = fc.constantFrom(6, 7, 8, 9)
  fc.assert(
    fc.property(fc.tuple(line, line, line, line, line, line), fc.integer({ min: Date.UTC(1990, 0), max: Date.UTC(2060, 0) }), fc.constantFrom(...matters), (lines, now, matter) => {
      const pan = buildPan(lines, calendarFromNow(now, { tz: 'UTC' }).calendarInfo, yongShenConfigOfCategory(matter))
      const analysis = analyze.analyzePan(pan)
      expect(buildPlain(pan, analysis, {}, chinese).windows.days).toHaveLength((analysis.timing.body.match(/约\d/g) ?? []).length)
      for (const [locale, isForeign] of Object.entries(hasForeignWords)) {
        const texts = textsOf(buildPlain(pan, analysis, {}, textsIn(locale as Locale)))
        expect(texts.filter((text) => isForeign(text) || /[{}]|undefined/.test(text))).toEqual([])
      }
    }),
    { numRuns: 1000 },
  )
})

test.each<[string, Signs, string]>([
  ['a quiet body in void, whatever the tone', { matter: 'jibing', yong: '偏旺', defects: ['旬空'], findings: ['shiYing.bihe', 'liuChong'] }, '偏稳 · 等出空'],
  ['money that first scatters', { matter: 'qiucai', tone: 'good', yong: '旺', findings: ['yongShiRelation.beike', 'chongToHe'] }, '能成 · 会反复'],
  ['love in harmony', { matter: 'hunyin', tone: 'good', yong: '旺', findings: ['yongShiRelation.beike', 'liuHe'] }, '有可能 · 主动权在你'],
  ['love in unrest', { matter: 'hunyin', tone: 'good', yong: '旺', findings: ['yongShiRelation.beike', 'liuChong'] }, '有转机 · 先主动'],
  ['changeable weather, whatever the tone', { matter: 'tianshi', tone: 'bad', findings: ['fanYin'] }, '有反复 · 带伞'],
  ['a good home for a shaken asker', { matter: 'zhufang', tone: 'bad', yong: '旺', shiDefects: ['日破'], findings: ['yongShiRelation.keFu'] }, '房可看 · 先解自身'],
  ['a machine on the mend', { matter: 'guzhang', tone: 'good', defects: ['旬空'], findings: ['yongShiRelation.bihe'] }, '可恢复 · 先检修'],
  ['an old reading about wealth', { matter: 'wealth', tone: 'good', yong: '旺', findings: ['yongShiRelation.sheng'] }, '偏顺 · 等结果'],
  ['an unknown matter going well', { matter: 'abc', tone: 'good', findings: ['yongShiRelation.beike'] }, '偏向顺利 · 主动权在你'],
  ['an unknown matter held up', { matter: 'abc', tone: 'bad', defects: ['旬空'] }, '短期受阻 · 等环节'],
])('the badge of %s', (_, given, badge) => {
  expect(read(given).badge).toBe(badge)
})

describe('reasons, actions and risk', () => {
  test('a use god both void and broken counts as void throughout', () => {
    const reading = read({ matter: 'qiucai', defects: ['月破', '旬空'] })
    expect(reading.reasons[0]!.title).toBe('关键环节还没落地')
    expect(reading.actions[0]!.title).toBe('先补上卡住的那一环')
    expect(reading.riskText).toBe('把口头答应当成已经到账')
  })

  test.each([
    ['qiucai', '对方还有保留'],
    ['jibing', '病情还有反复'],
    ['guzhang', '设备还有隐患'],
  ])('a good verdict on %s tells pressure gently', (matter, title) => {
    const findings: FindingKey[] = ['yongShiRelation.keZi']
    expect(read({ matter, tone: 'good', findings }).reasons[1]!.title).toBe(title)
    expect(read({ matter, tone: 'bad', findings }).reasons[1]!.title).toBe('福神制住压力')
  })

  test('only where somebody stands on the other side can he press or be waited for', () => {
    const turnOf = (matter: string, relation: 'ke' | 'beisheng') => read({ matter, findings: [`shiYing.${relation}`] }).conditions[0]!.if
    expect([turnOf('renshi', 'ke'), turnOf('renshi', 'beisheng')]).toEqual(['如果对方继续施压或回避', '如果你一直等对方先表态'])
    expect([turnOf('chuxing', 'ke'), turnOf('chouka', 'beisheng')]).toEqual(['如果你发现自己开始反复加码', '如果你发现自己开始反复加码'])
  })

  test('the matter itself speaks before the other side', () => {
    expect(read({ findings: ['shiYing.sheng', 'yongShiRelation.beike'] }).reasons[1]!.title).toBe('主动权在你')
  })
})

describe('time', () => {
  test.each<[string, Signs, string, string]>([
    ['two dated days', { days: ['3-15', '3-21'] }, '3月15日前后', '次选 3月21日前后'],
    ['a day after the turn of the year', { monthZhi: '子', castMonth: 12, days: ['1-8'] }, '明年1月8日前后', ''],
    ['a day in the year that has just begun', { monthZhi: '子', castMonth: 1, days: ['1-4'] }, '1月4日前后', ''],
    ['a month in the year that has just begun', { monthZhi: '子', castMonth: 1, months: [['寅', 'yongPresent']] }, '约 2 月前后', ''],
    ['the month after next, next year', { monthZhi: '亥', months: [['丑', 'yongPresent']] }, '明年 1 月前后', ''],
    ['a near month and a risky one', { months: [['卯', 'yongPresent'], ['辰', 'yongBuried']] }, '下个月前后', '约 4 月前后容易卡一次'],
    ['a far month', { months: [['申', 'yongClashed']] }, '近期没有明显应期；较远的参考在约 8 月前后（参考意义有限）', ''],
    ['a board without a month', { monthZhi: null, months: [['巳', 'yongPresent']] }, '近期没有明显应期；较远的参考在5 月前后（参考意义有限）', ''],
    ['months that turn nothing', { months: [['卯', 'yongBorn']] }, '暂无明确时间窗，先看下一次进展', ''],
  ])('%s', (_, given, when, whenRisk) => {
    expect(read(given)).toMatchObject({ when, whenRisk })
  })

  test.each<[Locale, Signs, string, string]>([
    ['en-US', { days: ['3-15', '3-21'] }, 'around March 15', 'alternative: around March 21'],
    ['en-US', { monthZhi: '子', castMonth: 12, days: ['1-8'] }, 'around January 8 next year', ''],
    ['en-US', { months: [['卯', 'yongPresent'], ['辰', 'yongBuried']] }, 'around next month', 'around April may be a sticking point'],
    ['en-US', { months: [['申', 'yongClashed']] }, 'no clear near-term window; a distant reference is around August (limited value)', ''],
    ['ja-JP', { days: ['3-15', '3-21'] }, '3月15日ごろ', '次の候補は3月21日ごろ'],
    ['ko-KR', { monthZhi: '子', castMonth: 12, days: ['1-8'] }, '내년 1월 8일쯤', ''],
  ])('in %s: %j', (locale, given, when, whenRisk) => {
    expect(read(given, textsIn(locale))).toMatchObject({ when, whenRisk })
  })

  test('a risky month is a condition of its own', () => {
    const { conditions } = read({ months: [['寅', 'yongPresent'], ['卯', 'yongClashed']] })
    expect(conditions.map((condition) => condition.if)).toEqual(['如果这个月前后还没有动静', '如果到了下个月前后'])
    const english = read({ days: ['3-15'], months: [['辰', 'yongClashed']] }, textsIn('en-US'))
    expect(english.conditions[0]!.if).toBe('If there is still no movement by around March 15')
  })
})
