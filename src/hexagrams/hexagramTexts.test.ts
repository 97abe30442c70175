/*
 * Checks the hexagram text packs themselves: their form, their script, and whether readings repeat
 * each other. All files are flattened into one list with an entry per hexagram, family and
 * language, and the tests filter that list. Many checks gather the offending texts and expect an
 * empty list, so that a failure shows them all at once.
 */
import { describe, expect, test } from 'vitest'
import { LOCALE_CODES, type Locale } from '@/core/locales'
import type { HexagramClassics } from './guaClassicsI18n'
import { type HexagramReading, ZHAN_DUAN_TOPICS } from './guaDetailI18n'
import { getAllGua } from './gua64Table'
import { HEXAGRAMS } from './hexagramTable'

type Family = 'gua64Names' | 'gua64Classics' | 'gua64Original' | 'gua64DetailData' | 'gua64Counsel'

/** Families of texts that are written for all 64 hexagrams in all their languages. */
const FINISHED: readonly Family[] = ['gua64Names', 'gua64Classics', 'gua64Original', 'gua64DetailData', 'gua64Counsel']

interface Entry {
  /** Where it stands, for the message of a failing check. */
  place: string
  family: Family
  locale: Locale
  guaCode: string
  /**
   * 0 for the names, whose files carry no batch number.
   */
  batch: number
  value: unknown
}

/**
 * Vite expands this call when it transforms the module, so pattern and options have to be
 * literals. Eager loading gives the contents at once, which the tests below need while they are
 * being defined.
 */
const files = import.meta.glob<Record<string, unknown>>('./texts/gua64{Names,Classics,Original,DetailData,Counsel}*.json', { eager: true, import: 'default' })

const entries: Entry[] = Object.entries(files).flatMap(([path, texts]) => {
  // "gua64Classics7.ja-JP.json" gives gua64Classics, 7 and ja-JP. Without a digit the batch is an
  // empty string, which Number turns into 0.
  const [, family, batch, locale] = /\/(gua64\D+)(\d?)\.(.+)\.json$/.exec(path)!
  return Object.entries(texts).map(([guaCode, value]) => ({
    place: `${family}${batch}.${locale} ${guaCode}`,
    family: family as Family,
    locale: locale as Locale,
    guaCode,
    batch: Number(batch),
    value,
  }))
})
const of = (family: Family) => entries.filter((entry) => entry.family === family)

/** Every text in a value with its path, depth first. */
function textsIn(value: unknown, path = ''): [string, string][] {
  // Paths look like "yao.0.text". Null, numbers and empty objects yield no path at all, so a field
  // of the wrong type turns up as missing when shapes are compared.
  if (typeof value === 'string') return [[path, value]]
  return Object.entries(value ?? {}).flatMap(([key, inner]) => textsIn(inner, path ? `${path}.${key}` : key))
}

// ---------- Form ----------

const LINE_COUNT = (guaCode: string) => (guaCode === '111111' || guaCode === '000000' ? 7 : 6)

/**
 * The paths each family must have. They depend on the code because hexagrams 1 and 2 have a
 * seventh line text in the classics.
 */
const SHAPES: Record<Family, (guaCode: string) => string[]> = {
  gua64Names: () => ['name', 'nameShort'],
  gua64Classics: (guaCode) => [
    ...['guaCi', 'tuan', 'xiang'],
    ...Array.from({ length: LINE_COUNT(guaCode) }, (_, line) => [`yao.${line}.text`, `yao.${line}.image`]).flat(),
  ],
  // Looked up when called: SHAPES cannot be read while its own initializer is still running.
  gua64Original: (guaCode) => SHAPES.gua64Classics(guaCode),
  // Six lines here even for the two hexagrams with seven classic texts, as a reading covers single
  // moving lines.
  gua64DetailData: () => [
    'zongGang',
    ...ZHAN_DUAN_TOPICS.map((topic) => `zhanDuan.${topic}`),
    ...Array.from({ length: 6 }, (_, line) => [`dongYao.${line}.plain`, `dongYao.${line}.essence`]).flat(),
  ],
  gua64Counsel: () => [...Array.from({ length: 3 }, (_, way) => `says.${way}`), ...Array.from({ length: 7 }, (_, line) => `means.${line}`)],
}

test('every hexagram pack has all its fields, filled, and lies in its batch', () => {
  for (const { place, family, guaCode, batch, value } of entries) {
    const texts = textsIn(value)
    // Equality, not inclusion: a surplus field fails as well as a missing one. Sorting makes the
    // order in the file irrelevant.
    expect(texts.map(([path]) => path).sort(), place).toEqual(SHAPES[family](guaCode).sort())
    expect(texts.filter(([, text]) => !text || text !== text.trim()), place).toEqual([])
    const figure = HEXAGRAMS.find((hexagram) => hexagram.guaCode === guaCode)
    // Hexagram 55 must lie in batch ceil(55 / 8) = 7. An unknown code leaves undefined here, which
    // equals no batch, so it fails too.
    expect(figure && (family === 'gua64Names' ? 0 : Math.ceil(figure.id / 8)), place).toBe(batch)
  }
})

test.each(FINISHED)('%s holds all 64 hexagrams in every language', (family) => {
  const locales = family === 'gua64Original' ? (['ja-JP', 'ko-KR'] as const) : LOCALE_CODES
  const missing = locales.flatMap((locale) =>
    HEXAGRAMS.filter(({ guaCode }) => !entries.some((entry) => entry.family === family && entry.locale === locale && entry.guaCode === guaCode)).map(
      ({ name }) => `${locale} ${name}`,
    ),
  )
  expect(missing).toEqual([])
})

/** Characters at least and at most: overall reading, a topic, a line, the whole. */
const LENGTHS: Record<Locale, readonly (readonly [number, number])[]> = {
  'zh-CN': [[300, 800], [90, 280], [60, 220], [2000, 3600]],
  'en-US': [[1400, 3200], [420, 1300], [200, 800], [8000, 14000]],
  'ja-JP': [[500, 1300], [150, 480], [90, 340], [3200, 5500]],
  'ko-KR': [[600, 1400], [170, 520], [90, 380], [3300, 5800]],
}
const LEAD_INS: Record<Locale, string> = { 'zh-CN': '白话通解：', 'en-US': 'Plain reading: ', 'ja-JP': 'やさしい読み解き：', 'ko-KR': '쉬운 풀이: ' }

test('readings have the paragraphs and lengths that readers are used to', () => {
  for (const { place, locale, value } of of('gua64DetailData')) {
    const { zongGang, zhanDuan, dongYao } = value as HexagramReading
    const paragraphs = zongGang.split('\n\n')
    // A single blank line divides the overall reading in two; the check below then refuses any
    // other line break, inside these paragraphs or in the remaining texts.
    expect(paragraphs, place).toHaveLength(2)
    expect(paragraphs[1]!.startsWith(LEAD_INS[locale]), `${place} lead-in`).toBe(true)
    const rest = [...Object.values(zhanDuan), ...dongYao.flatMap(({ plain, essence }) => [plain, essence])]
    expect([...paragraphs, ...rest].filter((text) => text.includes('\n')), place).toEqual([])

    const topics = Object.values(zhanDuan).map((text) => text.length)
    // A line is measured by both of its parts together, so a short essence can be made up for by a
    // longer plain text.
    const lines = dongYao.map(({ plain, essence }) => plain.length + essence.length)
    const whole = [zongGang.length, ...topics, ...lines].reduce((sum, length) => sum + length)
    const measured = [[zongGang.length], topics, lines, [whole]]
    // The position links three lists: the lengths measured, the limits of the language and the
    // label in the message. They must keep the same order.
    measured.forEach((lengths, kind) => {
      const [least, most] = LENGTHS[locale][kind]!
      expect(lengths.filter((length) => length < least || length > most), `${place} ${['zongGang', 'zhanDuan', 'dongYao', 'whole'][kind]}`).toEqual([])
    })
  }
})

test('judgements, Images and lines are short texts, not essays', () => {
  for (const { place, value } of [...of('gua64Classics'), ...of('gua64Original')]) {
    // The tuan is taken out because it may run to 1599 characters, while every other text has to
    // stay within 700.
    const { tuan, ...others } = value as HexagramClassics
    expect(tuan.length, place).toBeLessThan(1600)
    expect(textsIn(others).filter(([, text]) => text.length > 700), place).toEqual([])
  }
})

test('what a list quotes of a judgement stands in the whole one', () => {
  // Punctuation is dropped on both sides, so a quotation may be punctuated differently but must
  // have the same characters in an unbroken run.
  const bare = (text: string) => text.replace(/\p{P}/gu, '')
  const whole = (guaCode: string) => of('gua64Classics').find((entry) => entry.locale === 'zh-CN' && entry.guaCode === guaCode)!.value as HexagramClassics
  expect(getAllGua().filter(({ guaCode, guaCi }) => !bare(whole(guaCode).guaCi).includes(bare(guaCi)))).toEqual([])
})

// ---------- Script ----------

/** The characters that a two-byte encoding knows: the everyday writing of its language. */
function charactersOf(encoding: string) {
  const decoder = new TextDecoder(encoding)
  // Runs from the given byte up to 0xfe.
  const bytes = (from: number) => Array.from({ length: 0xff - from }, (_, index) => from + index)
  // Big5 has second bytes from 0x40 on. For GBK, starting both bytes at 0xa1 keeps to the GB 2312
  // area and leaves out the extension with its many traditional characters.
  const pairs = bytes(0xa1).flatMap((lead) => bytes(encoding === 'big5' ? 0x40 : 0xa1).map((trail) => decoder.decode(Uint8Array.of(lead, trail))))
  // A pair that the encoding lacks decodes to U+FFFD, or to more than one character when the
  // second byte is read again as ASCII.
  return new Set(pairs.filter((text) => [...text].length === 1 && text !== '\ufffd'))
}

const SIMPLIFIED = charactersOf('gbk')
const TRADITIONAL = charactersOf('big5')
const JAPANESE = charactersOf('euc-jp')
const KOREAN = charactersOf('euc-kr')
/** Characters, most of them of the classics, that the everyday sets lack. */
const RARE = new Set('邅鞶咥愬夬咷晢祐㧑颙闚勑胏菑畬輹豮遯稊洊窞𬙊纆寘脢鼫嗃頄姤柅蹢禴洟揜蔾藟臲卼繘甃𫗧餗虩衎刲蔀沬茀𦈡繻袽嗑睽莅蹚')
const LATIN = /[A-Za-z]/
/**
 * Ends before the middle dot and the long vowel mark, so neither counts as kana.
 */
const KANA = /[\u3041-\u30fa]/
const HANGUL = /[\uac00-\ud7a3]/
const HANZI = /\p{Script=Han}/u

const onlySimplified = (character: string) => SIMPLIFIED.has(character) && !TRADITIONAL.has(character)
/**
 * Spreading goes by code point, which keeps rare characters beyond the basic plane whole.
 */
const someHanzi = (text: string, test: (character: string) => boolean) => [...text].some((character) => HANZI.test(character) && !RARE.has(character) && test(character))

/**
 * True means that a text holds something foreign. English lists what is allowed and refuses
 * straight quotes; the others mostly name what is not. Japanese and Korean originals may use
 * characters outside the everyday set, unless these are simplified forms.
 */
const FOREIGN: Record<Locale, (text: string, family: Family) => boolean> = {
  // Lü is a name of two hexagrams.
  'en-US': (text) => /[^\n\x20-\x7e—“”‘’]|["']/.test(text.replace('Lü', '')),
  'zh-CN': (text) => LATIN.test(text) || KANA.test(text) || HANGUL.test(text) || someHanzi(text, (character) => !SIMPLIFIED.has(character)),
  'ja-JP': (text, family) =>
    LATIN.test(text) ||
    HANGUL.test(text) ||
    someHanzi(text, (character) => !JAPANESE.has(character) && (family !== 'gua64Original' || onlySimplified(character))),
  'ko-KR': (text, family) =>
    LATIN.test(text) ||
    KANA.test(text) ||
    someHanzi(text, (character) => !KOREAN.has(character) && onlySimplified(character)) ||
    // Chinese characters help a Korean reader in brackets; the original alone is all Chinese.
    (family !== 'gua64Original' && HANZI.test(text.replace(/\([^)]*\)/g, ''))),
}

test('no text holds characters of another language', () => {
  const foreign = entries.flatMap(({ place, family, locale, value }) =>
    textsIn(value)
      .filter(([, text]) => FOREIGN[locale](text, family))
      .map(([path, text]) => `${place} ${path}: ${text.slice(0, 40)}`),
  )
  expect(foreign).toEqual([])
})

// ---------- Copies ----------

/** Runs of four characters (English: four words). A copy with the names exchanged keeps most of them. */
function runsOf(text: string, locale: Locale) {
  // Spaces and punctuation do not count. Six characters make three runs, and a text of fewer than
  // four units makes none.
  const units = locale === 'en-US' ? text.toLowerCase().match(/[a-z']+/g)! : [...text.replace(/[\s\p{P}]/gu, '')]
  return new Set(units.slice(3).map((_, index) => units.slice(index, index + 4).join(' ')))
}

/** Pairs of texts that share more than a third of the shorter one's runs. */
function copiesAmong(texts: readonly (readonly [string, string])[], locale: Locale) {
  // Each run remembers the earlier texts that hold it, so a text is compared just with those it
  // shares something with, and a pair is reported once, the earlier text first.
  const runs = texts.map(([, text]) => runsOf(text, locale))
  const holders = new Map<string, number[]>()
  const copies: string[] = []
  runs.forEach((own, index) => {
    const shared = new Map<number, number>()
    for (const run of own) {
      const earlier = holders.get(run) ?? []
      for (const other of earlier) shared.set(other, (shared.get(other) ?? 0) + 1)
      holders.set(run, [...earlier, index])
    }
    for (const [other, count] of shared) {
      // With 30 and 60 runs the limit is 10, so 11 shared runs make a copy. Measuring by the
      // shorter text also finds one that was copied into a longer text.
      if (count > Math.min(own.size, runs[other]!.size) / 3) copies.push(`${texts[other]![0]} = ${texts[index]![0]}`)
    }
  })
  return copies
}

describe.each(LOCALE_CODES)('readings in %s', (locale) => {
  const texts = of('gua64DetailData')
    .filter((entry) => entry.locale === locale)
    .flatMap(({ guaCode, value }) => textsIn(value).flatMap(([path, text]) => text.split('\n\n').map((paragraph) => [`${guaCode} ${path}`, paragraph] as const)))

  test('no paragraph serves twice, not even with the names exchanged', () => {
    expect(copiesAmong(texts, locale)).toEqual([])
  })

  test('no sentence of some length stands in two texts', () => {
    // Shorter sentences may recur. English needs more letters to say the same, hence the higher
    // limit.
    const least = locale === 'en-US' ? 40 : 14
    const places = new Map<string, string>()
    // The split keeps each mark with its sentence; a Latin mark ends one only if a space follows.
    const twice = texts.flatMap(([place, text]) =>
      text
        .split(/(?<=[。！？]|[.!?] )/)
        .map((sentence) => sentence.trim())
        .filter((sentence) => sentence.length >= least)
        .flatMap((sentence) => {
          const earlier = places.get(sentence)
          // The latest place is kept, so a sentence found in three texts is reported twice, each
          // time with the place before.
          places.set(sentence, place)
          return earlier ? [`${earlier} = ${place}: ${sentence}`] : []
        }),
    )
    expect(twice).toEqual([])
  })
})

test('the search for copies finds a text whose names were exchanged', () => {
  const text = '离火为体，外卦震木来生，是进财之卦，钱多从动处来。春夏柴足火旺，进账快，秋天震木无气，账面热闹，到手的少。'
  const exchanged = text.replaceAll('离火', '坎水').replaceAll('震木', '兑金').replace('春夏', '秋冬').replace('秋天', '夏天')
  const other = '占宅以用为家宅。宅来生人，住着有进益，常有人登门送东西，东边和南边的屋子最旺。'
  // The exchanged copy keeps the runs between the replaced words and is found; the third text, on
  // another topic, must match neither.
  expect(copiesAmong([['a', text], ['b', exchanged], ['c', other]], 'zh-CN')).toEqual(['a = b'])
})
