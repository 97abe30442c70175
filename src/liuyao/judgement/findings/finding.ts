import type { TextParams } from '@/core/i18n'
import type { Tendency } from '../../board/changeRelation'
import type { Beast } from '../../board/najiaTable'
import type { JudgedLine } from '../judgement'
import type { RelationKey } from '../lineStrength'
import type { FangWei, FaultPart, FaultSite, SiteNote } from '../sites'

export type YongShiKey = RelationKey | 'keCai' | 'keGui' | 'keXiong' | 'keFu' | 'keZi'

export type FindingKey =
  | 'liangXian'
  | 'altYongShen'
  | 'fuShen'
  | 'yongHoldsGui'
  | 'yuanShenMoving'
  | 'xiShenMoving'
  | 'yuanShenMovingWeak'
  | 'xiShenMovingWeak'
  | 'yuanShenStrongStatic'
  | 'yuanShenWeak'
  | 'jiShenMoving'
  | 'jiShenWeak'
  | 'jiShenAnDong'
  | 'jiShenStrongStatic'
  | 'jiShenWeakStatic'
  | 'chouShenMoving'
  | 'chouShenMovingWeak'
  | 'tanShengMixed'
  | 'tanShengWangKe'
  | 'tanShengWeak'
  | 'diseaseSite'
  | 'faultSite'
  | 'yongSelfBian'
  | 'yaoBian'
  | 'shiYaoState'
  | `shiYing.${RelationKey}`
  | `yongShiRelation.${YongShiKey}`
  | 'sanHe'
  | 'sanHeVoid'
  | 'chongToHe'
  | 'heToChong'
  | 'fanYin'
  | 'fuYin'
  | 'manyMoving'
  | 'bianChong'
  | 'bianHe'
  | 'guaBianKe'
  | 'duFa'
  | 'duJing'
  | 'liuChong'
  | 'liuHe'
  | 'guaXiang'
  | 'liuShen'
  | 'fangWei'
  | 'yongOffSeason'

export interface BeastPoint {
  what: '用神' | '世爻'
  beast: Beast
  xiang: string
}

interface Told<Key extends FindingKey> {
  tendency: Tendency
  key: Key
  /** Missing for liuChong and liuHe. */
  params?: TextParams
  title: string
  body: string
}

/** What some findings tell beside their sentence. */
interface Details {
  liuShen: { beastList: BeastPoint[] }
  faultSite: { faultSites: FaultSite[]; faultParts: FaultPart[]; faultNotes: SiteNote[] }
  fangWei: { fangWei: FangWei }
  /** Names of the main and the changed hexagram; the second is empty when nothing moves. */
  guaXiang: { guaXiang: { ben: string; bian: string } }
}

export type DetailedFinding<Key extends keyof Details> = Told<Key> & Details[Key]
export type LiuyaoFinding = Told<Exclude<FindingKey, keyof Details>> | { [Key in keyof Details]: DetailedFinding<Key> }[keyof Details]

/** One step of the analysis: what it sees, in the order in which it is told. */
export type Findings = (LiuyaoFinding | false | null | undefined)[]

export const lineName = ({ row }: JudgedLine): string => row.posName + row.liuqin + row.zhi
export const holderName = ({ row }: JudgedLine): string => row.liuqin + row.zhi

/** As "旬空、入墓". */
export const eachOnce = (terms: readonly string[]): string => [...new Set(terms)].join('、')

/** As "初爻妻财子（发动）、四爻妻财午（空亡）". */
export function lineList(lines: readonly JudgedLine[]): string {
  return lines
    .map((line) => lineName(line) + (line.row.moving ? '（发动）' : '') + (line.state.marks.xunKong ? '（空亡）' : ''))
    .join('、')
}
