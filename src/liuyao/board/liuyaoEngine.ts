import { DEFAULT_YONG_SHEN } from '@/matters/matterTable'
import type {
  BenGua,
  BianGua,
  BoardCalendar,
  BoardRow,
  GuaBian,
  Half,
  LiuyaoCalendar,
  LiuyaoPan,
  PillarMarks,
  SanHe,
  YongShen,
  YongShenConfig,
  YongShenTarget,
  Zhi,
} from '../types'
import { DUIGONG, POS_NAMES, bianGuaFull, checkChongHe, findFuShen, isMoving, isYang, moveMark, zhuangGua } from './najia'
import { BEAST_MEANING, BRANCH_ELEMENT, GAN, SAN_HE_JU, ZHI } from './najiaTable'
import { beastsByDayGan, xunKong, yaoPillarMarks } from './pillars'
import { chooseYongShen } from './useGod'

export {
  DUIGONG,
  KW,
  PALACE_ELEMENT,
  bianGua,
  bianGuaFull,
  checkChongHe,
  coinToYao,
  findFuShen,
  fuFeiRelation,
  isMoving,
  isYang,
  linesOfNum,
  moveMark,
  palaceOfNum,
  zhuangGua,
} from './najia'
export { beastsByDayGan, dayGzIndex, xunKong, yaoPillarMarks } from './pillars'
export { timeCastLines } from './timeCast'
export { scoreYongCandidate } from './useGod'

export interface BoardRequest {
  /** Six line values, bottom line first. */
  lines: readonly number[]
  calendar: LiuyaoCalendar
  yongShenTargets?: readonly YongShenTarget[] | null
  yongShenConfig?: Partial<YongShenConfig> | null
}

/** The whole Najia board of a cast. */
export function buildPan({ lines, calendar, yongShenTargets, yongShenConfig }: BoardRequest): LiuyaoPan {
  if (!Array.isArray(lines) || lines.length !== 6) throw new Error('buildPan: lines 必须是长度 6 的爻值数组')
  if (!Number.isInteger(calendar?.dayGanIdx) || !Number.isInteger(calendar?.dayZhiIdx)) {
    throw new Error('buildPan: calendar.dayGanIdx / dayZhiIdx 必填')
  }
  const targets = Array.isArray(yongShenTargets) && yongShenTargets.length ? [...yongShenTargets] : [...DEFAULT_YONG_SHEN]
  const ben = zhuangGua(lines)
  const beastOf = beastsByDayGan(calendar.dayGanIdx)
  const kong = xunKong(calendar.dayGanIdx, calendar.dayZhiIdx)
  const bian = bianGuaFull(lines, ben.palace)
  const fuShen = findFuShen(ben)
  const moving = [0, 1, 2, 3, 4, 5].filter((line) => isMoving(lines[line]!))

  const boardCalendar = calendarOfBoard(calendar)
  const { monthZhi, dayZhi } = boardCalendar
  const marks = (zhi: Zhi) => yaoPillarMarks(zhi, boardCalendar, kong)
  const choice = chooseYongShen({
    ben,
    fuShen,
    targets,
    moving,
    scoring: { marks, monthElem: (monthZhi && BRANCH_ELEMENT[monthZhi]) ?? null, dayElem: BRANCH_ELEMENT[dayZhi] },
  })

  return {
    benGua: ben,
    bianGua: bian,
    guaBian: changeOfHexagram(ben, bian, moving),
    hasMoving: moving.length > 0,
    movingPos: moving.map((line) => line + 1),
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
    sanHe: framesOf(ben, bian, moving, boardCalendar, kong),
    calendar: boardCalendar,
    yongShenTargets: targets,
  }
}

function calendarOfBoard(calendar: LiuyaoCalendar): BoardCalendar {
  const { dayGanIdx, dayZhiIdx, yearGanIdx, yearZhiIdx } = calendar
  return {
    dayGan: GAN[dayGanIdx]!,
    dayZhi: ZHI[dayZhiIdx]!,
    monthZhi: calendar.monthZhi ?? null,
    hourZhi: calendar.hourZhi ?? null,
    yearGan: GAN[yearGanIdx ?? -1] ?? null,
    yearZhi: ZHI[yearZhiIdx ?? -1] ?? null,
    yearGanIdx: yearGanIdx ?? null,
    yearZhiIdx: yearZhiIdx ?? null,
    year: calendar.year ?? null,
    castTs: calendar.castTs ?? null,
    castCivil: calendar.castCivil ?? null,
    tz: calendar.tz ?? null,
  }
}

function boardRow(ben: BenGua, line: number, value: number, beast: BoardRow['beast'], marks: PillarMarks, yong: YongShen): BoardRow {
  const zhi = ben.na[line]!
  return {
    pos: line + 1,
    posName: POS_NAMES[line]!,
    beast,
    beastXiang: BEAST_MEANING[beast].xiang,
    liuqin: ben.liuqin[line]!,
    gan: ben.nagan[line]!,
    zhi,
    elem: BRANCH_ELEMENT[zhi],
    yang: isYang(value),
    moving: isMoving(value),
    moveMark: moveMark(value),
    isShi: line + 1 === ben.shi,
    isYing: line + 1 === ben.ying,
    isYongShen: yong.present && yong.pos === line + 1,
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

const HALVES: readonly { label: Half; trigram: 'lower' | 'upper'; lines: readonly number[] }[] = [
  { label: '内卦', trigram: 'lower', lines: [0, 1, 2] },
  { label: '外卦', trigram: 'upper', lines: [3, 4, 5] },
]

/** How the hexagram as a whole changes: scattering or gathering, turned over or repeating itself. */
function changeOfHexagram(ben: BenGua, bian: BianGua, moving: readonly number[]): GuaBian {
  const before = checkChongHe(ben.na)
  const after = checkChongHe(bian.na)
  const changed = HALVES.filter((half) => half.lines.some((line) => moving.includes(line)))
  return {
    liuChong: after.liuChong,
    liuHe: after.liuHe,
    chongToHe: before.liuChong && after.liuHe,
    heToChong: before.liuHe && after.liuChong,
    fanYin: changed.filter(({ trigram }) => DUIGONG[ben[trigram]] === bian[trigram]).map((half) => half.label),
    fuYin: changed.filter(({ lines }) => lines.every((line) => ben.na[line] === bian.na[line])).map((half) => half.label),
  }
}

/** Frames of three branches that the moving lines form, two of them by themselves at least. */
function framesOf(ben: BenGua, bian: BianGua, moving: readonly number[], calendar: BoardCalendar, kong: readonly Zhi[]): SanHe[] {
  if (!moving.length) return []
  const origins: [string, (Zhi | null)[]][] = [
    ['动爻', moving.map((line) => ben.na[line]!)],
    ['变爻', moving.map((line) => bian.na[line]!)],
    ['月建', [calendar.monthZhi]],
    ['日辰', [calendar.dayZhi]],
  ]
  return SAN_HE_JU.flatMap(({ zhis, elem, name }) => {
    const sources = zhis.map((zhi) => origins.filter(([, branches]) => branches.includes(zhi)).map(([origin]) => origin))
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
