import type { Phase } from '@/hexagrams/baguaTable'
import { KE, SHENG } from './najiaTable'

/** Element a towards element b: bihe same, sheng generates, ke controls, beisheng and beike the other way round. */
export type RelationWord = '比和' | '生' | '克' | '被生' | '被克'
export type RelationKey = 'bihe' | 'sheng' | 'ke' | 'beisheng' | 'beike'

export const RELATION_KEYS: Readonly<Record<RelationWord, RelationKey>> = {
  比和: 'bihe',
  生: 'sheng',
  克: 'ke',
  被生: 'beisheng',
  被克: 'beike',
}

/** What phase a does to phase b. */
export function relationOf(a: Phase, b: Phase): RelationWord {
  if (a === b) return '比和'
  if (SHENG[a] === b) return '生'
  if (KE[a] === b) return '克'
  return SHENG[b] === a ? '被生' : '被克'
}
