/*
 * Checks the descriptive fields of a hexagram against the real term and name packs.
 * describeHexagram words them in Chinese from the tables, and buildGuaMetaView exchanges the terms
 * for those of the language in use. That language is read at each call, so it is set before a view
 * is built.
 */
import { beforeAll, expect, test } from 'vitest'
import en from '@/calendar/texts/ganzhiData.en-US.json'
import ja from '@/calendar/texts/ganzhiData.ja-JP.json'
import ko from '@/calendar/texts/ganzhiData.ko-KR.json'
import zh from '@/calendar/texts/ganzhiData.zh-CN.json'
import { init, registerParts, setLocale } from '@/core/i18n'
import { buildGuaMetaView } from './guaMetaView'
import { describeHexagram } from './hexagramMeta'
import { HEXAGRAMS, hexagramByName } from './hexagramTable'
import enNames from './texts/gua64Names.en-US.json'
import jaNames from './texts/gua64Names.ja-JP.json'
import koNames from './texts/gua64Names.ko-KR.json'
import zhNames from './texts/gua64Names.zh-CN.json'

beforeAll(async () => {
  registerParts({
    'zh-CN': { ganzhiData: zh, gua64Names: zhNames },
    'en-US': { ganzhiData: en, gua64Names: enNames },
    'ja-JP': { ganzhiData: ja, gua64Names: jaNames },
    'ko-KR': { ganzhiData: ko, gua64Names: koNames },
  })
  await init('zh-CN')
})

test('the tables describe a hexagram', () => {
  // The fifth generation has its self line at 5; the other line is found at index (5 + 2) % 6 = 1,
  // which is 二爻. Palace 坎 is water, so it flourishes in winter, the season that water rules.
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
    shangXiaGua: 'Upper Thunder and lower Fire, Abundance',
    xianTianGuaShu: 'Thunder 4, Fire 3',
    wuXing: 'Upper trigram Thunder has the element Wood, lower trigram Fire has the element Fire',
    guaGong: 'Water Palace (5th generation), Self at line 5, Other at line 2',
    guaQiWangShuai:
      'Water Palace has the element Water, flourishing in Winter, assisted in Autumn, resting in Spring, trapped in Summer, weakest in the four Earth months',
  })
  // An empty field is left out instead of being shown blank. Full-width brackets become plain
  // ones, and no space is added, as the bracket already stands between the two terms.
  expect(buildGuaMetaView({ guaXu: '', wuXing: '震（木）' })).toEqual({ wuXing: 'Thunder(Wood)' })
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
    // A Chinese character left over means a term without translation, and "undefined" a hole in a
    // table. Japanese is not in this loop because its own terms are written with such characters.
    expect(views.flat().filter((text) => /[\p{Script=Han}，（）]|undefined/u.test(text))).toEqual([])
  }
})

test('hexagrams have the titles of the table', () => {
  // Both sides are sorted because object keys that look like integers, such as 111111, are listed
  // before those with a leading zero, whatever their order in the file.
  expect(Object.entries(enNames).map(([code, { nameShort }]) => [code, nameShort]).sort()).toEqual(HEXAGRAMS.map(({ guaCode, nameEn }) => [guaCode, nameEn]).sort())
})
