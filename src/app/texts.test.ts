/*
 * Gathers the JSON packs of texts from the source tree by namespace and language, then holds them
 * against the lists in code and against each other. The first tests look at whole files, at the
 * texts that the code asks for and at the words of each matter; the block at the end goes through
 * the packs one by one and compares their keys, placeholders and signs. Most checks collect what
 * is wrong and expect an empty list, so that a failure names the culprits at once.
 */
import { readFileSync } from 'node:fs'
import { describe, expect, test } from 'vitest'
import { LOCALE_CODES, LOCALES, type Locale } from '@/core/locales'
import { NAMESPACES, SERIES } from '@/core/namespaces'
import { packOf } from '@/liuyao/plain/plainTexts'
import { TYPE_ROWS } from '@/matters/divinationTypeTable'
import { CATEGORY_I18N } from '@/matters/matterTable'

type Pack = Record<string, unknown>

/**
 * Loaded eagerly, because `describe.each` below needs the packs while the tests are still being
 * defined.
 */
const files = import.meta.glob<Pack>('../**/texts/*.json', { eager: true, import: 'default' })

/** Where Chinese stands in the tables of the rules, its pack has only what they lack. */
const packs = new Map<string, Partial<Record<Locale, Pack>>>()
for (const [path, pack] of Object.entries(files)) {
  // The last two parts before `.json` count: `liuyaoPage.en-US.json` gives the namespace
  // `liuyaoPage` and the locale `en-US`. The folder plays no part, so files of one namespace and
  // language in two folders would overwrite each other here.
  const [, namespace, locale] = /([^/.]+)\.([^/.]+)\.json$/.exec(path)!
  packs.set(namespace!, { ...packs.get(namespace!), [locale!]: pack })
}

/** Texts that a language has elsewhere: Chinese in the tables of the rules, English in one file with the explanation. A new language has them all. */
const ELSEWHERE: Partial<Record<Locale, RegExp>> = {
  'zh-CN': /^(dataShop|titles|liuyaoTerms|gua64Original\d)$/,
  'en-US': /^(gua64Original\d|meihuaOriginal\d)$/,
}

test('every file of texts that a page can ask for is there in every language, and no other', () => {
  // A series is cut into numbered files that count from 1: a length of 3 asks for the name with 1,
  // 2 and 3 behind it.
  const parts = Object.entries(SERIES).flatMap(([name, length]) => Array.from({ length }, (_, index) => `${name}${index + 1}`))
  const names = [...NAMESPACES, ...parts]
  expect([...packs.keys()].sort()).toEqual([...names].sort())
  // A gap is forgiven only where `ELSEWHERE` has a pattern for that very language.
  const missing = names.flatMap((name) => LOCALE_CODES.filter((locale) => !packs.get(name)?.[locale] && !ELSEWHERE[locale]?.test(name)).map((locale) => `${name}.${locale}.json`))
  expect(missing).toEqual([])
  expect(Object.keys(import.meta.glob('../languages/*.ts')).map((file) => /([\w-]+)\.ts$/.exec(file)![1]).sort()).toEqual([...LOCALE_CODES].sort())
})

test.each(['index.html', 'public/static/announce.js', 'public/static/old-browser.js'])('%s, which speaks without the app, has words in every language', (file) => {
  const text = readFileSync(new URL(`../../${file}`, import.meta.url), 'utf8')
  // English passes unseen. For the others a key such as `ja: '` or `ja: [` has to stand in the
  // source, so the spacing and the single quote matter.
  const isHeard = ({ prefix }: { prefix: string }) => prefix === 'en' || new RegExp(`\\b${prefix}: ['[]`).test(text)
  expect(Object.values(LOCALES).filter((language) => !isHeard(language))).toEqual([])
})

/**
 * Flattens nested texts to pairs of path and text: `{ a: { b: 'x' } }` becomes `['a.b', 'x']`.
 * Lists go by index, as `a.0`. A number or boolean has no entries and vanishes, while null would
 * throw.
 */
function leaves(value: unknown, path = ''): [string, string][] {
  if (typeof value === 'string') return [[path, value]]
  return Object.entries(value as object).flatMap(([key, inner]) => leaves(inner, path ? `${path}.${key}` : key))
}

/** Keys that stand whole in the code. */
const sources = import.meta.glob<string>(['../**/*.{ts,vue}', '!../**/*.test.ts'], { eager: true, query: '?raw', import: 'default' })

test('a text that the code asks for has been written', () => {
  // Sees calls with a literal key in single quotes, such as `t('app.update.title')`. Keys put
  // together at run time pass unnoticed.
  const asked = Object.values(sources).flatMap((source) => [...source.matchAll(/\bt\('(\w+)\.([\w.]+)'/g)])
  // If the pattern or the glob ceased to match, the check below would pass on an empty list. This
  // floor makes that fail.
  expect(asked.length).toBeGreaterThan(500)
  const written = new Map([...packs].map(([namespace, pack]) => [namespace, new Set(leaves(pack['en-US'] ?? {}).map(([key]) => key))]))
  expect(asked.filter(([, namespace, key]) => !written.get(namespace!)?.has(key!)).map(([call]) => call)).toEqual([])
})

test.each(TYPE_ROWS.map(({ id }) => id))('"%s" can be asked about wherever matters have words', (id) => {
  const places = [`divination.type.${id}`, `divinationData.${id}`, `meihuaAnswers.${id}`, `liuyaoPage.${CATEGORY_I18N[id]}`, `${packOf(id)}.${id}`, `liuyaoTerms.yongNote.${id}`]
  const isWritten = (place: string) => {
    const [namespace, ...keys] = place.split('.')
    // Walks down key by key; a missing step yields undefined and the rest of the walk stays there.
    // An empty string counts as unwritten too.
    return keys.reduce<unknown>((text, key) => (text as Pack | undefined)?.[key], packs.get(namespace!)?.['en-US'])
  }
  expect(places.filter((place) => !isWritten(place))).toEqual([])
})

test('a topic bears the same name in both methods', () => {
  // Pairs the name on the board page with the one under `divination.type`. Chinese is filtered out
  // before this runs, since its packs may lack what the tables hold.
  const namesIn = (locale: Locale) => TYPE_ROWS.map(({ id }) => [(packs.get('liuyaoPage')![locale] as Pack)[CATEGORY_I18N[id]], (packs.get('divination')![locale] as { type: Record<string, Pack> }).type[id]!.name])
  expect(LOCALE_CODES.filter((locale) => locale !== 'zh-CN').flatMap(namesIn).filter(([ofBoard, name]) => ofBoard !== name)).toEqual([])
})

/** The classic book is explained in Chinese alone. */
const CHINESE_ALONE = /^chapters\..+\.explanation$/

/** Which places a text fills; one language may name a thing twice where another does once. */
const placeholders = (text: string) => [...new Set(text.match(/\{\w+\}/g))].sort().join()

/**
 * The ranges are kana, Han characters and Hangul syllables. Han characters are barred from English
 * alone: Japanese is written with them, and Korean may quote them.
 */
const FOREIGN: Record<Locale, RegExp> = {
  'zh-CN': /[\u3040-\u30ff\uac00-\ud7af]/,
  'en-US': /[\u3040-\u30ff\u3400-\u9fff\uac00-\ud7af]/,
  'ja-JP': /[\uac00-\ud7af]/,
  'ko-KR': /[\u3040-\u30ff]/,
}

/** Signs that no text of a language has, and in Chinese the formal “you”: the app says 你, though people in its stories may say 您 to each other. */
const NEVER: Record<Locale, RegExp> = {
  'zh-CN': /["~]|\.{3}|您(?![^“「]*[”」])/,
  'en-US': /["']|\.{3}/,
  'ja-JP': /["~]|\.{3}/,
  'ko-KR': /["']|…/,
}

describe.each([...packs])('%s', (_namespace, pack) => {
  const locales = LOCALE_CODES.filter((locale) => pack[locale])
  const texts = new Map(locales.map((locale) => [locale, new Map(leaves(pack[locale]))]))
  const translated = locales.filter((locale) => locale !== 'zh-CN')

  test('has the same keys in every language', () => {
    // The first language other than Chinese is the model. A pack that exists in Chinese alone is
    // compared with itself.
    const model = [...texts.get(translated[0] ?? locales[0]!)!.keys()].sort()
    for (const locale of translated) expect([...texts.get(locale)!.keys()].sort(), locale).toEqual(model)
    // Chinese may have fewer keys than the model, but none that the model lacks, apart from the
    // explanations of chapters.
    expect([...(texts.get('zh-CN')?.keys() ?? [])].filter((key) => !model.includes(key) && !CHINESE_ALONE.test(key))).toEqual([])
  })

  test('has the same placeholders, no empty text, and no signs or words of another language', () => {
    const faults = locales.flatMap((locale) =>
      [...texts.get(locale)!].flatMap(([key, text]) => {
        // English is the measure for placeholders; a key that it lacks is not compared. An empty
        // text in Chinese is let through here and skips the comparison below as well.
        const model = texts.get('en-US')?.get(key)
        if (!text.trim() && locale !== 'zh-CN') return `${locale} ${key}: empty`
        if (FOREIGN[locale].test(text) || NEVER[locale].test(text)) return `${locale} ${key}: ${text}`
        if (model !== undefined && text && placeholders(text) !== placeholders(model)) return `${locale} ${key}: placeholders`
        return []
      }),
    )
    expect(faults).toEqual([])
  })
})
