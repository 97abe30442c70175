import { type MatterId, TYPE_ROWS, type TypeRow } from '@/matters/divinationTypeTable'
import type { DivinationTypeRules } from './matterRules'
import texts from './texts/divinationData.zh-CN.json'

/** A matter to ask about, with what the old books say of it. */
export interface DivinationType extends TypeRow {
  rules: DivinationTypeRules
}

const RULES: Readonly<Record<MatterId, DivinationTypeRules>> = texts

export const DIVINATION_TYPES: readonly DivinationType[] = TYPE_ROWS.map((row) => ({ ...row, rules: RULES[row.id] }))

const FALLBACK_TYPE = DIVINATION_TYPES.find(({ id }) => id === 'renshi')!

/** The type of an id, else the one on dealings with people, which fits any question. */
export function getDivinationTypeById(id?: string): DivinationType {
  return DIVINATION_TYPES.find((type) => type.id === id) ?? FALLBACK_TYPE
}
