import { beforeAll, expect, test } from 'vitest'
import { init, setLocale } from '@/core/i18n'
import { registerFiles } from '@/core/registerFiles'
import type { DayKind, LiuyaoTiming, TimingDay } from '../judgement/timing'
import { timingParagraphs } from './timingTexts'

const files = import.meta.glob<Record<string, unknown>>('../texts/*.json', { eager: true, import: 'default' })

beforeAll(async () => {
  registerFiles(files)
  await init('zh-CN')
})

const day = (gz: string, kinds: DayKind[], date: TimingDay['date'] = null): TimingDay => ({ gz, kinds, date, days: 4, zhi: '寅' })

const timing: LiuyaoTiming = {
  key: 'timingKong',
  params: {},
  body: '用神落空亡。',
  days: [day('甲寅', ['voidEnds']), day('乙卯', ['filled'], { year: 2026, month: 7, day: 6 })],
  years: [{ gz: '丙午', year: 2026, type: '冲用神', typeKey: 'chong', span: null, text: '' }],
  months: [{ zhi: '子', kinds: ['yongClashed'], span: null, text: '子月（冲用神之月，事易应）' }],
}

test.each([
  ['zh-CN', ['用神落空亡。', '流年应期参考：2026年（丙午）：冲用神。', '月令应期参考：子月（冲用神之月，事易应）。']],
  [
    'en-US',
    [
      'The Focus God is void for now: the void ends on day 4 after the cast (a Tiger day), its own branch comes on the Rabbit day around July 6.',
      'Years to watch: 2026 (Horse): clashes with the Focus God.',
      'Months to watch: Rat month (clashes with the Focus God).',
    ],
  ],
])('in %s the days come first, then years and months', async (locale, sentences) => {
  await setLocale(locale)
  expect(timingParagraphs(timing)).toEqual(sentences)
  expect(timingParagraphs({ ...timing, key: 'timingMonth', body: '', years: [] })).toEqual(sentences.slice(2))
})

test.each<[string, Partial<LiuyaoTiming>, string]>([
  ['en-US', { key: 'timingKong', days: [day('甲寅', ['voidEnds', 'filled'])] }, 'the void ends on day 4 after the cast (a Tiger day), its own branch comes on the same day.'],
  ['en-US', { key: 'timingMu', params: { mu: '戌' }, days: [day('壬辰', ['opened'], { year: 2026, month: 3, day: 17 })] }, 'comes free on the Dragon day around March 17, which clashes with the Dog.'],
  ['ja-JP', { key: 'timingWang', params: { zhi: '申' }, days: [day('壬申', ['present'])] }, '同じ支が巡る壬申の日が目安です。'],
  ['ko-KR', { key: 'timingFu', params: { zhi: '子' }, days: [day('庚子', ['present'], { year: 2026, month: 3, day: 7 })] }, '돌아오는 경자일(3월 7일경)이나,'],
])('in %s %j names the day to wait for', async (locale, given, words) => {
  await setLocale(locale)
  expect(timingParagraphs({ ...timing, ...given })[0]).toContain(words)
})
