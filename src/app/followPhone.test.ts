/*
 * Plays a phone on which the app is hidden after a history was stored, and compares what the
 * mocked bridge is given with the one text expected.
 */
import { expect, test, vi } from 'vitest'
import { emit } from '@/core/eventBus'
import { registerRecords } from '@/core/records'
import { useFakeStorage } from '@/platform/fakeStorage'
import { writeStored } from '@/platform/store'
import { followPhone } from './followPhone'

/**
 * `vi.mock` moves above the imports, so what its factory uses must be hoisted too.
 */
const writeStoreCopy = vi.hoisted(() => vi.fn())
vi.mock('@/platform/phoneBridge', () => ({ writeStoreCopy, onBackButton: () => {}, readTextScale: async () => 1 }))

test('the copy that goes into backups of the phone has the readings, and not what signs their owner in', async () => {
  registerRecords(() => import('./allRecords'))
  vi.stubGlobal('Capacitor', { isNativePlatform: () => true })
  vi.stubGlobal('document', { documentElement: { style: { setProperty: () => {} } } })
  useFakeStorage({ vlmq_token: '"t"', vl_app_ticket_v1: '{"ticket":"t"}' })
  followPhone()
  writeStored('velmora_history', [])
  emit('app:hide')
  // The copy may be written only after `emit` has returned.
  await expect.poll(() => writeStoreCopy.mock.calls).toEqual([['{"velmora_history":"[]"}']])
})
