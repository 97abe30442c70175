import { DI_ZHI } from '@/calendar/ganzhi'
import { t } from '@/core/i18n'
import { TRIGRAM_NAMES } from '@/hexagrams/baguaTable'
import { LINE_NAMES } from '@/hexagrams/hexagramTable'
import { PHASES } from '@/hexagrams/phases'
import { LIUQIN } from '@/matters/matterTable'
import { BEASTS } from '../board/najiaTable'
import type { Term } from '../judgement/phrase'

/** Where `liuyaoTerms` keeps the names of a family of terms; all others stand under `term`. */
const FAMILIES = { liuqin: LIUQIN, beast: BEASTS, zhi: DI_ZHI, elem: PHASES, trigram: TRIGRAM_NAMES, pos: LINE_NAMES } as const
const familyOf = new Map<string, string>(Object.entries(FAMILIES).flatMap(([family, terms]) => terms.map((term) => [term, family] as const)))

/** A term of the craft in the language in use. Chinese names none that is its own name. */
export const termLabel = (term: Term): string => t(`liuyaoTerms.${familyOf.get(term) ?? 'term'}.${term}`, null, term)
