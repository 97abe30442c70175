/*
 * Checks the path from what a user types to a finished Meihua reading. Numbers are tidied one at a
 * time, a whole form is then tested for its first fault, and a form without one can be cast. The
 * casts here go through the real engine with a fixed clock, zone and source of chance, so that
 * exact hexagrams and texts can be expected.
 */
import { describe, expect, test } from 'vitest'
import { type CastInputs, castMeihua, inputFault, tidyNumber } from './castMeihua'

/**
 * Valid as it stands, since the method "time" reads no other field. Each case overrides only what
 * its own method needs.
 */
const EMPTY: CastInputs = { method: 'time', num1: '', num2: '', date: '', time: '', shangGua: 0, xiaGua: 0, dongYao: 0 }
const NOTHING = { question: '', matter: '', defaultQuestion: '' }
/**
 * The instant is 12:00 in Shanghai, and a chance that stays at 0 makes the drawn omen repeatable.
 */
const AT = { timeZone: { mode: 'manual', tz: 'Asia/Shanghai' }, userSeed: '', now: Date.UTC(2026, 2, 8, 4), random: () => 0 } as const

test.each([
  ['', '', undefined],
  ['7', '7', undefined],
  ['１２', '12', undefined],
  ['abc', '', undefined],
  ['0', '', 'numTooLow'],
  ['1000', '999', 'numTooHigh'],
])('the number "%s" becomes "%s"', (typed, text, fault) => {
  // The two ends differ: 1000 is cut to 999, but 0 empties the field. Full-width digits pass
  // because NFKC turns them into plain ones before parsing.
  expect(tidyNumber(typed)).toEqual({ text, fault })
})

test.each<[Partial<CastInputs>, string | undefined]>([
  [{ method: 'time' }, undefined],
  [{ method: 'random' }, undefined],
  [{ method: 'number', num1: '3' }, 'numRequired'],
  [{ method: 'number', num1: '3', num2: 'x' }, 'numInvalid'],
  [{ method: 'number', num1: '3', num2: '999' }, undefined],
  [{ method: 'selectTime', date: '2026-03-08' }, 'selectDateTime'],
  [{ method: 'selectTime', date: '8.3.2026', time: '12:00' }, 'dateInvalid'],
  [{ method: 'selectTime', date: '2026-02-31', time: '12:00' }, 'dateInvalid'],
  [{ method: 'selectTime', date: '1899-12-31', time: '12:00' }, 'dateRangeInvalid'],
  [{ method: 'selectTime', date: '2026-03-08', time: '12:00' }, undefined],
  [{ method: 'custom', shangGua: 4 }, 'selectGua'],
  [{ method: 'custom', shangGua: 4, xiaGua: 9 }, 'guaInvalid'],
  [{ method: 'custom', shangGua: 4, xiaGua: 3 }, undefined],
])('%o can be cast, or says what it lacks', (inputs, fault) => {
  // 31 February rolls over into March, so its ISO text no longer equals what was typed. The last
  // case leaves the line at 0, which passes because an unchosen line counts as 1.
  expect(inputFault({ ...EMPTY, ...inputs })).toBe(fault)
})

describe('a cast', () => {
  const cast = (inputs: Partial<CastInputs>, asked = {}) => castMeihua({ ...EMPTY, ...inputs }, { ...NOTHING, ...asked }, AT)

  test('becomes a reading with its question, its matter and an omen', () => {
    const reading = cast({ method: 'number', num1: '12', num2: '35' }, { question: ' 能换工作吗 ', matter: 'qiuming' })
    expect(reading).toMatchObject({
      method: 'meihua',
      params: { num1: 12, num2: 35 },
      benGua: { name: '雷火丰', dongYao: [5] },
      bianGua: { name: '泽火革' },
      question: '能换工作吗',
      divinationType: 'qiuming',
      divinationTypeName: '事业前程盘',
      divinationTypeInfo: { id: 'qiuming', defaultQuestion: '' },
      waiyingData: { waiying: reading.waiying, timestamp: AT.now },
    })
    // A reading has to survive being stored as JSON: a Date would come back as text and NaN as
    // null.
    expect(JSON.parse(JSON.stringify(reading))).toEqual(reading)
  })

  test('without a matter has no trace of one, without a question takes that of its matter', () => {
    const plain = cast({}, { question: '?' })
    // Asks with "in" because the key itself must be absent, not merely undefined.
    expect([plain.divinationType, plain.divinationTypeName, 'divinationTypeInfo' in plain]).toEqual(['', '', false])
    expect(cast({}, { question: ' ', matter: 'chouka', defaultQuestion: 'Will it come?' }).question).toBe('Will it come?')
  })

  test('of chosen trigrams moves the first line unless another is chosen', () => {
    // EMPTY leaves the line at 0, which the request turns into 1.
    expect(cast({ method: 'custom', shangGua: 4, xiaGua: 3 }).benGua).toMatchObject({ name: '雷火丰', dongYao: [1] })
    expect(cast({ method: 'custom', shangGua: 4, xiaGua: 3, dongYao: 6 }).benGua.dongYao).toEqual([6])
  })

  test('of a chosen time reads it in the zone of the settings', () => {
    const { timeInfo } = cast({ method: 'selectTime', date: '2000-02-04', time: '20:30' })
    // Hour and minute come back as typed, being wall-clock time in the zone given by AT.
    expect(timeInfo).toMatchObject({ year: 2000, month: 2, day: 4, hour: 20, minute: 30, timeBase: { tz: 'Asia/Shanghai' } })
  })
})
