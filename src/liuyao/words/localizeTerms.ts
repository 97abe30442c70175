import { getLocale, getRaw, t } from '@/core/i18n'
import { CHARACTER_FORMS } from './characterForms'

const LIUQIN_TERMS = ['子孙', '妻财', '兄弟', '父母', '官鬼'] as const
const BEAST_TERMS = ['青龙', '朱雀', '勾陈', '腾蛇', '白虎', '玄武'] as const
const TRIGRAM_TERMS = ['乾', '兑', '离', '震', '巽', '坎', '艮', '坤'] as const
const ZHI_TERMS = ['子', '丑', '寅', '卯', '辰', '巳', '午', '未', '申', '酉', '戌', '亥'] as const
const ZHI_PINYIN = ['Zi', 'Chou', 'Yin', 'Mao', 'Chen', 'Si', 'Wu', 'Wei', 'Shen', 'You', 'Xu', 'Hai'] as const
const POS_TERMS = ['初爻', '二爻', '三爻', '四爻', '五爻', '上爻'] as const
const POS_ORDINALS = ['1st', '2nd', '3rd', '4th', '5th', '6th'] as const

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
  for (const term of LIUQIN_TERMS) replace(term, () => liuqinLabel(term))
  for (const term of BEAST_TERMS) replace(term, () => beastLabel(term))
  for (const [source, rendering] of phraseTable()) replace(source, () => rendering)
  for (const term of TRIGRAM_TERMS) replace(term, () => t(`liuyaoTerms.trigram.${term}`, null, term))
  ZHI_TERMS.forEach((term, index) => replace(term, () => t(`liuyaoTerms.zhi.${term}`, null, ZHI_PINYIN[index])))
  POS_TERMS.forEach((term, index) => replace(term, () => t(`liuyaoTerms.pos.${term}`, null, POS_ORDINALS[index])))
  return result
    .replace(/(Officials|Offspring|Parents|Siblings|Wealth)(?=[A-Z][a-z])/g, '$1 ')
    .replace(/\bline(?=(?:Officials|Offspring|Parents|Siblings|Wealth)\b)/g, 'line ')
}
