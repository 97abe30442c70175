/*
 * Checks the date texts in four languages, with an evening and a moment just after midnight to
 * tell the two clocks apart. The language is switched for each case, after one start in Chinese.
 */
import { beforeAll, expect, test } from 'vitest'
import { init, setLocale } from '@/core/i18n'
import type { Locale } from '@/core/locales'
import { dayText, momentText, shortDayText } from './dateTexts'

beforeAll(() => init('zh-CN'))

test.each<[Locale, string, string, string, string]>([
  ['zh-CN', '2027年1月3日 20:05', '2027年1月3日 00:05', '1月3日', '2027年1月3日'],
  ['en-US', 'Jan 3, 2027, 8:05 PM', 'Jan 3, 2027, 12:05 AM', 'January 3', 'Jan 3, 2027'],
  ['ja-JP', '2027年1月3日 20:05', '2027年1月3日 00:05', '1月3日', '2027年1月3日'],
  ['ko-KR', '2027년 1월 3일 20:05', '2027년 1월 3일 00:05', '1월 3일', '2027년 1월 3일'],
])('in %s a date stands as people write it, with the year only where it is another', async (locale, evening, night, thisYear, otherYear) => {
  await setLocale(locale)
  const day = { year: 2027, month: 1, day: 3 }
  expect([momentText({ ...day, hour: 20, minute: 5 }), momentText({ ...day, hour: 0, minute: 5 })]).toEqual([evening, night])
  // The current year is passed in, so the result doesn't hang on the real clock: 2027 against 2027
  // drops the year, against 2026 it keeps it.
  expect([dayText(day, 2027), shortDayText(day, 2026)]).toEqual([thisYear, otherYear])
})
