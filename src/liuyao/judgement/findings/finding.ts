import type { FuShen, LiuyaoFinding } from '../../types'
import type { JudgedLine } from '../judgement'

/** One step of the analysis: what it sees, in the order in which it is told. */
export type Findings = (LiuyaoFinding | false | null | undefined)[]

export const lineName = ({ row }: JudgedLine): string => row.posName + row.liuqin + row.zhi
export const holderName = ({ row }: JudgedLine): string => row.liuqin + row.zhi

/** The line of the board under which a hidden spirit lies. */
export const flyingName = ({ feiLiuqin, feiZhi }: Partial<FuShen>): string => (feiLiuqin ?? '') + (feiZhi ?? '')

/** As "初爻妻财子（发动）、四爻妻财午（空亡）". */
export function lineList(lines: readonly JudgedLine[]): string {
  return lines
    .map((line) => lineName(line) + (line.row.moving ? '（发动）' : '') + (line.state.marks.xunKong ? '（空亡）' : ''))
    .join('、')
}
