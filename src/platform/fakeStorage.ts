import { vi } from 'vitest'
import { tellStored } from './store'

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
  tellStored(null)
  return store as Record<string, string> & Storage
}

/** No more room for this key. `vi.restoreAllMocks()` makes some. */
export function refuseToStore(key: string) {
  const { setItem } = localStorage
  vi.spyOn(Object.getPrototypeOf(localStorage), 'setItem').mockImplementation((other, value) => {
    if (other === key) throw new Error('full')
    setItem(other as string, value as string)
  })
}

/** As another tab does it. */
export function writeElsewhere(key: string, value: unknown) {
  localStorage.setItem(key, JSON.stringify(value))
  tellStored(key)
}
