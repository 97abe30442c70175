import { DI_ZHI } from '@/calendar/ganzhi'
import { t } from '@/core/i18n'
import { TRIGRAM_NAMES } from '@/hexagrams/baguaTable'
import { LINE_NAMES } from '@/hexagrams/hexagramTable'
import { PHASES } from '@/hexagrams/phases'
import { LIUQIN } from '@/matters/matterTable'
import type { FuFei } from '../board/najia'
import { BEASTS } from '../board/najiaTable'
import type { Term } from '../judgement/phrase'

/** How a hidden spirit lies under the flying one. An AI reads it in Chinese, whatever language the app speaks. */
export const HIDING: Readonly<Record<FuFei['rel'], string>> = {
  比和: '飞伏比和，伏神无制，逢生扶即出',
  飞生伏: '飞神生伏神，伏神得养而易出',
  伏克飞: '伏神克飞神，伏能制飞而得出',
  飞克伏: '飞神克伏神，伏神受制难出',
  伏生飞: '伏神生飞神，气泄于飞，伏神难出',
}
const HIDING_KINDS = Object.keys(HIDING) as FuFei['rel'][]

/** Chinese says more of these than their name. Every other term is its own name there. */
const IN_CHINESE: Partial<Record<Term, string>> = {
  ...Object.fromEntries(HIDING_KINDS.map((kind) => [kind, `${kind}（${HIDING[kind]}）`])),
  伏吟: '化出同支（伏吟）',
  得仇神之生: '又得仇神之生',
}
export const chineseLabel = (term: Term): string => IN_CHINESE[term] ?? term

/** Where `liuyaoTerms` keeps the names of a family of terms; all others stand under `term`. */
const FAMILIES = { liuqin: LIUQIN, beast: BEASTS, zhi: DI_ZHI, elem: PHASES, trigram: TRIGRAM_NAMES, pos: LINE_NAMES, fuFei: HIDING_KINDS } as const
const familyOf = new Map<string, string>(Object.entries(FAMILIES).flatMap(([family, terms]) => terms.map((term) => [term, family] as const)))

/** A term of the craft in the language in use. */
export const termLabel = (term: Term): string => t(`liuyaoTerms.${familyOf.get(term) ?? 'term'}.${term}`, null, chineseLabel(term))
