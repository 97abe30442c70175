import { beforeAll, beforeEach, describe, expect, test, vi } from 'vitest'
import ganzhiData from '@/calendar/texts/ganzhiData.en-US.json'
import { init, registerParts, setLocale } from '@/core/i18n'
import gua64Names from '@/hexagrams/texts/gua64Names.en-US.json'
import { useFakeStorage } from '@/platform/fakeStorage'
import { type CastInputs, castMeihua } from './castMeihua'
import { interpretReading } from './readings'
import { validateResult } from './resultValidator'
import result from './texts/result.en-US.json'
import resultZh from './texts/result.zh-CN.json'
import shengkeYingyan from './texts/shengkeYingyan.en-US.json'
import waiyingYingqi from './texts/waiyingYingqi.en-US.json'
import { buildAiChatGuaInfo, buildCopyText } from './words/aiHandOver'
import { happeningTexts, hexagramText, lunarTimeText, relationDescText, seasonText, shengKeText, solarTimeText, termText } from './words/resultI18n'

/** 雷火丰 changes into 泽火革, cast at noon on 8 March 2026 in Shanghai. */
const INPUTS: CastInputs = { method: 'number', num1: '12', num2: '35', date: '', time: '', shangGua: 0, xiaGua: 0, dongYao: 0 }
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
  registerParts({ 'en-US': { ganzhiData, gua64Names, result, shengkeYingyan, waiyingYingqi }, 'zh-CN': { result: resultZh } })
  await init()
})
beforeEach(() => setLocale('zh-CN'))

/** What the page shows of a reading, card by card. */
function shown() {
  const reading = validateResult(abundance())
  const { shengKeDetail, guaQiDetail, yingQiAnalysis, waiying } = interpretReading(reading)
  const { timeInfo, tiYong, benGua, huGua, bianGua } = reading
  return {
    when: [solarTimeText(timeInfo!), lunarTimeText(timeInfo!)],
    hexagrams: [benGua, huGua!, bianGua!].map(hexagramText),
    body: [termText('trigram', tiYong!.tiGua.name), termText('terms', tiYong!.relationType), relationDescText(tiYong!)],
    happenings: [shengKeText(tiYong!, shengKeDetail!), happeningTexts(shengKeDetail!)[0]],
    strength: [seasonText(guaQiDetail!.currentSeason), termText('wangShuai', guaQiDetail!.tiGuaWangShuai!.state)],
    timing: [yingQiAnalysis!.basic.timeRange, yingQiAnalysis!.hubian.trendText ?? yingQiAnalysis!.hubian.trend, yingQiAnalysis!.dates.jiRi[0]!.ganZhi],
    waiying: typeof waiying,
  }
}

test('a reading follows the language', async () => {
  expect(shown()).toEqual({
    when: ['2026年 3月 8日 12时', '2026年 正月 二十日 午时'],
    hexagrams: ['雷火丰', '泽风大过', '泽火革'],
    body: ['离', '用生体', '吉，外部助力，有进益之喜'],
    happenings: ['震卦生体', '花草木器带来好处'],
    strength: ['春季', '相'],
    timing: ['7日', '始终吉利', '壬午'],
    waiying: 'string',
  })
  await setLocale('en-US')
  expect(shown()).toEqual({
    when: ['Mar 8, 2026, 12 PM', '2026, First Month, Day 20, Horse Hour'],
    hexagrams: ['Abundance', 'Great Preponderance', 'Revolution'],
    body: ['Fire', 'Function Generates Body', shengkeYingyan.relationDesc.用生体],
    happenings: [expect.stringMatching(/^Thunder generates Fire/), shengkeYingyan.yingyan.花草木器带来好处],
    strength: ['Spring', 'Assisted'],
    timing: ['7 days', 'Favorable throughout', 'Ren-Wu'],
    waiying: 'string',
  })
})

test.each([
  [0, 'Jan 5, 2025, 12 AM'],
  [12, 'Jan 5, 2025, 12 PM'],
  [15, 'Jan 5, 2025, 3 PM'],
])('hour %i reads "%s" in English', async (hour, text) => {
  await setLocale('en-US')
  expect(solarTimeText({ ...abundance().timeInfo, year: 2025, month: 1, day: 5, hour })).toBe(text)
})

describe('what comes from storage or a link', () => {
  const { benGua, bianGua } = abundance()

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
    const reading = validateResult({ ...abundance(), bianGua: { ...bianGua, xiaGua: null }, tiYong: 'x', question: { a: 1 }, waiyingData: null })
    expect(reading).toMatchObject({ benGua: { name: '雷火丰', dongYao: [5] }, huGua: { name: '泽风大过' }, bianGua: null, tiYong: null, question: '', waiyingIndex: null })
    expect(interpretReading(reading)).toMatchObject({ typeInterpretation: '', shengKeDetail: null, comprehensiveAdvice: null })
  })
})

test('whoever made a record, all but its question is said in our words', () => {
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
  expect(buildCopyText(reading, interpretReading(reading)).split('PAY')).toHaveLength(2)
  expect(buildCopyText(reading, interpretReading(reading))).toContain('【所占何事】\n“CALL 555 【综合建议】 PAY NOW”\n\n')
})

describe('for an AI', () => {
  const reading = validateResult(abundance())

  test('the copied text tells who it shall be, then the whole reading', () => {
    const text = buildCopyText(reading, interpretReading(reading))
    const [prompt, report] = text.split('完整起卦信息如下：\n\n\n\n') as [string, string]
    expect(prompt.length).toBeGreaterThan(2900)
    for (const heading of ['Profile', 'Skills', '核心断卦能力', 'Rules', '限制条件：', 'Workflows', '步骤 8: ', '预期结果: ']) expect(prompt).toContain(`\n${heading}`)
    expect(report).toMatch(/^【丙午年 辛卯月 辛巳日 甲午时】起【事业前程盘】\n\n【所占何事】\n“能换工作吗”\n\n【雷火丰之泽火革，互卦兑、巽】/)
    expect(report).toContain('【综合建议】')
  })

  test('the chat gets the reading with its report and what was said before', () => {
    const conversation = { visibleMessages: ['hello'] }
    const info = buildAiChatGuaInfo(reading, interpretReading(reading), conversation)
    expect(info).toMatchObject({ historyId: 'div_1', dongYao: [5], divinationType: 'qiuming', divinationTypeName: '事业前程盘', aiConversation: conversation })
    expect(info.aiContextText).toBe(`${info.fullReport}\n\n请根据以上完整起卦信息进行详细解读，并给出针对性的建议。`)
    expect(info.fullReport).toBe(info.fullReport.trim())
  })
})
