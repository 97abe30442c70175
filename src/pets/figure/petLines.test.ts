/*
 * Checks the line files of all languages for the same shape: the same groups, the same number of
 * lines for every pet, no line twice and none too long for the bubble. The files are loaded by
 * pattern, and each locale code picks its own.
 */
import { expect, test } from 'vitest'
import { LOCALE_CODES } from '@/core/locales'
import { MASCOT_LIST } from '../pet/petTable'
import type { PetLines } from './speech'

const packs = import.meta.glob<PetLines>('../texts/petLines.*.json', { eager: true, import: 'default' })

/** So many signs stand in two lines of a bubble. */
const ROOM = { 'zh-CN': 16, 'en-US': 48, 'ja-JP': 22, 'ko-KR': 25 }
/**
 * Without leading zeros, because findLine builds the key from the bare month and day.
 */
const FEASTS = ['1-1', '2-14', '3-8', '4-1', '5-1', '6-1', '8-7', '9-10', '10-1', '10-31', '11-11', '12-24', '12-25']
const PERIODS = ['morning', 'forenoon', 'noon', 'afternoon', 'evening', 'night', 'lateNight']

test.each(LOCALE_CODES)('in %s every pet has its own line for all that it speaks of', (locale) => {
  const { time, pool, milestone, level, holiday } = packs[`../texts/petLines.${locale}.json`]!
  // Keys are compared in order, so periods and feasts must stand in each file as they do here.
  expect([time, milestone, holiday].map((group) => Object.keys(group))).toEqual([PERIODS, ['1', '3', '5', '7', '10'], FEASTS])
  for (const { id } of MASCOT_LIST) {
    const count = (...groups: PetLines['pool'][]) => groups.map((voices) => voices[id]?.length)
    // A pet without a list adds undefined to the set, so it fails just as a wrong count does.
    expect(new Set(count(...Object.values(time))), id).toEqual(new Set([3]))
    expect(new Set(count(...Object.values(milestone), ...Object.values(holiday), level)), id).toEqual(new Set([2]))
    expect(count(pool), id).toEqual([id === 'tuan' ? 22 : 20])
    expect(level[id]!.filter((line) => !line.includes('{level}'))).toEqual([])
  }

  const lines = [pool, level, ...[time, milestone, holiday].flatMap((group) => Object.values(group))].flatMap((voices) => Object.values(voices).flat())
  // Lines that differ only in case, punctuation or spaces count as the same.
  const bare = lines.map((line) => line.toLowerCase().replace(/[\p{P}\s]/gu, ''))
  expect(lines.filter((_, at) => bare.indexOf(bare[at]!) !== at)).toEqual([])
  // Spreading counts code points, so an emoji outside the basic plane isn't counted twice; the
  // level takes one sign.
  expect(lines.filter((line) => [...line.replace('{level}', '9')].length > ROOM[locale])).toEqual([])
})
