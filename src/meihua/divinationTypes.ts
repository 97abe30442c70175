import { PHASE_RELATIONS } from '@/hexagrams/phases'
import { TYPE_ROWS, type TypeRow } from '@/matters/divinationTypeTable'
import { entryOf } from './entryOf'
import { type CastFigures, type DivinationTypeRules, RELATION_VERDICT, TRIGRAM_ADVICE, dominantTrigram } from './matterRules'
import type { TiYong } from './meihuaFigures'
import texts from './texts/divinationData.zh-CN.json'

/** A matter to ask about, with the rules of its reading. */
export interface DivinationType extends TypeRow {
  rules: DivinationTypeRules
}

/** The words that readings share, in Chinese. */
export const SHARED_TEXTS = texts.shared

const RULES = texts as unknown as Readonly<Record<string, DivinationTypeRules>>

export const DIVINATION_TYPES: readonly DivinationType[] = TYPE_ROWS.map((row) => ({ ...row, rules: RULES[row.id]! }))

const FALLBACK_TYPE = DIVINATION_TYPES.find(({ id }) => id === 'renshi')!

/** The type of an id, else the one on dealings with people, which fits any question. */
export function getDivinationTypeById(id?: string): DivinationType {
  return DIVINATION_TYPES.find((type) => type.id === id) ?? FALLBACK_TYPE
}

// ---------- The reading in Chinese ----------

function weather(cast: CastFigures) {
  const word = entryOf(SHARED_TEXTS.weatherMap, dominantTrigram(cast))
  return word ? SHARED_TEXTS.weatherPrefix + word : SHARED_TEXTS.weatherFallback
}

/** Only a trigram that feeds the body names a remedy. */
function medicine({ tiYong }: CastFigures) {
  const { tiGua, yongGua } = tiYong ?? {}
  const heals = !tiGua?.wuxing || entryOf(PHASE_RELATIONS, yongGua?.wuxing)?.sheng === tiGua.wuxing
  const remedy = heals && entryOf(SHARED_TEXTS.medicineMap, yongGua?.name)
  return remedy && SHARED_TEXTS.medicinePrefix + remedy
}

function trigramAdvice(id: string | undefined, rules: DivinationTypeRules, cast: CastFigures) {
  const advice = entryOf(TRIGRAM_ADVICE, id)
  const text = advice && entryOf(rules[advice.member], advice.trigram(cast)?.name)
  return text && (advice.label ? SHARED_TEXTS[advice.label] : '') + text
}

const withStop = (sentence: string) => (sentence.endsWith('。') ? sentence : `${sentence}。`)

/** What body and use say about the matter, as one line; empty for an incomplete record. */
export function generateInterpretation(
  type: Pick<DivinationType, 'id' | 'rules'> | string | null | undefined,
  relation: Pick<TiYong, 'relationType' | 'relationDesc'> | null | undefined,
  cast: CastFigures | null | undefined,
): string {
  const { id, rules } = (typeof type === 'string' ? getDivinationTypeById(type) : type) ?? {}
  if (!rules || !relation || !cast) return ''
  const verdict = entryOf(RELATION_VERDICT, relation.relationType)
  const sentences = [
    rules.relations && (entryOf(rules.relations, relation.relationType) || relation.relationDesc),
    entryOf(rules.interpretation, relation.relationType),
    id === 'qiucai' && rules.timing && SHARED_TEXTS.qiucaiTiming,
    id === 'jibing' && rules.medicine && medicine(cast),
    id === 'tianshi' && weather(cast),
    trigramAdvice(id, rules, cast),
  ]
  const tag = verdict ? `${SHARED_TEXTS.auspice[verdict]} ` : ''
  return tag + sentences.map((sentence) => (sentence ? withStop(String(sentence)) : '')).join('')
}
