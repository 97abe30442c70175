import { readStored, removeStored, writeStored, writeText } from '@/platform/store'
import { isRecord } from './storage'

/** What stood under each key before changes that belong together. It outlives an app that is closed in their midst. */
const KEY = 'velmora_undo'
let before: Record<string, string | null> = {}

export function putText(key: string, text: unknown) {
  if (typeof text === 'string') writeText(key, text)
  else removeStored(key)
}

export function rememberForUndo(key: string, text: string | null = null) {
  if (Object.hasOwn(before, key)) return
  before[key] = text
  // Half a log would undo half of the changes.
  if (!writeStored(KEY, before)) removeStored(KEY)
}

export function forgetUndo() {
  if (Object.keys(before).length) removeStored(KEY)
  before = {}
}

/** Puts back what was there before, and once more without the log: in a full store that may have taken the room. */
export function undo(putBack: () => void) {
  putBack()
  removeStored(KEY)
  before = {}
  putBack()
}

/** Of changes that the last run of the app has not finished none holds. */
export function undoUnfinished() {
  const log = readStored(KEY)
  if (log.state !== 'found' || !isRecord(log.value)) return
  const entries = Object.entries(log.value)
  undo(() => entries.forEach(([key, text]) => putText(key, text)))
}
