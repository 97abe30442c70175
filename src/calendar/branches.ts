import { cycleIndex, DI_ZHI, type Zhi } from './ganzhi'

// How the twelve branches stand to each other.

/** Counting on from the last branch begins again with the first. */
export const zhiAt = (index: number): Zhi => DI_ZHI[cycleIndex(index, 12)]!

/** The branch that clashes with this one. */
export const oppositeOf = (zhi: Zhi): Zhi => zhiAt(DI_ZHI.indexOf(zhi) + 6)
export const zhiChong = (a: Zhi, b: Zhi): boolean => oppositeOf(a) === b

/** The branch that combines with each. */
export const LIU_HE_PAIRS: Readonly<Record<Zhi, Zhi>> = {
  子: '丑', 丑: '子', 寅: '亥', 亥: '寅', 卯: '戌', 戌: '卯', 辰: '酉', 酉: '辰', 巳: '申', 申: '巳', 午: '未', 未: '午',
}
export const zhiHe = (a: Zhi, b: Zhi): boolean => LIU_HE_PAIRS[a] === b

/** The frames of three, each by its branches of growth, peak and grave. */
export const SAN_HE = ['申子辰', '亥卯未', '寅午戌', '巳酉丑'] as const
