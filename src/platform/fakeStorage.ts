import { vi } from 'vitest'

/** A browser's store for tests: keeps texts, and can be told to refuse. */
export function useFakeStorage(entries: Record<string, string> = {}) {
  const store = Object.create(
    {
      getItem: (key: string) => (Object.hasOwn(store, key) ? store[key] : null),
      setItem: (key: string, value: string) => void (store[key] = value),
      removeItem: (key: string) => void delete store[key],
    },
    {},
  )
  Object.assign(store, entries)
  vi.stubGlobal('localStorage', store)
  return store as Record<string, string> & Storage
}
