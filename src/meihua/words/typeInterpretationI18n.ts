import { getRaw, isHanziTermsLocale } from '@/core/i18n'
import { type DivinationType, SHARED_TEXTS } from '../divinationTypes'
import { entryOf } from '../entryOf'
import { type CastFigures, type DivinationTypeRules, dominantTrigram, RELATION_VERDICT, TRIGRAM_ADVICE } from '../matterRules'
import type { TiYong } from '../meihuaFigures'

type Matter = Pick<DivinationType, 'id' | 'rules'>

/** A text of a matter's rules in the language in use; the record's own Chinese where no language has it. */
function lookupTypeText(typeId: string, member: string, subKey: string, fallback: unknown): unknown {
  return getRaw<unknown>(`divinationData.${typeId}.${member}${subKey && `.${subKey}`}`, fallback) ?? fallback
}

function lookupSharedText(key: string, fallback: unknown): unknown {
  return getRaw<unknown>(`divinationData.shared.${key}`, fallback) ?? fallback
}

/** A word of a shared table. The table comes whole from one language; what it lacks stays Chinese. */
function sharedWord(table: 'weatherMap' | 'medicineMap', trigram: string | undefined) {
  return entryOf(lookupSharedText(table, null), trigram) || entryOf(SHARED_TEXTS[table], trigram)
}

/** A sentence of the rules for one relation or trigram. The record decides whether there is one, the language how it reads. */
function ruleText({ id, rules }: Matter, member: keyof DivinationTypeRules & string, key: string | undefined) {
  const own = entryOf(rules[member], key)
  return own ? lookupTypeText(id, member, key!, own) : ''
}

function weather(cast: CastFigures) {
  const word = sharedWord('weatherMap', dominantTrigram(cast))
  return word ? `${lookupSharedText('weatherPrefix', SHARED_TEXTS.weatherPrefix)}${word}` : lookupSharedText('weatherFallback', SHARED_TEXTS.weatherFallback)
}

function medicine({ tiYong }: CastFigures) {
  const remedy = sharedWord('medicineMap', tiYong?.yongGua.name)
  return remedy && `${lookupSharedText('medicinePrefix', SHARED_TEXTS.medicinePrefix)}${remedy}`
}

function trigramAdvice(type: Matter, cast: CastFigures) {
  const advice = entryOf(TRIGRAM_ADVICE, type.id)
  const text = advice && ruleText(type, advice.member, advice.trigram(cast)?.name)
  return text && `${advice.label ? lookupSharedText(advice.label, SHARED_TEXTS[advice.label]) : ''}${text}`
}

/** An interpretation often opens with the words of the verdict before it; the reader needs them once. */
function withoutOpening(text: string, opening: string) {
  const rest = opening && text.toLowerCase().startsWith(opening.toLowerCase()) ? text.slice(opening.length) : text
  const trimmed = rest.replace(/^[\s,;:，；：—–-]+/, '').trimEnd()
  return trimmed.charAt(0).toUpperCase() + trimmed.slice(1)
}

/** The reading of a matter in the languages other than Chinese; empty for an incomplete record. */
export function buildTypeInterpretation(type: Matter | null | undefined, tiYong: TiYong | null | undefined, cast: CastFigures): string {
  if (!type?.rules || !tiYong) return ''
  const { id, rules } = type
  const { relationType } = tiYong
  const verdict = entryOf(RELATION_VERDICT, relationType)
  const tag = verdict ? String(lookupSharedText(`auspice.${verdict}`, SHARED_TEXTS.auspice[verdict])) : ''
  if (id === 'tianshi') return tag ? `${tag} ${weather(cast)}` : String(weather(cast))

  const relation = ruleText(type, 'relations', relationType)
  const interpretation = ruleText(type, 'interpretation', relationType)
  const parts = [
    relation,
    withoutOpening(String(interpretation), String(relation)),
    id === 'jibing' && rules.medicine && medicine(cast),
    id === 'qiucai' && rules.timing && lookupSharedText('qiucaiTiming', SHARED_TEXTS.qiucaiTiming),
    trigramAdvice(type, cast),
  ]
  const hanzi = isHanziTermsLocale()
  const text = parts
    .map((part) => String(part || '').replace(/[.。\s]+$/, ''))
    .filter(Boolean)
    .join(hanzi ? '。' : '. ')
  return tag && text ? tag + (hanzi ? '' : ' ') + text : tag + text
}
