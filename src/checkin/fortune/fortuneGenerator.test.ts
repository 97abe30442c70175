/*
 * Checks what a day's slip holds, how long its sentences last, what it says of a clash, where the
 * calendar ends and whether the texts are short enough for the card. The slips are made from fixed
 * dates and compared with each other or with known words. The text packs are registered once
 * before all tests; the locale is shared state, so tests that compare words set it first.
 */
import { beforeAll, expect, test } from 'vitest'
import { init, registerParts, setLocale } from '@/core/i18n'
import { LOCALE_CODES, type Locale } from '@/core/locales'
import { type DailyFortune, generateFortune } from './fortuneGenerator'

const files = import.meta.glob<Record<string, unknown>>('../texts/{dataFortune,shareCard}.*.json', { eager: true, import: 'default' })
const packOf = (name: string, locale: Locale) => files[`../texts/${name}.${locale}.json`]

/** What a text may measure on the card that people share. */
const LENGTHS: Record<Locale, { month: number; day: number; phrase: number; quip: number; subtitle: number }> = {
  'zh-CN': { month: 30, day: 20, phrase: 12, quip: 25, subtitle: 19 },
  'en-US': { month: 62, day: 42, phrase: 26, quip: 52, subtitle: 42 },
  'ja-JP': { month: 30, day: 20, phrase: 12, quip: 25, subtitle: 20 },
  'ko-KR': { month: 36, day: 25, phrase: 14, quip: 31, subtitle: 24 },
}

beforeAll(async () => {
  registerParts(Object.fromEntries(LOCALE_CODES.map((locale) => [locale, { dataFortune: packOf('dataFortune', locale), shareCard: packOf('shareCard', locale) }])))
  await init('zh-CN')
})

/**
 * Takes the month as people count it, 10 for October, where `Date` counts from 0. Noon lies far
 * from either midnight.
 */
const noon = (year: number, month: number, day: number) => new Date(year, month - 1, day, 12)

test('a day has its slip', async () => {
  await setLocale('zh-CN')
  const slip = generateFortune(noon(2026, 10, 11))
  expect(slip.date).toEqual({ year: 2026, month: 10, day: 11, weekDay: '星期日', hourGZ: expect.stringMatching(/^.午时$/) })
  // The third argument moves only the hour: at 23:30 it reads 子时, and the rest of the slip stays
  // the same.
  expect(generateFortune(noon(2026, 10, 11), undefined, new Date(2026, 9, 11, 23, 30))).toEqual({ ...slip, date: { ...slip.date, hourGZ: expect.stringMatching(/^.子时$/) } })
  expect(slip.dayFace.text).toBeTruthy()
  expect(slip.outfit.lucky.families).toHaveLength(3)
  expect(slip.weekOutfit.map(({ label }) => label)).toEqual(['明天', '后天', '大后天', '第4天', '第5天', '第6天'])
  // Another owner may get other sentences, but advice and colours belong to the day and are the
  // same for everyone.
  expect(generateFortune(noon(2026, 10, 11), 'somebody else')).toMatchObject({ tips: slip.tips, avoid: slip.avoid, outfit: slip.outfit, weekOutfit: slip.weekOutfit })
})

// Sixty owners are compared as a list. One owner may draw the same sentence twice by chance, but a
// single difference among the sixty is enough to tell two lists apart.
test('a slip keeps its sentences: those of the day until midnight, that of the month until the month is over', () => {
  const owners = Array.from({ length: 60 }, (_, number) => `user ${number}`)
  const [morning, evening, tomorrow, lastDay, nextMonth] = [
    new Date(2026, 9, 11, 0, 5),
    new Date(2026, 9, 11, 22, 50),
    noon(2026, 10, 12),
    noon(2026, 11, 6),
    noon(2026, 11, 9),
  ].map((date) => owners.map((owner) => generateFortune(date, owner))) as [DailyFortune[], ...DailyFortune[][]]
  const said = (slips: DailyFortune[] = []) => ({ day: slips.map(({ dayFace }) => dayFace.text), month: slips.map(({ monthFace }) => monthFace.text), quote: slips.map(({ qiYun }) => qiYun.quote) })

  expect(said(evening)).toEqual(said(morning))
  for (const kind of ['day', 'quote'] as const) expect(said(tomorrow)[kind]).not.toEqual(said(morning)[kind])
  // This month isn't the one of the common calendar: 6 November still goes with 11 October, and 9
  // November no longer does.
  expect(said(lastDay).month).toEqual(said(morning).month)
  expect(said(nextMonth).month).not.toEqual(said(morning).month)
  // Each has his own.
  for (const texts of Object.values(said(morning))) expect(new Set(texts).size).toBeGreaterThan(3)
})

// The twelve signs that end the names of days come round every twelve days, so exactly one of the
// twelve days from 10 December is a 午 day.
test('a clash of month and day names its hours, in the words of the language', async () => {
  // A day 午 in a month 子.
  const clash = Array.from({ length: 12 }, (_, day) => noon(2026, 12, 10 + day)).find((date) => generateFortune(date).ganZhi.dayGZ.endsWith('午'))!
  await setLocale('zh-CN')
  expect(generateFortune(clash).avoid).toEqual({
    hasPit: true,
    text: '今日日值神逢冲，会比较动荡，如果有重要事情要处理，建议：首选13:00-14:59、19:00-20:59，次选15:00-16:59、07:00-08:59，祝你顺心～',
  })
  await setLocale('en-US')
  expect(generateFortune(clash).avoid.text).toContain('calendar: a clash.')
})

test('the last day of the calendar has no colours for the day after', () => {
  expect(generateFortune(noon(2100, 12, 26)).weekOutfit.map(({ lucky }) => lucky === '#999')).toEqual([false, false, false, false, false, true])
  expect(() => generateFortune(noon(2101, 1, 1))).toThrow()
})

test.each(LOCALE_CODES)('every text of %s fits on the card', async (locale) => {
  const { fortune } = packOf('dataFortune', locale) as { fortune: Record<string, never> }
  // Gathers the strings at whatever depth they lie, so the groups of texts may be nested
  // differently.
  const texts = (value: unknown): string[] => (typeof value === 'string' ? [value] : Object.values(value as object).flatMap(texts))
  const most = LENGTHS[locale]
  const tooLong = (value: unknown, length: number) => texts(value).filter((text) => text.length > length)
  // Comparing lists, not counts, makes a failure show the very texts that are too long.
  expect([
    ...tooLong(fortune.faceTexts, most.month),
    ...tooLong(fortune.dayFaceTexts, most.day),
    ...tooLong(fortune.shiShen, most.phrase),
    ...tooLong(fortune.qipi, most.quip),
    ...tooLong(packOf('shareCard', locale)!.subtitles, most.subtitle),
  ]).toEqual([])
})
