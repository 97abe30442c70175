import { isTrigramName, trigramByName } from '@/hexagrams/baguaTable'
import { BRANCH_ELEMENT, type Phase, SEASONAL_STRENGTHS, type SeasonalStrength, relationOf } from '@/hexagrams/phases'
import { entryOf } from './entryOf'

type Season = '春' | '夏' | '秋' | '冬'

interface BranchSeason {
  season: Season
  name: string
  /** The last month of a season, in which earth rules. */
  siji: boolean
}

/** How strong a trigram is in a month. */
export interface GuaWangShuai {
  gua: string
  wuxing: Phase
  /** The season, or for an earth month its branch: 辰土月. */
  season: string
  diZhi: string
  state: SeasonalStrength
  stateName: string
  level: number
  desc: string
  effect: string
}

const WANG_SHUAI_STATES: Readonly<Record<SeasonalStrength, Readonly<Pick<GuaWangShuai, 'level' | 'desc' | 'effect'>>>> = {
  旺: { level: 5, desc: '当令而旺，气势最强', effect: '卦气旺盛，吉利倍增，凶事减轻' },
  相: { level: 4, desc: '得令而生，气势次旺', effect: '卦气尚强，吉利有助' },
  休: { level: 3, desc: '生令而泄，气势平和', effect: '卦气平和，吉凶平常' },
  囚: { level: 2, desc: '克令而耗，气势衰弱', effect: '卦气衰弱，吉利难成，凶事加重' },
  死: { level: 1, desc: '被令所克，气势最弱', effect: '卦气死绝，吉利难就，凶事难免' },
}

const BRANCHES: Readonly<Record<Season, string>> = { 春: '寅卯辰', 夏: '巳午未', 秋: '申酉戌', 冬: '亥子丑' }

const SEASON_OF_BRANCH = new Map(
  (Object.keys(BRANCHES) as Season[]).flatMap((season) => [...BRANCHES[season]].map((branch, place) => [branch, { season, siji: place === 2 }] as const)),
)

/** The season of a month's branch. Whatever is no branch counts as spring. */
export function getSeasonByDiZhi(branch: string): BranchSeason {
  const { season, siji } = SEASON_OF_BRANCH.get(branch) ?? { season: '春', siji: false }
  return { season, name: branch, siji }
}

/** The strength of a trigram in the month of a pillar (丙寅), of which only the branch counts. */
export function getGuaWangShuaiByGanZhiMonth(gua: string, ganZhiMonth?: string | null): GuaWangShuai | null {
  if (!isTrigramName(gua)) return null
  const diZhi = ganZhiMonth?.at(-1) ?? '寅'
  const { season, siji } = getSeasonByDiZhi(diZhi)
  const { wuxing } = trigramByName(gua)
  const state = SEASONAL_STRENGTHS[relationOf(entryOf(BRANCH_ELEMENT, diZhi) ?? '木', wuxing)]
  return { gua, wuxing, season: siji ? `${diZhi}土月` : season, diZhi, state, stateName: state, ...WANG_SHUAI_STATES[state] }
}
