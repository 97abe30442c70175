import { getStorage, setStorage, takeStorage } from '@/core/storage'

const HAND_OVER = 'current_divination_result'

/** The result page takes one reading each time it opens. */
export const handOverReading = (reading: object): boolean => setStorage(HAND_OVER, reading)

/** For the result page: what was handed over, once. It can come from an older version of the app. */
export const takeReading = (): unknown => takeStorage(HAND_OVER)

/** The last reading that an old version of the app kept. It stays where it is. */
export const oldReading = (): unknown => getStorage('lastDivination')
