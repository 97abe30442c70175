/*
 * Asks for the counsel of hexagrams with given moving lines, and checks which old words are quoted
 * beside it. `speakingLine` decides from numbers alone, while `counselOf` needs the texts
 * registered beforehand. The language is shared between the tests, so the quotes expected in
 * Chinese come before the first switch.
 */
import { beforeAll, expect, test } from 'vitest'
import { init, setLocale } from '@/core/i18n'
import { LOCALE_CODES } from '@/core/locales'
import { registerFiles } from '@/core/registerFiles'
import { useFakeStorage } from '@/platform/fakeStorage'
import { counselOf, speakingLine } from './counsel'
import { HEXAGRAMS } from './hexagramTable'

beforeAll(async () => {
  useFakeStorage()
  registerFiles(import.meta.glob<object>('./texts/gua64{Names,Counsel,Classics,Original}*.json', { eager: true, import: 'default' }))
  await init('zh-CN')
})

test.each([
  ['none moves', [], 0],
  ['one moves', [2], 2],
  ['the upper of two', [2, 4], 4],
  ['of three none', [1, 2, 4], 0],
])('the old words that speak are those of the line that moves, else of the judgment: %s', (_what, moving, line) => {
  expect(speakingLine(48, moving)).toBe(line)
})

test.each([
  ['death', 30, 4],
  ['a child that isn’t born', 53, 3],
  ['a suitor at the door', 3, 2],
  ['nobody to call to', 43, 6],
  ['what comes back by itself', 38, 1],
  ['a wound', 36, 2],
  ['no medicine', 25, 5],
])('a line of %s stays in the book: hexagram %i, line %i', (_what, id, line) => {
  // 0 only says that no line speaks. Hexagram 53 has a grave judgment as well, and it is
  // `counselOf` that then leaves it out.
  expect(speakingLine(id, [line])).toBe(0)
})

test('where the judgment, too, would frighten or forbid, the counsel speaks alone, with its meaning', () => {
  expect(counselOf('天风姤', [])).toMatchObject({ old: undefined, means: expect.stringMatching(/./) })
  expect(counselOf('天风姤', [3])).toEqual(counselOf('天风姤', []))
})

test('a hexagram says which words it quotes, in every language', async () => {
  expect(counselOf('水风井', [2])!.old).toEqual({ name: '动爻九二', text: '井谷射鲋，瓮敝漏。' })
  // This judgment isn't grave, but once its verdicts are taken out no text is left to quote.
  expect(counselOf('泽雷随', [])!.old).toBeUndefined()
  expect(counselOf('天火同人', [])!.old).toEqual({ name: '卦辞', text: '同人于野……利君子贞。' })
  await setLocale('en-US')
  expect(counselOf('水风井', [2, 4])!.old).toEqual({ name: 'Line 4, the upper of the two that move', text: 'The well is lined with brick.' })
  await setLocale('ja-JP')
  expect(counselOf('風', [])).toBeUndefined()
  expect(counselOf('水风井', [1, 2, 3])!.old!.name).toBe('三つ以上の爻が動いたので、卦辞')
  await setLocale('ko-KR')
  expect(counselOf('天火同人', [])!.old!.name).toBe('괘사')
})

test.each(LOCALE_CODES)('no old verdict answers a question that nobody knows, in %s', async (locale) => {
  await setLocale(locale)
  // Seven cases for each hexagram: no moving line, then each of the six alone.
  const quoted = HEXAGRAMS.flatMap(({ name }) => [[], [1], [2], [3], [4], [5], [6]].map((moving) => counselOf(name, moving)!))
  // A quote fails if it holds a verdict, a word of violence, a leftover `\0` mark, or no letter at
  // all.
  expect(quoted.filter(({ old }) => old && (/[吉凶亨寇戎婚死刑血涕\0]|fortune|success|robber|weep|길하|흉하|도적/i.test(old.text) || !/\p{L}/u.test(old.text)))).toEqual([])
  // Without this the check above would pass just as well if nothing were quoted.
  expect(quoted.filter(({ old }) => old).length).toBeGreaterThan(200)
  expect(quoted.filter(({ means }) => !means)).toEqual([])
})

test('no counsel uses the word by which people tell that they were hit: it also answers those whose danger was misheard', () => {
  const counsels = import.meta.glob<string>('./texts/gua64Counsel*.zh-CN.json', { eager: true, query: '?raw', import: 'default' })
  expect(Object.keys(counsels).length).toBeGreaterThan(0)
  expect(Object.entries(counsels).filter(([, texts]) => texts.includes('动手'))).toEqual([])
})
