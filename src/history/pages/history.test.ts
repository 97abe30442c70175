/*
 * Checks the history list and its rows against a fake storage. The list tests fill the storage
 * first, then build `useHistoryList` and follow its computed values through stars, removals and
 * tidying. The row tests hand records straight to `describeReading`, whose words depend on the
 * locale set at that moment.
 */
import { beforeAll, beforeEach, expect, test } from 'vitest'
import type { HistoryRecord } from '@/core/historyStore'
import { init, registerParts, setLocale } from '@/core/i18n'
import namesEn from '@/hexagrams/texts/gua64Names.en-US.json'
import namesZh from '@/hexagrams/texts/gua64Names.zh-CN.json'
import { useFakeStorage } from '@/platform/fakeStorage'
import en from '../texts/historyPage.en-US.json'
import zh from '../texts/historyPage.zh-CN.json'
import { describeReading } from './historyItem'
import { useHistoryList } from './useHistoryList'

const DAY = 86_400_000
/**
 * Given fields override the defaults, and the cast lets damaged values through.
 */
const record = (fields: object) => ({ id: 'div_1', createTime: Date.now(), ...fields }) as HistoryRecord

const meihua = record({ method: 'meihua', benGua: { name: '雷火丰' }, bianGua: { name: '泽火革' }, question: '换工作？' })
const liuyao = record({ method: 'liuyao', benGua: { name: '乾为天' }, bianGua: { name: '' } })

/** Readings r1, r2 …, the newest first, of which some are starred. */
function store(count: number, starred: readonly number[]) {
  // r1 gets the latest time: of 25 readings it stands at day 25 and r25 at day 1.
  const history = Array.from({ length: count }, (_, i) => ({ id: `r${i + 1}`, createTime: (count - i) * DAY }))
  return useFakeStorage({ velmora_history: JSON.stringify(history), velmora_favorites: JSON.stringify(starred.map((n) => `r${n}`)) })
}

beforeAll(async () => {
  // The texts are registered before `init`, so the rows find their words without the app's own
  // loading.
  registerParts({ 'zh-CN': { historyPage: zh, gua64Names: namesZh }, 'en-US': { historyPage: en, gua64Names: namesEn } })
  await init('zh-CN')
})
// Each test starts from fresh storage and in Chinese, whatever locale the one before it left.
beforeEach(async () => {
  useFakeStorage()
  await setLocale('zh-CN')
})

// ---------- The list ----------

const idsOf = (list: ReturnType<typeof useHistoryList>) => list.shown.value.map((reading) => Number(reading.record.id.slice(1)))

test('readings come into sight by twenties, the starred ones first', () => {
  store(25, [3, 22])
  // Only the first 20 are put in order, so r3 leads while r22 waits at its own place further down.
  const list = useHistoryList(false)
  expect([list.total.value, list.favorites.value]).toEqual([25, 2])
  expect(idsOf(list).slice(0, 4)).toEqual([3, 1, 2, 4])
  expect([idsOf(list).length, list.hasMore.value]).toEqual([20, true])

  list.showMore()
  // Showing more raises what is in sight to 40 but sorts nothing again; otherwise r22 would jump
  // away from under the reader.
  expect(idsOf(list).slice(-5)).toEqual([21, 22, 23, 24, 25])
  expect(list.hasMore.value).toBe(false)

  // A change of star does sort again, now over all 40 places, which brings r22 and r25 up behind
  // r3.
  expect(list.toggleStar('r25')).toMatchObject({ isFavorite: true })
  expect(idsOf(list).slice(0, 4)).toEqual([3, 22, 25, 1])
  expect(list.remove('r3')).toBe(true)
  expect(list.total.value).toBe(24)
})

test('the favourites are all there, however many pages the store makes of them', () => {
  // r40 to r189: more than the 100 that one batch holds, so a single read would lose the last 50.
  const starred = Array.from({ length: 150 }, (_, i) => i + 40)
  store(220, starred)
  const list = useHistoryList(true)
  expect(idsOf(list)).toEqual(starred)

  list.toggleStar('r40')
  // Without its star r40 stays listed, behind those that still have one, until `tidy` forgets it.
  expect(idsOf(list).at(-1)).toBe(40)
  list.tidy()
  expect(idsOf(list)).toEqual(starred.slice(1))
})

// ---------- A row ----------

test.each([
  ['zh-CN', meihua, ['雷火丰', '之 泽火革', '通用排盘']],
  ['en-US', meihua, ['Abundance', '→ Revolution', 'No Topic']],
  ['zh-CN', liuyao, ['乾为天', '', '六爻']],
  ['en-US', liuyao, ['The Creative', '', 'Liu Yao']],
  ['zh-CN', { ...liuyao, categoryName: '事业前程盘', meta: { categoryId: 'shiye' } }, ['乾为天', '', '六爻 · 事业前程盘']],
])('in %s a reading is named %o', async (locale, reading, words) => {
  await setLocale(locale)
  const { name, change, matter } = describeReading(reading)
  expect([name, change, matter]).toEqual(words)
})

test.each([
  ['zh-CN', { ...liuyao, calendar: { tz: 'Asia/Tokyo' } }, '2027年1月13日 23:20'],
  // Its lines had fallen before the record was made.
  ['en-US', { ...liuyao, calendar: { tz: 'Asia/Tokyo', castAt: Date.parse('2027-01-12T14:20Z') } }, 'Jan 12, 2027, 11:20 PM'],
  ['en-US', { ...meihua, timeInfo: { timeBase: { tz: 'Asia/Shanghai' } } }, 'Jan 13, 2027, 10:20 PM'],
])('in %s a row tells the same evening as its reading', async (locale, reading, moment) => {
  await setLocale(locale)
  // 14:20 UTC is 23:20 in Tokyo and 22:20 in Shanghai. Where `castAt` is given it wins over
  // `createTime`, hence the 12th in the second case.
  expect(describeReading({ ...reading, createTime: Date.parse('2027-01-13T14:20Z') }).moment).toBe(moment)
})

test('a row shows no omen that its reading doesn’t', () => {
  const reading = { ...meihua, waiying: '西北方有金石之声' }
  // The omen appears only for a matter that `isJudged` accepts; the same text is dropped for the
  // other two.
  expect(describeReading({ ...reading, divinationType: 'qiuming' }).omen).toContain('金石')
  expect(describeReading({ ...reading, divinationType: 'jibing' }).omen).toBe('')
  expect(describeReading({ ...reading, divinationType: '' }).omen).toBe('')
})

test('a damaged reading still has its row', () => {
  // "yesterday" gives an invalid date, whose NaN is never above 0, so the moment stays empty
  // instead of throwing.
  const damaged = record({ createTime: 'yesterday', benGua: null, bianGua: 7, question: {}, waiying: [], waiyingData: 'x', divinationType: {}, aiConversation: 'x' })
  expect(describeReading(damaged)).toEqual({
    figure: undefined,
    name: '未知',
    change: '',
    matter: '通用排盘',
    question: '',
    omen: '',
    moment: '',
    hasChat: false,
  })
})
