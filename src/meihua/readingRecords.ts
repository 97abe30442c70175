import { HAND_OVERS } from '@/core/handOverRecords'
import { handOverCast, type HistoryRecord, isHistoryShort, keepCast } from '@/core/historyStore'
import { getStorage, isRecord, takeStorage } from '@/core/storage'
import { afterPaint } from '@/platform/screen'

/** A fresh cast on its way to the result page, with the id and the time by which the history will know it. */
export const handOverReading = (reading: object): boolean => handOverCast(HAND_OVERS.meihua, reading, () => takeReading())

/** What was handed over, once. When the address names a reading, another one is none. The history gets it here, also when its page never opened. */
export function takeReading(id?: string): unknown {
  const reading = takeStorage(HAND_OVERS.meihua)
  if (!isRecord(reading) || !isRecord(reading.benGua)) return null
  const { id: own, createTime } = reading as HistoryRecord
  if (own && createTime) keepCast(reading, { id: own, createTime })
  return !id || own === id ? reading : null
}

/** For the result page. Where it isn't in the history yet when it is shown, it waits where it was. */
export function openReading(id?: string): unknown {
  const reading = getStorage(HAND_OVERS.meihua)
  if (!id || !isRecord(reading) || reading.id !== id || !isRecord(reading.benGua) || isHistoryShort()) return takeReading(id)
  void afterPaint().then(() => takeReading())
  return reading
}

/** The last reading that an old version of the app kept. It stays where it is. */
export const oldReading = (): unknown => getStorage('lastDivination')
