import type { Gan, Zhi } from '@/calendar/ganzhi'
import { BRANCH_ELEMENT, type Phase } from '@/hexagrams/phases'
import type { Liuqin } from '@/matters/matterTable'
import { type BianRelation, bianRelationOf } from './changeRelation'
import type { LiuyaoPan } from './liuyaoEngine'
import { linesOfNum, zhuangGua } from './najia'

/** A line of the changed hexagram. */
export interface ChangedLine {
  /** Reckoned against the main hexagram's palace. */
  liuqin: Liuqin
  gan: Gan
  zhi: Zhi
  elem: Phase
  yang: boolean
  /** Self and other line stand as in the changed hexagram's own palace. */
  isShi: boolean
  isYing: boolean
  /** What a moving line meets in it. */
  relation?: BianRelation
}

/** The changed hexagram beside the rows of the board, the top line first. */
export function changedLinesOf({ bianGua, rows, xunKong }: Pick<LiuyaoPan, 'bianGua' | 'rows' | 'xunKong'>): ChangedLine[] {
  const { nagan, shi, ying } = zhuangGua(linesOfNum(bianGua.num))
  return rows.map((row) => {
    const line = row.pos - 1
    const zhi = bianGua.na[line]!
    return {
      liuqin: bianGua.liuqin[line]!,
      gan: nagan[line]!,
      zhi,
      elem: BRANCH_ELEMENT[zhi],
      yang: row.yang !== row.moving,
      isShi: shi === row.pos,
      isYing: ying === row.pos,
      relation: row.moving ? bianRelationOf(row.zhi, zhi, xunKong) : undefined,
    }
  })
}
