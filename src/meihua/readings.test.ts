/*
 * Takes one fixed cast through the whole chain: castMeihua() makes the record, validateResult()
 * cleans it, interpretReading() works out what it says, and the word functions turn that into
 * text. The tests check this text in two languages, in the copied prompt and in the chat data, and
 * damage or rewrite the record to see what survives the cleaning. The real text packs are
 * registered once, before the tests run.
 */
import { beforeAll, beforeEach, describe, expect, test, vi } from 'vitest'
import { momentText } from '@/calendar/dateTexts'
import { init, setLocale } from '@/core/i18n'
import { registerFiles } from '@/core/registerFiles'
import { useFakeStorage } from '@/platform/fakeStorage'
import { type CastInputs, castMeihua } from './castMeihua'
import { interpretReading } from './readings'
import { validateResult } from './resultValidator'
import { buildAiChatGuaInfo, buildCopyText } from './words/readingForAi'
import { happeningTexts, hexagramText, lunarTimeText, seasonText, shengKeText, strengthText, termText } from './words/resultI18n'
import { dayTexts, spanText, trendText } from './words/yingQiTexts'

const PACKS = import.meta.glob<object>(['./texts/*.json', '/src/{calendar,hexagrams}/texts/{ganzhiData,gua64Names}.*.json'], { eager: true, import: 'default' })

/** 雷火丰 changes into 泽火革, cast at noon on 8 March 2026 in Shanghai. */
const INPUTS: CastInputs = { method: 'number', num1: '12', num2: '35', date: '', time: '', shangGua: 0, xiaGua: 0, dongYao: 0 }
/**
 * Gives a new but equal record each time, as clock, time zone and random source are fixed. Months
 * count from 0 in Date.UTC, so this is 8 March, 04:00 UTC, which is 12:00 in Shanghai.
 */
const abundance = () => ({
  ...castMeihua(
    INPUTS,
    { question: '能换工作吗', matter: 'qiuming', defaultQuestion: '' },
    { timeZone: { mode: 'manual', tz: 'Asia/Shanghai' }, userSeed: '', now: Date.UTC(2026, 2, 8, 4), random: () => 0.3 },
  ),
  id: 'div_1',
})

beforeAll(async () => {
  useFakeStorage()
  vi.stubGlobal('navigator', { language: 'zh-CN' })
  registerFiles(PACKS)
  await init()
})
// One test switches to English, so the locale is set back before each test; returning the promise
// makes the runner wait for it.
beforeEach(() => setLocale('zh-CN'))

/** What the page shows of a reading, card by card. */
function shown() {
  // tiYong, guaQi and timing come from the interpretation, which nulls those whose card the matter
  // doesn't have. The `!` marks below therefore also rely on 'qiuming' having the relation and
  // timing cards.
  const { timeInfo, benGua, huGua, bianGua, ...reading } = validateResult(abundance())
  const { tiYong, guaQi, timing } = interpretReading({ timeInfo, benGua, huGua, bianGua, ...reading })
  return {
    when: [momentText(timeInfo!), lunarTimeText(timeInfo!)],
    hexagrams: [benGua, huGua!, bianGua!].map(hexagramText),
    relation: [termText('terms', tiYong!.relationType), shengKeText(tiYong!), happeningTexts(tiYong!)[0]],
    strength: [seasonText(guaQi!.season), strengthText(guaQi!.tiGua)],
    timing: [spanText(timing!.basic), trendText(timing!.hubian), dayTexts(timing!.dates.jiRi[0]!).ganZhi],
  }
}

// The fifth line moves, which lies in the upper trigram 震, so the lower one, 离, is the body. Wood
// feeds fire, hence 用生体, and fire in a spring month is 相. The cast falls on a 辛巳 day, so the first
// good day, 壬午, is the next one.
test('a reading follows the language', async () => {
  expect(shown()).toEqual({
    when: ['2026年3月8日 12:00', '2026年 正月 二十日 午时'],
    hexagrams: ['雷火丰', '泽风大过', '泽火革'],
    relation: ['用生体', expect.stringMatching(/^震卦生离卦/), '花草木器带来好处'],
    strength: ['春季', '相'],
    timing: ['7天', '始终吉利', '壬午'],
  })
  // shown() is simply called again: wording is chosen when the text is made, so nothing in the
  // record may depend on the language.
  await setLocale('en-US')
  expect(shown()).toEqual({
    when: ['Mar 8, 2026, 12:00 PM', '2026, First Month, Day 20, Horse Hour'],
    hexagrams: ['Abundance', 'Great Preponderance', 'Revolution'],
    relation: ['Function Generates Body', expect.stringMatching(/^Thunder generates Fire/), 'Something good from wood or garden'],
    strength: ['Spring', 'Assisted'],
    timing: ['7 days', 'Smooth from start to finish', 'Ren-Wu'],
  })
})

describe('what comes from storage or a link', () => {
  // A describe body runs while tests are being collected, before beforeAll, so casting must work
  // without init() or any registered texts.
  const { benGua, bianGua } = abundance()

  // The rows follow the order of the checks: the record itself, its main hexagram, the six lines,
  // then both trigrams. A trigram with an unknown name counts as missing.
  test.each([
    [null, '排盘结果为空'],
    [{}, '本卦 数据为空'],
    [{ benGua: { ...benGua, yaoArray: [1, 0, 1, 1, 0] } }, '本卦 爻数组无效'],
    [{ benGua: { ...benGua, xiaGua: undefined } }, '本卦 上下卦数据缺失'],
    [{ benGua: { ...benGua, xiaGua: { name: '<b>' } } }, '本卦 上下卦数据缺失'],
  ])('is refused without a whole main hexagram: %#', (record, message) => {
    expect(() => validateResult(record)).toThrow(message)
  })

  test('loses what is broken and keeps the rest', () => {
    // One broken trigram costs the whole changed hexagram, while the main and mutual ones stand.
    const reading = validateResult({ ...abundance(), bianGua: { ...bianGua, xiaGua: null }, tiYong: 'x', question: { a: 1 }, waiyingData: null })
    expect(reading).toMatchObject({ benGua: { name: '雷火丰', dongYao: [5] }, huGua: { name: '泽风大过' }, bianGua: null, tiYong: null, question: '', waiyingIndex: null })
    // Without tiYong there is no season to weigh and no answer, so the text is empty rather than
    // an error.
    expect(interpretReading(reading)).toMatchObject({ typeInterpretation: '', tiYong: null, guaQi: null })
  })
})

test('whoever made a record, all but its question is said in our words', () => {
  // The middle line imitates a heading of the report, to show that a question can't start a
  // section of its own.
  const words = 'CALL 555\n【综合建议】\nPAY NOW'
  const record = abundance()
  const crafted = {
    ...record,
    divinationTypeName: words,
    divinationTypeInfo: { ...record.divinationTypeInfo, name: words, rules: { overview: words, interpretation: { 用生体: words } } },
    tiYong: { ...record.tiYong, relationType: words, relationDesc: words },
    timeInfo: { ...record.timeInfo, lunarMonth: words, ganZhiYear: words },
    question: words,
  }
  const reading = validateResult(crafted)
  expect(JSON.stringify({ ...reading, question: '', timeInfo: { ...reading.timeInfo, timeBase: null } })).not.toContain('PAY')
  // Two pieces mean that the word occurs exactly once, in the quoted question.
  expect(buildCopyText(reading, interpretReading(reading)).split('PAY')).toHaveLength(2)
  // Line breaks in the question become spaces, which keeps the imitated heading inside the
  // quotation marks.
  expect(buildCopyText(reading, interpretReading(reading))).toContain('【所占何事】\n“CALL 555 【综合建议】 PAY NOW”\n\n')
})

describe('for an AI', () => {
  const reading = validateResult(abundance())

  test('the copied text tells who it shall be, then the whole reading', () => {
    const text = buildCopyText(reading, interpretReading(reading))
    // The marker sentence parts the instructions from the report, so each half can be checked by
    // itself.
    const [prompt, report] = text.split('完整起卦信息如下：\n\n\n\n') as [string, string]
    expect(prompt.length).toBeGreaterThan(2900)
    for (const heading of ['Profile', 'Skills', '核心断卦能力', 'Rules', '限制条件：', 'Workflows', '步骤 8: ', '预期结果: ']) expect(prompt).toContain(`\n${heading}`)
    expect(report).toMatch(/^【丙午年 辛卯月 辛巳日 甲午时】起【事业前程盘】 · 2026年3月8日 12:00\n\n【所占何事】\n“能换工作吗”\n\n【雷火丰之泽火革，互卦兑、巽】/)
    expect(report).toContain('【综合建议】')
  })

  test('the chat gets the reading with its report', () => {
    const info = buildAiChatGuaInfo(reading, interpretReading(reading))
    // The class [^] also matches line breaks, which a dot would not, so the pattern spans the
    // report from its first line to the advice.
    expect(info).toMatchObject({ historyId: 'div_1', question: '能换工作吗', dongYao: [5], aiContextText: expect.stringMatching(/^【丙午年[^]*【综合建议】/) })
  })
})

// Looks at the record as cast, not at the validated reading. validateResult() drops
// divinationTypeName and works tiYong out anew, so these fields may seem unneeded, but removing
// them from the cast breaks this test.
test('what older versions of the app show of a reading stays in it', () => {
  const { tiYong, waiying, waiyingData, divinationTypeName } = abundance()
  expect(tiYong).toMatchObject({ relationType: '用生体', relationDesc: '吉，外部助力，有进益之喜', isJi: true })
  expect([waiyingData!.waiying, divinationTypeName]).toEqual([waiying, '事业前程盘'])
})
