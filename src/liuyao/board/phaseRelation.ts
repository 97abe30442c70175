import type { Phase } from '@/hexagrams/baguaTable'
import type { RelationKey, RelationWord } from '../types'
import { KE, SHENG } from './najiaTable'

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
