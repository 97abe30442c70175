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
