import { BAGUA_DATA, BAGUA_YAO, type Line, type SixLines, type TrigramName } from '@/hexagrams/baguaTable'
import { hexagramOf } from '@/hexagrams/hexagramTable'
import { type Phase, type RelationWord, relationOf } from '@/hexagrams/phases'

/** A trigram as every cast carries it. Shared by all casts, so nobody changes one. */
export interface MeihuaTrigram {
  readonly name: TrigramName
  readonly symbol: string
  readonly wuxing: Phase
  readonly nature: string
  /** Place in the Earlier-Heaven order, 1 to 8. */
  readonly number: number
  /** Style class of the phase. */
  readonly wuxingColor: string
}

export interface MeihuaHexagram {
  /** 8 × (lower − 1) + upper, from 1 to 64. Not the King Wen number. */
  index: number
  name: string
  shangGua: MeihuaTrigram
  xiaGua: MeihuaTrigram
  yaoArray: SixLines
}

/** The main hexagram also tells which lines move: positions 1 to 6 from the bottom. */
export interface MainHexagram extends MeihuaHexagram {
  dongYao: number[]
}

export interface MutualHexagram extends MeihuaHexagram {
  shangHuGua: MeihuaTrigram
  xiaHuGua: MeihuaTrigram
}

export type TiYongRelation = '用生体' | '体克用' | '体生用' | '用克体' | '体用比和'

/** Body and function, and how the function treats the body. */
export interface TiYong {
  tiGua: MeihuaTrigram
  yongGua: MeihuaTrigram
  relationType: TiYongRelation
}

type FigurePart = Pick<MeihuaHexagram, 'shangGua' | 'xiaGua' | 'yaoArray'>

const WUXING_COLOR: Readonly<Record<Phase, string>> = {
  金: 'color-jin',
  木: 'color-mu',
  水: 'color-shui',
  火: 'color-huo',
  土: 'color-tu',
}

/** The trigrams under their numbers, 1 to 8. */
export const BAGUA: Readonly<Record<number, MeihuaTrigram>> = Object.fromEntries(
  Object.values(BAGUA_DATA).map(({ id, name, symbol, wuxing, nature }) => [
    id,
    Object.freeze({ name, symbol, wuxing, nature, number: id, wuxingColor: WUXING_COLOR[wuxing] }),
  ]),
)

/** Trigram numbers by their lines, read as bits with the bottom line first. */
const NUMBER_BY_BITS = Object.values(BAGUA).reduce<number[]>((numbers, { name, number }) => {
  numbers[bitsOf(...BAGUA_YAO[name])] = number
  return numbers
}, [])

function bitsOf(bottom: Line, middle: Line, top: Line) {
  return bottom | (middle << 1) | (top << 2)
}

function trigramOfLines(bottom: Line, middle: Line, top: Line): MeihuaTrigram {
  return BAGUA[NUMBER_BY_BITS[bitsOf(bottom, middle, top)]!]!
}

export function get64Gua(upper: number, lower: number) {
  const shangGua = BAGUA[upper]!
  const xiaGua = BAGUA[lower]!
  return { index: 8 * (lower - 1) + upper, name: hexagramOf(xiaGua.name, shangGua.name).name, shangGua, xiaGua }
}

/** The six lines of a hexagram, bottom line first. */
export function generateYaoArray(upper: number, lower: number): SixLines {
  return [...BAGUA_YAO[BAGUA[lower]!.name], ...BAGUA_YAO[BAGUA[upper]!.name]]
}

/** The mutual hexagram: lines 2 to 4 below, lines 3 to 5 above. */
export function generateHuGua([, second, third, fourth, fifth]: SixLines): FigurePart {
  return {
    shangGua: trigramOfLines(third, fourth, fifth),
    xiaGua: trigramOfLines(second, third, fourth),
    yaoArray: [second, third, fourth, third, fourth, fifth],
  }
}

/** The hexagram after its moving lines have turned. A line named twice turns twice. */
export function generateBianGua(lines: SixLines, moving: unknown): FigurePart {
  const turned = [...lines] as [Line, Line, Line, Line, Line, Line]
  for (const position of movingLines(moving)) {
    if (position >= 1 && position <= 6) turned[position - 1] = turned[position - 1] ? 0 : 1
  }
  const [first, second, third, fourth, fifth, sixth] = turned
  return { shangGua: trigramOfLines(fourth, fifth, sixth), xiaGua: trigramOfLines(first, second, third), yaoArray: turned }
}

function movingLines(moving: unknown): number[] {
  return Array.isArray(moving) ? moving : [1]
}

/** By what the phase of the function does to that of the body. */
const TI_YONG: Readonly<Record<RelationWord, TiYongRelation>> = { 生: '用生体', 克: '用克体', 被生: '体生用', 被克: '体克用', 比和: '体用比和' }

/** A body and a function, with what the one means for the other. */
export function relateTiYong(tiGua: MeihuaTrigram, yongGua: MeihuaTrigram): TiYong {
  return { tiGua, yongGua, relationType: TI_YONG[relationOf(yongGua.wuxing, tiGua.wuxing)] }
}

/** The trigram that moves is the function. When both move, or none, the lower one is the body. */
export function judgeTiYong(upper: MeihuaTrigram, lower: MeihuaTrigram, moving: unknown): TiYong {
  const lines = movingLines(moving)
  const onlyLowerMoves = lines.some((line) => line <= 3) && !lines.some((line) => line >= 4)
  return onlyLowerMoves ? relateTiYong(upper, lower) : relateTiYong(lower, upper)
}
