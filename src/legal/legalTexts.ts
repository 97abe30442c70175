import { type ComputedRef, computed } from 'vue'
import { type TextParams, fill, getRaw, t } from '@/core/i18n'
import { operator } from '@/core/operator'
import { isRecord } from '@/core/storage'

/** A clause or a part of one. Its words may lead on: `[words](8)` to a section, `[words](privacy)` to a document. */
type LegalBlock =
  | { t: 'p'; text: string }
  | { t: 'list'; items: { marker: string; label?: string; text: string }[] }
  | { t: 'warning'; title?: string; text: string }
  | ({ t: 'contact' } & Contact)

export interface Contact {
  emailLabel: string
  email: string
  websiteLabel: string
  website: string
}

export interface LegalSection {
  number: string
  title: string
  blocks: LegalBlock[]
}

function fillAll(value: unknown, names: TextParams): unknown {
  if (typeof value === 'string') return fill(value, names)
  if (Array.isArray(value)) return value.map((inner) => fillAll(inner, names))
  if (isRecord(value)) return Object.fromEntries(Object.entries(value).map(([key, inner]) => [key, fillAll(inner, names)]))
  return value
}

/** All texts of a page, with the names of the app and of who runs it in their places. */
export function useLegalTexts<T extends object>(namespace: string): ComputedRef<T> {
  return computed(() => fillAll(getRaw(namespace, {}), { ...operator(), app: t('app.name') }) as T)
}
