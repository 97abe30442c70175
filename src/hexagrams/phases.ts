import type { Zhi } from '@/calendar/ganzhi'

/** Each generates the next, the last one the first, and controls the one after that. */
export const PHASES = ['木', '火', '土', '金', '水'] as const
export type Phase = (typeof PHASES)[number]

const after = (phase: Phase, steps: number) => PHASES[(PHASES.indexOf(phase) + steps) % 5]!

/** What each phase generates (`sheng`) and controls (`ke`), and what generates and controls it. */
export const PHASE_RELATIONS = Object.fromEntries(
  PHASES.map((phase) => [phase, { sheng: after(phase, 1), ke: after(phase, 2), beiKe: after(phase, 3), beiSheng: after(phase, 4) }]),
) as Readonly<Record<Phase, Readonly<Record<'sheng' | 'ke' | 'beiKe' | 'beiSheng', Phase>>>>

const RELATIONS = ['比和', '生', '克', '被克', '被生'] as const
export type RelationWord = (typeof RELATIONS)[number]

/** What phase a does to phase b. */
export const relationOf = (a: Phase, b: Phase): RelationWord => RELATIONS[(PHASES.indexOf(b) - PHASES.indexOf(a) + 5) % 5]!

// ---------- In the calendar ----------

/** The phase of a branch, and of the hours, days and months that carry it. */
export const BRANCH_ELEMENT: Readonly<Record<Zhi, Phase>> = {
  子: '水', 丑: '土', 寅: '木', 卯: '木', 辰: '土', 巳: '火', 午: '火', 未: '土', 申: '金', 酉: '金', 戌: '土', 亥: '水',
}

/** How strong a phase stands, strongest first, by what the phase that rules the season does to it. */
export const SEASONAL_STRENGTHS = { 比和: '旺', 生: '相', 被生: '休', 被克: '囚', 克: '死' } as const satisfies Record<RelationWord, string>
export type SeasonalStrength = (typeof SEASONAL_STRENGTHS)[RelationWord]
