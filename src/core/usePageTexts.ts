import { type ComputedRef, computed } from 'vue'
import { type TextParams, fill, getRaw, t } from './i18n'
import { isRecord } from './storage'

function fillAll(value: unknown, names: TextParams): unknown {
  if (typeof value === 'string') return fill(value, names)
  if (Array.isArray(value)) return value.map((inner) => fillAll(inner, names))
  if (isRecord(value)) return Object.fromEntries(Object.entries(value).map(([key, inner]) => [key, fillAll(inner, names)]))
  return value
}

/** All texts of a namespace, with the name of the app and of who runs it in their places. */
export function usePageTexts<T extends object>(namespace: string): ComputedRef<T> {
  return computed(() => fillAll(getRaw(namespace, {}), { app: t('app.name') }) as T)
}
