import { zhiAt, zhiChong, zhiHe } from '@/calendar/branches'
import { type Zhi, cycleIndex } from '@/calendar/ganzhi'
import { BEASTS, BEAST_START_BY_DAY_GAN, type Beast } from './najiaTable'

/** Place in the cycle of sixty, 0 for 甲子; null when stem and branch never meet. */
export function sexagenaryIndex(gan: number, zhi: number): number | null {
  const inTables = Number.isInteger(gan) && Number.isInteger(zhi) && gan >= 0 && gan < 10 && zhi >= 0 && zhi < 12
  if (!inTables || (gan - zhi) % 2 !== 0) return null
  return cycleIndex(6 * gan - 5 * zhi, 60)
}

export function dayGzIndex(gan: number, zhi: number): number {
  const index = sexagenaryIndex(gan, zhi)
  if (index === null) throw new Error(`dayGzIndex: 非法干支组合 gan=${gan} zhi=${zhi}`)
  return index
}

/** The two branches that a day's week of ten leaves over. */
export function xunKong(gan: number, zhi: number): Zhi[] {
  const index = dayGzIndex(gan, zhi)
  const first = index - (index % 10)
  return [zhiAt(first + 10), zhiAt(first + 11)]
}

/** The spirit of each line, by line index from 0. */
export function beastsByDayGan(gan: number): (line: number) => Beast {
  const start = BEAST_START_BY_DAY_GAN[gan]
  if (start === undefined) throw new Error(`beastsByDayGan: 日干序必须是 0-9，收到 ${gan}`)
  return (line) => BEASTS[(start + line) % 6]!
}

/** The branches of the month and the day, by which all others are measured. */
export interface RulingBranches {
  monthZhi?: Zhi | null
  dayZhi?: Zhi | null
}

/** How a branch stands to the month, the day and the void pair. */
export interface PillarMarks {
  linYue: boolean
  yuePo: boolean
  yueHe: boolean
  linRi: boolean
  riChong: boolean
  riHe: boolean
  xunKong: boolean
}

export function yaoPillarMarks(zhi: Zhi, { monthZhi, dayZhi }: RulingBranches, kong: readonly Zhi[]): PillarMarks {
  return {
    linYue: !!monthZhi && zhi === monthZhi,
    yuePo: !!monthZhi && zhiChong(monthZhi, zhi),
    yueHe: !!monthZhi && zhiHe(monthZhi, zhi),
    linRi: !!dayZhi && zhi === dayZhi,
    riChong: !!dayZhi && zhiChong(dayZhi, zhi),
    riHe: !!dayZhi && zhiHe(dayZhi, zhi),
    xunKong: kong.includes(zhi),
  }
}

/** The marks that a board stores with a line. */
export type StoredMarks = Omit<PillarMarks, 'yueHe'>

/** The marks in the order in which boards store them. */
export function storedMarks({ xunKong, yuePo, linRi, linYue, riChong, riHe }: PillarMarks): StoredMarks {
  return { xunKong, yuePo, linRi, linYue, riChong, riHe }
}
