/*
 * Checks the board from its parts up to the whole: hexagrams, clashes and hidden spirits first,
 * then void branches, beasts, the cast by time and the errors, and at last boards made by
 * buildPan. Casts are written as strings of line values, bottom line first, and days as stem and
 * branch; small helpers turn both into the engine's input. Since boards are a stored format, one
 * test compares JSON text and so holds the order of the fields as well as their values.
 */
import { describe, expect, test } from 'vitest'
import { DI_ZHI, TIAN_GAN, type Zhi } from '@/calendar/ganzhi'
import type { YongShenTarget } from '@/matters/matterTable'
import type { LiuyaoCalendar } from './castCalendar'
import { buildPan } from './liuyaoEngine'
import { checkChongHe, coinToYao, findFuShen, linesOfNum, zhuangGua } from './najia'
import { beastsByDayGan, dayGzIndex, xunKong } from './pillars'
import { timeCastLines } from './timeCast'

const linesOf = (digits: string) => [...digits].map(Number)
/**
 * Stem and branch are looked up by character: 戊寅 becomes dayGanIdx 4 and dayZhiIdx 2. The month
 * stays null unless a case gives one.
 */
const on = (day: string, monthZhi: string | null = null): LiuyaoCalendar => ({
  dayGanIdx: TIAN_GAN.indexOf(day[0] as never),
  dayZhiIdx: DI_ZHI.indexOf(day[1] as never),
  monthZhi: monthZhi as Zhi | null,
})
const cast = (digits: string, day: string, month: string | null, ...yongShenTargets: YongShenTarget[]) =>
  buildPan({ lines: linesOf(digits), calendar: on(day, month), yongShenTargets })

// ---------- Hexagrams ----------

test.each([
  // lines, name, palace label, self and other line, stems, branches, relations; bottom line first
  ['777777', '乾为天', '乾宫本宫卦', 6, 3, '甲甲甲壬壬壬', '子寅辰午申戌', '子孙 妻财 父母 官鬼 兄弟 父母'],
  ['888888', '坤为地', '坤宫本宫卦', 6, 3, '乙乙乙癸癸癸', '未巳卯丑亥酉', '兄弟 父母 官鬼 兄弟 妻财 子孙'],
  ['787788', '雷火丰', '坎宫五世卦', 5, 2, '己己己庚庚庚', '卯丑亥午申戌', '子孙 官鬼 兄弟 妻财 父母 官鬼'],
  ['878777', '天水讼', '离宫游魂卦', 4, 1, '戊戊戊壬壬壬', '寅辰午午申戌', '父母 子孙 兄弟 兄弟 妻财 子孙'],
  ['887877', '风山渐', '艮宫归魂卦', 3, 6, '丙丙丙辛辛辛', '辰午申未巳卯', '兄弟 父母 子孙 兄弟 父母 官鬼'],
  ['788778', '泽雷随', '震宫归魂卦', 3, 6, '庚庚庚丁丁丁', '子寅辰亥酉未', '父母 兄弟 妻财 父母 官鬼 妻财'],
])('%s is %s in its place', (digits, name, palaceLabel, shi, ying, nagan, na, liuqin) => {
  const hexagram = zhuangGua(linesOf(digits))
  expect(hexagram).toMatchObject({ name, palaceLabel, shi, ying })
  expect([hexagram.nagan.join(''), hexagram.na.join(''), hexagram.liuqin.join(' ')]).toEqual([nagan, na, liuqin])
})

test('ten hexagrams clash, eight combine', () => {
  // Each King Wen number goes through resting lines and back to a hexagram, so linesOfNum is tried
  // for all 64. The expected names below stand in that same order.
  const all = Array.from({ length: 64 }, (_, index) => zhuangGua(linesOfNum(index + 1)))
  const named = (kind: 'liuChong' | 'liuHe') => all.filter(({ na }) => checkChongHe(na)[kind]).map(({ name }) => name)
  expect(named('liuChong')).toEqual(
    ['乾为天', '坤为地', '天雷无妄', '坎为水', '离为火', '雷天大壮', '震为雷', '艮为山', '巽为风', '兑为泽'],
  )
  expect(named('liuHe')).toEqual(['地天泰', '天地否', '雷地豫', '山火贲', '地雷复', '泽水困', '火山旅', '水泽节'])
})

test('a missing relation hides under the line of the pure hexagram', () => {
  expect(findFuShen(zhuangGua(linesOf('877777')))).toEqual([
    {
      pos: 2,
      posName: '二爻',
      liuqin: '妻财',
      zhi: '寅',
      feiZhi: '亥',
      feiLiuqin: '子孙',
      fuFei: { rel: '飞生伏', usable: true },
    },
  ])
  expect(findFuShen(zhuangGua(linesOf('777777')))).toEqual([])
})

// ---------- Days ----------

test.each([
  ['甲子', '戌亥', '青龙'],
  ['丙寅', '戌亥', '朱雀'],
  ['戊寅', '申酉', '勾陈'],
  ['己丑', '午未', '腾蛇'],
  ['庚子', '辰巳', '白虎'],
  ['癸亥', '子丑', '玄武'],
])('a day %s leaves %s void and begins with %s', (day, kong, beast) => {
  const { dayGanIdx, dayZhiIdx } = on(day)
  expect(xunKong(dayGanIdx, dayZhiIdx).join('')).toBe(kong)
  expect(beastsByDayGan(dayGanIdx)(0)).toBe(beast)
})

test('the time of a cast gives its lines', () => {
  const cast = timeCastLines({ yearZhi: '子', lunarMonth: 1, lunarDay: 1, hourOrdinal: 0 })
  // The numbers fit a count from one: year 1 + month 1 + day 1 = 3 above, and with the hour as 1
  // it is 4 below and for the moving line. So 震 (7, 8, 8) stands below 离 (9, 8, 7).
  expect(cast).toEqual({ lines: [7, 8, 8, 9, 8, 7], upperNum: 3, lowerNum: 4, movePos: 4 })
  // Nothing left over stands for the last trigram and the last line.
  expect(timeCastLines({ yearZhi: '子', lunarMonth: 3, lunarDay: 4, hourOrdinal: 3 })).toMatchObject({ upperNum: 8, lowerNum: 4, movePos: 6 })
})

// The calls are wrapped in functions so that they throw inside the assertion and not while the
// table is built. The last buildPan case passes two whole numbers, which satisfies buildPan's own
// check; the error then comes from the pair, as stem 0 and branch 3 do not meet in the sixty-day
// cycle.
test.each([
  ['coinToYao: 背数必须是 0-3 的整数，收到 4', () => coinToYao(4)],
  ['zhuangGua: lines 必须是长度 6 的爻值数组（自下而上）', () => zhuangGua([7, 7])],
  ['linesOfNum: 非法卦序 65', () => linesOfNum(65)],
  ['beastsByDayGan: 日干序必须是 0-9，收到 10', () => beastsByDayGan(10)],
  ['dayGzIndex: 非法干支组合 gan=0 zhi=1', () => dayGzIndex(0, 1)],
  ['buildPan: lines 必须是长度 6 的爻值数组', () => buildPan({ lines: [], calendar: on('甲子') })],
  ['buildPan: calendar.dayGanIdx / dayZhiIdx 必填', () => buildPan({ lines: linesOf('777777'), calendar: {} as LiuyaoCalendar })],
  ['dayGzIndex: 非法干支组合 gan=0 zhi=3', () => buildPan({ lines: linesOf('777777'), calendar: { dayGanIdx: 0, dayZhiIdx: 3 } })],
  [
    'timeCastLines: 需要 { yearZhi, lunarMonth, lunarDay, hourOrdinal(0-11) }',
    () => timeCastLines({ yearZhi: '子', lunarMonth: 1, lunarDay: 1, hourOrdinal: 12 }),
  ],
])('bad input is told: %s', (message, call) => {
  // Given an Error object, toThrow compares the whole message, where a string would match as a
  // mere part of it.
  expect(call).toThrow(new Error(message))
})

// ---------- Boards ----------

describe('the board', () => {
  test('is stored field by field in a fixed order', () => {
    const board = cast('987988', '戊寅', '寅', '妻财')
    expect(Object.keys(board).join(' ')).toBe(
      'benGua bianGua guaBian hasMoving movingPos rows xunKong liuChong liuHe fuShen yongShen yongShenAlts twoXianPos yongShenConfig sanHe calendar yongShenTargets',
    )
    expect(JSON.stringify(board.rows[1])).toBe(
      '{"pos":5,"posName":"五爻","beast":"青龙","liuqin":"父母","gan":"庚","zhi":"申","elem":"金",' +
        '"yang":false,"moving":false,"moveMark":"","isShi":true,"isYing":false,"isYongShen":false,' +
        '"xunKong":true,"yuePo":true,"linRi":false,"linYue":false,"riChong":true,"riHe":false,"isXunKong":true,"isYuePo":true}',
    )
    expect(JSON.stringify(board.yongShen)).toBe(
      '{"present":true,"source":"本卦","label":"妻财","liangXian":1,"liangXianPos":[4],"chooseReason":["月令生扶","日辰生扶","发动","不受伤"],' +
        '"pos":4,"posName":"四爻","liuqin":"妻财","zhi":"午","chiShi":false,"faDong":true,' +
        '"xunKong":false,"yuePo":false,"linRi":false,"linYue":false,"riChong":false,"riHe":false}',
    )
  })

  test('reckons the changed relations against the main palace', () => {
    const { bianGua: changed, movingPos } = cast('987988', '戊寅', '寅')
    expect(movingPos).toEqual([1, 4])
    // 地山谦 of the palace 兑 (metal), read from the palace 坎 (water).
    expect(changed).toMatchObject({ name: '地山谦', palace: '兑', palaceElem: '金' })
    expect(changed.na.join('')).toBe('辰午申丑亥酉')
    expect(changed.liuqin.join(' ')).toBe('官鬼 妻财 父母 官鬼 兄弟 父母')
  })

  // In 977777 乾 below turns into 巽, its opposite. In 799777 it turns into 震, which has the same
  // branches 子寅辰. In 777777 nothing moves, so neither half counts as repeated. 987787 goes from
  // 离为火, which clashes, to 火山旅, which combines.
  test.each([
    ['977777', { fanYin: ['内卦'], fuYin: [] }],
    ['799777', { fanYin: [], fuYin: ['内卦'] }],
    ['799799', { fanYin: [], fuYin: ['内卦', '外卦'] }],
    ['987787', { chongToHe: true, heToChong: false }],
    ['887987', { chongToHe: false, heToChong: true }],
    ['777777', { liuChong: true, fanYin: [], fuYin: [] }],
  ])('%s changes as a whole', (digits, change) => {
    expect(cast(digits, '甲子', null).guaBian).toMatchObject(change)
  })

  test('forms a frame when two of its branches move and the third is lent', () => {
    expect(cast('878678', '甲午', '辰').sanHe).toEqual([])
    const [frame, ...others] = cast('878676', '甲午', '辰').sanHe
    expect(others).toEqual([])
    expect(frame).toEqual({
      name: '申子辰水局',
      elem: '水',
      zhis: ['申', '子', '辰'],
      sources: ['申(动爻)', '子(动爻)', '辰(月建)'],
      virtual: true,
      kongZhis: ['辰'],
      monthOnlyZhis: ['辰'],
      void: true,
      expires: true,
      dongBan: true,
    })
  })
})

// ---------- The focus god ----------

describe('the focus god', () => {
  test.each([
    // The whole line goes before the void one.
    ['777777', '甲子', '午', ['父母'], 3, [3, 6], ['月令生扶', '不受伤']],
    // A tie goes to the target named first, wherever it stands.
    ['777777', '丙辰', '辰', ['妻财', '官鬼'], 2, [2], ['不受伤']],
    ['777777', '丙辰', '辰', ['官鬼', '妻财'], 4, [4], ['不受伤']],
    ['777797', '甲午', '卯', ['妻财'], 2, [2], ['月令同气', '动爻申克']],
    ['977777', '甲子', '申', ['妻财'], 2, [2], ['日辰生扶', '月破', '月令克']],
  ])('of %s on a day %s in the month %s for %s is line %i', (digits, day, month, targets, pos, liangXianPos, chooseReason) => {
    const board = cast(digits, day, month, ...(targets as YongShenTarget[]))
    expect(board.yongShen).toMatchObject({ pos, liangXianPos, chooseReason })
    expect(board.twoXianPos).toEqual(liangXianPos.length > 1 ? liangXianPos : [])
    expect(board.rows.find((row) => row.isYongShen)!.pos).toBe(pos)
  })

  test('leaves the best line of the other target beside it', () => {
    expect(cast('777777', '丙辰', '辰', '妻财', '官鬼').yongShenAlts).toEqual([
      expect.objectContaining({ targetLq: '官鬼', pos: 4, zhi: '午', moving: false, chiShi: false }),
    ])
  })

  test('is the self line when the matter rests on the asker', () => {
    const { yongShen, yongShenAlts } = cast('787788', '甲子', '寅', '官鬼', '世爻')
    expect(yongShen).toMatchObject({ label: '世爻', pos: 5, chiShi: true, yuePo: true })
    expect(yongShenAlts).toEqual([])
  })

  test('is fetched from hiding', () => {
    const hidden = cast('877777', '甲子', '寅', '妻财')
    expect(hidden.yongShen).toMatchObject({ source: '伏神', pos: 2, zhi: '寅', feiLiuqin: '子孙', feiZhi: '亥', linYue: true })
    // The row keeps its own branch 亥, yet is marked as the focus because the hidden 寅 lies under
    // it.
    expect(hidden.rows[4]).toMatchObject({ pos: 2, zhi: '亥', isYongShen: true })
  })
})
