import { readStored, removeStored, writeStored } from '@/platform/store'
import { createModuleLogger } from './logger'

const logger = createModuleLogger('Storage')
const ATTEMPTS = 3

// What parts hand to each other, once. Whatever the app remembers is a stored record (`records.ts`).

/** What a full store doesn't take still reaches its page. */
const unstored = new Map<string, unknown>()

/** The value under a key; null when it is missing, empty or can't be read. */
export function getStorage(key: string): unknown {
  if (unstored.has(key)) return unstored.get(key)
  const stored = readStored(key)
  if (stored.state === 'unreadable') logger.error('读取存储失败', { key, reason: stored.reason })
  return stored.state === 'found' && stored.value !== '' ? stored.value : null
}

/** False when it is lost as soon as the app is closed. */
export function setStorage(key: string, value: unknown): boolean {
  unstored.delete(key)
  for (let attempt = 1; attempt <= ATTEMPTS; attempt++) if (writeStored(key, value)) return true
  // As it would have been read again.
  unstored.set(key, JSON.parse(JSON.stringify(value)))
  logger.error('写入存储失败', { key })
  return false
}

/** Reads a value and forgets it; null when there is none. */
export function takeStorage(key: string): unknown {
  const value = getStorage(key)
  unstored.delete(key)
  removeStored(key)
  return value
}

/** A text, whatever was stored; empty when it is none. */
export const textOf = (value: unknown): string => (typeof value === 'string' ? value : '')

export function isRecord(value: unknown): value is Record<string, unknown> {
  return typeof value === 'object' && value !== null && !Array.isArray(value)
}

/** An own entry of a table. Table and key may come from a stored or shared record, where a thing can be called "constructor". */
export function entryOf<T>(table: Readonly<Record<string, T>> | undefined, key: unknown): T | undefined
export function entryOf(table: unknown, key: unknown): unknown
export function entryOf(table: unknown, key: unknown): unknown {
  return typeof key === 'string' && isRecord(table) && Object.hasOwn(table, key) ? table[key] : undefined
}
