/*
 * Drives the automatic cloud exchange against a fake service and fake storage. Each test starts
 * with signIn, which waits for a fullSync, so uploads counted afterwards come from the test's own
 * changes. The timers, rest periods and failure counts of followChanges live at module level and
 * pass from one test to the next, so a test has to put back the real timers if it has faked them.
 */
import { expect, test, vi } from 'vitest'
import * as allRecords from '@/app/allRecords'
import { emit } from '@/core/eventBus'
import { addHistoryRecord } from '@/core/historyStore'
import { registerRecords } from '@/core/records'
import { saveSettings } from '@/core/settings'
import { meihuaDraft } from '@/meihua/meihuaDraftRecords'
import { setCurrentPet } from '@/pets/pet/petRecords'
import { useFakeStorage } from '@/platform/fakeStorage'
import { useService } from '../fakeNetwork'
import { login, logout, tellUnsent } from '../unifiedAuth'
import { isOnTheWay, PARTS } from './cloudState'
import { fullSync } from './followChanges'

// Here at once, however busy the machine.
registerRecords(async () => allRecords)

async function signIn() {
  for (const level of ['warn', 'error'] as const) vi.spyOn(console, level).mockImplementation(() => {})
  useFakeStorage()
  const service = useService()
  const { username, password, token } = await service.register()
  await login(username, password)
  await fullSync()
  return { service, username, password, token }
}

test('whatever the user changes goes to the cloud by itself, all at once, and later where it failed', async () => {
  const { service } = await signIn()
  const calls = async (path: string) => (await service.calls({ path: `${path} /api/apps/data` })).map(({ body, query }) => body.key ?? query.key)
  const [reads, uploads] = [await calls('GET'), await calls('POST')]

  meihuaDraft.change((draft) => ({ ...draft, question: 'Shall I go?' }))
  saveSettings({ fontSize: 'large' })
  setCurrentPet('jiu')
  addHistoryRecord({ question: 'Shall I go?' })
  // Uploads wait at least 100 ms after a change, so the failures are in place before the first one
  // leaves. They cover POST only; reads still get answers.
  await service.failNext('POST /api/apps/data', 'offline', { times: 2 })
  // Four changes make two uploads, as changes to the same part within the pause share one timer.
  await expect.poll(() => calls('POST')).toHaveLength(uploads.length + 2)
  expect((await calls('GET')).slice(reads.length).sort()).toEqual(['biz', 'history'])

  // By timer the next try comes after 3000 ms at the earliest. Showing the app sends unsent parts
  // at once, and when they have arrived a further emit finds nothing to send, so the count
  // settles.
  const callsOnceShown = () => {
    emit('app:show')
    return calls('POST')
  }
  await expect.poll(callsOnceShown).toHaveLength(uploads.length + 4)
  expect((await calls('POST')).slice(-2).sort()).toEqual(['biz', 'history'])
})

test('a new phone asks again by itself until it has everything', async () => {
  const { service, username, password } = await signIn()
  useFakeStorage()
  await login(username, password)
  // Faked only after login, and only these two: performance.now(), by which sendIn compares
  // deadlines, runs on.
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] })
  await service.failNext('GET /api/apps/data', 503, { times: 4 })
  void fullSync()
  expect(isOnTheWay('history')).toBe(true)
  // With no failure counted before, the first retry waits 3000 ms, which is three polls; each
  // further failure doubles the wait.
  const missingLater = () => {
    vi.advanceTimersByTime(1000)
    return PARTS.filter(isOnTheWay)
  }
  await expect.poll(missingLater).toEqual([])
  vi.useRealTimers()
})

test('what was changed right before a sign-out is in the cloud', async () => {
  const { service, token } = await signIn()
  // Still held back by the pause when logout begins, so no timer can have sent it by then.
  addHistoryRecord({ question: 'Shall I go?' })
  await logout()
  const { data } = await service.call('GET /api/apps/data', { app_id: 'vlmq', key: 'history' }, token)
  expect(data).toMatchObject({ data: [{ question: 'Shall I go?' }] })
})

test('whoever is about to sign out hears what the cloud still lacks', async () => {
  const { service } = await signIn()
  const tellOffline = async (change: () => unknown) => {
    change()
    await service.failNext('/api/apps/data', 'offline', { times: 9 })
    return tellUnsent()
  }
  expect(await tellUnsent()).toBe('')
  expect(await tellOffline(() => saveSettings({ fontSize: 'small' }))).toBe('utilsAuth.unsentChanges')
  expect(await tellOffline(() => addHistoryRecord({ question: 'Shall I go?' }))).toBe('utilsAuth.unsentReadings')
  await logout()
  expect(await tellUnsent()).toBe('')
})
