import fc from 'fast-check'
import { describe, expect, test } from 'vitest'
import type { Zhi } from '@/calendar/ganzhi'
import type { Locale } from '@/core/locales'
import { isUrgent } from '@/matters/firstWords'
import { analyze, buildPan, calendarFromNow, yongShenConfigOfCategory } from '../liuyaoLib'
import type { BoardCalendar } from '../board/liuyaoEngine'
import type { LiuyaoTiming } from '../judgement/timing'
import { hasForeignWords } from '../words/foreignWords'
import { buildPlain } from './liuyaoPlain'
import { type PlainMatter, type PlainVerdict, isSealed, plainRules, verdictOf } from './plainRules'
import { type GroundKind, type PlainTexts, textsOfVerdict } from './plainTexts'
import { timesOf } from './plainTimes'

const packs = import.meta.glob<PlainTexts>('../texts/liuyaoPlain.*.json', { eager: true, import: 'default' })
const languages = Object.entries(packs).map(([path, texts]) => [/([\w-]+)\.json$/.exec(path)![1] as Locale, texts] as const)
const chinese = packs['../texts/liuyaoPlain.zh-CN.json']!
const matters = Object.keys(plainRules) as PlainMatter[]

/** What never stands under a verdict of the other kind. */
const COMFORTS: readonly GroundKind[] = ['strong', 'steady', 'helped']

test.each(matters)('the texts have an answer for every sign of %s, and no other', (matter) => {
  const verdicts = [...new Set((['good', 'bad', 'neutral'] as const).map((tendency) => verdictOf(matter, tendency)))]
  const rules: Partial<Record<PlainVerdict, readonly string[]>> = plainRules[matter]
  for (const verdict of verdicts) expect(Object.keys(textsOfVerdict(chinese.matters[matter], verdict).answers)).toEqual([...(rules[verdict] ?? []), 'always'])
})

describe.each(languages)('a reading in %s', (locale, texts) => {
  const line = fc.constantFrom(6, 7, 8, 9)
  const cast = fc.record({
    lines: fc.tuple(line, line, line, line, line, line),
    now: fc.integer({ min: Date.UTC(2020, 0), max: Date.UTC(2040, 0) }),
    matter: fc.constantFrom(...matters),
  })
  const forEveryCast = (check: (matter: PlainMatter, verdict: PlainVerdict, reading: ReturnType<typeof buildPlain>) => void) =>
    fc.assert(
      fc.property(cast, ({ lines, now, matter }) => {
        const pan = buildPan(lines, calendarFromNow(now, { tz: 'UTC' }).calendarInfo, yongShenConfigOfCategory(matter))
        const analysis = analyze.analyzePan(pan)
        check(matter, verdictOf(matter, analysis.conclusion.tendency), buildPlain(pan, analysis, {}, texts))
      }),
      { numRuns: 1500 },
    )

  test('is whole, and in one language', () => {
    const isForeign = locale === 'zh-CN' ? () => false : hasForeignWords[locale]
    forEveryCast((_matter, _verdict, { facts, ...reading }) => {
      const words = [reading.headline, reading.sub, ...facts.map(({ v }) => v), ...[reading.reasons, reading.conditions, reading.actions].flat().flatMap((point) => Object.values(point))]
      expect(words.filter((text) => !text || /[{}]|undefined/.test(text) || isForeign(text))).toEqual([])
      expect([facts.length, reading.conditions.length, reading.actions.length]).toEqual([4, 2, 3])
    })
  })

  test('gives no reason against its own verdict', () => {
    forEveryCast((matter, verdict, { reasons }) => {
      const { grounds = {} } = texts.matters[matter]
      const kinds = (Object.keys(grounds) as GroundKind[]).filter((kind) => reasons.some(({ title }) => title === grounds[kind]![0]))
      if (verdict !== 'open') expect(kinds.filter((kind) => COMFORTS.includes(kind) !== (verdict === 'good'))).toEqual([])
    })
  })

  test.each(matters.filter(isUrgent))('waits for no day where something must be done now: %s', (matter) => {
    expect(JSON.stringify(texts.matters[matter])).not.toMatch(/\{\w+\}/)
  })

  test.each(matters.filter((matter) => !isSealed(matter) && matter !== 'xingren'))('stamps no verdict on %s', (matter) => {
    const { good, bad, open } = texts.matters[matter]
    const answers = [good, bad, open].flatMap((verdict) => Object.values(verdict?.answers ?? {}))
    expect(answers.filter((answer) => answer.length > 2)).toEqual([])
  })
})

describe('time', () => {
  const day = (date: string, days: number, kind = 'filled') => {
    const [year, month, ofMonth] = date.split('-').map(Number)
    return { kinds: [kind], days, date: { year, month, day: ofMonth } }
  }
  const month = (zhi: Zhi) => ({ zhi, kinds: ['yongPresent'] })
  const tell = (monthZhi: Zhi, castMonth: number, days: object[], months = [month('寅')]) =>
    timesOf({ monthZhi, castCivil: { year: 2026, month: castMonth, day: 5 } } as BoardCalendar, { days, months } as unknown as LiuyaoTiming, chinese.times)

  test('the first day comes first, whatever the board tells first, and the end of a void is none', () => {
    const { params, next } = tell('寅', 2, [day('2026-2-12', 7, 'voidEnds'), day('2026-2-15', 10), day('2026-2-9', 4, 'clashed')])
    expect([params.date, next]).toEqual(['2月9日前后', '再往后是2月15日前后。'])
  })

  test.each<[string, Zhi, number, object[], Zhi, string]>([
    ['a day after the turn of the year', '子', 12, [day('2027-1-8', 12)], '寅', '明年1月8日前后 明年2月'],
    ['a month of the year that has just begun', '子', 1, [], '寅', '等了一阵 2月'],
    ['the month of the cast', '寅', 2, [], '寅', '等了一阵 这个月'],
    ['the month after the last', '子', 12, [], '丑', '等了一阵 下个月'],
    ['a month far off', '酉', 9, [], '寅', '等了一阵 明年2月'],
  ])('%s', (_, monthZhi, castMonth, days, zhi, told) => {
    const { params } = tell(monthZhi, castMonth, days, [month(zhi)])
    expect(`${params.by} ${params.month}`).toBe(told)
  })
})
