/*
 * Checks the details put together from the trigram table, the hexagram table and the texts of the
 * language in use. The first test registers the texts itself, after it has seen null without them.
 * The palace tests rely on that, since `getBaguaDetail` gives null for any name until they are
 * there.
 */
import { expect, test } from 'vitest'
import { init, registerParts, setLocale } from '@/core/i18n'
import { LOCALE_CODES } from '@/core/locales'
import { getBaguaDetail } from './baguaDetailTable'
import { TRIGRAM_NAMES } from './baguaTable'
import { XIANG_FIELDS } from './baguaXiangI18n'
import en from './texts/baguaXiangData.en-US.json'
import ja from './texts/baguaXiangData.ja-JP.json'
import ko from './texts/baguaXiangData.ko-KR.json'
import zh from './texts/baguaXiangData.zh-CN.json'

test('every trigram tells all that it stands for, in every language', async () => {
  await init('zh-CN')
  expect(getBaguaDetail('坎')).toBeNull()
  const packs = { 'zh-CN': zh, 'en-US': en, 'ja-JP': ja, 'ko-KR': ko }
  registerParts(Object.fromEntries(Object.entries(packs).map(([locale, baguaXiangData]) => [locale, { baguaXiangData }])))

  const names = []
  for (const locale of LOCALE_CODES) {
    await setLocale(locale)
    const details = TRIGRAM_NAMES.map((name) => getBaguaDetail(name)!)
    expect(details.flatMap((detail) => XIANG_FIELDS.filter((field) => !detail[field]))).toEqual([])
    // Index 1 is 兑. Its name and phase come from the table unless the texts bring their own, which
    // are spread over them.
    names.push(`${details[1]!.name} ${details[1]!.wuxing}`)
  }
  expect(names).toEqual(['兑 金', 'Lake (Dui) Metal', '兌 金', '태(兌) 금'])
  // 離 is the traditional form and no key of the table; `toString` is merely inherited, which
  // `Object.hasOwn` doesn't count.
  expect(['離', 'toString', '', null, 3].map(getBaguaDetail)).toEqual([null, null, null, null, null])
})

test.each([
  ['乾', '阳宫', [1, 44, 33, 12, 20, 23, 35, 14]],
  ['兑', '阴宫', [58, 47, 45, 31, 39, 15, 62, 54]],
  ['离', '阴宫', [30, 56, 50, 64, 4, 59, 6, 13]],
  ['震', '阳宫', [51, 16, 40, 32, 46, 48, 28, 17]],
  ['巽', '阴宫', [57, 9, 37, 42, 25, 21, 27, 18]],
  ['坎', '阳宫', [29, 60, 3, 63, 49, 55, 36, 7]],
  ['艮', '阳宫', [52, 22, 26, 41, 38, 10, 61, 53]],
  ['坤', '阴宫', [2, 24, 19, 11, 34, 43, 5, 8]],
])('the palace of %s', (name, yinYang, ids) => {
  const { guaGong } = getBaguaDetail(name)!
  // The order counts too: the list is sorted by palace kind, with the double first.
  expect([guaGong.yinYang, guaGong.list.map(({ id }) => id)]).toEqual([yinYang, ids])
})
