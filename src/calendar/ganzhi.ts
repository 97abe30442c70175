export const TIAN_GAN = ['甲', '乙', '丙', '丁', '戊', '己', '庚', '辛', '壬', '癸'] as const
export const DI_ZHI = ['子', '丑', '寅', '卯', '辰', '巳', '午', '未', '申', '酉', '戌', '亥'] as const

export type Gan = (typeof TIAN_GAN)[number]
export type Zhi = (typeof DI_ZHI)[number]

interface Pillar {
  gan: Gan
  zhi: Zhi
  ganZhi: string
}

/** The sixty pillars from 甲子 to 癸亥. */
const CYCLE: readonly Pillar[] = Array.from({ length: 60 }, (_, i) => {
  const [gan, zhi] = [TIAN_GAN[i % 10]!, DI_ZHI[i % 12]!]
  return { gan, zhi, ganZhi: gan + zhi }
})

/** The remainder as the cycles count it: never below 0. */
export const cycleIndex = (count: number, length: number) => ((count % length) + length) % length

/** The pillar that stands so many places after 甲子. */
export const pillarAt = (count: number): Pillar => CYCLE[cycleIndex(count, 60)]!
