import { type Phase, TRIGRAM_NAMES, type TrigramName, isTrigramName, trigramByName } from './baguaTable'
import type { XiangField } from './baguaXiangI18n'
import { HEXAGRAMS, type PalaceKind } from './hexagramTable'

/** A hexagram in its palace. */
export interface PalaceMember {
  name: string
  symbol: string
  /** "巽下乾上" */
  shangXia: string
  type: PalaceKind
}

/** The eight hexagrams that belong to a trigram. */
export interface TrigramPalace {
  name: string
  wuxing: Phase
  yinYang: '阳宫' | '阴宫'
  list: readonly PalaceMember[]
}

/** What a trigram stands for, in Chinese; `localizeDetail` gives its texts in the language in use. */
export interface TrigramDetail extends Partial<Record<XiangField, string>> {
  name: TrigramName
  wuxing: Phase
  symbol: string
  number: number
  xianTianShu: number
  guaGong: TrigramPalace
}

const KINDS: readonly PalaceKind[] = ['本宫纯卦', '一世卦', '二世卦', '三世卦', '四世卦', '五世卦', '游魂卦', '归魂卦']
const YANG_PALACES = '乾震坎艮'

function palaceOf(name: TrigramName): TrigramPalace {
  const members = HEXAGRAMS.filter(({ palace }) => palace === name)
  return {
    name: `${name}宫八卦`,
    wuxing: trigramByName(name).wuxing,
    yinYang: YANG_PALACES.includes(name) ? '阳宫' : '阴宫',
    list: members
      .map(({ name, symbol, lower, upper, palaceKind }) => ({ name, symbol, shangXia: `${lower}下${upper}上`, type: palaceKind }))
      .sort((one, other) => KINDS.indexOf(one.type) - KINDS.indexOf(other.type)),
  }
}

function detailOf(name: TrigramName): TrigramDetail {
  const { id, symbol, wuxing } = trigramByName(name)
  return { name, symbol, wuxing, number: id, xianTianShu: id, guaGong: palaceOf(name) }
}

export const BAGUA_DETAIL = Object.fromEntries(TRIGRAM_NAMES.map((name) => [name, detailOf(name)])) as Readonly<Record<TrigramName, TrigramDetail>>

export const getBaguaDetail = (name: unknown): TrigramDetail | null => (isTrigramName(name) ? BAGUA_DETAIL[name] : null)
