import { zhiChong, zhiHe } from '@/calendar/branches'
import type { Gan, Zhi } from '@/calendar/ganzhi'
import { type TrigramName, trigramByName } from '@/hexagrams/baguaTable'
import { HEXAGRAMS, type HexagramFigure, LINE_NAMES, type LineName, PALACE_KINDS, SHI_LINES, generationOf, hexagramLines } from '@/hexagrams/hexagramTable'
import { BRANCH_ELEMENT, type Phase, type RelationWord, relationOf } from '@/hexagrams/phases'
import type { Liuqin } from '@/matters/matterTable'
import { TRIGRAMS, codeOfTrigram, trigramCode } from './najiaTable'

// ---------- Lines ----------

/** 6 old yin, 7 young yang, 8 young yin, 9 old yang; 6 and 9 move. Six of them, bottom line first, are a cast. */
export type LineValue = 6 | 7 | 8 | 9

/** Three coins, counted by the backs that show. */
export function coinToYao(backs: number): LineValue {
  if (!Number.isInteger(backs) || backs < 0 || backs > 3) throw new Error(`coinToYao: 背数必须是 0-3 的整数，收到 ${backs}`)
  return (backs + 6) as LineValue
}

export const lineValueOf = (yang: boolean, moving: boolean): LineValue => (yang ? (moving ? 9 : 7) : moving ? 6 : 8)
export const isYang = (line: number): boolean => line === 7 || line === 9
export const isMoving = (line: number): boolean => line === 6 || line === 9
export type MoveMark = '' | '○' | '×'
export const moveMark = (line: number): MoveMark => (line === 9 ? '○' : line === 6 ? '×' : '')

// ---------- Hexagrams ----------

export interface BenGua {
  /** King Wen number, 1 to 64. */
  num: number
  name: string
  /** Trigrams as bits: bottom line 1, middle line 2, top line 4. */
  lower: number
  upper: number
  palace: TrigramName
  elem: Phase
  /** Place in the palace, 0 to 7. */
  pos: number
  palaceLabel: string
  shi: number
  ying: number
  na: Zhi[]
  nagan: Gan[]
  liuqin: Liuqin[]
}

export interface BianGua {
  num: number
  name: string
  lower: number
  upper: number
  na: Zhi[]
  /** Reckoned against the main hexagram's palace. */
  liuqin: Liuqin[]
  palace: TrigramName
  palaceElem: Phase
  palaceLabel: string
}

/** What a branch is to a palace, by what its phase does to the palace's. */
const LIUQIN: Readonly<Record<RelationWord, Liuqin>> = { 比和: '兄弟', 生: '父母', 被生: '子孙', 克: '官鬼', 被克: '妻财' }
const liuqinOf = (zhi: Zhi, palace: Phase) => LIUQIN[relationOf(BRANCH_ELEMENT[zhi], palace)]

function assemble({ id, name, lower, upper, palace, palaceKind }: HexagramFigure): BenGua {
  const [below, above] = [codeOfTrigram(lower), codeOfTrigram(upper)]
  const [ganBelow, ganAbove] = [TRIGRAMS[below]!.gan[0], TRIGRAMS[above]!.gan[1]]
  const na = [...TRIGRAMS[below]!.na.slice(0, 3), ...TRIGRAMS[above]!.na.slice(3)]
  const elem = trigramByName(palace).wuxing
  const shi = SHI_LINES[palaceKind]
  return {
    num: id,
    name,
    lower: below,
    upper: above,
    palace,
    elem,
    pos: PALACE_KINDS.indexOf(palaceKind),
    palaceLabel: `${palace}宫${generationOf(palaceKind)}卦`,
    shi,
    ying: shi > 3 ? shi - 3 : shi + 3,
    na,
    nagan: [ganBelow, ganBelow, ganBelow, ganAbove, ganAbove, ganAbove],
    liuqin: na.map((zhi) => liuqinOf(zhi, elem)),
  }
}

/** The 64 hexagrams with branches, stems and relations, by the codes of their trigrams. */
const ASSEMBLED = new Map(HEXAGRAMS.map(assemble).map((hexagram) => [8 * hexagram.upper + hexagram.lower, hexagram]))
const assembledOf = (lower: number, upper: number) => ASSEMBLED.get(8 * upper + lower)!
const hexagramOfLines = (yang: readonly boolean[]) => assembledOf(trigramCode(yang.slice(0, 3)), trigramCode(yang.slice(3)))

/** The main hexagram of six line values. */
export function zhuangGua(lines: readonly number[]): BenGua {
  if (!Array.isArray(lines) || lines.length !== 6) throw new Error('zhuangGua: lines 必须是长度 6 的爻值数组（自下而上）')
  const hexagram = hexagramOfLines(lines.map(isYang))
  return { ...hexagram, na: [...hexagram.na], nagan: [...hexagram.nagan], liuqin: [...hexagram.liuqin] }
}

/** The changed hexagram, its relations reckoned against the phase of the main hexagram's palace. */
export function bianGuaOf(lines: readonly number[], mainElem: Phase): BianGua {
  const { num, name, lower, upper, na, palace, elem, palaceLabel } = hexagramOfLines(lines.map((line) => isYang(line) !== isMoving(line)))
  return { num, name, lower, upper, na: [...na], liuqin: na.map((zhi) => liuqinOf(zhi, mainElem)), palace, palaceElem: elem, palaceLabel }
}

/** A hexagram's lines at rest. */
export function linesOfNum(num: number): LineValue[] {
  const hexagram = HEXAGRAMS[num - 1]
  if (!hexagram) throw new Error(`linesOfNum: 非法卦序 ${num}`)
  return hexagramLines(hexagram).map((line) => lineValueOf(line === 1, false))
}

/** Whether lines 1 and 4, 2 and 5, 3 and 6 all clash, or all combine. */
export function checkChongHe(na: readonly Zhi[]): { liuChong: boolean; liuHe: boolean } {
  const allPairs = (test: (a: Zhi, b: Zhi) => boolean) => [0, 1, 2].every((line) => test(na[line]!, na[line + 3]!))
  return { liuChong: allPairs(zhiChong), liuHe: allPairs(zhiHe) }
}

// ---------- Hidden spirits ----------

export interface FuFei {
  rel: '比和' | '飞生伏' | '伏克飞' | '飞克伏' | '伏生飞'
  /** The hidden spirit can come out. */
  usable: boolean
}

export interface FuShen {
  pos: number
  posName: LineName
  liuqin: Liuqin
  zhi: Zhi
  feiZhi: Zhi
  feiLiuqin: Liuqin
  fuFei: FuFei
}

/** By what the flying spirit's phase does to the hidden one's. */
const FU_FEI: Readonly<Record<RelationWord, FuFei>> = {
  比和: { rel: '比和', usable: true },
  生: { rel: '飞生伏', usable: true },
  被克: { rel: '伏克飞', usable: true },
  克: { rel: '飞克伏', usable: false },
  被生: { rel: '伏生飞', usable: false },
}

/** Relations that the hexagram lacks, lent by the pure hexagram of its palace. */
export function findFuShen({ palace, na, liuqin }: Pick<BenGua, 'palace' | 'na' | 'liuqin'>): FuShen[] {
  const pure = assembledOf(codeOfTrigram(palace), codeOfTrigram(palace))
  return pure.liuqin.flatMap((relation, line) => {
    if (liuqin.includes(relation)) return []
    const zhi = pure.na[line]!
    const feiZhi = na[line]!
    const fuFei = { ...FU_FEI[relationOf(BRANCH_ELEMENT[feiZhi], BRANCH_ELEMENT[zhi])] }
    return [{ pos: line + 1, posName: LINE_NAMES[line]!, liuqin: relation, zhi, feiZhi, feiLiuqin: liuqin[line]!, fuFei }]
  })
}
