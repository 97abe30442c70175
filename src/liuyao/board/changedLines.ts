import type { Gan, Zhi } from '@/calendar/ganzhi'
import type { Phase } from '@/hexagrams/baguaTable'
import type { Liuqin } from '@/matters/matterTable'
import { type BianRelation, bianRelationOf } from './changeRelation'
import type { LiuyaoPan } from './liuyaoEngine'
import { isYang, linesOfNum, palaceOfNum, zhuangGua } from './najia'
import { BRANCH_ELEMENT } from './najiaTable'

/** A line of the changed hexagram. Old boards can lack some of it. */
export interface ChangedLine {
  /** Reckoned against the main hexagram's palace. */
  liuqin?: Liuqin
  gan?: Gan
  zhi?: Zhi
  elem?: Phase
  yang: boolean
  /** World and response stand as in the changed hexagram's own palace. */
  isShi: boolean
  isYing: boolean
  /** What a moving line meets in it. */
  relation?: BianRelation
}

/** The changed hexagram beside the rows of the board, the top line first. */
export function changedLinesOf({ bianGua, rows, xunKong }: Pick<LiuyaoPan, 'bianGua' | 'rows' | 'xunKong'>): ChangedLine[] {
  const lines = palaceOfNum(bianGua.num) && linesOfNum(bianGua.num)
  const own = lines && zhuangGua(lines)
  return rows.map(({ pos, zhi: before, yang, moving }) => {
    const line = pos - 1
    const zhi = bianGua.na?.[line]
    return {
      liuqin: bianGua.liuqin?.[line],
      gan: own?.nagan[line],
      zhi,
      elem: zhi && BRANCH_ELEMENT[zhi],
      yang: lines ? isYang(lines[line]!) : yang !== moving,
      isShi: own?.shi === pos,
      isYing: own?.ying === pos,
      relation: moving && zhi ? bianRelationOf(before, zhi, xunKong) : undefined,
    }
  })
}
