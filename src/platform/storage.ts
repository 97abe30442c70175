/** The device's key-value store: one JSON value a key. Nothing here throws. */

export type Stored = { state: 'found'; value: unknown } | { state: 'missing' } | { state: 'unreadable'; reason: string }

/** Browsers keep about five million characters for a site. */
const LIMIT = 5 * 1024 * 1024

export function readStored(key: string): Stored {
  try {
    const text = localStorage.getItem(key)
    return text === null ? { state: 'missing' } : { state: 'found', value: JSON.parse(text) }
  } catch (error) {
    return { state: 'unreadable', reason: String(error) }
  }
}

export function writeStored(key: string, value: unknown): boolean {
  try {
    localStorage.setItem(key, JSON.stringify(value))
    return true
  } catch {
    return false
  }
}

export function removeStored(key: string): boolean {
  try {
    localStorage.removeItem(key)
    return true
  } catch {
    return false
  }
}

export function storedKeys(): string[] {
  try {
    return Object.keys(localStorage)
  } catch {
    return []
  }
}

/** How much of the store is taken, from 0 to 1. */
export function storageUse(): number {
  try {
    return storedKeys().reduce((sum, key) => sum + key.length + (localStorage.getItem(key)?.length ?? 0), 0) / LIMIT
  } catch {
    return 0
  }
}
