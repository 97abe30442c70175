/*
 * Checks that days, weekdays and omens take the form of their language, with the app's own text
 * packs in place of made-up ones. The packs are registered and Chinese is set up once for the
 * whole run. The language is state that all cases share, so each case sets its own before it asks
 * for a text.
 */
import { beforeAll, expect, test } from 'vitest'
import { init, setLocale } from '@/core/i18n'
import { registerFiles } from '@/core/registerFiles'
import { useFakeStorage } from '@/platform/fakeStorage'
import { omenText } from './omenTexts'
import { daysOfPhases, dayTexts } from './yingQiTexts'

/**
 * Eager with `import: 'default'` gives the parsed contents of each pack at once, not a function
 * that loads it later.
 */
const PACKS = import.meta.glob<object>(['../texts/{result,waiyingYingqi,waiyingOmens}.*.json', '/src/calendar/texts/ganzhiData.*.json'], { eager: true, import: 'default' })

beforeAll(async () => {
  useFakeStorage()
  registerFiles(PACKS)
  await init('zh-CN')
})

/**
 * 8 March 2024 was a Friday: the weekday is stored as the number 5, not as a word.
 */
const DAY = { dateStr: '2024-03-08', weekday: 5, lunarMonth: '正月', lunarDay: '廿八', ganZhi: '辛未' }

test.each([
  ['zh-CN', '辰戌丑未日、申酉日', '辛未 正月廿八 星期五', '四月(闰)廿八'],
  ['en-US', 'Dragon, Dog, Ox and Goat days, Monkey and Rooster days', 'Xin-Wei Lunar: First Month Day 28 Friday', 'Lunar: Fourth Month (leap) Day 28'],
  ['ja-JP', '辰・戌・丑・未の日、申・酉の日', '辛未 旧暦正月二十八日 金曜日', '旧暦四月(閏)二十八日'],
  ['ko-KR', '진·술·축·미일, 신·유일(申·酉)', '신미 음력 1월 28일 금요일', '음력 4월 (윤달) 28일'],
])('days have the form of their language: %s', async (locale, days, day, inLeapMonth) => {
  await setLocale(locale)
  expect(daysOfPhases(['土', '金'])).toBe(days)
  const { ganZhi, lunar, weekday } = dayTexts(DAY)
  expect([ganZhi, lunar, weekday].join(' ')).toBe(day)
  // The leap mark is part of the month's name, so the name must still be translated with the mark
  // on it.
  expect(dayTexts({ ...DAY, lunarMonth: '四月(闰)' }).lunar).toBe(inLeapMonth)
})

// 80 has an omen of its own and 700 means none. 1000 and null lead to no translation, so the
// stored text is shown. In Chinese the stored text wins even when the place belongs to another
// omen: 80 is 梁上悬篮, yet 喜鹊登枝 stays.
test.each([
  ['en-US', 80, '梁上悬篮', 'A basket hangs from the beam'],
  ['en-US', 700, '无外应', 'No external omen'],
  ['ko-KR', 700, '无外应', '외응 없음'],
  ['en-US', 1000, '喜鹊登枝', '喜鹊登枝'],
  ['en-US', null, '喜鹊登枝', '喜鹊登枝'],
  ['zh-CN', 80, '喜鹊登枝', '喜鹊登枝'],
])('in %s the omen %s, stored as %s, is %s', async (locale, index, stored, shown) => {
  await setLocale(locale)
  expect(omenText(index, stored)).toBe(shown)
})
