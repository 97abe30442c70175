import { beforeAll, expect, test } from 'vitest'
import { wordingOf } from '@/chance/wording'
import { init } from '@/core/i18n'
import { registerFiles } from '@/core/registerFiles'
import { useFakeStorage } from '@/platform/fakeStorage'
import { answerToAnything, textsForAnything } from './anyAnswer'

beforeAll(async () => {
  useFakeStorage()
  registerFiles(import.meta.glob<object>(['./texts/*.json', '/src/hexagrams/texts/gua64{Counsel,Classics,Original}*.json'], { eager: true, import: 'default' }))
  await init('zh-CN')
})

const answer = (question: string, name = '雷火丰') => answerToAnything('', { question }, { name, moving: [5] }, wordingOf('x'))

test.each([
  ['the hexagram speaks, with its old words', '', '雷火丰', ['begun', 'first', 'old', 'sentence', 'why'], false],
  ['help comes first, and no old word of misfortune beside it', '不想活了', '雷火丰', ['begun', 'first', 'sentence'], true],
  ['a hexagram that is none says nothing', '', 'x', ['first', 'sentence'], false],
])('where nobody knows the topic %s', (_, question, name, parts, isHelped) => {
  const told = answer(question, name)
  expect([Object.keys(told).sort(), Boolean(told.first)]).toEqual([parts, isHelped])
})

test('the words of a hexagram are fetched where it is to speak, and for no other answer', () => {
  expect(textsForAnything('', { question: '' }, '雷火丰').length).toBeGreaterThan(0)
  expect(textsForAnything('', { question: '' }, 'x')).toEqual([])
  expect(textsForAnything('shiwu', { question: '手机被偷了' }, '雷火丰')).toEqual([])
})
