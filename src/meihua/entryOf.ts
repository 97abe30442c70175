import { isRecord } from '@/core/storage'

/** An own entry of a table. Table and key may come from a stored or shared reading, where a matter can be called "constructor". */
export function entryOf<T>(table: Readonly<Record<string, T>> | undefined, key: unknown): T | undefined
export function entryOf(table: unknown, key: unknown): unknown
export function entryOf(table: unknown, key: unknown): unknown {
  return typeof key === 'string' && isRecord(table) && Object.hasOwn(table, key) ? table[key] : undefined
}
