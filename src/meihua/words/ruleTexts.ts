import { getRaw } from '@/core/i18n'
import { entryOf } from '@/core/storage'
import { matterOf } from '../answers'
import { trigramAsked } from '../matterRules'
import type { StoredReading } from '../resultValidator'

/** What the old books say about a matter: what body and function stand for, and their word on each relation and trigram, where they have one. */
interface OldBooks {
  overview: string
  relations?: Readonly<Record<string, string>>
  trigrams?: Readonly<Record<string, string>>
}

/** The same for one reading. */
export interface RuleText {
  overview: string
  relation: string
  trigram?: { name: string; text: string }
}

/** Where the question asks something else under its matter, the word on the matter itself would contradict the answer; over a betrayal or a debt there is none at all. */
export function ruleText(reading: StoredReading): RuleText | null {
  const { matter, tiYong } = reading
  if (!matter) return null
  const { overview, relations, trigrams } = getRaw<OldBooks>(`divinationData.${matter.id}`, { overview: '' })
  const answered = matterOf(reading)
  if (!answered || answered === 'year') return null
  if (answered !== matter.id) return { overview, relation: '' }
  const name = trigramAsked(matter.id, reading)?.name
  const text = entryOf(trigrams, name)
  return { overview, relation: entryOf(relations, tiYong?.relationType) ?? '', ...(name && text && { trigram: { name, text } }) }
}
