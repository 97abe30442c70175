import { t, type TextParams } from '@/core/i18n'
import { changeTogether, put, type StoredRecord } from '@/core/records'

type Records = Readonly<Record<string, StoredRecord<unknown>>>
type ValuesOf<R extends Records> = { readonly [K in keyof R]: ReturnType<R[K]['get']> }

/** Why a rule says no: the key of a text. */
export interface Refused {
  refused: string
  params?: TextParams
}

export const refuse = (refused: string, params?: TextParams): Refused => ({ refused, params })

/** What a rule makes of the records, and what whoever asked is told. */
export interface Done<Values> {
  change: Partial<Values>
  result: object
}

type Success<Outcome> = Outcome extends { result: infer Result } ? Result & { success: true } : never

/** As the pages get it, in the user's language. */
export interface Refusal {
  success: false
  error: string
}

const toRefusal = ({ refused, params }: Refused): Refusal => ({ success: false, error: t(refused, params) })

/**
 * Lets a rule of the game change stored records: reads them, asks the rule, writes all or nothing.
 * A refusal writes nothing, and what couldn't be stored is no success.
 */
export function carryOut<R extends Records, Outcome extends Refused | Done<ValuesOf<R>>>(records: R, rule: (now: ValuesOf<R>) => Outcome): Success<Outcome> | Refusal {
  const now = Object.fromEntries(Object.entries(records).map(([name, record]) => [name, record.now()])) as ValuesOf<R>
  const outcome: Refused | Done<ValuesOf<R>> = rule(now)
  if ('refused' in outcome) return toRefusal(outcome)
  const writes = Object.entries(outcome.change).map(([name, value]) => put(records[name]!, value))
  return changeTogether(...writes) ? ({ ...outcome.result, success: true } as Success<Outcome>) : toRefusal(refuse('utilsAuth.storageFailed'))
}
