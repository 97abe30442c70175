/*
 * Runs real casts through `buildTypeInterpretation` against three tiny language packs, so that the
 * expected strings show where each piece came from. Each case sets its language, makes a cast from
 * two trigram numbers and a moving line, and compares the whole text or a telling part of it.
 */
import { beforeAll, expect, test, vi } from 'vitest'
import { init, registerParts, setLocale } from '@/core/i18n'
import { useFakeStorage } from '@/platform/fakeStorage'
import { getDivinationTypeById } from '../divinationTypes'
import { performDivination } from '../meihuaEngine'
import { buildTypeInterpretation } from './typeInterpretationI18n'

vi.stubGlobal('navigator', { language: 'ko-KR' })

/** Small packs in place of the app's own, so that each rule of joining and falling back shows. */
const ENGLISH = {
  shared: { weatherPrefix: 'Expect ', weatherMap: { 坎: 'rain', 艮: 'clearing skies' }, medicinePrefix: 'Remedy: ', medicineMap: { 坎: 'cooling' } },
  shiwu: { relations: { 用生体: 'Soon found' }, interpretation: { 用生体: 'soon found — someone is looking for you. ' }, direction: { 坤: 'In the southwest' } },
}
/**
 * It has no `shiwu` and no weather word for 艮; the two Korean fallback cases below rest on these
 * gaps.
 */
const KOREAN = {
  shared: { auspice: { great: '【대길】', good: '【길】', bad: '【흉】' }, weatherPrefix: '날씨는 ', weatherMap: { 坎: '비' }, qiucaiTiming: '재물의 때.' },
  qiucai: { relations: { 体克用: '얻습니다' }, interpretation: { 体克用: '서두르지 마세요.' }, wealthDirection: { 乾: '서북쪽' } },
}
/**
 * With no weather texts here, the Japanese weather case takes both prefix and word from English.
 */
const JAPANESE = { shared: { auspice: { good: '【吉】' }, qiucaiTiming: '時を待つ。' }, qiucai: { relations: { 体克用: '得られる' }, interpretation: { 体克用: '急がずに。' }, wealthDirection: { 乾: '北西' } } }

beforeAll(async () => {
  useFakeStorage()
  registerParts({ 'en-US': { divinationData: ENGLISH }, 'ko-KR': { divinationData: KOREAN }, 'ja-JP': { divinationData: JAPANESE } })
  await init('ko-KR')
})

async function read(locale: string, type: string, upper: number, lower: number, line: number) {
  await setLocale(locale)
  // A moving line from 4 to 6 makes the upper trigram the function. So [8, 1, 4] sets 坤 over 乾,
  // earth feeding metal, which is 用生体.
  const cast = performDivination('custom', { shangGua: upper, xiaGua: lower, dongYao: [line] })
  return buildTypeInterpretation(getDivinationTypeById(type), cast.tiYong, cast)
}

test.each([
  ['joins sentences by a stop and a blank', 'ko-KR', 'qiucai', [1, 3, 4], '【길】 얻습니다. 서두르지 마세요. 재물의 때. 서북쪽'],
  ['or by the stop of Chinese characters', 'ja-JP', 'qiucai', [1, 3, 4], '【吉】得られる。急がずに。時を待つ。北西'],
  ['says the verdict once', 'en-US', 'shiwu', [8, 1, 4], '【吉】 Soon found. Someone is looking for you. In the southwest'],
  ['takes a missing sentence from English', 'ko-KR', 'shiwu', [8, 1, 4], '【길】 Soon found. Someone is looking for you. In the southwest'],
  ['takes a missing word from the Chinese table, not from another language', 'ko-KR', 'tianshi', [7, 7, 6], '【대길】 날씨는 久雨转晴'],
  ['keeps the blank before the weather in every language', 'ja-JP', 'tianshi', [6, 6, 4], '【大吉】 Expect rain'],
] as const)('%s', async (_, locale, type, [upper, lower, line], expected) => {
  expect(await read(locale, type, upper, lower, line)).toBe(expected)
})

test('names a remedy under any relation', async () => {
  // The stop and blank after the remedy show that another part follows it.
  expect(await read('en-US', 'jibing', 6, 3, 4)).toContain('Remedy: cooling. ')
})

test('brings no Chinese words of the cast where the matter has none', async () => {
  // Two equal trigrams give 体用比和, whose old Chinese description contains these words.
  expect(await read('en-US', 'zhufang', 1, 1, 1)).not.toContain('内外和谐')
})

test('is empty without rules or verdict', () => {
  const { tiYong, ...cast } = performDivination('number', { num1: 1, num2: 2 })
  // The cast to `never` lets a record without rules past the type checker.
  expect(buildTypeInterpretation({ id: 'qiucai' } as never, tiYong, cast)).toBe('')
  expect(buildTypeInterpretation(getDivinationTypeById('qiucai'), undefined, cast)).toBe('')
})
