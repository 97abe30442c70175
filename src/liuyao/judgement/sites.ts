/*
 * Builds the phrases that say where something is, in two independent parts. `faultsOf` seeks the
 * lines of 官鬼 on a board about equipment, describes them as sites of the fault, and adds
 * paragraphs and notes on the related parts. `directionOf` describes the place of the focus god
 * for a lost thing. Both give keys and parameters, not finished sentences.
 */
import type { Zhi } from '@/calendar/ganzhi'
import { BRANCH_ELEMENT } from '@/hexagrams/phases'
import type { Liuqin } from '@/matters/matterTable'
import type { Half, LiuyaoPan } from '../board/liuyaoEngine'
import type { FuShen } from '../board/najia'
import { TRIGRAMS } from '../board/najiaTable'
import { type JudgedLine, type Judgement, isMovingLine, isSpent } from './judgement'
import { type Params, type Phrase, type Said, type Term, changeOf, holder, lineOf, marked } from './phrase'
import { ELEM_DIRECTION, TRIGRAM_DIRECTION, ZHI_DIRECTION } from './siteTable'

const isGhost = ({ row }: JudgedLine) => row.liuqin === '官鬼'
/**
 * The changed side of a line counts only while the line moves.
 */
const becomesGhost = (line: JudgedLine) => line.row.moving && line.bianLiuqin === '官鬼'
const halfOf = (pos: number): Half => (pos > 3 ? '外卦' : '内卦')
/**
 * Takes the trigram from the original hexagram, also for a changed or hidden branch, as these
 * share the position of the line.
 */
const trigramAt = ({ benGua }: LiuyaoPan, pos: number) => TRIGRAMS[pos > 3 ? benGua.upper : benGua.lower]!.name

// ---------- Equipment ----------

/** Where a machine fails, and how the parts around the fault are doing. */
export function faultsOf({ pan, lines }: Judgement): { places: Said[]; paragraphs: Phrase[] } {
  const ghosts = lines.filter(isGhost)
  // A 官鬼 line that changes into 官鬼 is already among `ghosts`; leaving it out here keeps it from
  // being listed twice. It gets a note of its own instead.
  const born = lines.filter((line) => becomesGhost(line) && !isGhost(line))
  // A hidden 官鬼 is looked for only when none is on the board and none arises by change.
  const hidden = ghosts.length || born.length ? undefined : pan.fuShen.find(({ liuqin }) => liuqin === '官鬼')
  // Without a hidden one, `hidden?.pos` is undefined and matches no line, so the assertion on
  // `hidden` below is not reached.
  const above = lines.filter(({ row }) => row.pos === hidden?.pos)
  // The branch that gives the element differs by source: the line's own, the one it changes into,
  // or the hidden one. Position and beast come from the visible line in all three.
  const sites = [
    ...ghosts.map((line) => faultSite(pan, line, line.row.zhi, '本卦')),
    ...born.map((line) => faultSite(pan, line, line.bianZhi, '变爻')),
    ...above.map((line) => faultSite(pan, line, hidden!.zhi, '伏神')),
  ]
  const related = lines.filter(({ row }) => RELATED.includes(row.liuqin))
  const notes = [...notesOnFaults(ghosts, sites.length, hidden), ...related.flatMap(notesOnPart), ...notesOnEquipment(lines), ...notesOnRepair(lines)]
  // `places` follows the same order as the sites at the head of `paragraphs`.
  return { places: [...ghosts, ...born, ...above].map(({ row }) => row.posName), paragraphs: [...sites, ...related.map(relatedPart), ...notes] }
}

const RELATED: readonly Liuqin[] = ['父母', '兄弟', '子孙']

function faultSite(pan: LiuyaoPan, { row: { pos, posName, beast } }: JudgedLine, zhi: Zhi, source: Term): Phrase {
  const elem = BRANCH_ELEMENT[zhi]
  const trigram = trigramAt(pan, pos)
  return {
    key: 'fault.site',
    params: {
      posName,
      source: [source, halfOf(pos)],
      elem,
      byElem: { key: `fault.elem.${elem}` },
      trigram,
      byTrigram: { key: `fault.trigram.${trigram}` },
      place: { key: `fault.place.${pos}` },
      beast,
      byBeast: { key: `fault.beast.${beast}` },
    },
  }
}

function relatedPart({ row, bian, bianLiuqin, bianZhi }: JudgedLine): Phrase {
  // A still line gets no marks, and `marked` then returns it bare.
  const change: Said[] = row.moving ? [{ key: 'fault.becomes', params: { line: holder({ liuqin: bianLiuqin, zhi: bianZhi }) } }, changeOf(bian)] : []
  const { liuqin, beast } = row
  return {
    key: 'fault.related',
    params: { line: marked(lineOf(row), change), part: { key: `fault.part.${liuqin}` }, beast, byBeast: { key: `fault.beast.${beast}` } },
  }
}

const note = (key: string, params?: Params): Phrase => ({ key: `fault.notes.${key}`, params })

function notesOnFaults(ghosts: JudgedLine[], n: number, hidden: FuShen | undefined): Phrase[] {
  return [
    ...ghosts.filter(becomesGhost).map(({ row: { posName } }) => note('ghostToGhost', { posName })),
    ...(hidden ? [note('absent', { posName: hidden.posName, fei: holder({ liuqin: hidden.feiLiuqin, zhi: hidden.feiZhi }) })] : []),
    ...(n > 1 ? [note('multiple', { n })] : []),
  ]
}

function notesOnPart(line: JudgedLine): Phrase[] {
  const { posName, liuqin, beast, moving } = line.row
  // 父母 lines fall through to the empty list; `notesOnEquipment` deals with them. A 兄弟 line can
  // earn both of its notes at once.
  if (liuqin === '子孙') return becomesGhost(line) ? [note('xiToGui', { posName })] : []
  if (liuqin !== '兄弟') return []
  return [
    ...(moving && line.bian.kind === '化退神' ? [note('brotherTui', { posName })] : []),
    ...(beast === '勾陈' ? [note('brotherGouChen', { posName })] : []),
  ]
}

const EQUIPMENT_DEFECTS = [
  { defect: '入墓', key: 'fuEntombed' },
  { defect: '月破', key: 'fuYuePo' },
  { defect: '旬空', key: 'fuKong' },
] as const

function notesOnEquipment(lines: JudgedLine[]): Phrase[] {
  const equipment = lines.filter(({ row }) => row.liuqin === '父母')
  if (!equipment.length) return [note('noFu')]
  return equipment.flatMap(({ row: { posName }, state }) => {
    // The order of the table decides, not that of the line's defects: a line both 月破 and 旬空 gets
    // `fuYuePo` alone.
    const found = EQUIPMENT_DEFECTS.find(({ defect }) => state.defects.includes(defect))
    return found ? [note(found.key, { posName })] : []
  })
}

function notesOnRepair(lines: JudgedLine[]): Phrase[] {
  const repair = lines.filter(({ row }) => row.liuqin === '子孙')
  if (repair.some(isMovingLine)) return [note('xiMoving')]
  // Also holds when the board has no 子孙 line, since `every` is true for an empty list.
  return repair.every(({ state }) => isSpent(state, -1)) ? [note('xiWeak')] : []
}

// ---------- Directions ----------

/** Where a lost thing is. */
export function directionOf({ pan, yong, yongElem: elem }: Pick<Judgement, 'pan' | 'yong' | 'yongElem'>): Params {
  const { pos, posName, zhi } = yong
  const trigram = trigramAt(pan, pos)
  const isHidden = yong.source === '伏神'
  // The three direction hints are looked up separately and may disagree. At position 2 with 乾
  // below, branch 寅 and element 木, the trigram says 西北, the branch 东北 and the element 东方.
  return {
    posName,
    place: [pos > 3 ? '上卦' : '下卦', ...(isHidden ? ['伏神' as const] : [])],
    trigram,
    byTrigram: { key: `direction.${TRIGRAM_DIRECTION[trigram]}` },
    byBranch: { key: `direction.${ZHI_DIRECTION[zhi]}` },
    elem,
    byElem: { key: `direction.${ELEM_DIRECTION[elem]}` },
    distance: { key: `distance.${pos}` },
    visibility: { key: `visibility.${isHidden ? 'hidden' : 'visible'}` },
  }
}
