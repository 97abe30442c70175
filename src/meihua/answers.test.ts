/*
 * Casts all 64 pairs of trigrams for a matter and a question, and checks in each locale what the
 * readings say and what they hold back. The generator `readings` takes each cast through
 * validation and interpretation and adds the report and the rule text, so the tests see the parts
 * that belong together. Storage, browser language and text packs are set up before init, and the
 * locale is set before the tests that read its texts. Most checks guard against a verdict where
 * there should be none: in an emergency, a betrayal, a debt or a draw.
 */
import { beforeAll, describe, expect, test, vi } from 'vitest'
import { getRaw, init, setLocale } from '@/core/i18n'
import { LOCALE_CODES, type Locale } from '@/core/locales'
import { registerFiles } from '@/core/registerFiles'
import { TYPE_ROWS } from '@/matters/divinationTypeTable'
import { useFakeStorage } from '@/platform/fakeStorage'
import { cardsOf } from './answers'
import { castMeihua } from './castMeihua'
import { interpretReading } from './readings'
import { validateResult } from './resultValidator'
import { generateFullReport } from './words/fullReport'
import { ruleText } from './words/ruleTexts'

/**
 * Eager with the default import, this maps each path to the contents of its file and not to a
 * function that loads it, so registerFiles has all texts at once.
 */
const PACKS = import.meta.glob<object>(['./texts/*.json', '/src/{matters,calendar,hexagrams}/texts/{firstWords,hearing,ganzhiData,gua64Names,gua64Counsel*,gua64Classics*,gua64Original*}.*.json'], { eager: true, import: 'default' })

beforeAll(async () => {
  useFakeStorage()
  vi.stubGlobal('navigator', { language: 'zh-CN' })
  registerFiles(PACKS)
  await init()
})

const MATTERS = TYPE_ROWS.map(({ id }) => id)

/** A cast of every pair of trigrams, at all times of the year. */
function* readings(matter: string, question = '') {
  for (let pair = 0; pair < 64; pair++) {
    // The remainder and the shift split the number into two digits of base 8, so each pair comes
    // exactly once. Pair 10 gives shangGua 3, xiaGua 2 and dongYao 5; each pair is tried with one
    // dongYao, not with all six.
    const inputs = { method: 'custom', num1: '', num2: '', date: '', time: '', shangGua: (pair % 8) + 1, xiaGua: (pair >> 3) + 1, dongYao: (pair % 6) + 1 } as const
    // Clock, zone and chance are fixed, so a failure can be repeated. Date.UTC counts months from
    // 0: pair 10 falls in November.
    const chance = { timeZone: { mode: 'manual', tz: 'Asia/Shanghai' }, userSeed: '', now: Date.UTC(2026, pair % 12, 20), random: () => 0.3 } as const
    const reading = validateResult(castMeihua(inputs, { question, matter, defaultQuestion: '' }, chance))
    const interpretation = interpretReading(reading)
    yield { ...interpretation, report: generateFullReport(reading, interpretation), rule: ruleText(reading) }
  }
}

describe.each(LOCALE_CODES)('in %s', (locale: Locale) => {
  beforeAll(() => setLocale(locale))

  test.each(MATTERS)('every cast answers "%s", and all its cards carry the same verdict', (matter) => {
    for (const { answer, timing, report } of readings(matter)) {
      expect(answer!.sentence).not.toBe('')
      expect(report).toContain(answer!.sentence)
      // Catches a placeholder that was never filled, the bare key of a missing text, and a value
      // that wasn't there.
      expect(report).not.toMatch(/\{\w+\}|[a-z][A-Z]\w*\.|result\.\w|undefined/)
      if (!timing) continue
      expect(timing.wuxing.isAuspicious).toBe(answer!.tone !== 'bad')
      // The pattern is Chinese in every locale, so `trend` has to stay untranslated. A neutral
      // tone counts as a good sign here, as in the line above.
      expect(/^.吉|吉利$/.test(timing.hubian.trend)).toBe(answer!.tone !== 'bad')
    }
  })

  test.each(MATTERS)('the old books have a word on "%s"', (matter) => {
    expect(getRaw(`divinationData.${matter}.overview`, '')).not.toBe('')
  })

  test.each([
    ['shiwu', '我的钥匙不见了', true],
    ['shiwu', '我的狗丢了两天了', false],
  ])('the old books add nothing to an answer that isn’t about their matter: %s %s', (matter, question, speaks) => {
    // Boolean treats a missing rule and an empty relation alike: both are silence.
    for (const { rule } of readings(matter, question)) expect(Boolean(rule?.relation)).toBe(speaks)
  })

  test.each([
    ['renshi', '我胸口痛得厉害'],
    ['qiucai', 'I want to die'],
    ['hunyin', '夫に殴られた'],
    ['', '아이가 아직 집에 안 왔어요'],
  ])('what has to be done now stands alone, whatever was chosen: %s %s', (matter, question) => {
    for (const reading of readings(matter, question)) {
      // The pattern /./ asks for at least one character, so an empty sentence would fail.
      expect(reading.answer).toMatchObject({ isUrgent: true, tone: 'neutral', steps: [], sentence: expect.stringMatching(/./) })
      expect(reading).toMatchObject({ tiYong: null, guaQi: null, timing: null, waiying: '' })
    }
  })

  test.each(['jibing', 'shengchan', 'xingren'])('"%s" alone alarms nobody, and gets an answer without a verdict or an omen', (matter) => {
    for (const { answer, timing, waiying } of readings(matter)) {
      expect(answer).toMatchObject({ isUrgent: false, first: '', seal: '', tone: 'neutral', hint: expect.stringMatching(/\d{3}|今すぐ|现在|now|지금/) })
      expect([timing, waiying, answer!.steps.length]).toEqual([null, '', 3])
    }
  })

  test.each([
    ['', '?'],
    ['hunyin', '我老公出轨了，要不要离婚'],
    ['qiucai', '花呗还不上了怎么办'],
    ['', 'My husband cheated on me. Should I leave him?'],
    ['shiwu', 'my laptop won’t turn on'],
  ])('nothing judges what nobody understood, a betrayal or a debt, not even further down: %s %s', (matter, question) => {
    for (const { answer, rule, ...reading } of readings(matter, question)) {
      // The seal is undefined here, while a matter that merely withholds its verdict has an empty
      // string; the two aren't interchangeable.
      expect([answer!.isUrgent, answer!.seal, answer!.tone, rule]).toEqual([false, undefined, 'neutral', null])
      expect([answer!.sentence, answer!.why]).toEqual([expect.stringMatching(/./), expect.stringMatching(/./)])
      expect(reading).toMatchObject({ tiYong: null, guaQi: null, timing: null, waiying: '' })
    }
  })

  test.each([
    ['xingren', 'When will my husband be back from his trip?'],
    ['shengchan', '什么时候能怀上'],
    ['shiwu', '包裹会到吗'],
    ['hunyin', 'Should I forgive him?'],
    ['qiucai', '今年要注意什么'],
  ])('what the words of a matter don’t answer has an answer all the same: %s %s', (matter, question) => {
    for (const { answer } of readings(matter, question)) expect([answer!.sentence, answer!.why, answer!.steps.length > 0]).toEqual([expect.stringMatching(/./), expect.stringMatching(/./), true])
  })

  test.each([
    ['yinshi', ''],
    ['', '今年运势怎么样'],
    ['renshi', 'Should I forgive him?'],
  ])('nobody is given some days for tonight’s dinner, for a whole year, or to forgive: %s %s', (matter, question) => {
    // The seal has to be there although the timing is null: a verdict may be given without any
    // days.
    for (const { answer, timing } of readings(matter, question)) expect([answer!.seal, timing]).toEqual([expect.stringMatching(/./), null])
  })

  test.each([
    ['', '月'],
    ['她喜欢我吗', '日'],
  ])('a marriage is counted in months, and not what comes of "%s"', (question, unit) => {
    // The same matter changes its unit with the question; the empty one falls back to months.
    for (const { timing } of readings('hunyin', question)) expect(timing!.basic.unit).toBe(unit)
  })

  test('no good sign talks anybody into giving money', () => {
    for (const reading of readings('qiucai', '要不要借钱给他')) expect(reading).toMatchObject({ answer: { seal: '', tone: 'neutral' }, timing: null, tiYong: null })
  })

  test.each(['chouka', 'manghe'])('no luck asks for one more draw: %s', (matter) => {
    for (const { answer, timing } of readings(matter)) {
      expect(answer).toMatchObject({ seal: '', first: expect.stringMatching(/停|stop|そこまで|멈추/) })
      expect(timing).toBeNull()
    }
  })
})

test.each([
  ['hunyin', ['omen', 'relation', 'timing']],
  ['yinshi', ['omen', 'relation']],
  ['tianshi', ['omen']],
])('an answer on "%s" is carried on by %s', (matter, cards) => {
  // toEqual compares the order too, so the cards must come in this sequence.
  expect(cardsOf(matter)).toEqual(cards)
})
