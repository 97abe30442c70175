import { DI_ZHI } from '@/calendar/ganzhi'
import { getLocale, getRaw, t } from '@/core/i18n'
import { TRIGRAM_NAMES } from '@/hexagrams/baguaTable'
import { LINE_NAMES } from '@/hexagrams/hexagramTable'
import { LIUQIN } from '@/matters/matterTable'
import { BEASTS } from '../board/najiaTable'
import { CHARACTER_FORMS } from './characterForms'

/** Chinese phrases with what replaces them, the longest first. */
type PhraseTable = readonly (readonly [source: string, rendering: string])[]

export const isChinese = () => getLocale().startsWith('zh')

export const liuqinLabel = (term: string) => t(`liuyaoTerms.liuqin.${term}`, null, term)
export const beastLabel = (term: string) => t(`liuyaoTerms.beast.${term}`, null, term)

// ---------- Phrases ----------

const phraseTables = new Map<string, PhraseTable>()

function phraseTable(): PhraseTable {
  const locale = getLocale()
  const known = phraseTables.get(locale)
  if (known) return known
  const phrases = getRaw<Record<string, string> | null>('liuyaoPhrases.phrases', null)
  const merged = new Map([...Object.entries(phrases ?? {}), ...(CHARACTER_FORMS[locale] ?? [])])
  for (const [source, rendering] of Object.entries(getRaw<object>('liuyaoTerms.phrase', {}))) {
    if (rendering && typeof rendering === 'string') merged.set(source, rendering)
  }
  // The sort is stable: among phrases of one length the earlier one wins.
  const table = [...merged].sort(([a], [b]) => b.length - a.length)
  if (phrases) phraseTables.set(locale, table)
  return table
}

// ---------- The replacements ----------

/**
 * Says the Chinese terms of a text in the language in use. The order matters: each step works on what the
 * steps before it left, so that 子孙 is gone before 子 is looked for.
 */
export function localizeTerms(text: string): string {
  if (!text || isChinese()) return text
  let result = String(text)
  // Most terms stand in no text: look for the term before its name.
  const replace = (source: string, rendering: () => string) => {
    if (result.includes(source)) result = result.replaceAll(source, rendering)
  }
  for (const term of LIUQIN) replace(term, () => liuqinLabel(term))
  for (const term of BEASTS) replace(term, () => beastLabel(term))
  for (const [source, rendering] of phraseTable()) replace(source, () => rendering)
  for (const term of TRIGRAM_NAMES) replace(term, () => t(`liuyaoTerms.trigram.${term}`, null, term))
  for (const term of DI_ZHI) replace(term, () => t(`liuyaoTerms.zhi.${term}`, null, term))
  for (const term of LINE_NAMES) replace(term, () => t(`liuyaoTerms.pos.${term}`, null, term))
  return result
    .replace(/(Officials|Offspring|Parents|Siblings|Wealth)(?=[A-Z][a-z])/g, '$1 ')
    .replace(/\bline(?=(?:Officials|Offspring|Parents|Siblings|Wealth)\b)/g, 'line ')
}
