import { afterAll, beforeAll, expect, test, vi } from 'vitest'
import { init, setLocale } from '@/core/i18n'
import { registerFiles } from '@/core/registerFiles'
import type { DayKind, LiuyaoTiming, TimingDay } from '../judgement/timing'
import { cueLists, dayCue } from './timingTexts'

const files = import.meta.glob<Record<string, unknown>>('../texts/*.json', { eager: true, import: 'default' })

beforeAll(async () => {
  vi.useFakeTimers({ now: Date.parse('2026-03-05T12:00Z'), toFake: ['Date'] })
  registerFiles(files)
  await init('zh-CN')
})
afterAll(() => void vi.useRealTimers())

const day = (pillar: string, kinds: DayKind[], date: TimingDay['date'] = null) => ({ gan: pillar[0], zhi: pillar[1], kinds, date, days: 4 }) as TimingDay
const timing: LiuyaoTiming = {
  key: 'timingKong',
  params: {},
  days: [day('甲寅', ['voidEnds']), day('乙卯', ['filled'], { year: 2026, month: 7, day: 6 })],
  years: [{ gan: '丙', zhi: '午', year: 2026, kind: 'chong' }],
  months: [{ zhi: '子', kinds: ['yongClashed'], span: { from: { year: 2026, month: 12, day: 7 }, to: { year: 2027, month: 1, day: 4 } } }],
}

test.each([
  ['zh-CN', '用神落空亡，事在「出空」之后才有眉目：起卦之日往后第 4 天（甲寅日）出空、乙卯日（约7月6日）填实。', '2026年（丙午）：冲用神', '子月（12月7日至2027年1月4日）：冲用神之月，事易应'],
  [
    'en-US',
    'The Focus God is void for now: the void ends on day 4 after the cast (Tiger day), its own branch comes on the Rabbit day around July 6.',
    '2026 (Horse): clashes with the Focus God',
    'Rat month (December 7 to January 4, 2027): clashes with the Focus God',
  ],
])('in %s days, years and months are named with their dates', async (locale, ...cues) => {
  await setLocale(locale)
  expect([dayCue(timing), ...cueLists(timing).flatMap(({ texts }) => texts)]).toEqual(cues)
})

test('a board that knows no dates names none', async () => {
  await setLocale('en-US')
  expect(dayCue({ ...timing, days: [] })).toBe('')
  const [years, months] = cueLists({ ...timing, years: [{ ...timing.years[0]!, year: null }], months: [{ ...timing.months[0]!, span: null }] })
  expect([years, months]).toMatchObject([{ texts: ['Horse year: clashes with the Focus God'] }, { texts: ['Rat month: clashes with the Focus God'] }])
})

test.each([
  ['2027-01-04T12:00Z', ['months']],
  ['2027-01-06T12:00Z', []],
])('who opens a reading on %s is told to watch no month that is over', (now, captions) => {
  expect(cueLists(timing, Date.parse(now)).map(({ caption }) => caption)).toEqual(captions)
})

test.each<[string, Partial<LiuyaoTiming>, string]>([
  ['en-US', { key: 'timingKong', days: [day('甲寅', ['voidEnds', 'filled'])] }, 'the void ends on day 4 after the cast (Tiger day), its own branch comes on the same day.'],
  ['en-US', { key: 'timingMu', params: { type: '月墓', mu: '戌' }, days: [day('壬辰', ['opened'], { year: 2026, month: 3, day: 17 })] }, 'comes free on the Dragon day around March 17, which clashes with the Dog.'],
  ['en-US', { key: 'timingWang', days: [day('乙丑', ['present'])] }, 'Look to the next Ox day,'],
  ['ja-JP', { key: 'timingWang', days: [day('壬申', ['present'])] }, '同じ支が巡る壬申の日が目安です。'],
  ['ko-KR', { key: 'timingFu', days: [day('庚子', ['present'], { year: 2026, month: 3, day: 7 })] }, '돌아오는 경자일(3월 7일경)이나,'],
])('in %s %j names the day to wait for', async (locale, given, words) => {
  await setLocale(locale)
  expect(dayCue({ ...timing, ...given })).toContain(words)
})
