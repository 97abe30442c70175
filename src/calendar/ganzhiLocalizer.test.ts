/*
 * Translates one lunar date, written in Chinese, into each language with the real packs of texts.
 * Chinese has to come back unchanged; names without a translation have to survive as they are.
 */
import { beforeAll, expect, test } from 'vitest'
import { init, registerParts, setLocale } from '@/core/i18n'
import type { Locale } from '@/core/locales'
import { localizeGanzhiPair, localizeLunarInfo } from './ganzhiLocalizer'
import en from './texts/ganzhiData.en-US.json'
import ja from './texts/ganzhiData.ja-JP.json'
import ko from './texts/ganzhiData.ko-KR.json'
import zh from './texts/ganzhiData.zh-CN.json'

beforeAll(async () => {
  const packs = { 'zh-CN': zh, 'en-US': en, 'ja-JP': ja, 'ko-KR': ko }
  // Turns the packs into one record per locale with `ganzhiData` inside, since the localizer looks
  // its terms up under that name.
  registerParts(Object.fromEntries(Object.entries(packs).map(([locale, ganzhiData]) => [locale, { ganzhiData }])))
  await init('zh-CN')
})

/**
 * A leap month, so that the mark in brackets is cut off, translated and put back.
 */
const lunar = { monthName: '四月(闰)', dayName: '廿三', shiChen: '子时', ganZhiDay: '辛未', shengXiao: '羊' }

test.each<[Locale, typeof lunar]>([
  ['zh-CN', lunar],
  ['en-US', { monthName: 'Fourth Month (leap)', dayName: 'Day 23', shiChen: 'Rat Hour', ganZhiDay: 'Xin-Wei', shengXiao: 'Goat' }],
  ['ja-JP', { monthName: '四月(閏)', dayName: '二十三', shiChen: '子の刻', ganZhiDay: '辛未', shengXiao: 'ひつじ' }],
  ['ko-KR', { monthName: '4월 (윤달)', dayName: '23일', shiChen: '자시', ganZhiDay: '신미', shengXiao: '양' }],
])('a lunar date in %s', async (locale, expected) => {
  await setLocale(locale)
  expect(localizeLunarInfo(lunar)).toEqual(expected)
  // Fields that weren't given must not appear in the result either.
  expect(localizeLunarInfo({ dayName: '某日' })).toEqual({ dayName: '某日' })
})

test('a pair that is none stays as it is', async () => {
  await setLocale('en-US')
  // One known half is enough to translate: 甲 becomes Jia and the question mark stays. With neither
  // half known, the pair returns without a hyphen.
  expect(['', '甲?', '??'].map(localizeGanzhiPair)).toEqual(['', 'Jia-?', '??'])
})
