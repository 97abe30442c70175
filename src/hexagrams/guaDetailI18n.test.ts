/*
 * Tests how hexagram texts are put together in four languages, on small made-up packs whose
 * strings show where each piece came from. The packs are registered once before all tests, then
 * each test that depends on the language sets it and compares finished strings. The language is
 * shared state that stays set from one test to the next, so a test of localized text has to choose
 * its own first.
 */
import { beforeAll, expect, test } from 'vitest'
import { init, registerParts, setLocale } from '@/core/i18n'
import { LOCALE_CODES } from '@/core/locales'
import { getTrigramField } from './baguaXiangI18n'
import { getAllGua } from './gua64Table'
import { buildGuaClassics, changeInShort, localizedGuaName } from './guaClassicsI18n'
import { ZHAN_DUAN_TOPICS, buildGuaDetailView } from './guaDetailI18n'
import { GUA_FORMS } from './guaForms'
import { textsOfHexagram } from './guaTexts'
import { hexagramByCode, hexagramByName } from './hexagramTable'

/**
 * Upper trigram first, then the lower: 001 is 震 and 101 is 离, which makes hexagram 55. Its long
 * texts lie in batch ceil(55 / 8) = 7, hence the 7 in the pack names below.
 */
const ABUNDANCE = '001101'
const abundance = hexagramByCode(ABUNDANCE)!
/**
 * Hexagram 1, so its texts lie in batch 1.
 */
const CREATIVE = '111111'

/**
 * The mark goes before every string: with 'original ' the bottom line reads "original 0" and each
 * image "original image", so a mix-up of translation and original shows in the result.
 */
const lines = (count: number, mark: string) => Array.from({ length: count }, (_, index) => ({ text: `${mark}${index}`, image: `${mark}image` }))
const classics = (count: number, mark: string) => ({ guaCi: `${mark}judgement`, tuan: `${mark}tuan`, xiang: `${mark}xiang`, yao: lines(count, mark) })
const reading = {
  zongGang: 'overall',
  zhanDuan: Object.fromEntries(ZHAN_DUAN_TOPICS.map((topic) => [topic, topic])),
  dongYao: Array.from({ length: 6 }, () => ({ plain: 'plain', essence: 'essence' })),
}
/**
 * Names of 001100, hexagram 62, which 001101 becomes when its bottom line turns. The full and the
 * short name differ in every language, so the tests can tell which one was used.
 */
const NAMES = {
  'zh-CN': ['雷山小过', '小过'],
  'en-US': ['Small Preponderance (Xiao Guo)', 'Small Preponderance'],
  'ja-JP': ['雷山小過', '小過'],
  'ko-KR': ['뇌산소과(雷山小過)', '소과(小過)'],
} as const

beforeAll(async () => {
  for (const locale of LOCALE_CODES) {
    const [name, nameShort] = NAMES[locale]
    // Just the Japanese and Korean forms quote the original beside the translation.
    const original = locale === 'ja-JP' || locale === 'ko-KR' ? { gua64Original7: { [ABUNDANCE]: classics(6, 'original ') } } : {}
    registerParts({
      [locale]: {
        ...original,
        gua64Names: { '001100': { name, nameShort } },
        gua64Classics7: { [ABUNDANCE]: classics(6, '') },
        gua64DetailData7: { [ABUNDANCE]: reading },
        gua64Classics1: { [CREATIVE]: classics(7, '') },
      },
    })
  }
  // Registered for English alone, so that the Korean test below has to fall back. This second call
  // must add to the English parts from the loop, not replace them.
  registerParts({ 'en-US': { baguaXiangData: { trigrams: { 坎: { name: 'Kan', renShi: '', nature: 'Water' } } } } })
  await init('zh-CN')
})

// The bottom line of 001101 is yang, hence Nine and not Six. Japanese and Korean quote the
// original line as its statement, Chinese and English the text of the classics pack.
test.each([
  ['zh-CN', '初九爻动', '变雷山小过。\n\n【爻辞】0\n\n【白话】plain\n\n【精要】essence'],
  ['en-US', 'The First Nine moves', 'Transforms into Small Preponderance.\n\n[Line Statement] “0”\n\n[In Plain Words] plain\n\n[Essence] essence'],
  ['ja-JP', '初九が動く', '雷山小過に変わる。\n\n【爻辞】original 0\n\n【読み解き】plain\n\n【要点】essence'],
  ['ko-KR', '초구효가 동함', '변뇌산소과(變雷山小過)로 변합니다.\n\n【효사】original 0\n\n【쉬운 풀이】plain\n\n【핵심】essence'],
])('a moving line is told in %s', async (locale, name, content) => {
  await setLocale(locale)
  expect(buildGuaDetailView(abundance)!.dongYao[0]).toEqual({ name, content })
})

test.each([
  ['zh-CN', '初九', '0\n象曰：image', 'judgement'],
  ['en-US', 'First Nine', '0\nThe Image says: image', 'judgement'],
  ['ja-JP', '初九', 'original 0\n象曰、original image\n【現代語訳】0\n象伝に言う。image', 'original judgement\n【現代語訳】judgement'],
  ['ko-KR', '초구(初九)', 'original 0\n象曰：original image\n\n역문(譯文): 0\n상전에 이르기를, image', 'original judgement\n\n역문(譯文): judgement'],
])('the classic texts are told in %s', async (locale, name, content, guaCi) => {
  await setLocale(locale)
  // Naming index 0 and the length checks one line in full and the count of six, without spelling
  // out the other five.
  expect(buildGuaClassics(abundance)).toMatchObject({ guaCi, yao: { 0: { name, content }, length: 6 } })
})

test('Korean says 로 after a vowel and after ㄹ', () => {
  // What follows the closing bracket is the particle and the verb, which is all that varies here.
  const ending = (name: string) => GUA_FORMS['ko-KR'].changed({ name, nameShort: '' }).split(')')[1]
  // The final consonant is the syllable's offset modulo 28: 절 gives 8 (ㄹ) and 비 gives 0 (none), so
  // both take 로; 복 gives 1 and 정 gives 21, so both take 으로.
  expect(['수택절(水澤節)', '지뢰복(地雷復)', '수풍정(水風井)', '천지비(天地否)'].map(ending)).toEqual([
    '로 변합니다.',
    '으로 변합니다.',
    '으로 변합니다.',
    '로 변합니다.',
  ])
})

test('The Creative has a seventh text, on all lines together', async () => {
  await setLocale('en-US')
  expect(buildGuaClassics(hexagramByCode(CREATIVE)!)!.yao.map(({ name }) => name).slice(5)).toEqual(['Top Nine', 'Using Nine'])
})

test('a hexagram has a short statement for lists, and no long texts before they are there', () => {
  expect(getAllGua()).toHaveLength(64)
  expect(getAllGua()[54]).toMatchObject({ id: 55, name: '雷火丰', guaCode: ABUNDANCE, guaCi: '亨，王假之，勿忧，宜日中。' })
  // Hexagram 3 belongs to batch 1, where the classics registered above hold hexagram 1 alone: a
  // loaded pack without the entry gives null too.
  expect([buildGuaClassics(hexagramByName('水雷屯')!), buildGuaDetailView(hexagramByName('水雷屯')!)]).toEqual([null, null])
  expect(textsOfHexagram(ABUNDANCE)).toEqual(['gua64Names', 'gua64Classics7', 'gua64Original7', 'gua64DetailData7'])
})

test('names for lists are short where Chinese characters are not read', async () => {
  const figure = hexagramByCode('001100')!
  const names = []
  for (const locale of LOCALE_CODES) {
    await setLocale(locale)
    names.push(localizedGuaName(figure))
  }
  expect(names).toEqual(['雷山小过', 'Small Preponderance', '雷山小過', '소과(小過)'])
  // No pack names this hexagram, so the Chinese name of the table is shown.
  expect(localizedGuaName(hexagramByCode(ABUNDANCE))).toBe('雷火丰')
  expect(localizedGuaName(null)).toBe('')
})

test('trigram texts follow the language and fall back to what the record says', async () => {
  await setLocale('ko-KR')
  // Korean has no trigram record here, and the English one comes before the fallback passed in.
  expect(getTrigramField('坎', 'nature', '水')).toBe('Water')
  // 兌 is not among the registered keys, so the third argument is returned.
  expect(getTrigramField('兌', 'name', '兑')).toBe('兑')
  expect(getTrigramField('', 'name', '?')).toBe('?')
})

test('a change is told in short, with the numbers of hexagrams whose names differ from book to book', async () => {
  await setLocale('en-US')
  expect(changeInShort('雷山小过', undefined, '雷山小过')).toBe('Small Preponderance (62) → Small Preponderance (62)')
  await setLocale('zh-CN')
  expect(changeInShort('雷山小过', 'x')).toBe('雷山小过')
})
