import { type TextParams, t } from '@/core/i18n'
import type { Params, Phrase, Said } from '../judgement/phrase'
import { hexagramLabel } from './boardTexts'
import { termLabel } from './terms'

// The rules name sentences and what stands in them; here they are said in the language in use.

/** What follows each other, put together as the language does it. */
export const joined = (pattern: 'list' | 'clauses' | 'reasons', texts: readonly string[]) =>
  texts.length ? texts.reduce((before, next) => t(`liuyaoJudge.join.${pattern}`, { before, next })) : ''

const inWords = (params: Params = {}): TextParams => Object.fromEntries(Object.entries(params).map(([name, said]) => [name, say(said)]))

/** As it stands within a sentence. */
export function say(said: Said): string {
  if (typeof said === 'number') return String(said)
  if (typeof said === 'string') return termLabel(said)
  if ('key' in said) return t(`liuyaoJudge.${said.key}`, inWords(said.params)).trimEnd()
  if ('hexagram' in said) return hexagramLabel({ name: said.hexagram })
  return 'clauses' in said ? joined('clauses', said.clauses.map(say)) : joined('list', said.map(say))
}

/** Sentences begin with a capital, and so does what stands for itself. */
export const capitalized = (text: string) => text.charAt(0).toUpperCase() + text.slice(1)
export const sentence = (phrase: Phrase) => capitalized(say(phrase))
