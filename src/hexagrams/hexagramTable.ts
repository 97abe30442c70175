import { BAGUA_YAO, type SixLines, TRIGRAM_CODE, type TrigramName, trigramByName } from './baguaTable'
import type { Phase } from './phases'

/** The places in a palace, from the double of its trigram to the hexagram that returns to it. */
export const PALACE_KINDS = ['本宫纯卦', '一世卦', '二世卦', '三世卦', '四世卦', '五世卦', '游魂卦', '归魂卦'] as const
export type PalaceKind = (typeof PALACE_KINDS)[number]

/** The self line of each place in a palace, 1 to 6 from the bottom. The other line is three away. */
export const SHI_LINES: Readonly<Record<PalaceKind, number>> = {
  本宫纯卦: 6,
  一世卦: 1,
  二世卦: 2,
  三世卦: 3,
  四世卦: 4,
  五世卦: 5,
  游魂卦: 4,
  归魂卦: 3,
}

/** The place without "卦": 本宫, 三世, 游魂. */
export const generationOf = (kind: PalaceKind) => kind.slice(0, 2)

/** The lines by their places, the bottom one first. */
export const LINE_NAMES = ['初爻', '二爻', '三爻', '四爻', '五爻', '上爻'] as const
export type LineName = (typeof LINE_NAMES)[number]

/** Name, lower trigram, upper trigram, palace, place in the palace, English title; in King Wen order. */
const ROWS: readonly (readonly [string, TrigramName, TrigramName, TrigramName, PalaceKind, string])[] = [
  ['乾为天', '乾', '乾', '乾', '本宫纯卦', 'The Creative'],
  ['坤为地', '坤', '坤', '坤', '本宫纯卦', 'The Receptive'],
  ['水雷屯', '震', '坎', '坎', '二世卦', 'Difficulty at the Beginning'],
  ['山水蒙', '坎', '艮', '离', '四世卦', 'Youthful Folly'],
  ['水天需', '乾', '坎', '坤', '游魂卦', 'Waiting'],
  ['天水讼', '坎', '乾', '离', '游魂卦', 'Conflict'],
  ['地水师', '坎', '坤', '坎', '归魂卦', 'The Army'],
  ['水地比', '坤', '坎', '坤', '归魂卦', 'Holding Together'],
  ['风天小畜', '乾', '巽', '巽', '一世卦', 'The Taming Power of the Small'],
  ['天泽履', '兑', '乾', '艮', '五世卦', 'Treading'],
  ['地天泰', '乾', '坤', '坤', '三世卦', 'Peace'],
  ['天地否', '坤', '乾', '乾', '三世卦', 'Standstill'],
  ['天火同人', '离', '乾', '离', '归魂卦', 'Fellowship with Men'],
  ['火天大有', '乾', '离', '乾', '归魂卦', 'Possession in Great Measure'],
  ['地山谦', '艮', '坤', '兑', '五世卦', 'Modesty'],
  ['雷地豫', '坤', '震', '震', '一世卦', 'Enthusiasm'],
  ['泽雷随', '震', '兑', '震', '归魂卦', 'Following'],
  ['山风蛊', '巽', '艮', '巽', '归魂卦', 'Work on What Has Been Spoiled'],
  ['地泽临', '兑', '坤', '坤', '二世卦', 'Approach'],
  ['风地观', '坤', '巽', '乾', '四世卦', 'Contemplation'],
  ['火雷噬嗑', '震', '离', '巽', '五世卦', 'Biting Through'],
  ['山火贲', '离', '艮', '艮', '一世卦', 'Grace'],
  ['山地剥', '坤', '艮', '乾', '五世卦', 'Splitting Apart'],
  ['地雷复', '震', '坤', '坤', '一世卦', 'Return'],
  ['天雷无妄', '震', '乾', '巽', '四世卦', 'Innocence'],
  ['山天大畜', '乾', '艮', '艮', '二世卦', 'The Taming Power of the Great'],
  ['山雷颐', '震', '艮', '巽', '游魂卦', 'Nourishment'],
  ['泽风大过', '巽', '兑', '震', '游魂卦', 'Great Preponderance'],
  ['坎为水', '坎', '坎', '坎', '本宫纯卦', 'The Abysmal'],
  ['离为火', '离', '离', '离', '本宫纯卦', 'The Clinging'],
  ['泽山咸', '艮', '兑', '兑', '三世卦', 'Influence'],
  ['雷风恒', '巽', '震', '震', '三世卦', 'Duration'],
  ['天山遁', '艮', '乾', '乾', '二世卦', 'Retreat'],
  ['雷天大壮', '乾', '震', '坤', '四世卦', 'The Power of the Great'],
  ['火地晋', '坤', '离', '乾', '游魂卦', 'Progress'],
  ['地火明夷', '离', '坤', '坎', '游魂卦', 'Darkening of the Light'],
  ['风火家人', '离', '巽', '巽', '二世卦', 'The Family'],
  ['火泽睽', '兑', '离', '艮', '四世卦', 'Opposition'],
  ['水山蹇', '艮', '坎', '兑', '四世卦', 'Obstruction'],
  ['雷水解', '坎', '震', '震', '二世卦', 'Release'],
  ['山泽损', '兑', '艮', '艮', '三世卦', 'Decrease'],
  ['风雷益', '震', '巽', '巽', '三世卦', 'Increase'],
  ['泽天夬', '乾', '兑', '坤', '五世卦', 'Breakthrough'],
  ['天风姤', '巽', '乾', '乾', '一世卦', 'Coming to Meet'],
  ['泽地萃', '坤', '兑', '兑', '二世卦', 'Gathering Together'],
  ['地风升', '巽', '坤', '震', '四世卦', 'Pushing Upward'],
  ['泽水困', '坎', '兑', '兑', '一世卦', 'Oppression'],
  ['水风井', '巽', '坎', '震', '五世卦', 'The Well'],
  ['泽火革', '离', '兑', '坎', '四世卦', 'Revolution'],
  ['火风鼎', '巽', '离', '离', '二世卦', 'The Caldron'],
  ['震为雷', '震', '震', '震', '本宫纯卦', 'The Arousing'],
  ['艮为山', '艮', '艮', '艮', '本宫纯卦', 'Keeping Still'],
  ['风山渐', '艮', '巽', '艮', '归魂卦', 'Development'],
  ['雷泽归妹', '兑', '震', '兑', '归魂卦', 'The Marrying Maiden'],
  ['雷火丰', '离', '震', '坎', '五世卦', 'Abundance'],
  ['火山旅', '艮', '离', '离', '一世卦', 'The Wanderer'],
  ['巽为风', '巽', '巽', '巽', '本宫纯卦', 'The Gentle'],
  ['兑为泽', '兑', '兑', '兑', '本宫纯卦', 'The Joyous'],
  ['风水涣', '坎', '巽', '离', '五世卦', 'Dispersion'],
  ['水泽节', '兑', '坎', '坎', '一世卦', 'Limitation'],
  ['风泽中孚', '兑', '巽', '艮', '游魂卦', 'Inner Truth'],
  ['雷山小过', '艮', '震', '兑', '游魂卦', 'Small Preponderance'],
  ['水火既济', '离', '坎', '坎', '三世卦', 'After Completion'],
  ['火水未济', '坎', '离', '离', '三世卦', 'Before Completion'],
]

/** What a hexagram is, without a word about what it says. */
export interface HexagramFigure {
  /** King Wen number, 1 to 64. */
  id: number
  name: string
  symbol: string
  /** Keys every table and text of this hexagram: the upper trigram's code, then the lower one's. */
  guaCode: string
  lower: TrigramName
  upper: TrigramName
  palace: TrigramName
  palaceKind: PalaceKind
  nameEn: string
}

export const HEXAGRAMS: readonly HexagramFigure[] = ROWS.map(([name, lower, upper, palace, palaceKind, nameEn], index) => ({
  id: index + 1,
  name,
  symbol: String.fromCodePoint(0x4dc0 + index),
  guaCode: TRIGRAM_CODE[upper] + TRIGRAM_CODE[lower],
  lower,
  upper,
  palace,
  palaceKind,
  nameEn,
}))

const BY_CODE = new Map(HEXAGRAMS.map((hexagram) => [hexagram.guaCode, hexagram]))
const BY_NAME = new Map(HEXAGRAMS.map((hexagram) => [hexagram.name, hexagram]))

export const hexagramByCode = (guaCode: string) => BY_CODE.get(guaCode)
export const hexagramByName = (name: string) => BY_NAME.get(name)
export const hexagramOf = (lower: TrigramName, upper: TrigramName) => BY_CODE.get(TRIGRAM_CODE[upper] + TRIGRAM_CODE[lower])!

export function hexagramLines({ lower, upper }: Pick<HexagramFigure, 'lower' | 'upper'>): SixLines {
  return [...BAGUA_YAO[lower], ...BAGUA_YAO[upper]]
}

/** Of the lower and the upper trigram. They colour the lines. */
export function hexagramPhases({ lower, upper }: Pick<HexagramFigure, 'lower' | 'upper'>): Phase[] {
  return [lower, upper].map((name) => trigramByName(name).wuxing)
}
