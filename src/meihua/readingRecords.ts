import { freshCasts } from '@/core/freshCasts'
import { HAND_OVERS } from '@/core/handOverRecords'
import { askAnew } from '@/core/historyStore'
import { getStorage, isRecord } from '@/core/storage'
import { matterQuestion } from '@/matters/divinationTypeI18n'
import type { MatterId } from '@/matters/divinationTypeTable'
import type { PutRight } from '@/matters/firstWords'
import { describeMatter } from './castMeihua'
import { getDivinationTypeById } from './divinationTypes'
import type { StoredReading } from './resultValidator'

/** The casts themselves are what the history keeps. */
export const freshReadings = freshCasts<Record<string, unknown>>(HAND_OVERS.meihua, (cast) => (isRecord(cast.benGua) ? { reading: cast, record: cast } : undefined))

/** The last reading that an old version of the app kept. It stays where it is. */
export const oldReading = (): unknown => getStorage('lastDivination')

/** The same cast, read for another matter, or for whoever says that he is in no danger. It stays with the reading. */
export function readAnew(reading: StoredReading, { topic, isSafe = reading.isSafe }: PutRight<MatterId>): StoredReading {
  const type = topic && getDivinationTypeById(topic)
  const before = reading.matter && matterQuestion(getDivinationTypeById(reading.matter.id))
  // A matter may have asked by itself.
  const question = type && before && reading.question === before ? matterQuestion(type) : reading.question
  if (reading.id) askAnew(reading.id, { ...(type && describeMatter(type, matterQuestion(type))), question, ...(isSafe && { isSafe }) })
  return { ...reading, ...(type && { divinationType: type.id, matter: type }), question, isSafe }
}
