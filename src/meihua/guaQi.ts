import { DI_ZHI, type Zhi } from '@/calendar/ganzhi'
import { BRANCH_ELEMENT, type Phase, relationOf, SEASONAL_STRENGTHS, type SeasonalStrength } from '@/hexagrams/phases'
import type { TiYong } from './meihuaFigures'

/** How strong body and function stand in the month of the cast. */
export interface GuaQi {
  /** The season, or for its last month, in which earth rules, the branch: 辰土月. */
  season: string
  tiGua: SeasonalStrength
  yongGua: SeasonalStrength
  /** What the season leaves the body to do with. */
  force: 'strong' | 'even' | 'weak'
}

const FORCES: Readonly<Record<SeasonalStrength, GuaQi['force']>> = { 旺: 'strong', 相: 'strong', 休: 'even', 囚: 'weak', 死: 'weak' }

/** The year begins with the third branch. */
const seasonOf = (branch: Zhi) => '春夏秋冬'[Math.floor(((DI_ZHI.indexOf(branch) + 10) % 12) / 3)]!

/** Null when the month isn't known. Of its pillar (丙寅) only the branch counts. */
export function guaQiOf({ tiGua, yongGua }: Pick<TiYong, 'tiGua' | 'yongGua'>, ganZhiMonth?: string): GuaQi | null {
  const branch = DI_ZHI.find((zhi) => zhi === ganZhiMonth?.at(-1))
  if (!branch) return null
  const strengthOf = (phase: Phase) => SEASONAL_STRENGTHS[relationOf(BRANCH_ELEMENT[branch], phase)]
  const strength = strengthOf(tiGua.wuxing)
  const season = BRANCH_ELEMENT[branch] === '土' ? `${branch}土月` : seasonOf(branch)
  return { season, tiGua: strength, yongGua: strengthOf(yongGua.wuxing), force: FORCES[strength] }
}
