import { beforeAll, expect, test } from 'vitest'
import { type Locale } from '@/core/locales'
import { init, registerParts, setLocale } from '@/core/i18n'
import { describeHexagram } from '@/hexagrams/hexagramMeta'
import { HEXAGRAMS, hexagramByName } from '@/hexagrams/hexagramTable'
import { buildGuaMetaView, localizeGanzhiPair, localizeLunarInfo } from './ganzhiLocalizer'
import en from './texts/ganzhiData.en-US.json'
import ja from './texts/ganzhiData.ja-JP.json'
import ko from './texts/ganzhiData.ko-KR.json'
import zh from './texts/ganzhiData.zh-CN.json'

beforeAll(async () => {
  const packs = { 'zh-CN': zh, 'en-US': en, 'ja-JP': ja, 'ko-KR': ko }
  registerParts(Object.fromEntries(Object.entries(packs).map(([locale, ganzhiData]) => [locale, { ganzhiData }])))
  await init('zh-CN')
})

const lunar = { monthName: '四月(闰)', dayName: '廿三', shiChen: '子时', ganZhiDay: '辛未', shengXiao: '羊' }

test.each<[Locale, typeof lunar]>([
  ['zh-CN', lunar],
  ['en-US', { monthName: 'Fourth Month (leap)', dayName: 'Day 23', shiChen: 'Zi Hour', ganZhiDay: 'Xin-Wei', shengXiao: 'Goat' }],
  ['ja-JP', { monthName: '四月(閏)', dayName: '二十三', shiChen: '子の刻', ganZhiDay: '辛未', shengXiao: 'ひつじ' }],
  ['ko-KR', { monthName: '4월 (윤달)', dayName: '23일', shiChen: '자시', ganZhiDay: '신미', shengXiao: '양' }],
])('a lunar date in %s', async (locale, expected) => {
  await setLocale(locale)
  expect(localizeLunarInfo(lunar)).toEqual(expected)
  expect(localizeLunarInfo({ dayName: '某日' })).toEqual({ dayName: '某日' })
})

test('a pair that is none stays as it is', async () => {
  await setLocale('en-US')
  expect(['', '甲?', '??'].map(localizeGanzhiPair)).toEqual(['', 'Jia-?', '??'])
})

test('the tables describe a hexagram', () => {
  expect(describeHexagram(hexagramByName('雷火丰')!)).toEqual({
    guaXu: '第55卦',
    shangXiaGua: '上震下离，雷火丰',
    xianTianGuaShu: '震四，离三',
    wuXing: '上卦震属木，下卦离属火',
    guaGong: '坎宫五世卦，世在五爻，应在二爻',
    guaQiWangShuai: '坎宫属水，旺于冬，相于秋，休于春，囚于夏，死于四季月',
  })
})

test('that description has an English and a Korean form for every hexagram', async () => {
  await setLocale('en-US')
  expect(buildGuaMetaView(describeHexagram(hexagramByName('雷火丰')!))).toEqual({
    guaXu: 'Hexagram 55',
    shangXiaGua: 'Upper Zhen and lower Li, Abundance',
    xianTianGuaShu: 'Zhen 4, Li 3',
    wuXing: 'Upper trigram Zhen is Wood, lower trigram Li is Fire',
    guaGong: 'Kan Palace (5th generation), World at line 5, Response at line 2',
    guaQiWangShuai:
      'Kan Palace is Water, flourishing in Winter, assisted in Autumn, resting in Spring, trapped in Summer, dead in the four Earth Months',
  })
  expect(buildGuaMetaView({ guaXu: '', wuXing: '震（木）' })).toEqual({ wuXing: 'Zhen(Wood)' })
  expect(buildGuaMetaView(null)).toEqual({})

  await setLocale('ja-JP')
  expect(Object.values(buildGuaMetaView(describeHexagram(hexagramByName('雷火丰')!)))).toEqual([
    '第55卦',
    '上震下離、雷火豊',
    '震四、離三',
    '上卦震は木、下卦離は火',
    '坎宮五世卦、世は五爻、応は二爻',
    '坎宮は水、旺は冬、相は秋、休は春、囚は夏、死は四つの土月',
  ])

  for (const locale of ['en-US', 'ko-KR']) {
    await setLocale(locale)
    const views = HEXAGRAMS.map((hexagram) => Object.values(buildGuaMetaView(describeHexagram(hexagram))))
    expect(views.every((texts) => texts.length === 6)).toBe(true)
    expect(views.flat().filter((text) => /[\p{Script=Han}，（）]|undefined/u.test(text))).toEqual([])
  }
})

test('hexagrams have the titles of the table', () => {
  expect(en.hexagram).toEqual(Object.fromEntries(HEXAGRAMS.map(({ name, nameEn }) => [name, nameEn])))
})
