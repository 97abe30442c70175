import { getStorage, isRecord, setStorage, takeStorage } from '@/core/storage'

const HAND_OVER = 'current_divination_result'

/** The result page takes one reading each time it opens. */
export const handOverReading = (reading: object): boolean => setStorage(HAND_OVER, reading)

/** For the result page: what was handed over, once. When the address names a reading, another one is none. */
export function takeReading(id?: string): unknown {
  const reading = takeStorage(HAND_OVER)
  return !id || (isRecord(reading) && reading.id === id) ? reading : null
}

/** The last reading that an old version of the app kept. It stays where it is. */
export const oldReading = (): unknown => getStorage('lastDivination')
