import type { Zhi } from '@/calendar/ganzhi'
import { BRANCH_ELEMENT, type Phase, type RelationWord, relationOf } from '@/hexagrams/phases'
import type { Liuqin, MatterRoles } from '@/matters/matterTable'
import { type BianRelation, bianRelationOf } from '../board/changeRelation'
import type { BoardRow, LiuyaoPan } from '../board/liuyaoEngine'
import type { YongShen } from '../board/yongShen'
import { type StrengthContext, type YaoState, evalYaoState } from './lineStrength'
import { type Said, changeOf } from './phrase'

/** A board row with its strength and with what it changes into. */
export interface JudgedLine {
  row: BoardRow
  /** As the line is. */
  state: YaoState
  whenStill: YaoState
  whenMoving: YaoState
  bianZhi: Zhi
  bianLiuqin: Liuqin
  bian: BianRelation
}

export type RoleName = '元神' | '喜神' | '忌神' | '仇神'

/** What every step of the analysis looks at. */
export interface Judgement {
  pan: LiuyaoPan
  categoryId: string
  /** Set when fixed relations, in place of phases, say who helps and who harms. */
  roles: MatterRoles | null
  yong: YongShen
  yongElem: Phase
  yongState: YaoState
  /** Top line first, as the board's rows. */
  lines: JudgedLine[]
  /** The focus god's own line; none for a hidden one. */
  yongLine: JudgedLine | null
  shi: JudgedLine
  ying: JudgedLine
  /** Lines that generate the focus god, or heal the matter. */
  support: JudgedLine[]
  /** Lines that control it, or harm the matter. */
  hindrance: JudgedLine[]
  /** Lines that feed the hindrance and control the support. */
  rival: JudgedLine[]
}

export function judge(pan: LiuyaoPan): Judgement {
  const still: StrengthContext = {
    calendar: pan.calendar,
    kong: pan.xunKong,
    movingZhis: pan.movingPos.map((pos) => pan.benGua.na[pos - 1]!),
    moving: false,
  }
  const moving = { ...still, moving: true }
  const { yongShen: yong } = pan
  const lines = pan.rows.map((row) => judgeLine(pan, row, evalYaoState(row.zhi, still), evalYaoState(row.zhi, moving)))
  const yongElem = BRANCH_ELEMENT[yong.zhi]
  const yongLine = lines.find(({ row }) => yong.source === '本卦' && row.pos === yong.pos) ?? null
  const { roles, categoryId } = pan.yongShenConfig
  return {
    pan,
    categoryId: categoryId ?? '',
    roles,
    yong,
    yongElem,
    yongState: evalYaoState(yong.zhi, yong.faDong ? moving : still),
    lines,
    yongLine,
    shi: lines.find(({ row }) => row.isShi)!,
    ying: lines.find(({ row }) => row.isYing)!,
    ...(roles ? sidesByRelation(lines, yongLine, roles) : sidesByPhase(lines, yongLine, yongElem)),
  }
}

function judgeLine({ bianGua, xunKong }: LiuyaoPan, row: BoardRow, whenStill: YaoState, whenMoving: YaoState): JudgedLine {
  const bianZhi = bianGua.na[row.pos - 1]!
  return {
    row,
    state: row.moving ? whenMoving : whenStill,
    whenStill,
    whenMoving,
    bianZhi,
    bianLiuqin: bianGua.liuqin[row.pos - 1]!,
    bian: bianRelationOf(row.zhi, bianZhi, xunKong),
  }
}

type Sides = Pick<Judgement, 'support' | 'hindrance' | 'rival'>

function sidesByRelation(lines: JudgedLine[], yongLine: JudgedLine | null, roles: MatterRoles): Sides {
  const holding = (relations: readonly Liuqin[]) => relations.flatMap((relation) => lines.filter(({ row }) => row.liuqin === relation))
  return { support: holding(roles.喜), hindrance: holding(roles.忌).filter((line) => line !== yongLine), rival: [] }
}

function sidesByPhase(lines: JudgedLine[], yongLine: JudgedLine | null, yongElem: Phase): Sides {
  const others = lines.filter((line) => line !== yongLine)
  const doing = (relation: RelationWord) => others.filter(({ row }) => relationOf(BRANCH_ELEMENT[row.zhi], yongElem) === relation)
  return { support: doing('生'), hindrance: doing('克'), rival: doing('被克') }
}

// ---------- Questions to a judgement ----------

export const isMovingLine = ({ row }: JudgedLine): boolean => row.moving
export const hasDefects = (state: YaoState): boolean => state.defects.length > 0

/** Whether a line's help would arrive: unhurt, and not lost in what it changes into. */
export function isSound({ whenMoving, bian }: JudgedLine): boolean {
  return !hasDefects(whenMoving) && !bian.isVoid && !['化墓', '化绝', '化退神'].includes(bian.kind)
}

/** At least this strong, and unhurt. */
export const isStrong = (state: YaoState, score: number): boolean => state.score >= score && !hasDefects(state)

/** At most this strong, or hurt: nothing to fear from it. */
export const isSpent = (state: YaoState, score: number): boolean => state.score <= score || hasDefects(state)

/** Still and strong, and set moving in secret by the day's clash. */
export const isStirred = ({ whenStill }: JudgedLine): boolean => whenStill.items.some((item) => item.key === 'anDong')

/** The focus god stands on the very relation that harms the matter. */
export const isHindranceOnYong = ({ roles, yong }: Judgement): boolean => !!roles?.忌.includes(yong.liuqin)

/** Why a moving hindrance line can't do its harm. */
export function weaknessesOfHindrance({ whenMoving, bian }: JudgedLine): Said[] {
  const { score, defects } = whenMoving
  const weaknesses: [boolean, Said][] = [
    [score <= -2, '忌神休囚无气'],
    [defects.includes('旬空'), '临旬空'],
    [defects.includes('月破'), '临月破'],
    [defects.includes('入墓'), '入墓'],
    [bian.isVoid || bian.kind === '化退神' || bian.kind === '化绝', changeOf(bian)],
  ]
  return weaknesses.flatMap(([shows, weakness]) => (shows ? [weakness] : []))
}

/** Hindrance lines move, and none of them can harm. */
export function isHindrancePowerless({ hindrance }: Judgement): boolean {
  const moving = hindrance.filter(isMovingLine)
  return moving.length > 0 && moving.every((line) => weaknessesOfHindrance(line).length > 0)
}

/** The hindrance that a moving rival line feeds can't use the help. */
export const isHindranceIdle = ({ hindrance }: Judgement): boolean => hindrance.every(({ state }) => isSpent(state, -2))

/**
 * Support and hindrance move together: the hindrance may spend itself on the support ("good"), do both ("mixed"),
 * or find no sound support to spend itself on ("weak").
 */
export function greedOf({ roles, support, hindrance }: Judgement): 'good' | 'mixed' | 'weak' | null {
  if (roles || !support.some(isMovingLine) || !hindrance.some(isMovingLine)) return null
  if (!support.some(isSound)) return 'weak'
  return hindrance.some(({ whenMoving }) => isStrong(whenMoving, 1)) ? 'mixed' : 'good'
}
