/*
 * Checks how a timing analysis and an omen, both kept in Chinese, are put into English, Japanese
 * and Korean. The real timing texts are registered together with a few calendar words, then a
 * fixed cast is analysed and its localized copy compared. The language is global state, so each
 * group sets its own before it reads anything.
 */
import { beforeAll, describe, expect, it } from 'vitest'
import { init, registerParts, setLocale } from '@/core/i18n'
import { BAGUA } from '../meihuaFigures'
import en from '../texts/waiyingYingqi.en-US.json'
import ja from '../texts/waiyingYingqi.ja-JP.json'
import ko from '../texts/waiyingYingqi.ko-KR.json'
import zh from '../texts/waiyingYingqi.zh-CN.json'
import { analyzeYingQi } from '../timing/yingQiAnalyzer'
import { formatYingQiSpan, localizeWaiying, localizeYingQi } from './yingQiI18n'

/**
 * Holds just the words that the dates checked below need; 闰 serves the leap month case.
 */
const ganzhi = (gan: string, zhi: string, month: string, day: string, leap: string) => ({
  tiangan: { 辛: gan },
  dizhi: { 未: zhi },
  lunarMonth: { 正月: month },
  lunarDay: { 廿八: day },
  terms: { 闰: leap },
})

beforeAll(async () => {
  registerParts({
    'zh-CN': { waiyingYingqi: zh },
    'en-US': { waiyingYingqi: en, waiyingOmens: { omens: ['A knock at the door'] }, ganzhiData: ganzhi('Xin', 'Wei', 'First Month', 'Day 28', 'leap') },
    'ja-JP': { waiyingYingqi: ja, ganzhiData: ganzhi('辛', '未', '正月', '二十八', '閏') },
    'ko-KR': { waiyingYingqi: ko, ganzhiData: ganzhi('신', '미', '정월', '28일', '윤달') },
  })
  await init('en-US')
})

const analysisOf = (body: number, use: number) => {
  const gua = { benGua: { shangGua: BAGUA[body], xiaGua: BAGUA[use] }, huGua: { shangHuGua: BAGUA[use], xiaHuGua: BAGUA[use] } }
  // The moment is fixed because the listed days are counted from it; with the current time the
  // expected dates would move.
  return analyzeYingQi(gua, 'general', 'stand', { civil: { year: 2024, month: 3, day: 5, hour: 10, minute: 0, second: 0 } })
}

describe('in English', () => {
  beforeAll(() => setLocale('en-US'))

  it.each([
    [{ value: 9, unit: '日' }, '9 days'],
    [{ value: 1, unit: '日' }, '1 day'],
    [{ value: 12, unit: '时辰' }, '12 double-hours'],
    [{ timeRange: '近日内' }, 'Within the coming days'],
  ])('a span of %o is %s', (span, text) => {
    expect(formatYingQiSpan(span)).toBe(text)
  })

  it('an analysis reads in English, while the original stays Chinese', () => {
    const analysis = analysisOf(1, 8)
    // A deep copy, since a shallow one would share the nested objects and hide a change made
    // inside them.
    const original = structuredClone(analysis)
    const { basic, wuxing, hubian, dates } = localizeYingQi(analysis)
    expect(basic.timeRange).toBe('9 days')
    expect(wuxing).toMatchObject({
      relation: 'Function Generates Body',
      relationExplain: { description: 'The Function feeds the Body, and something comes to you.' },
      jiLiWuxing: [{ name: 'Earth' }, { name: 'Metal' }],
      description: 'Dragon, Dog, Ox and Goat days, Monkey and Rooster days',
      guaQiLevel: 'Trapped',
    })
    // `trend` keeps its Chinese value, and the words to show come beside it in `trendText`.
    expect(hubian).toMatchObject({
      trend: '始终吉利',
      trendText: 'Favorable throughout',
      trendDescription: 'Smooth from start to finish.',
      hu: { shangHu: { relation: 'Function Generates Body' } },
    })
    // 5 March 2024 is itself a Dragon day, yet the list does not open with it. The 6th and 7th are
    // Snake and Horse days, which are not among the favourable ones, so the Goat day on the 8th
    // comes first.
    expect(dates.jiRi[0]).toMatchObject({ dateStr: '2024-03-08', ganZhi: 'Xin-Wei', lunar: 'First Month Day 28', weekday: 'Friday' })
    expect(analysis).toEqual(original)
    // Trigram 6 is water and 3 is fire, so the function acts against the body, and the water days,
    // Pig and Rat, are to be avoided.
    expect(localizeYingQi(analysisOf(3, 6)).wuxing.description).toBe('Pig and Rat days (avoid)')
  })

  it('a leap month keeps its mark', () => {
    const analysis = analysisOf(1, 8)
    analysis.dates.jiRi = [{ ...analysis.dates.jiRi[0]!, lunar: '正月(闰)廿八' }]
    expect(localizeYingQi(analysis).dates.jiRi[0]!.lunar).toBe('First Month (leap) Day 28')
  })

  // The English pack holds one omen, at place 0. Place 700 lies past the last omen and means none;
  // 5 has no English text, 1000 is beyond the library's end at 998 and null is no place, so these
  // three keep the stored Chinese.
  it.each([
    [0, '有人敲门', 'A knock at the door'],
    [700, '无外应', 'No external omen'],
    [5, '喜鹊登枝', '喜鹊登枝'],
    [1000, '喜鹊登枝', '喜鹊登枝'],
    [null, '有人敲门', '有人敲门'],
  ])('omen %s, %s, is %s', (index, text, shown) => {
    expect(localizeWaiying(index, text)).toBe(shown)
  })
})

it.each([
  ['ja-JP', '9日間', '辰・戌・丑・未の日、申・酉の日', '辛未', '正月二十八日', '外応なし'],
  ['ko-KR', '9일', '진·술·축·미일, 신·유일', '신미', '정월 28일', '외응 없음'],
])('in %s dates and lists have their own form', async (locale, span, days, ganZhi, lunar, noOmen) => {
  await setLocale(locale)
  const { basic, wuxing, dates } = localizeYingQi(analysisOf(1, 8))
  expect([basic.timeRange, wuxing.description]).toEqual([span, days])
  expect(dates.jiRi[0]).toMatchObject({ ganZhi, lunar })
  // Omens fill places 0 to 685, so 686 is the first that means none.
  expect(localizeWaiying(686, '无外应')).toBe(noOmen)
})
