/*
 * Checks the timing analysis from spans and marking phases to the course of a matter and its good
 * and bad days. Most cases name trigrams and let `analyze` build the cast from them, so that a row
 * of a table reads as body, use and expected outcome. The dates start from a fixed local time,
 * which keeps the expected days the same on every run. The last test covers how the day of a cast
 * is chosen before any analysis.
 */
import { describe, expect, test } from 'vitest'
import { BAGUA, generateYaoArray, get64Gua, type MeihuaHexagram } from '../meihuaFigures'
import { analyzeYingQi, dayOfCast } from './yingQiAnalyzer'
import { worseOf } from './yingQiRelation'

/**
 * A name that isn't in `BAGUA` gives undefined despite the assertion, and `hexagram` then throws
 * while destructuring it.
 */
const trigram = (name: string) => Object.values(BAGUA).find((gua) => gua.name === name)!
/**
 * Months count from 0, so this is 5 March.
 */
const TEN_O_CLOCK = new Date(2024, 2, 5, 10)

function hexagram(upper: string, lower: string): MeihuaHexagram {
  const [{ number: above }, { number: below }] = [trigram(upper), trigram(lower)]
  return { ...get64Gua(above, below), yaoArray: generateYaoArray(above, below) }
}

/** The first line moves, so that the upper trigram is the body. */
function analyze(tiGua: string, yongGua: string, { mutual, changed, dongYao = [1], matter = '', today = TEN_O_CLOCK }: { mutual?: string; changed?: MeihuaHexagram; dongYao?: number[]; matter?: string; today?: Date } = {}) {
  // The upper mutual trigram is fixed at 坤, whose earth feeds the metal of 乾. For that body it is
  // the best relation there is, so the lower mutual trigram alone decides the middle stage.
  const huGua = mutual ? { ...hexagram('坤', mutual), shangHuGua: trigram('坤'), xiaHuGua: trigram(mutual) } : null
  return analyzeYingQi({ benGua: { ...hexagram(tiGua, yongGua), dongYao }, huGua, bianGua: changed ?? null }, matter, today)
}

// 乾 counts 1 and 坤 8, so the pair takes 9 and 坤 twice takes 16, which marriage cuts to 12 months.
// A matter that isn't known, even one named like a built-in property such as `constructor`, is
// counted in days.
test.each([
  ['', '乾', '坤', 9, '日'],
  ['jibing', '坤', '坤', 16, '日'],
  ['constructor', '乾', '坤', 9, '日'],
  ['hunyin', '乾', '坤', 9, '月'],
  ['hunyin', '坤', '坤', 12, '月'],
  ['courting', '坤', '坤', 16, '日'],
])('a matter takes as long as its trigrams count: "%s", %s and %s', (matter, tiGua, yongGua, value, unit) => {
  expect(analyze(tiGua, yongGua, { matter }).basic).toEqual({ value, unit })
})

// In the last column each character is a phase. A favourable relation has two, the phase that
// feeds the body and the body's own; an unfavourable one has just that of the use.
test.each([
  ['乾', '坤', '生体', '土', '土金'],
  ['离', '坎', '克体', '水', '水'],
  ['震', '离', '体生用', '火', '火'],
  ['乾', '震', '体克用', '金', '土金'],
  ['乾', '兑', '比和', '金', '土金'],
])('a phase marks the outcome: %s and %s', (tiGua, yongGua, relation, targetWuxing, days) => {
  const { wuxing } = analyze(tiGua, yongGua)
  // Spreading the string splits it into its phases, and their number doubles as the expected
  // verdict.
  expect(wuxing).toEqual({ relation, targetWuxing, dayPhases: [...days], isAuspicious: days.length === 2 })
})

describe('the course of a matter', () => {
  test.each([
    ['坤', '坤', '坤', '始终吉利', '生体 生体 生体'],
    ['坤', '坤', '离', '先吉后凶', '生体 生体 克体'],
    ['坤', '离', '坤', '先吉后凶再吉', '生体 克体 生体'],
    ['坤', '离', '离', '初吉后凶', '生体 克体 克体'],
    ['离', '坤', '坤', '初凶后吉', '克体 生体 生体'],
    ['离', '坤', '离', '先凶后吉再凶', '克体 生体 克体'],
    ['离', '离', '坤', '先凶后吉', '克体 克体 生体'],
    ['坎', '离', '离', '始终凶险', '体生用 克体 克体'],
  ])('body 乾, with %s, %s and %s: %s', (yongGua, mutual, changed, trend, relations) => {
    // The changed trigram goes below because the first line moves, which puts the use in the lower
    // place.
    const { hubian } = analyze('乾', yongGua, { mutual, changed: hexagram('乾', changed) })
    expect([hubian.trend, [hubian.ben, hubian.xiaHu, hubian.bian].map(({ relation }) => relation).join(' ')]).toEqual([trend, relations])
  })

  test('goes by the worse of the two mutual trigrams', () => {
    expect([worseOf('生体', '克体'), worseOf('比和', '体克用'), worseOf('比和', '比和')]).toEqual(['克体', '体克用', '比和'])
  })

  test('reads the changed hexagram where the moving line is', () => {
    const changed = (dongYao: number[]) => analyze('坤', '乾', { changed: hexagram('离', '乾'), dongYao }).hubian.bian.relation
    expect([changed([4]), changed([])]).toEqual(['克体', '体生用'])
  })

  test('takes what a cast lacks to agree with the body', () => {
    const { shangHu, bian, trend } = analyze('乾', '坤').hubian
    // `toEqual` ignores undefined properties, so a stage whose `gua` is undefined still matches.
    expect([shangHu, bian, trend]).toEqual([{ relation: '比和' }, { relation: '比和' }, '始终吉利'])
  })
})

describe('good and bad days', () => {
  const datesOf = (today: Date) => analyze('乾', '坤', { today }).dates

  test('are found among the thirty after the cast', () => {
    const { jiRi, xiongRi } = datesOf(TEN_O_CLOCK)
    const days = (entries: typeof jiRi, count: number) => entries.slice(0, count).map(({ dateStr, ganZhi }) => `${dateStr.slice(5)} ${ganZhi}`)
    expect(days(jiRi, 5)).toEqual(['03-08 辛未', '03-09 壬申', '03-10 癸酉', '03-11 甲戌', '03-14 丁丑'])
    expect(days(xiongRi, 3)).toEqual(['03-06 己巳', '03-07 庚午', '03-12 乙亥'])
    // Thirty days are two rounds of the twelve branches and six more. The four wood days among
    // them are neither good nor bad for a metal body, which leaves 16 and 10.
    expect([jiRi.length, xiongRi.length]).toEqual([16, 10])
    expect(xiongRi[0]).toMatchObject({ weekday: 3, lunarMonth: '正月', lunarDay: '廿六' })
  })

  test('have their own pillars when the cast was made late in the evening', () => {
    // Each day is read at noon, so the hour of the cast must not shift any pillar, even after
    // 23:00.
    expect(datesOf(new Date(2024, 2, 5, 23, 30))).toEqual(datesOf(TEN_O_CLOCK))
  })

  test('end with the calendar', () => {
    const { jiRi, xiongRi } = datesOf(new Date(2100, 11, 20, 10))
    expect([...jiRi, ...xiongRi].every(({ dateStr }) => dateStr <= '2100-12-31')).toBe(true)
  })
})

test('days are counted from the clock at the place of the cast, else from the moment at which it was stored', () => {
  const stored = new Date(2025, 4, 1, 12)
  expect(dayOfCast({ year: 2024, month: 3, day: 5 }, stored.getTime())).toEqual(new Date(2024, 2, 5))
  // Without month and day the civil date is invalid, so the stored instant is used instead.
  expect(dayOfCast({ year: 2024 }, stored.getTime())).toEqual(stored)
  expect(dayOfCast(undefined, undefined).getFullYear()).toBeGreaterThan(2025)
})
