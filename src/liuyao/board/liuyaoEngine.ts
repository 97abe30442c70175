/*
 * Turns six line values and a calendar into one complete board that can be stored. buildPan checks
 * its input, sets up the main hexagram, and derives the changed one and the hidden spirits from
 * it. The focus god is chosen before the rows are built, because a row records whether the focus
 * stands on it. The changes of the whole hexagram and the three-branch frames are then worked out
 * from the moving lines. Inside, lines are counted from 0 at the bottom; positions on the board
 * run from 1 to 6.
 */
import { DI_ZHI, type Gan, TIAN_GAN, type Zhi } from '@/calendar/ganzhi'
import { LINE_NAMES, type LineName } from '@/hexagrams/hexagramTable'
import { BRANCH_ELEMENT, type Phase } from '@/hexagrams/phases'
import { DEFAULT_YONG_SHEN, type Liuqin, type YongShenConfig, type YongShenTarget } from '@/matters/matterTable'
import type { CivilDay, LiuyaoCalendar } from './castCalendar'
import { type BenGua, type BianGua, type FuShen, type MoveMark, bianGuaOf, checkChongHe, findFuShen, isMoving, isYang, moveMark, zhuangGua } from './najia'
import { type Beast, SAN_HE_JU } from './najiaTable'
import { type PillarMarks, type StoredMarks, beastsByDayGan, xunKong, yaoPillarMarks } from './pillars'
import { type YongShen, type YongShenAlt, chooseYongShen } from './yongShen'

/** A board: a stored format, field by field and in this order. */
export interface LiuyaoPan {
  benGua: BenGua
  bianGua: BianGua
  guaBian: GuaBian
  hasMoving: boolean
  movingPos: number[]
  /** Top line first; every other list runs from the bottom. */
  rows: BoardRow[]
  xunKong: Zhi[]
  liuChong: boolean
  liuHe: boolean
  fuShen: FuShen[]
  yongShen: YongShen
  yongShenAlts: YongShenAlt[]
  twoXianPos: number[]
  /**
   * The targets are left out here because the board holds them once, in yongShenTargets, with the
   * defaults already filled in.
   */
  yongShenConfig: Omit<YongShenConfig, 'targets'>
  sanHe: SanHe[]
  calendar: BoardCalendar
  yongShenTargets: YongShenTarget[]
}

interface BoardRequest {
  /** Six line values, bottom line first. */
  lines: readonly number[]
  calendar: LiuyaoCalendar
  yongShenTargets?: readonly YongShenTarget[] | null
  yongShenConfig?: Partial<YongShenConfig> | null
}

/** The whole Najia board of a cast. */
export function buildPan({ lines, calendar, yongShenTargets, yongShenConfig }: BoardRequest): LiuyaoPan {
  if (!Array.isArray(lines) || lines.length !== 6) throw new Error('buildPan: lines 必须是长度 6 的爻值数组')
  // Index 0 is a real stem or branch (甲, 子), so the test is for a whole number and not for a
  // truthy value. Whether the two can form a day together is not asked here; xunKong throws on a
  // pair such as 0 and 3.
  if (!Number.isInteger(calendar.dayGanIdx) || !Number.isInteger(calendar.dayZhiIdx)) {
    throw new Error('buildPan: calendar.dayGanIdx / dayZhiIdx 必填')
  }
  // Copied either way, so that the board shares no list with the caller or with the default table.
  // Null and an empty list both mean the default.
  const targets = Array.isArray(yongShenTargets) && yongShenTargets.length ? [...yongShenTargets] : [...DEFAULT_YONG_SHEN]
  const ben = zhuangGua(lines)
  const beastOf = beastsByDayGan(calendar.dayGanIdx)
  const kong = xunKong(calendar.dayGanIdx, calendar.dayZhiIdx)
  const bian = bianGuaOf(lines, ben.elem)
  const fuShen = findFuShen(ben)
  // Counted from 0 to index the lines, while movingPos counts from 1: the lines [7, 9, 7, 6, 8, 8]
  // give moving [1, 3] and movingPos [2, 4].
  const moving = [0, 1, 2, 3, 4, 5].filter((line) => isMoving(lines[line]!))
  const movingPos = moving.map((line) => line + 1)

  const boardCalendar = calendarOfBoard(calendar)
  const { monthZhi, dayZhi } = boardCalendar
  // The chooser and the rows both get their marks from here, so the chosen focus and the printed
  // board cannot disagree about a void or broken branch.
  const marks = (zhi: Zhi) => yaoPillarMarks(zhi, boardCalendar, kong)
  const choice = chooseYongShen({
    ben,
    fuShen,
    targets,
    moving,
    scoring: { marks, monthElem: monthZhi && BRANCH_ELEMENT[monthZhi], dayElem: BRANCH_ELEMENT[dayZhi] },
  })

  // The order of the keys belongs to the stored format, and the two spreads take part in it:
  // checkChongHe puts in liuChong and liuHe of the main hexagram, choice the focus god with its
  // alternatives and twoXianPos. Moving a spread moves its fields in the JSON.
  return {
    benGua: ben,
    bianGua: bian,
    guaBian: changeOfHexagram(ben, bian, moving),
    hasMoving: moving.length > 0,
    movingPos,
    rows: [5, 4, 3, 2, 1, 0].map((line) => boardRow(ben, line, lines[line]!, beastOf(line), marks(ben.na[line]!), choice.yongShen)),
    xunKong: kong,
    ...checkChongHe(ben.na),
    fuShen,
    ...choice,
    yongShenConfig: {
      roles: yongShenConfig?.roles || null,
      note: yongShenConfig?.note || '',
      gender: yongShenConfig?.gender || null,
      categoryId: yongShenConfig?.categoryId || null,
    },
    sanHe: framesOf({ benGua: ben, bianGua: bian, movingPos, calendar: boardCalendar }, kong),
    calendar: boardCalendar,
    yongShenTargets: targets,
  }
}

export interface BoardCalendar {
  dayGan: Gan
  dayZhi: Zhi
  monthZhi: Zhi | null
  hourZhi: Zhi | null
  yearGan: Gan | null
  yearZhi: Zhi | null
  yearGanIdx: number | null
  yearZhiIdx: number | null
  year: number | null
  castTs: number | null
  castCivil: CivilDay | null
  castAt: number | null
  tz: string | null
}

/**
 * Fills each optional field that is missing with null, because JSON.stringify would drop an
 * undefined one and the stored board would lose the key. A missing year index is looked up as -1,
 * which no table has, and so ends as null too.
 */
function calendarOfBoard(calendar: LiuyaoCalendar): BoardCalendar {
  const { dayGanIdx, dayZhiIdx, yearGanIdx, yearZhiIdx } = calendar
  return {
    dayGan: TIAN_GAN[dayGanIdx]!,
    dayZhi: DI_ZHI[dayZhiIdx]!,
    monthZhi: calendar.monthZhi ?? null,
    hourZhi: calendar.hourZhi ?? null,
    yearGan: TIAN_GAN[yearGanIdx ?? -1] ?? null,
    yearZhi: DI_ZHI[yearZhiIdx ?? -1] ?? null,
    yearGanIdx: yearGanIdx ?? null,
    yearZhiIdx: yearZhiIdx ?? null,
    year: calendar.year ?? null,
    castTs: calendar.castTs ?? null,
    castCivil: calendar.castCivil ?? null,
    castAt: calendar.castAt ?? null,
    tz: calendar.tz ?? null,
  }
}

export interface BoardRow extends StoredMarks {
  pos: number
  posName: LineName
  beast: Beast
  liuqin: Liuqin
  gan: Gan
  zhi: Zhi
  elem: Phase
  yang: boolean
  moving: boolean
  moveMark: MoveMark
  isShi: boolean
  isYing: boolean
  /**
   * Also true for the visible line that covers a hidden focus god, since the two share a position.
   */
  isYongShen: boolean
  isXunKong: boolean
  isYuePo: boolean
}

function boardRow(ben: BenGua, line: number, value: number, beast: BoardRow['beast'], marks: PillarMarks, yong: YongShen): BoardRow {
  const zhi = ben.na[line]!
  return {
    pos: line + 1,
    posName: LINE_NAMES[line]!,
    beast,
    liuqin: ben.liuqin[line]!,
    gan: ben.nagan[line]!,
    zhi,
    elem: BRANCH_ELEMENT[zhi],
    yang: isYang(value),
    moving: isMoving(value),
    moveMark: moveMark(value),
    isShi: line + 1 === ben.shi,
    isYing: line + 1 === ben.ying,
    isYongShen: yong.pos === line + 1,
    xunKong: marks.xunKong,
    yuePo: marks.yuePo,
    linRi: marks.linRi,
    linYue: marks.linYue,
    riChong: marks.riChong,
    riHe: marks.riHe,
    isXunKong: marks.xunKong,
    isYuePo: marks.yuePo,
  }
}

export type Half = '内卦' | '外卦'

/** The trigram that stands opposite, by code: 乾巽, 坎离, 艮坤, 震兑. */
const OPPOSITES: Readonly<Record<number, number>> = { 7: 6, 6: 7, 2: 5, 5: 2, 4: 0, 0: 4, 1: 3, 3: 1 }

const HALVES: readonly { label: Half; trigram: 'lower' | 'upper'; lines: readonly number[] }[] = [
  { label: '内卦', trigram: 'lower', lines: [0, 1, 2] },
  { label: '外卦', trigram: 'upper', lines: [3, 4, 5] },
]

interface GuaBian {
  liuChong: boolean
  liuHe: boolean
  chongToHe: boolean
  heToChong: boolean
  fanYin: Half[]
  fuYin: Half[]
}

/** How the hexagram as a whole changes: scattering or gathering, turned over or repeating itself. */
function changeOfHexagram(ben: BenGua, bian: BianGua, moving: readonly number[]): GuaBian {
  const before = checkChongHe(ben.na)
  const after = checkChongHe(bian.na)
  // A half without a moving line keeps its branches and would pass for a repetition, so such
  // halves are dropped first. 777777 therefore has an empty fuYin, though all its branches stay
  // the same.
  const changed = HALVES.filter((half) => half.lines.some((line) => moving.includes(line)))
  return {
    liuChong: after.liuChong,
    liuHe: after.liuHe,
    chongToHe: before.liuChong && after.liuHe,
    heToChong: before.liuHe && after.liuChong,
    fanYin: changed.filter(({ trigram }) => OPPOSITES[ben[trigram]] === bian[trigram]).map((half) => half.label),
    fuYin: changed.filter(({ lines }) => lines.every((line) => ben.na[line] === bian.na[line])).map((half) => half.label),
  }
}

/** A three-combination frame that the moving lines form. */
export interface SanHe {
  name: string
  elem: Phase
  zhis: Zhi[]
  /** Each branch with where it comes from, as "子(变爻/月建)". */
  sources: string[]
  /** One branch is lent by the changed lines, the month or the day. */
  virtual: boolean
  kongZhis: Zhi[]
  /**
   * Branches that nothing but the month supplies. One is enough to set expires.
   */
  monthOnlyZhis: Zhi[]
  void: boolean
  expires: boolean
  dongBan: true
}

/** Where the branch of a frame comes from. */
const FRAME_ORIGINS = ['动爻', '变爻', '月建', '日辰'] as const
export type FrameOrigin = (typeof FRAME_ORIGINS)[number]
type LendingBoard = Pick<LiuyaoPan, 'benGua' | 'bianGua' | 'movingPos' | 'calendar'>

/** Every place of a board that lends this branch to a frame. */
export function originsOf(zhi: Zhi, { benGua, bianGua, movingPos, calendar }: LendingBoard): FrameOrigin[] {
  // The changed hexagram lends a branch at the moving positions and nowhere else; its other lines
  // are those of the main hexagram at rest.
  const onMovingLine = ({ na }: BenGua | BianGua) => movingPos.some((pos) => na[pos - 1] === zhi)
  const lends = { 动爻: onMovingLine(benGua), 变爻: onMovingLine(bianGua), 月建: calendar.monthZhi === zhi, 日辰: calendar.dayZhi === zhi }
  // Filtering the fixed list keeps the origins in one order, whatever applies, so the joined texts
  // in framesOf can be compared and shown.
  return FRAME_ORIGINS.filter((origin) => lends[origin])
}

/** Frames of three branches that the moving lines form, two of them by themselves at least. */
function framesOf(board: LendingBoard, kong: readonly Zhi[]): SanHe[] {
  return SAN_HE_JU.flatMap(({ zhis, elem, name }) => {
    const sources = zhis.map((zhi) => originsOf(zhi, board))
    // Counts branches of the frame, not lines: two moving lines that both carry 子 count once. Two
    // are the least, and the third must then come from a changed line, the month or the day, or
    // the frame is dropped. With 申 and 子 moving and 辰 as the month, the frame is kept as virtual.
    const ofMovingLines = sources.filter((from) => from.includes('动爻')).length
    if (ofMovingLines < 2 || sources.some((from) => !from.length)) return []
    const kongZhis = zhis.filter((zhi) => kong.includes(zhi))
    const monthOnlyZhis = zhis.filter((_, index) => sources[index]!.join() === '月建')
    return [
      {
        name,
        elem,
        zhis: [...zhis],
        sources: zhis.map((zhi, index) => `${zhi}(${sources[index]!.join('/')})`),
        virtual: ofMovingLines === 2,
        kongZhis,
        monthOnlyZhis,
        void: kongZhis.length > 0,
        expires: monthOnlyZhis.length > 0,
        dongBan: true as const,
      },
    ]
  })
}
