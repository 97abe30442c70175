import type { Tendency } from '../../board/changeRelation'
import type { JudgedLine } from '../judgement'
import type { RelationKey } from '../lineStrength'
import { type Params, type Phrase, type Said, lineOf, marked } from '../phrase'

export type YongShiKey = RelationKey | 'keCai' | 'keGui' | 'keXiong' | 'keFu' | 'keZi'

export type FindingKey =
  | ('liangXian' | 'altYongShen' | 'fuShen' | 'yongHoldsGui')
  | ('yuanShenMoving' | 'xiShenMoving' | 'yuanShenMovingWeak' | 'xiShenMovingWeak' | 'yuanShenStrongStatic' | 'yuanShenWeak')
  | ('jiShenMoving' | 'jiShenWeak' | 'jiShenAnDong' | 'jiShenStrongStatic' | 'jiShenWeakStatic')
  | ('chouShenMoving' | 'chouShenMovingWeak' | 'tanShengMixed' | 'tanShengWangKe' | 'tanShengWeak')
  | ('diseaseSite' | 'faultSite' | 'fangWei')
  | ('yongSelfBian' | 'yaoBian' | 'shiYaoState' | `shiYing.${RelationKey}` | `yongShiRelation.${YongShiKey}`)
  | ('sanHe' | 'sanHeVoid' | 'chongToHe' | 'heToChong' | 'fanYin' | 'fuYin' | 'manyMoving' | 'bianChong' | 'bianHe' | 'guaBianKe')
  | ('duFa' | 'duJing' | 'liuChong' | 'liuHe' | 'guaXiang' | 'liuShen' | 'yongOffSeason')

/** One thing that the analysis has seen. */
export interface LiuyaoFinding {
  tendency: Tendency
  /** Its texts stand under this key, a title and a body. */
  key: FindingKey
  /** Some are told in one of several ways, each with texts of its own. */
  way?: string
  params: Params
  /** What is told in place of a body where it takes more than one paragraph. */
  paragraphs?: Phrase[]
}

/** One step of the analysis: what it sees, in the order in which it is told. */
export type Findings = (LiuyaoFinding | false | null | undefined)[]

/** As 初爻妻财子（发动）、四爻妻财午（空亡）. */
export function lineList(lines: readonly JudgedLine[]): Said[] {
  return lines.map(({ row, state }) => marked(lineOf(row), [...(row.moving ? ['发动' as const] : []), ...(state.marks.xunKong ? ['空亡' as const] : [])]))
}
