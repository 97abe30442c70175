import type { Phase } from './phases'

/** The eight trigrams in the Earlier-Heaven order, which numbers them 1 to 8. */
export const TRIGRAM_NAMES = ['乾', '兑', '离', '震', '巽', '坎', '艮', '坤'] as const
export type TrigramName = (typeof TRIGRAM_NAMES)[number]

/** 1 is a yang line, 0 a yin line. */
export type Line = 0 | 1
type ThreeLines = readonly [Line, Line, Line]
/** Bottom line first. */
export type SixLines = readonly [Line, Line, Line, Line, Line, Line]

interface TrigramRecord {
  id: number
  name: TrigramName
  symbol: string
  wuxing: Phase
  nature: string
  attribute: string
}

export const BAGUA_DATA = {
  qian: { id: 1, name: '乾', symbol: '☰', wuxing: '金', nature: '天', attribute: '刚健' },
  dui: { id: 2, name: '兑', symbol: '☱', wuxing: '金', nature: '泽', attribute: '喜悦' },
  li: { id: 3, name: '离', symbol: '☲', wuxing: '火', nature: '火', attribute: '光明' },
  zhen: { id: 4, name: '震', symbol: '☳', wuxing: '木', nature: '雷', attribute: '奋动' },
  xun: { id: 5, name: '巽', symbol: '☴', wuxing: '木', nature: '风', attribute: '顺入' },
  kan: { id: 6, name: '坎', symbol: '☵', wuxing: '水', nature: '水', attribute: '险陷' },
  gen: { id: 7, name: '艮', symbol: '☶', wuxing: '土', nature: '山', attribute: '静止' },
  kun: { id: 8, name: '坤', symbol: '☷', wuxing: '土', nature: '地', attribute: '柔顺' },
} as const satisfies Record<string, TrigramRecord>

/** Lines of each trigram, bottom line first. */
export const BAGUA_YAO: Readonly<Record<TrigramName, ThreeLines>> = {
  乾: [1, 1, 1],
  兑: [1, 1, 0],
  离: [1, 0, 1],
  震: [1, 0, 0],
  巽: [0, 1, 1],
  坎: [0, 1, 0],
  艮: [0, 0, 1],
  坤: [0, 0, 0],
}

/** Half of a hexagram's code. Not a reading of the lines: 震 and 艮 differ. */
export const TRIGRAM_CODE: Readonly<Record<TrigramName, string>> = {
  乾: '111',
  兑: '110',
  离: '101',
  震: '001',
  巽: '011',
  坎: '010',
  艮: '100',
  坤: '000',
}

export function isTrigramName(value: unknown): value is TrigramName {
  return typeof value === 'string' && Object.hasOwn(BAGUA_YAO, value)
}

const BY_NAME = Object.fromEntries(Object.values(BAGUA_DATA).map((trigram) => [trigram.name, trigram])) as Record<TrigramName, TrigramRecord>

export function trigramByName(name: TrigramName): TrigramRecord {
  return BY_NAME[name]
}
