/*
 * Checks the book as it reads in each language: no section is lost, translations keep the shape of
 * the old text, and titles carry the right numbers. openBook switches the language and loads its
 * texts, and chaptersOf and findSection then answer in that language. The language is shared
 * state, so anything read from them later belongs to the book opened last.
 */
import { expect, test } from 'vitest'
import { getRawLocal, init, loadTexts, registerLanguages, setLocale } from '@/core/i18n'
import { LOCALE_CODES } from '@/core/locales'
import { useFakeStorage } from '@/platform/fakeStorage'
import { BOOK_FORMS, isHeading } from './bookForms'
import { chaptersOf, findSection, textsOfVolume, VOLUMES } from './meihuaBook'

useFakeStorage()
registerLanguages(async () => import.meta.glob('./texts/*.json', { import: 'default' }))

const volumes = VOLUMES.map((_, index) => index + 1)

async function openBook(locale: string) {
  await init('zh-CN')
  await setLocale(locale)
  // Has to follow setLocale, because textsOfVolume leaves out the old texts when the language is
  // English.
  await loadTexts(volumes.flatMap(textsOfVolume))
  return volumes.map(chaptersOf)
}

test('every language has every section of every volume, each with all its texts', async () => {
  const idsOf = async (locale: string) => (await openBook(locale)).map((chapters) => chapters.flatMap(({ id, sections }) => [id, ...sections.map((section) => section.id)]))
  const chinese = await idsOf('zh-CN')
  // Reads the Chinese originals, as the loop below hasn't switched the language yet. Chapter ids
  // are dropped, so that section ids alone are compared, order included.
  expect(chinese.flat().filter((id) => id.startsWith('sec_'))).toEqual(volumes.flatMap((volume) => Object.keys(getRawLocal(`meihuaOriginal${volume}`, {}))))
  const texts = { 'zh-CN': 3, 'en-US': 1, 'ja-JP': 2, 'ko-KR': 2 }
  for (const locale of LOCALE_CODES) {
    expect(await idsOf(locale), locale).toEqual(chinese)
    const sections = volumes.flatMap(chaptersOf).flatMap((chapter) => chapter.sections)
    // chaptersOf drops blocks without text, so a missing text shows as a smaller number.
    const lacking = sections.filter(({ blocks }) => blocks.length !== texts[locale])
    expect(lacking.map(({ id }) => id), locale).toEqual(locale === 'zh-CN' ? ['sec_volume1_ch_volume1_preface_0'] : [])
  }
})

/** What stands where the old text can't be read any more. */
const DAMAGED = {
  'zh-CN': '此处原文残损，从略。',
  'en-US': 'The text is damaged here and left out.',
  'ja-JP': 'ここは原文が傷んでいるため省く。',
  'ko-KR': '이 대목은 원문이 상하여 줄인다.',
}

test('a translation follows the old text paragraph by paragraph and line by line, and says where that is damaged', async () => {
  const shapesOf = (place: number, damaged: string) =>
    volumes.flatMap(chaptersOf).flatMap(({ sections }) =>
      sections.map(({ id, blocks }) => {
        // English has a single block, so place 1 falls back on the first.
        const paragraphs = (blocks[place] ?? blocks[0]!).text.split('\n\n')
        // A heading counts as one, whatever its lines. Another paragraph gives an entry for each
        // line: two lines with the second damaged become 'line', 'damaged'.
        return [id, paragraphs.map((paragraph) => (isHeading(paragraph) ? 'heading' : paragraph.split('\n').map((line) => (line.includes(damaged) ? 'damaged' : 'line'))))]
      }),
    )
  await openBook('zh-CN')
  const old = shapesOf(0, '（原文残损，从略）')
  for (const locale of LOCALE_CODES) {
    await openBook(locale)
    expect(shapesOf(1, DAMAGED[locale]), locale).toEqual(old)
  }
})

test.each([
  ['zh-CN', ['零、', '二十三、', '3. ', '一、'], 'Velmora国学、易理研习室传习。'],
  ['en-US', ['0. ', 'XXIII. ', '3. ', 'I. '], 'Handed on by Velmora & The Study.'],
  ['ja-JP', ['零、', '二十三、', '3. ', '一、'], 'この教えをVelmoraと易の書斎が伝える。'],
  ['ko-KR', ['영(零)·', '이십삼(二十三)·', '3. ', '일(一)·'], '이 배움을 전하는 곳은 Velmora, 주역 서재이다.'],
])('%s numbers chapters and cases, and ends the editorial note with who hands the book on', async (locale, numbers, credit) => {
  const [first, second] = await openBook(locale)
  const cases = first!.find(({ id }) => id === 'ch_volume1_22')!
  // The preface of volume 1 is number 0, which puts ch_volume1_22 at 23. Volume 2 has no preface
  // and begins with 1.
  const titles = [first![0]!, cases, cases.sections[2]!, second![0]!].map(({ title }) => title)
  expect(titles.map((title, index) => title.slice(0, numbers[index]!.length))).toEqual(numbers)
  expect(first![0]!.sections[0]!.blocks.at(-1)!.text.split('\n').at(-1)).toBe(credit)
  // The section's id speaks of chapter 21 though it stands in ch_volume1_22: findSection takes
  // only the volume from the id and then searches all its chapters.
  expect(findSection('sec_volume1_ch_volume1_21_3')).toEqual(cases.sections[2])
  // volumeOf knows volumes 1 to 5 and gives 0 for both of these, a volume without chapters.
  expect([findSection('sec_volume9_ch_volume9_0_1'), findSection('')]).toEqual([undefined, undefined])
})

test.each([
  ['zh-CN', '零、 九、 十、 十一、 十九、 二十、 四十二、 九十九、'],
  ['en-US', '0. IX. X. XI. XIX. XX. XLII. XCIX.'],
  ['ko-KR', '영(零)· 구(九)· 십(十)· 십일(十一)· 십구(十九)· 이십(二十)· 사십이(四十二)· 구십구(九十九)·'],
] as const)('%s can number a hundred chapters', (locale, numbers) => {
  expect([0, 9, 10, 11, 19, 20, 42, 99].map((number) => BOOK_FORMS[locale].chapter(number, '').trim()).join(' ')).toBe(numbers)
})
