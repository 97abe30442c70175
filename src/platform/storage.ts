/** The device's key-value store: one JSON value a key. Nothing here throws. */

/** What stands under a key, and its text: null for none, undefined when the store itself can't be read. */
export type Stored = { text?: string | null } & ({ state: 'found'; value: unknown } | { state: 'missing' } | { state: 'unreadable'; reason: string })

/** Browsers keep about five million characters for a site. */
const LIMIT = 5 * 1024 * 1024

/** Gives back what is known already while the text is the same, for a long one takes its time to parse. */
export function readStored(key: string, known?: Stored): Stored {
  let text: string | null | undefined
  try {
    text = localStorage.getItem(key)
    if (known?.text === text) return known
    return text === null ? { state: 'missing', text } : { state: 'found', text, value: JSON.parse(text) }
  } catch (error) {
    return { state: 'unreadable', text, reason: String(error) }
  }
}

let tellWritten = () => {}

/** Hears of every change that this app makes. */
export const onWritten = (listener: () => void) => void (tellWritten = listener)

export const writeStored = (key: string, value: unknown): boolean => writeText(key, JSON.stringify(value))

export function writeText(key: string, text: string): boolean {
  try {
    localStorage.setItem(key, text)
    tellWritten()
    return true
  } catch {
    return false
  }
}

export function removeStored(key: string): boolean {
  try {
    localStorage.removeItem(key)
    tellWritten()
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

export const readAllTexts = (): Record<string, string> => Object.fromEntries(storedKeys().map((key) => [key, localStorage.getItem(key) ?? '']))

/** How much of the store is taken, from 0 to 1. */
export function storageUse(): number {
  try {
    return storedKeys().reduce((sum, key) => sum + key.length + (localStorage.getItem(key)?.length ?? 0), 0) / LIMIT
  } catch {
    return 0
  }
}

// ---------- Other tabs write, too ----------

type ElsewhereListener = (key: string | null) => void
const listeners: ElsewhereListener[] = []

/** Hears which key another tab has written; null when it may have been any. */
export function onStoredElsewhere(listener: ElsewhereListener) {
  if (!listeners.length && 'addEventListener' in globalThis) addEventListener('storage', ({ key }) => tellStored(key))
  listeners.push(listener)
}

export function tellStored(key: string | null) {
  for (const listener of listeners) listener(key)
}
