import { getRaw } from '@/core/i18n'
import { type TrigramName, isTrigramName, trigramByName } from './baguaTable'
import type { XiangField } from './baguaXiangI18n'
import { HEXAGRAMS, type HexagramFigure, PALACE_KINDS } from './hexagramTable'

/** The eight hexagrams that belong to a trigram, from its double to the one that returns. */
interface TrigramPalace {
  yinYang: '阳宫' | '阴宫'
  list: readonly HexagramFigure[]
}

/** What a trigram stands for, in the language in use. */
interface TrigramDetail extends Readonly<Record<XiangField, string>> {
  symbol: string
  xianTianShu: number
  guaGong: TrigramPalace
}

/** The Chinese texts lack what the table of the trigrams has. */
type Texts = Record<Exclude<XiangField, 'name' | 'wuxing'>, string>

const YANG_PALACES = '乾震坎艮'

function palaceOf(trigram: TrigramName): TrigramPalace {
  const place = ({ palaceKind }: HexagramFigure) => PALACE_KINDS.indexOf(palaceKind)
  return {
    yinYang: YANG_PALACES.includes(trigram) ? '阳宫' : '阴宫',
    list: HEXAGRAMS.filter(({ palace }) => palace === trigram).sort((one, other) => place(one) - place(other)),
  }
}

/** Null for any other name, and while the texts of `baguaXiangData` are not loaded. */
export function getBaguaDetail(name: unknown): TrigramDetail | null {
  if (!isTrigramName(name)) return null
  const texts = getRaw<Texts | null>(`baguaXiangData.trigrams.${name}`, null)
  const { id, symbol, wuxing } = trigramByName(name)
  return texts && { name, wuxing, ...texts, symbol, xianTianShu: id, guaGong: palaceOf(name) }
}
