import { addHistoryRecord, getHistoryById, type HistoryRecord } from '@/core/historyStore'
import { getStorage, isRecord, setStorage, takeStorage } from '@/core/storage'

const HAND_OVER = 'current_divination_result'

/** A fresh cast on its way to the result page, with the id and the time by which the history will know it. */
export const handOverReading = (reading: object): boolean => setStorage(HAND_OVER, reading)

/**
 * For the result page: what was handed over, once. When the address names a reading, another one is none. The history gets it here, after
 * the tap has had its answer, and also when its own page never opened.
 */
export function takeReading(id?: string): unknown {
  const reading = takeStorage(HAND_OVER)
  if (!isRecord(reading) || !isRecord(reading.benGua)) return null
  const mark = reading as unknown as HistoryRecord
  if (mark.id && mark.createTime && !getHistoryById(mark.id)) addHistoryRecord(reading, { id: mark.id, createTime: mark.createTime })
  return !id || mark.id === id ? reading : null
}

/** The last reading that an old version of the app kept. It stays where it is. */
export const oldReading = (): unknown => getStorage('lastDivination')
