import { readings } from '@/core/historyRecords'
import { put, type StoredRecord, storedRecords } from '@/core/records'
import { isRecord } from '@/core/storage'
import { agreement } from './backupRecords'
import { isUnsent, PARTS, unsentReadings } from './cloudState'
import type { Values } from './copies'

type Records = readonly StoredRecord<unknown>[]

/** What an account has on this device alone while somebody else uses it, by the account's id. Nobody else is shown any of it. */
const unsentOf = storedRecords('velmora_unsent_', {
  owner: 'device',
  replaceable: true,
  read: (stored): Values | undefined => (isRecord(stored) ? stored : undefined),
})

/** To be asked while the data still lie here; the result is called when they have made room. */
export function leaveUnsent(uid: string, records: Records): () => boolean {
  if (!PARTS.some(isUnsent)) return () => true
  // With the agreement it looks to the cloud as if the device had been out of reach meanwhile.
  const left = records.filter((record) => (record.merge || record.key === agreement.key) && record.state() === 'found')
  const values: Values = { ...Object.fromEntries(left.map((record) => [record.key, record.now()])), [readings.key]: unsentReadings() }
  return () => unsentOf(uid).change(() => values)
}

/** The owner is back. What he has brought along as a guest stays, too. */
export function takeUpUnsent(uid: string, records: Records): boolean {
  const left = unsentOf(uid).now()
  if (!left) return true
  unsentOf(uid).forget()
  const writes = records.filter(({ key }) => Object.hasOwn(left, key)).map((record) => {
    const value = record.read(left[record.key])
    return put(record, record.merge && record.state() === 'found' ? record.merge(record.now(), value) : value)()
  })
  return writes.every(Boolean)
}
