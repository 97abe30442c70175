/*
 * Holds the combined Liuyao module to fixed results, from the moment of a cast to the finished
 * board. Moments become a civil day, pillars and an hour; matters become the targets that a board
 * looks for; line values or coins become boards. Several board cases compare two ways of building
 * with each other, so they prove that the ways agree rather than spell out each detail.
 */
import { describe, expect, test } from 'vitest'
import type { LunarInfo } from '@/calendar/lunarCalendar'
import { YONG_SHEN_MAP } from '@/matters/matterTable'
import { calendarFromLunarInfo, yearOfGanZhi } from './board/castCalendar'
import { buildPan, calendarFromNow, castFromCoins, categoryNeedsGender, data, guaNamesEn, timeCastInputFromNow, yongShenConfigOfCategory } from './liuyaoLib'

const shanghai = { tz: 'Asia/Shanghai' }

describe('a cast belongs to a day', () => {
  // The columns are the moment, its civil day, the noon that stands for this day, and the hour
  // counted from 0. 23:30 and 00:30 both fall in hour 0, while 22:59 is still in hour 11.
  test.each([
    // From 23:00 the day is the next one, over the end of the year as well.
    ['2025-12-31T23:30+08:00', { year: 2026, month: 1, day: 1 }, '2026-01-01T12:00+08:00', 0],
    ['2025-12-31T22:59+08:00', { year: 2025, month: 12, day: 31 }, '2025-12-31T12:00+08:00', 11],
    ['2026-03-05T00:30+08:00', { year: 2026, month: 3, day: 5 }, '2026-03-05T12:00+08:00', 0],
  ])('%s', (moment, castCivil, noon, hourOrdinal) => {
    const { calendarInfo, ...cast } = calendarFromNow(new Date(moment), shanghai)
    expect(cast).toMatchObject({ castCivil, castTs: Date.parse(noon), tz: 'Asia/Shanghai' })
    expect(calendarInfo).toMatchObject({ castCivil, castTs: Date.parse(noon), tz: 'Asia/Shanghai' })
    expect(timeCastInputFromNow(new Date(moment), shanghai).hourOrdinal).toBe(hourOrdinal)
  })

  test('with its pillars', () => {
    // 甲辰年 丙寅月 甲辰日: the first day of the lunar year 2024.
    expect(calendarFromNow(new Date('2024-02-10T12:00+08:00'), shanghai).calendarInfo).toMatchObject({
      dayGanIdx: 0,
      dayZhiIdx: 4,
      monthZhi: '寅',
      hourZhi: '午',
      yearGanIdx: 0,
      yearZhiIdx: 4,
      year: 2024,
    })
    // In January the pillar of the old year still holds.
    expect(calendarFromNow(new Date('2024-01-10T12:00+08:00'), shanghai).calendarInfo).toMatchObject({ yearZhiIdx: 3, year: 2023 })
    // Noon is hour 6, because the count of double hours starts with the one around midnight.
    expect(timeCastInputFromNow(new Date('2024-02-10T12:00+08:00'), shanghai)).toEqual({
      yearZhi: '辰',
      lunarMonth: 1,
      lunarDay: 1,
      hourOrdinal: 6,
    })
  })

  test('or fails when the calendar has none', () => {
    expect(() => calendarFromLunarInfo({} as LunarInfo)).toThrow('calendarFromLunarInfo: lunarInfo 缺少合法的 dayGan / dayZhi')
    expect(() => calendarFromNow(new Date('2101-06-01T12:00Z'), shanghai)).toThrow('超出支持范围')
  })

  // Stem 0 with branch 4 fits 2024: 2024 - 4 = 2020 leaves 0 when divided by 10 and 4 when divided
  // by 12. It is found from one year off, but not from two. Stem 0 with branch 1 fits no year,
  // since the two are both even or both odd.
  test.each([
    [0, 4, 2023, 2024],
    [0, 4, 2025, 2024],
    [0, 4, 2022, null],
    [0, 1, 2024, null],
    [-1, 4, 2024, null],
  ])('the year with stem %i and branch %i around %i is %s', (gan, zhi, around, year) => {
    expect(yearOfGanZhi(gan, zhi, around)).toBe(year)
  })
})

describe('a matter has its rule', () => {
  // With no gender given, both targets stay and the gender is stored as null.
  test.each([
    ['hunyin', 'male', ['妻财']],
    ['hunyin', 'female', ['官鬼']],
    ['hunyin', '', ['妻财', '官鬼']],
    ['qiucai', 'female', ['妻财']],
  ] as const)('%s asked by %j', (id, gender, targets) => {
    expect(yongShenConfigOfCategory(id, gender)).toMatchObject({ targets, roles: null, gender: gender || null, categoryId: id })
  })

  test('a matter without one rests on the asker', () => {
    // Plain objects inherit toString, so a bare lookup by this id would find a function where
    // there is no rule.
    const rule = { targets: ['世爻'], roles: null, note: '未匹配到事项，自占以世为用', gender: null, categoryId: 'toString' }
    expect(yongShenConfigOfCategory('toString')).toEqual(rule)
    expect(['hunyin', 'love', 'qiucai', 'toString', undefined].map(categoryNeedsGender)).toEqual([true, true, false, false, false])
  })

  test('lists are handed out as copies', () => {
    // If the table's own list were handed out, this push would show up in the next call.
    yongShenConfigOfCategory('qiucai').targets.push('兄弟')
    expect(yongShenConfigOfCategory('qiucai').targets).toEqual(['妻财'])
  })

  test('the casting page finds a name for each', () => {
    expect(Object.keys(data.CATEGORY_I18N)).toHaveLength(22)
    expect(data.CATEGORY_I18N.qiucai).toBe('catQiucai')
    expect(Object.keys(data.CATEGORY_I18N).every((id) => id in YONG_SHEN_MAP)).toBe(true)
  })
})

describe('a board is cast', () => {
  const calendar = { dayGanIdx: 0, dayZhiIdx: 0 }

  test('from six tosses', () => {
    // A toss is worth 6 plus its backs, so 0, 1, 2, 3 become 6, 7, 8, 9.
    expect(castFromCoins([0, 1, 2, 3, 1, 2], calendar)).toEqual(buildPan([6, 7, 8, 9, 7, 8], calendar))
    expect(() => castFromCoins([1, 2], calendar)).toThrow('castFromCoins: coinBacks 必须是长度 6 的背数数组（自下而上）')
    expect(() => castFromCoins([0, 1, 2, 3, 4, 5], calendar)).toThrow('coinToYao: 背数必须是 0-3 的整数，收到 4')
  })

  test('for one target, several, or a whole rule', () => {
    const lines = [7, 7, 7, 7, 7, 7]
    const one = buildPan(lines, calendar, '官鬼')
    expect(one.yongShen).toMatchObject({ label: '官鬼', pos: 4 })
    expect(buildPan(lines, calendar, ['官鬼'])).toEqual(one)
    // A bare string stands where the rule has a list, and buildPan wraps it. The rule expected on
    // the board below no longer names its targets.
    const config = { ...yongShenConfigOfCategory('jibing', 'male'), targets: '官鬼' as never }
    expect(buildPan(lines, calendar, config)).toEqual({
      ...one,
      yongShenConfig: { roles: config.roles, note: config.note, gender: 'male', categoryId: 'jibing' },
    })
    expect(buildPan(lines, calendar).yongShen).toMatchObject({ label: '世爻' })
  })
})

test('hexagrams have English names in the order of King Wen', () => {
  // Index 54 is hexagram 55, since the list starts at 0.
  expect([guaNamesEn.length, guaNamesEn[0], guaNamesEn[54], guaNamesEn[63]]).toEqual([64, 'The Creative', 'Abundance', 'Before Completion'])
})
