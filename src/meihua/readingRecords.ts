import { HAND_OVERS } from '@/core/handOverRecords'
import { askAnew, handOverCast, type HistoryRecord, isHistoryShort, keepCast } from '@/core/historyStore'
import { getStorage, isRecord, takeStorage } from '@/core/storage'
import { matterQuestion } from '@/matters/divinationTypeI18n'
import { isMatter, type MatterId } from '@/matters/divinationTypeTable'
import { matterOfQuestion } from '@/matters/firstWords'
import { afterPaint } from '@/platform/screen'
import { describeMatter } from './castMeihua'
import { getDivinationTypeById } from './divinationTypes'
import type { StoredReading } from './resultValidator'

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

// ---------- The same cast, read anew ----------

/** Keeps with a reading what it is about, and shows it so. */
function readFor(reading: StoredReading, matter: MatterId, more: Partial<StoredReading> = {}): StoredReading {
  const type = getDivinationTypeById(matter)
  const before = reading.matter && matterQuestion(getDivinationTypeById(reading.matter.id))
  // A matter may have asked by itself.
  const question = before && reading.question === before ? matterQuestion(type) : reading.question
  const about = describeMatter(type, matterQuestion(type))
  if (reading.id) askAnew(reading.id, { ...more, ...about, question })
  return { ...reading, ...more, divinationType: matter, matter: type, question }
}

export const readAnew = (reading: StoredReading, matter: MatterId) => readFor(reading, matter)

/** For whoever says that he is in no danger. */
export function readAsSafe(reading: StoredReading): StoredReading {
  const heard = reading.matter?.id ?? matterOfQuestion({ question: reading.question, isSafe: true })
  if (isMatter(heard)) return readFor(reading, heard, { isSafe: true })
  if (reading.id) askAnew(reading.id, { isSafe: true })
  return { ...reading, isSafe: true }
}
