import { afterPaint } from '@/platform/screen'
import { type HistoryRecord, readings } from './historyRecords'
import { addHistoryRecord } from './historyStore'
import { getStorage, isRecord, setStorage, takeStorage } from './storage'

/** The page of a fresh cast has opened by then, or never will. In ms. */
const PATIENCE = 3000
/** Readings. A longer history takes its time to write, so a fresh cast is seen before. */
const SHORT = 20

/** A cast as its page shows it, and as the history will know it. Without an id and a time the history doesn't get it. */
export interface FreshCast<Reading> {
  reading: Reading
  record: Partial<HistoryRecord>
}

/** A longer history also takes its time to read. A page does that while it rests, and not when somebody waits for his cast. */
export const prepareHistory = () => void readings.get()

function keep(record: Partial<HistoryRecord>) {
  const { id, createTime } = record
  // Another tab may have just kept it.
  if (id && createTime && !readings.get().some((other) => other.id === id)) addHistoryRecord(record, { id, createTime })
}

/** The way of a method's casts to their page, which puts them into the history once the tap has had its answer. */
export function freshCasts<Reading>(key: string, read: (stored: Record<string, unknown>) => FreshCast<Reading> | undefined) {
  const freshOf = (stored: unknown) => (isRecord(stored) ? read(stored) : undefined)

  /** What was handed over, once; when the address names a reading, that one alone. The history gets it here, also when its page never opened. */
  function take(id?: string): Reading | undefined {
    const fresh = freshOf(takeStorage(key))
    if (!fresh) return undefined
    keep(fresh.record)
    return !id || fresh.record.id === id ? fresh.reading : undefined
  }

  return {
    take,

    /** Whether this one has been handed over, and isn't in the history yet. */
    isWaiting: (id: string): boolean => Boolean(id) && freshOf(getStorage(key))?.record.id === id,

    send(cast: object): boolean {
      // Another one may still wait there, as of another tab.
      take()
      setTimeout(take, PATIENCE)
      return setStorage(key, cast)
    },

    /** For the result page. Where a fresh cast isn't in the history yet when it is shown, it waits where it was. */
    open(id?: string): Reading | undefined {
      const stored = id ? getStorage(key) : null
      const fresh = stored && readings.get().length >= SHORT ? freshOf(stored) : undefined
      if (!fresh || fresh.record.id !== id) return take(id)
      void afterPaint().then(() => take())
      return fresh.reading
    },
  }
}
