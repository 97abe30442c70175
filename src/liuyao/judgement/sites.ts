import type { Zhi } from '@/calendar/ganzhi'
import type { TextParams } from '@/core/i18n'
import type { TrigramName } from '@/hexagrams/baguaTable'
import type { LineName } from '@/hexagrams/hexagramTable'
import { BRANCH_ELEMENT, type Phase } from '@/hexagrams/phases'
import type { Liuqin } from '@/matters/matterTable'
import type { Half, LiuyaoPan } from '../board/liuyaoEngine'
import type { FuShen } from '../board/najia'
import { type Beast, TRIGRAMS } from '../board/najiaTable'
import { type JudgedLine, type Judgement, isMovingLine, isSpent } from './judgement'
import {
  BEAST_FAULT,
  ELEM_DIRECTION,
  ELEM_FAULT,
  GUA_FAULT,
  LIUQIN_PART,
  TRIGRAM_DIRECTION,
  YAO_DISTANCE,
  YAO_FAULT,
  ZHI_DIRECTION,
} from './siteTable'

export interface SiteNote {
  key: string
  params: TextParams
  text: string
}

const isGhost = ({ row }: JudgedLine) => row.liuqin === '官鬼'
const becomesGhost = (line: JudgedLine) => line.row.moving && line.bianLiuqin === '官鬼'
const hiddenGhost = ({ fuShen }: LiuyaoPan) => fuShen.find((spirit) => spirit.liuqin === '官鬼')
const isOuter = (pos: number) => pos > 3
const halfOf = (pos: number): Half => (isOuter(pos) ? '外卦' : '内卦')
const trigramAt = ({ benGua }: LiuyaoPan, pos: number) => TRIGRAMS[isOuter(pos) ? benGua.upper : benGua.lower]!.name
const note = (key: string, params: SiteNote['params'], text: string): SiteNote => ({ key, params, text })

// ---------- Equipment ----------

export interface FaultSite {
  pos: number
  posName: LineName
  source: '本卦' | '变爻（动而化出）' | '伏神（飞神部位）'
  half: Half
  gua: TrigramName
  elem: Phase
  elemFault: string
  guaFault: string
  beast: Beast
  beastFault: string
  posFault: string
}

export interface FaultPart {
  liuqin: Liuqin
  posName: LineName
  zhi: Zhi
  part: string
  beast: Beast
  beastFault: string
  moving: boolean
  bianTo: string
  bianRelation: string
}

interface FaultReport {
  faults: FaultSite[]
  parts: FaultPart[]
  notes: SiteNote[]
  faultText: string
  partText: string
}

/** Where a machine fails, and how the parts around the fault are doing. */
export function faultSiteOf({ pan, lines }: Judgement): FaultReport {
  const ghosts = lines.filter(isGhost)
  const born = lines.filter((line) => becomesGhost(line) && !isGhost(line))
  const seen = [
    ...ghosts.map((line) => faultSite(pan, line, line.row.zhi, '本卦')),
    ...born.map((line) => faultSite(pan, line, line.bianZhi, '变爻（动而化出）')),
  ]
  const hidden = seen.length ? undefined : hiddenGhost(pan)
  const faults = hidden
    ? lines.filter(({ row }) => row.pos === hidden.pos).map((line) => faultSite(pan, line, hidden.zhi, '伏神（飞神部位）'))
    : seen
  const related = lines.filter(({ row }) => RELATED.includes(row.liuqin))
  const parts = related.map(faultPart)
  return {
    faults,
    parts,
    notes: [...notesOnFaults(ghosts, faults, hidden), ...related.flatMap(notesOnPart), ...notesOnEquipment(lines), ...notesOnRepair(lines)],
    faultText: faults.map(describeFault).join('；'),
    partText: parts.map(describePart).join('；'),
  }
}

const RELATED: readonly Liuqin[] = ['父母', '兄弟', '子孙']

function faultSite(pan: LiuyaoPan, { row }: JudgedLine, zhi: Zhi, source: FaultSite['source']): FaultSite {
  const elem = BRANCH_ELEMENT[zhi]
  const gua = trigramAt(pan, row.pos)
  return {
    pos: row.pos,
    posName: row.posName,
    source,
    half: halfOf(row.pos),
    gua,
    elem,
    elemFault: ELEM_FAULT[elem],
    guaFault: GUA_FAULT[gua],
    beast: row.beast,
    beastFault: BEAST_FAULT[row.beast],
    posFault: YAO_FAULT[row.pos]!,
  }
}

function faultPart({ row, bian, bianLiuqin, bianZhi }: JudgedLine): FaultPart {
  return {
    liuqin: row.liuqin,
    posName: row.posName,
    zhi: row.zhi,
    part: LIUQIN_PART[row.liuqin],
    beast: row.beast,
    beastFault: BEAST_FAULT[row.beast],
    moving: row.moving,
    bianTo: row.moving ? bianLiuqin + bianZhi : '',
    bianRelation: row.moving ? bian.type : '',
  }
}

const describeFault = (fault: FaultSite) =>
  `${fault.posName}（${fault.source}）·${fault.half}·${fault.gua}·${fault.beast}：故障类型 ${fault.elem}——${fault.elemFault}；` +
  `系统部位 ${fault.gua}——${fault.guaFault}；设备位置 ${fault.posFault}；六神属性 ${fault.beast}——${fault.beastFault}`

function describePart({ posName, liuqin, zhi, moving, bianTo, bianRelation, part, beast, beastFault }: FaultPart): string {
  const change = moving ? `（动${bianTo && `→${bianTo}`}${bianRelation && `·${bianRelation}`}）` : ''
  return `${posName} ${liuqin}${zhi}${change}：${part}；临${beast}——${beastFault}`
}

function notesOnFaults(ghosts: JudgedLine[], faults: FaultSite[], hidden: FuShen | undefined): SiteNote[] {
  const again = ghosts.filter(becomesGhost).map(({ row: { posName } }) =>
    note('ghostToGhost', { posName }, `${posName}官鬼动而化出官鬼（鬼化鬼）：故障点不止一处，或旧患未除又添新患。`),
  )
  const n = new Set(faults.map((fault) => fault.pos)).size
  return [
    ...again,
    ...(hidden ? [noteOnHiddenFault(hidden)] : []),
    ...(n > 1 ? [note('multiple', { n }, `故障点两见以上（含变出，共 ${n} 处）：主故障非一因，宜分段排查、勿只换一件。`)] : []),
  ]
}

function noteOnHiddenFault({ posName, feiLiuqin, feiZhi }: FuShen): SiteNote {
  const fei = feiLiuqin + feiZhi
  const text = `官鬼不上卦，伏于${posName}（飞神${fei}）之下：故障隐伏未显，多主间歇性发作、时好时坏，须待引动之期才暴露。`
  return note('absent', { posName, fei }, text)
}

function notesOnPart(line: JudgedLine): SiteNote[] {
  const { posName, liuqin, zhi, beast, moving } = line.row
  if (liuqin === '子孙') {
    return becomesGhost(line)
      ? [note('xiToGui', { posName }, `${posName}子孙化官鬼：检修或换件之后仍有反复，可能修好一处又暴露一处。`)]
      : []
  }
  if (liuqin !== '兄弟') return []
  const retreat =
    `${posName}兄弟${zhi}化退（→${line.bianZhi}）：动力/压力/传动衰减不稳，多主压力下降、供力不足` +
    '（断流水线故障即以「兄化退」断供胶压力下降）。'
  const stuck = `${posName}兄弟临勾陈：动力/压力/传动环节有卡滞、迟滞或牵连部件（非单一零件损坏）。`
  return [
    ...(moving && line.bian.kind === '化退神' ? [note('brotherTui', { posName }, retreat)] : []),
    ...(beast === '勾陈' ? [note('brotherGouChen', { posName }, stuck)] : []),
  ]
}

const EQUIPMENT_DEFECTS = [
  { defect: '入墓', key: 'fuEntombed', text: '父母入墓：设备停用、久置或封存，故障多与长期未运转有关。' },
  { defect: '月破', key: 'fuYuePo', text: '父母月破：设备损伤较重或带病运行，宜停机检查。' },
  { defect: '旬空', key: 'fuKong', text: '父母旬空：设备有缺损、备用件未到或设备未完全到位（断流水线故障即以「丑空」指胶源/压力源部分）。' },
] as const

function notesOnEquipment(lines: JudgedLine[]): SiteNote[] {
  const equipment = lines.filter(({ row }) => row.liuqin === '父母')
  if (!equipment.length) return [note('noFu', {}, '父母不上卦：设备本体不显，或所测设备非自有/在外协单位，宜先确认对象。')]
  return equipment.flatMap(({ row: { posName }, state }) => {
    const found = EQUIPMENT_DEFECTS.find(({ defect }) => state.defects.includes(defect))
    return found ? [note(found.key, { posName }, posName + found.text)] : []
  })
}

function notesOnRepair(lines: JudgedLine[]): SiteNote[] {
  const repair = lines.filter(({ row }) => row.liuqin === '子孙')
  if (repair.some(isMovingLine)) return [note('xiMoving', {}, '子孙发动：修复之力已动，及时检修可望见效。')]
  if (!repair.every(({ state }) => isSpent(state, -1))) return []
  return [note('xiWeak', {}, '子孙空破或休囚：修复之力不足，技术、备件或工时欠缺，宜先备件再检修。')]
}

// ---------- Directions ----------

export interface FangWei {
  pos: number
  posName: LineName
  half: '上卦' | '下卦'
  trigram: TrigramName
  guaDirection: string
  branchDirection: string
  elem: Phase
  elemDirection: string
  distance: string
  hidden: boolean
  fei: { liuqin: Liuqin; zhi: Zhi } | null
}

/** Where a lost thing is. */
export function fangWeiOf({ pan, yong, yongElem }: Pick<Judgement, 'pan' | 'yong' | 'yongElem'>): FangWei {
  const { pos, posName, zhi } = yong
  const trigram = trigramAt(pan, pos)
  const hidden = yong.source === '伏神'
  return {
    pos,
    posName,
    half: isOuter(pos) ? '上卦' : '下卦',
    trigram,
    guaDirection: TRIGRAM_DIRECTION[trigram],
    branchDirection: ZHI_DIRECTION[zhi],
    elem: yongElem,
    elemDirection: ELEM_DIRECTION[yongElem],
    distance: YAO_DISTANCE[pos]!,
    hidden,
    fei: yong.source === '伏神' ? { liuqin: yong.feiLiuqin, zhi: yong.feiZhi } : null,
  }
}
