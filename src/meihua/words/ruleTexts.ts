import { getRaw } from '@/core/i18n'
import { entryOf } from '../entryOf'
import { type DivinationTypeRules, TRIGRAM_TABLES, trigramAsked } from '../matterRules'
import type { StoredReading } from '../resultValidator'

/** What the old books say about a matter, in the language in use. */
export interface RuleText {
  overview: string
  /** Their word on the relation of body and use. */
  relation: string
  /** Their word on a trigram, where they have one. */
  trigram?: { name: string; text: string }
}

export function ruleText(reading: StoredReading): RuleText | null {
  const { matter, tiYong } = reading
  if (!matter) return null
  const rules = getRaw<DivinationTypeRules>(`divinationData.${matter.id}`, matter.rules)
  const name = trigramAsked(matter.id, reading)?.name
  const text = entryOf(rules[entryOf(TRIGRAM_TABLES, matter.id) ?? ''], name)
  return {
    overview: rules.overview,
    relation: entryOf(rules.relations, tiYong?.relationType) ?? '',
    ...(name && typeof text === 'string' && { trigram: { name, text } }),
  }
}
