import { readStored, removeStored, writeStored } from '@/platform/storage'
import { createModuleLogger } from './logger'

const logger = createModuleLogger('Storage')
const ATTEMPTS = 3

/** The value under a key; the default when it is missing, empty or can't be read. */
export function getStorage<T>(key: string, fallback: T): T
export function getStorage(key: string): unknown
export function getStorage(key: string, fallback: unknown = null): unknown {
  const stored = readStored(key)
  if (stored.state === 'unreadable') logger.error('读取存储失败', { key, reason: stored.reason })
  if (stored.state !== 'found' || stored.value === null || stored.value === '') return fallback
  return stored.value
}

export function setStorage(key: string, value: unknown): boolean {
  for (let attempt = 1; attempt <= ATTEMPTS; attempt++) if (writeStored(key, value)) return true
  logger.error('写入存储失败', { key })
  return false
}

export function removeStorage(key: string): boolean {
  return removeStored(key)
}

/**
 * Reads a value once and forgets it, as pages hand records over to each other.
 * Null when there is none.
 */
export function takeStorage(key: string): unknown {
  const value = getStorage(key)
  removeStored(key)
  return value
}

export function isRecord(value: unknown): value is Record<string, unknown> {
  return typeof value === 'object' && value !== null && !Array.isArray(value)
}
