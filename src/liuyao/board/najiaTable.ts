import { SAN_HE } from '@/calendar/branches'
import type { Gan, Zhi } from '@/calendar/ganzhi'
import { BAGUA_YAO, TRIGRAM_NAMES, type TrigramName } from '@/hexagrams/baguaTable'
import { BRANCH_ELEMENT, type Phase } from '@/hexagrams/phases'

const branches = (text: string) => [...text] as Zhi[]

// ---------- The stages of a phase's life; earth shares those of water ----------

/** Where a phase is born. */
export const CHANG_SHENG: Readonly<Record<Phase, Zhi>> = { 木: '亥', 火: '寅', 金: '巳', 水: '申', 土: '申' }
/** Where it is buried. */
export const MU_KU: Readonly<Record<Phase, Zhi>> = { 木: '未', 火: '戌', 金: '丑', 水: '辰', 土: '辰' }
/** Where it is extinguished. */
export const JUE_DI: Readonly<Record<Phase, Zhi>> = { 木: '申', 火: '亥', 金: '寅', 水: '巳', 土: '巳' }

/** The frames of three branches. Each is of the phase that has its peak there. */
export const SAN_HE_JU: readonly { zhis: readonly Zhi[]; elem: Phase; name: string }[] = SAN_HE.map((frame) => {
  const zhis = branches(frame)
  const elem = BRANCH_ELEMENT[zhis[1]!]
  return { zhis, elem, name: `${frame}${elem}局` }
})

// ---------- Trigrams ----------

interface NajiaTrigram {
  name: TrigramName
  /** Branches of lines 1 to 6: the first three when it stands below, the last three when above. */
  na: readonly Zhi[]
  /** Its stem below and above. */
  gan: readonly [Gan, Gan]
}

const NAJIA: Readonly<Record<TrigramName, Omit<NajiaTrigram, 'name'>>> = {
  坤: { na: branches('未巳卯丑亥酉'), gan: ['乙', '癸'] },
  震: { na: branches('子寅辰午申戌'), gan: ['庚', '庚'] },
  坎: { na: branches('寅辰午申戌子'), gan: ['戊', '戊'] },
  兑: { na: branches('巳卯丑亥酉未'), gan: ['丁', '丁'] },
  艮: { na: branches('辰午申戌子寅'), gan: ['丙', '丙'] },
  离: { na: branches('卯丑亥酉未巳'), gan: ['己', '己'] },
  巽: { na: branches('丑亥酉未巳卯'), gan: ['辛', '辛'] },
  乾: { na: branches('子寅辰午申戌'), gan: ['甲', '壬'] },
}

/** Three lines as bits, the bottom line lowest. Not the Earlier-Heaven number. */
export function trigramCode([bottom, middle, top]: readonly unknown[]): number {
  return (bottom ? 1 : 0) + (middle ? 2 : 0) + (top ? 4 : 0)
}

export const codeOfTrigram = (name: TrigramName) => trigramCode(BAGUA_YAO[name])

/** By trigram code, 0 坤 to 7 乾. */
export const TRIGRAMS: readonly NajiaTrigram[] = TRIGRAM_NAMES.map((name) => ({ name, ...NAJIA[name] })).sort((a, b) => codeOfTrigram(a.name) - codeOfTrigram(b.name))

// ---------- The six spirits ----------

export const BEASTS = ['青龙', '朱雀', '勾陈', '腾蛇', '白虎', '玄武'] as const
export type Beast = (typeof BEASTS)[number]

/** By day stem: the spirit on the bottom line. */
export const BEAST_START_BY_DAY_GAN: readonly number[] = [0, 0, 1, 1, 2, 3, 4, 4, 5, 5]
