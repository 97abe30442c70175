/** The device's key-value store: one JSON value a key. Nothing here throws. */

/** What stands under a key, and its text: null for none, undefined when the store itself can't be read. */
export type Stored = { text?: string | null } & ({ state: 'found'; value: unknown } | { state: 'missing' } | { state: 'unreadable'; reason: string })

/** Browsers keep about five million characters for a site. */
const LIMIT = 5 * 1024 * 1024

// ---------- Where the browser refuses its store, as with all site data blocked, the app remembers things as long as it runs ----------

const memory = new Map<string, string>()
const inMemory = {
  getItem: (key: string) => memory.get(key) ?? null,
  setItem(key: string, text: string) {
    memory.set(key, text)
  },
  removeItem(key: string) {
    memory.delete(key)
  },
}

/** Asked anew each time: some browsers throw at the mere name, others have nothing under it. */
function store(): typeof inMemory {
  try {
    return localStorage ?? inMemory
  } catch {
    return inMemory
  }
}

/** False where all is forgotten when the app is closed. */
export const isStoreLasting = () => store() !== inMemory

// ---------- One key ----------

/** Gives back what is known already while the text is the same, for a long one takes its time to parse. */
export function readStored(key: string, known?: Stored): Stored {
  let text: string | null | undefined
  try {
    text = store().getItem(key)
    if (known?.text === text) return known
    return text === null ? { state: 'missing', text } : { state: 'found', text, value: JSON.parse(text) }
  } catch (error) {
    // The same failure again is no news.
    return known?.state === 'unreadable' && known.text === text ? known : { state: 'unreadable', text, reason: String(error) }
  }
}

let tellWritten = () => {}

/** Hears of every change that this app makes. */
export const onWritten = (listener: () => void) => void (tellWritten = listener)

export const writeStored = (key: string, value: unknown): boolean => writeText(key, JSON.stringify(value))

export function writeText(key: string, text: string): boolean {
  try {
    store().setItem(key, text)
    tellWritten()
    return true
  } catch {
    return false
  }
}

export function removeStored(key: string): boolean {
  try {
    if (store().getItem(key) === null) return true
    store().removeItem(key)
    tellWritten()
    return true
  } catch {
    return false
  }
}

export function storedKeys(): string[] {
  try {
    return isStoreLasting() ? Object.keys(localStorage) : [...memory.keys()]
  } catch {
    return []
  }
}

export const readAllTexts = (): Record<string, string> => Object.fromEntries(storedKeys().map((key) => [key, store().getItem(key) ?? '']))

/** How much of the store is taken, from 0 to 1. */
export function storageUse(): number {
  try {
    return storedKeys().reduce((sum, key) => sum + key.length + (store().getItem(key)?.length ?? 0), 0) / LIMIT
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
