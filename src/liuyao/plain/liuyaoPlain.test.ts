/*
 * Checks the plain readings against their text packs: that each answer the rules can ask for is
 * there, and that whole readings keep their promises in each locale. The packs are registered
 * once; then each locale's block switches the language and sends random casts through the real
 * chain, from lines to board to analysis to `buildPlain`. Checks on wording alone read the packs
 * directly. The last test gives `timesOf` hand-made days, so that exact dates can be expected.
 */
import fc from 'fast-check'
import { afterEach, beforeAll, describe, expect, test, vi } from 'vitest'
import { speaksAnotherLanguage } from '@/core/foreignWords'
import { init, setLocale } from '@/core/i18n'
import { LOCALE_CODES, type Locale } from '@/core/locales'
import { registerFiles } from '@/core/registerFiles'
import { needsCare } from '@/matters/firstWords'
import { calendarFromNow } from '../board/castCalendar'
import { panFor } from '../board/castLiuyao'
import type { BoardCalendar } from '../board/liuyaoEngine'
import type { LiuyaoConclusion } from '../judgement/conclusion'
import { analyzePan } from '../judgement/liuyaoAnalyzer'
import type { LiuyaoTiming } from '../judgement/timing'
import { buildPlain } from './liuyaoPlain'
import { type PlainMatter, type PlainVerdict, isSealed, plainRules, verdictOf } from './plainRules'
import { type GroundKind, type MatterTexts, type PlainTexts, packOf, textsOfVerdict } from './plainTexts'
import { timesOf } from './plainTimes'

const packs = import.meta.glob<object>('../texts/{liuyaoPlain,plain*}.*.json', { eager: true, import: 'default' })
/**
 * The glob's own keys are the paths, so a name and a locale must add up to one exactly.
 */
const packIn = (name: string, locale: Locale) => packs[`../texts/${name}.${locale}.json`]!
const textsIn = (locale: Locale) => packIn('liuyaoPlain', locale) as PlainTexts
const wordsOn = (matter: PlainMatter, locale: Locale) => (packIn(packOf(matter), locale) as Record<PlainMatter, MatterTexts>)[matter]
const matters = Object.keys(plainRules) as PlainMatter[]

beforeAll(async () => {
  registerFiles(packs)
  await init('zh-CN')
})
afterEach(() => void vi.useRealTimers())

/** What never stands under a verdict of the other kind. */
const COMFORTS: readonly GroundKind[] = ['strong', 'steady', 'helped']

// Several tendencies may share a verdict, hence the Set. The comparison covers order too: rules
// `['yongVoid', 'shiWeak']` would need exactly the keys `yongVoid`, `shiWeak`, `always`.
// `buildPlain` looks its answer up by rule without a fallback, so a missing key would make it
// throw.
test.each(matters)('the texts have an answer for every sign of %s, and no other', (matter) => {
  const verdicts = [...new Set((['good', 'bad', 'neutral'] as const).map((tendency) => verdictOf(matter, tendency)))]
  const rules: Partial<Record<PlainVerdict, readonly string[]>> = plainRules[matter]
  for (const verdict of verdicts) expect(Object.keys(textsOfVerdict(wordsOn(matter, 'zh-CN'), verdict).answers)).toEqual([...(rules[verdict] ?? []), 'always'])
})

describe.each(LOCALE_CODES)('a reading in %s', (locale: Locale) => {
  beforeAll(() => setLocale(locale))
  const line = fc.constantFrom(6, 7, 8, 9)
  // The cast is read in UTC below, so a failing example gives the same board on any machine.
  const cast = fc.record({
    lines: fc.tuple(line, line, line, line, line, line),
    now: fc.integer({ min: Date.UTC(2020, 0), max: Date.UTC(2040, 0) }),
    matter: fc.constantFrom(...matters),
  })
  const forEveryCast = (check: (matter: PlainMatter, verdict: PlainVerdict, reading: ReturnType<typeof buildPlain>, conclusion: LiuyaoConclusion) => void) =>
    fc.assert(
      fc.property(cast, ({ lines, now, matter }) => {
        const pan = panFor(lines, calendarFromNow(now, { tz: 'UTC' }).calendarInfo, { categoryId: matter })
        const analysis = analyzePan(pan)
        check(matter, verdictOf(matter, analysis.conclusion.tendency), buildPlain(matter, pan, analysis, {}, textsIn(locale), wordsOn(matter, locale)), analysis.conclusion)
      }),
      { numRuns: 1500 },
    )

  test('is whole, and in one language', () => {
    const isForeign = speaksAnotherLanguage[locale]
    forEveryCast((_matter, _verdict, { facts, ...reading }) => {
      // Badge and `whenNext` stay out, as both may be empty. Filtering, rather than testing one by
      // one, makes a failure list the offending texts.
      const words = [reading.headline, reading.sub, ...facts.map(({ v }) => v), ...[reading.reasons, reading.conditions, reading.actions].flat().flatMap((point) => Object.values(point))]
      expect(words.filter((text) => !text || /[{}]|undefined/.test(text) || isForeign(text))).toEqual([])
      expect([facts.length, reading.conditions.length, reading.actions.length]).toEqual([4, 2, 3])
    })
  })

  test('has the same seal above as below', () => {
    // `buildPlain` takes its tone from the verdict, not from the tendency, so this holds only
    // while a sealed matter keeps all three apart.
    forEveryCast((matter, _verdict, { tone }, { tendency }) => {
      if (isSealed(matter)) expect(tone).toBe(tendency)
    })
  })

  test('gives no reason against its own verdict', () => {
    forEveryCast((matter, verdict, { reasons }) => {
      const { grounds = {} } = wordsOn(matter, locale)
      // Grounds are recognised by title. Under a good verdict a kind outside COMFORTS offends,
      // under a bad one a kind inside it; an open verdict may show both.
      const kinds = (Object.keys(grounds) as GroundKind[]).filter((kind) => reasons.some(({ title }) => grounds[kind]!.some(([own]) => own === title)))
      if (verdict !== 'open') expect(kinds.filter((kind) => COMFORTS.includes(kind) !== (verdict === 'good'))).toEqual([])
    })
  })

  test.each(matters.filter(needsCare))('names no day to somebody in need: %s', (matter) => {
    // Without placeholders `fill` has nowhere to put a date, and `whenNext`, which needs `{date}`,
    // stays empty. JSON's own braces don't match, as no word character follows them.
    expect(JSON.stringify(wordsOn(matter, locale))).not.toMatch(/\{\w+\}/)
  })

  test.each(matters.filter((matter) => !isSealed(matter) && matter !== 'xingren'))('stamps no verdict on %s', (matter) => {
    const { good, bad, open } = wordsOn(matter, locale)
    // An answer is headline, sub and an optional badge, so a third element is the stamp.
    const answers = [good, bad, open].flatMap((verdict) => Object.values(verdict?.answers ?? {}).flat())
    expect(answers.filter((answer) => answer.length > 2)).toEqual([])
  })
})

test('of several days the first is named first, and the end of a void is none to wait for', async () => {
  await setLocale('zh-CN')
  // Only Date is faked; real timers go on running.
  vi.useFakeTimers({ now: Date.UTC(2026, 11, 20), toFake: ['Date'] })
  const day = (days: number, month: number, ofMonth: number, kind: string) => ({ kinds: [kind], days, date: { year: month === 1 ? 2027 : 2026, month, day: ofMonth } })
  const tellFrom = (soonest: number, ...days: object[]) =>
    timesOf({ castCivil: { year: 2026, month: 12, day: 20 } } as BoardCalendar, { days } as LiuyaoTiming, textsIn('zh-CN').times, soonest)
  const tell = tellFrom.bind(null, 0)
  // Handed over out of order: the 27th drops out as the end of a void, the 24th comes first, and
  // January follows with its year.
  expect(tell(day(7, 12, 27, 'voidEnds'), day(12, 1, 1, 'filled'), day(4, 12, 24, 'clashed'))).toEqual({
    params: { date: '12月24日前后', by: '12月24日前后' },
    next: '再往后是2027年1月1日前后。',
  })
  expect(tell()).toEqual({ params: { by: '等了一阵' }, next: '' })
  // Two days in a row are one; and who has to wait isn't sent back tomorrow, but when the same branch comes again.
  expect(tell(day(1, 12, 21, 'filled'), day(2, 12, 22, 'combined'))).toMatchObject({ params: { date: '12月21日前后' }, next: '' })
  // The 21st is one day off, less than the five asked for; twelve days later is 2 January.
  expect(tellFrom(5, day(1, 12, 21, 'filled'))).toMatchObject({ params: { date: '2027年1月2日前后' } })
})
