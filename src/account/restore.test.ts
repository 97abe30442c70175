/*
 * Runs the restoring of a stored user against fake storage and a fake service, from the first look
 * at the storage to the backup once the app is shown. The storage is followed once for the whole
 * run, so a later switch of the fake storage has to reach the shared `state` by itself. The backup
 * module is mocked so that its calls can be counted.
 */
import { expect, test, vi } from 'vitest'
import { emit, on } from '@/core/eventBus'
import { useFakeStorage } from '@/platform/fakeStorage'
import { state, waitForAuthReady } from './authStore'
import { useService } from './fakeNetwork'
import { checkSession, followStoredUser } from './restore'
import { login } from './unifiedAuth'

const ANNA = { uid: '7', username: 'anna', isAnonymous: false }
const GUEST = { uid: 'guest_1', username: '游客', isAnonymous: true }
const TOKEN = { vlmq_token: '"t"' }

const backup = vi.hoisted(() => ({ settleOwner: vi.fn(), autoSync: vi.fn(), fullSync: vi.fn() }))
vi.mock('./backup/followChanges', () => backup)

followStoredUser()

test.each([
  ['a guest', { currentUser: JSON.stringify(GUEST) }, GUEST.uid, []],
  ['a user, in the form of other versions', { ...TOKEN, currentUser: JSON.stringify(JSON.stringify(ANNA)) }, ANNA.uid, ['hello 7', 'gone']],
  ['a user without a token', { currentUser: JSON.stringify(ANNA) }, undefined, []],
  ['nobody', {}, undefined, []],
])('whatever this tab or another one has stored is followed: %s', (_who, stored, uid, events) => {
  useFakeStorage()
  const heard: string[] = []
  const stop = [on('app:user-login', (user) => heard.push(`hello ${user.uid}`)), on('app:user-logout', () => heard.push('gone'))]
  // No call follows this: the listener set up by `followStoredUser` has to bring `state` along. A
  // user without a token counts as nobody, so `state` stays empty and no event is heard.
  useFakeStorage(stored)
  expect([state.userInfo?.uid, state.isLoggedIn]).toEqual([uid, Boolean(uid)])
  if (events.length) useFakeStorage()
  stop.forEach((end) => end())
  expect(heard).toEqual(events)
})

test('who waits for the check of the session does not wait for a service that is out of reach', async () => {
  useFakeStorage()
  const service = useService()
  const { username, password } = await service.register()
  await login(username, password)
  await service.failNext('/api/auth/verify', 'offline')
  void checkSession()
  // Offline, `verify` answers null, and `checkSession` still reports ready from its `finally`.
  await waitForAuthReady()
  expect(state).toMatchObject({ authReady: true })
  expect(await service.calls({ path: '/api/auth/verify' })).toHaveLength(1)
  // The backup begins beside it.
  await vi.dynamicImportSettled()
})

test('whoever has an account is backed up whenever the app is shown, and a guest never', async () => {
  useFakeStorage()
  const service = useService()
  const { username, password } = await service.register()
  await checkSession()
  const backUpsOnceShown = async () => {
    backup.autoSync.mockClear()
    emit('app:show')
    await vi.dynamicImportSettled()
    return backup.autoSync.mock.calls.length
  }
  expect(await backUpsOnceShown()).toBe(0)
  await login(username, password)
  // Each `checkSession` adds its own listeners, and the test above has called it too, so one
  // showing may count more than once.
  expect(await backUpsOnceShown()).toBeGreaterThan(0)
})
