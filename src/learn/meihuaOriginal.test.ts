/*
 * Guards the stored old texts themselves, read straight from the JSON files without the i18n
 * layer. The ids of the first print must survive in their order, the three languages must hold the
 * same ids, and no passage may be empty or padded with blanks. The Chinese files are the measure
 * for the others.
 */
import { expect, test } from 'vitest'

const files = import.meta.glob<Record<string, string>>('./texts/meihuaOriginal*.json', { eager: true, import: 'default' })
const VOLUMES = [1, 2, 3, 4, 5]
const LOCALES = ['zh-CN', 'ja-JP', 'ko-KR']
/**
 * A file that is absent gives an empty list instead of an error.
 */
const idsOf = (volume: number, locale: string) => Object.keys(files[`./texts/meihuaOriginal${volume}.${locale}.json`] ?? {})

/**
 * The volume is cut out of the chapter's id: ch_volume1_21 with first 0 begins at
 * sec_volume1_ch_volume1_21_0.
 */
const numbered = (chapter: string, count: number, first = 1) => Array.from({ length: count }, (_, index) => `sec_${chapter.split('_')[1]}_${chapter}_${index + first}`)

/** Sections of each chapter in the first print: links and older versions know their ids. Later ones may come between, but not among the `fixed` first. */
const FIRST_PRINT = [
  { volume: 2, chapters: [1, 1, 1, 17, 1, 1, 1, 1], fixed: 20 },
  { volume: 3, chapters: [1, 1, 1, 1, 2], fixed: 0 },
  { volume: 4, chapters: [1, 1, 1, 1, 1, 1], fixed: 0 },
  { volume: 5, chapters: [1, 1, 1, 3, 1, 1], fixed: 0 },
]

test('volume 1 begins with the 33 sections of the first print, the last ten numbered on in one row', () => {
  // 2 of the preface, 21 chapters with one each, and 10 of chapter 21 make the 33.
  expect(idsOf(1, 'zh-CN').slice(0, 33)).toEqual([
    ...numbered('ch_volume1_preface', 2, 0),
    ...Array.from({ length: 21 }, (_, chapter) => numbered(`ch_volume1_${chapter}`, 1)).flat(),
    ...numbered('ch_volume1_21', 10, 0),
  ])
})

test.each(FIRST_PRINT)('volume $volume keeps the sections of the first print in their order', ({ volume, chapters, fixed }) => {
  // The place in the list is the chapter's number. In volume 2 the fixed 20 are 1 + 1 + 1 + 17,
  // chapters 0 to 3.
  const first = chapters.flatMap((count, chapter) => numbered(`ch_volume${volume}_${chapter}`, count))
  const ids = idsOf(volume, 'zh-CN')
  // Ids added later are filtered out first, so additions pass while a lost or moved id fails.
  expect(ids.filter((id) => first.includes(id))).toEqual(first)
  expect(ids.slice(0, fixed)).toEqual(first.slice(0, fixed))
})

test('every passage stands in all three scripts, under an id of its own', () => {
  const all = VOLUMES.flatMap((volume) => idsOf(volume, 'zh-CN'))
  expect(new Set(all).size).toBe(all.length)
  for (const volume of VOLUMES) {
    // Without this, a volume absent in every language would pass below, as empty lists are equal.
    expect(idsOf(volume, 'zh-CN')).not.toEqual([])
    for (const locale of LOCALES) expect(idsOf(volume, locale), `${volume} ${locale}`).toEqual(idsOf(volume, 'zh-CN'))
  }
  expect(Object.values(files).flatMap((passages) => Object.entries(passages).filter(([, text]) => text.trim() === '' || text !== text.trim()))).toEqual([])
})

test('a character that means two things takes the right form', () => {
  const knock = 'sec_volume1_ch_volume1_21_3'
  expect(files['./texts/meihuaOriginal1.zh-CN.json']![knock]).toContain('且云借物。先生令勿言')
  // The same sign stays 乾 as the name of the trigram but becomes 干 where it means dry, both within
  // one passage.
  expect(files['./texts/meihuaOriginal1.zh-CN.json']!['sec_volume1_ch_volume1_21_0']).toMatch(/^乾：[^]*干燥物/)
  expect(files['./texts/meihuaOriginal1.ja-JP.json']![knock]).toContain('子乃断曰、「金短木長者、器也、所借鋤也。」')
  expect(files['./texts/meihuaOriginal1.ko-KR.json']![knock]).toContain('爲卜占之切要也')
  expect(files['./texts/meihuaOriginal5.ja-JP.json']!['sec_volume5_ch_volume5_3_2']).toContain('『德』字双立人')
})
