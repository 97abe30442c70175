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
  ['one moves', [3], 3],
  ['the upper of two', [2, 5], 5],
  ['of three none', [1, 2, 5], 0],
])('the old words that speak are those of the line that moves, else of the judgment: %s', (_what, moving, line) => {
  expect(speakingLine(33, moving)).toBe(line)
})

test.each([[25, 5], [30, 4], [53, 3]])('a line of death, or of a child that isn’t born, stays in the book: hexagram %i, line %i', (id, line) => {
  expect(speakingLine(id, [line])).toBe(0)
})

test('a hexagram says which words it quotes, in every language', async () => {
  expect(counselOf('天山遁', [2])!.old).toEqual({ name: '动爻六二', text: '执之用黄牛之革，莫之胜说。' })
  expect(counselOf('地雷复', [])!.old).toEqual({ name: '卦辞', text: '出入无疾……反复其道，七日来复。' })
  await setLocale('en-US')
  expect(counselOf('天山遁', [1, 2])!.old).toEqual({ name: 'Line 2, the upper of the two that move', text: 'Held with yellow oxhide: no one can loosen it.' })
  await setLocale('ja-JP')
  expect(counselOf('風', [])).toBeUndefined()
  expect(counselOf('地雷复', [1, 2, 3])!.old!.name).toBe('三つ以上の爻が動いたので、卦辞')
})

test.each(LOCALE_CODES)('no old verdict answers a question that nobody knows, in %s', async (locale) => {
  await setLocale(locale)
  const quoted = HEXAGRAMS.flatMap(({ name }) => [[], [1], [2], [3], [4], [5], [6]].map((moving) => counselOf(name, moving)!))
  expect(quoted.filter(({ old }) => old && (/[吉凶亨\0]|fortune|success|길하|흉하/i.test(old.text) || !/\p{L}/u.test(old.text)))).toEqual([])
  expect(quoted.filter(({ old }) => old).length).toBeGreaterThan(390)
  expect(quoted.filter(({ means }) => !means)).toEqual([])
})
