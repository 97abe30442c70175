/*
 * Plays the life of an account against a fake service: registration, sign-in, new passwords,
 * checks, refreshes and sign-out, with faults and delays put in on purpose. Each test starts from
 * empty storage and a new service that already knows anna and bert, and signs in for itself where
 * it needs a session. `failNext` and `holdNext` have to be set before the call they are meant for.
 * Results are judged by the stored user and token as well as by the answers.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { setLogLevel } from '@/core/logger'
import { hasAccount } from '@/core/token'
import { useFakeStorage, writeElsewhere } from '@/platform/fakeStorage'
import { state } from './authStore'
// What a sign-out loads is there at once, however busy the machine.
import './backup/followChanges'
import { useService } from './fakeNetwork'
import { ensureGuestOpenid, getLocalUser, getToken, updateProfile } from './session'
import { currentUser } from './sessionRecords'
import { changePassword, login, logout, refreshSession, register, resetPasswordByEmail, sendEmailCode, verify } from './unifiedAuth'

const HOUR = 3_600_000
const REFRESH = '/api/auth/session/refresh'
const LOGIN = '/api/auth/login'
const VERIFY = '/api/auth/verify'

let service: ReturnType<typeof useService>
let anna: Awaited<ReturnType<typeof service.register>>
let bert: typeof anna

beforeEach(async () => {
  vi.spyOn(console, 'warn').mockImplementation(() => {})
  vi.spyOn(console, 'error').mockImplementation(() => {})
  useFakeStorage()
  service = useService()
  ;[anna, bert] = await Promise.all([service.register('anna'), service.register('bert')])
})
// A faked date or a replaced `setItem` would otherwise reach into the next test.
afterEach(() => {
  vi.useRealTimers()
  vi.restoreAllMocks()
})

const signIn = ({ username, password } = anna) => login(username, password)
const callsTo = async (path: string) => (await service.calls({ path })).length

test('from the registration to a new password, and no secret in a log or store', async () => {
  const logs = (['log', 'warn', 'error'] as const).map((level) => vi.spyOn(console, level).mockImplementation(() => {}))
  setLogLevel('DEBUG', true)
  // The spaces are there to be trimmed: the code is looked up under the bare address.
  await sendEmailCode(' carla@example.com ', 'register')
  const emailCode = await service.codeOf('carla@example.com', 'register')
  expect(await register('carla', 'first-secret', '', { email: 'carla@example.com', emailCode })).toMatchObject({ success: true })
  expect(getLocalUser()).toMatchObject({ username: 'carla', nickname: 'carla', userNo: expect.stringMatching(/^\d{8}$/) })

  expect(await changePassword('wrong-secret', 'second-secret')).toMatchObject({ success: false, error: '原密码不对' })
  // A refused old password must not be taken for a refused session.
  expect(hasAccount()).toBe(true)
  expect(await changePassword('first-secret', 'second-secret')).toMatchObject({ success: true })
  const token = getToken()
  expect(JSON.stringify({ ...localStorage })).not.toMatch(/secret/)
  await logout()
  // A JWT begins with `eyJ`, the Base64 form of `{"`, so this finds a token left behind under
  // whatever key.
  expect(JSON.stringify({ ...localStorage })).not.toMatch(/carla|eyJ/)

  await sendEmailCode('carla@example.com', 'reset')
  expect(await resetPasswordByEmail('carla@example.com', await service.codeOf('carla@example.com', 'reset'), 'third-secret')).toMatchObject({ success: true })
  expect(await login('carla', 'second-secret')).toMatchObject({ success: false, code: 401 })
  expect(await login('carla', 'third-secret')).toMatchObject({ success: true })
  setLogLevel('WARN', false)
  expect(JSON.stringify(logs.map(({ mock }) => mock.calls))).not.toMatch(new RegExp(`secret|${token}|${getToken()}`))
})

test('what the service has done, though its answer got lost, succeeds once the service answers again', async () => {
  async function untilAnswered(path: string, send: () => Promise<object>) {
    await service.failNext(path, 'lost')
    expect(await send()).toMatchObject({ success: false, networkError: true })
    await service.failNext(path, 500)
    expect(await send()).toMatchObject({ success: false, code: 500 })
    // `givePassword` has kept the name since the lost answer, and the 500 did not clear it. The
    // service refuses what it has already done, so the new password is tried at the sign-in, and
    // that success is returned.
    expect(await send()).toMatchObject({ success: true })
  }
  const code = async (purpose: 'register' | 'reset') => {
    await sendEmailCode('carla@example.com', purpose)
    return service.codeOf('carla@example.com', purpose)
  }
  const emailCode = await code('register')
  await untilAnswered('/api/auth/register', () => register('carla', 'first-secret', '', { email: 'carla@example.com', emailCode }))
  expect(getLocalUser()?.username).toBe('carla')
  await untilAnswered('/api/auth/reset-password', () => changePassword('first-secret', 'second-secret'))
  const resetCode = await code('reset')
  await untilAnswered('/api/auth/forgot-password/reset', () => resetPasswordByEmail('carla@example.com', resetCode, 'third-secret'))
  // Nothing is unanswered under this name, so the refusal stands and no sign-in is tried.
  expect(await register('anna', 'first-secret')).toMatchObject({ success: false })
})

// `verify` gives null for a network error or a code from 500 up, and false for other refusals.
// False alone does not mean signed out: after a 403 the token stays, after a 401 it is gone.
test.each<[string, number | 'offline' | 'portal', boolean | null, boolean]>([
  ['says no', 401, false, false],
  ['is in trouble', 503, null, true],
  ['is out of reach', 'offline', null, true],
  ['has something else to say', 403, false, true],
  ['is another one', 'portal', null, true],
])('when the service %s at the check, only a plain no signs out', async (_what, fault, answer, stays) => {
  await signIn()
  await service.failNext(VERIFY, fault)
  expect([await verify(), hasAccount()]).toEqual([answer, stays])
})

test('a clock that is wrong signs nobody out', async () => {
  await signIn()
  const now = Date.now()
  // Puts the device eight days ahead while the service keeps the true time. Only `Date` is faked,
  // so timers still run and the awaited answers can arrive.
  vi.useFakeTimers({ toFake: ['Date'], now: now + 8 * 24 * HOUR })
  await service.setClock(now)
  expect([await verify(), await refreshSession(), hasAccount()]).toEqual([true, true, true])
})

// Without a record the last refresh reads as 0, which is long ago. Half an hour is 1,800,000 ms,
// below the limit of 3,600,000, so only `force` gets through; a time three years ahead gives a
// negative age, which counts as due.
test.each([
  ['never', undefined, {}, true],
  ['half an hour ago', -HOUR / 2, {}, false],
  ['half an hour ago, but it must be', -HOUR / 2, { force: true }, true],
  ['two hours ago', -2 * HOUR, {}, true],
  ['in three years, by a clock that was wrong', 3 * 365 * 24 * HOUR, {}, true],
])('the session was last refreshed %s', async (_when, ago, options, refreshes) => {
  await signIn()
  if (ago) writeElsewhere('vlmq_session_refresh_at', Date.now() + ago)
  const before = getToken()
  // Both calls start before an answer is there, so they share one promise: two answers, but a
  // single request.
  expect(await Promise.all([refreshSession(options), refreshSession(options)])).toEqual([refreshes, refreshes])
  expect([getToken() !== before, await callsTo(REFRESH)]).toEqual([refreshes, refreshes ? 1 : 0])
  expect(await refreshSession()).toBe(false)
})

const refresh = () => refreshSession({ force: true })
const signInBert = () => signIn(bert)

// Every row holds back one answer, lets something else happen, and then lets the answer in. The
// last column is the user who must remain, with the token he had just before the late answer.
// After a refresh the user is the same but the token is newer, and `verify` must keep the newer
// one.
test.each<[string, string, string, () => Promise<unknown>, () => unknown, string | undefined]>([
  ['check', 'a sign-out', VERIFY, verify, logout, undefined],
  ['check', 'another sign-in', VERIFY, verify, signInBert, 'bert'],
  ['check', 'a sign-in of the same user', VERIFY, verify, signIn, 'anna'],
  ['check', 'a refresh', VERIFY, verify, refresh, 'anna'],
  ['refresh', 'a sign-out', REFRESH, refresh, logout, undefined],
  ['refresh', 'another sign-in', REFRESH, refresh, signInBert, 'bert'],
  ['sign-in', 'another sign-in', LOGIN, signIn, signInBert, 'bert'],
  ['refused check', 'another sign-in', VERIFY, verify, signInBert, 'bert'],
  ['refused check', 'a refresh', VERIFY, verify, refresh, 'anna'],
  ['refused refresh', 'another sign-in', REFRESH, refresh, signInBert, 'bert'],
])('the answer to a %s changes nothing after %s', async (what, _meanwhile, path, start, act, who) => {
  await signIn()
  const before = await callsTo(path)
  if (what.startsWith('refused')) await service.failNext(path, 401)
  const arrive = service.holdNext(path)
  const late = start()
  // The held request has to be on its way before `act` runs. Otherwise it could carry the new
  // token, or `act` could be the one that is held.
  await expect.poll(() => callsTo(path)).toBe(before + 1)
  await act()
  const token = getToken()
  arrive()
  await late
  expect([currentUser.get()?.username, getToken()]).toEqual([who, token])
})

test('a name and picture chosen here outlive a check, and go with the next sign-in', async () => {
  expect(updateProfile({ nickname: '梅' })).toMatchObject({ success: false })
  await signIn()
  expect(updateProfile({ nickname: '梅', customAvatarUrl: 'data:x' })).toMatchObject({ success: true })
  // The token is unchanged, so `saveSession` hands the user stored before to `keepOwnChoices`.
  await verify()
  expect(getLocalUser()).toMatchObject({ nickname: '梅', customAvatarUrl: 'data:x' })
  expect(updateProfile({ nickname: '\u200b\u200d' })).toMatchObject({ success: false })
  expect(updateProfile({ nickname: '梅'.repeat(200) })).toMatchObject({ user: { nickname: '梅'.repeat(40) } })
  // An empty name passes the test for visible signs and is stored as it is, until the next check
  // brings back the service's.
  updateProfile({ nickname: '' })
  expect(getLocalUser()?.nickname).toBe('')
  await verify()
  expect(getLocalUser()?.nickname).toBe('anna')
  // Signing out forgets the stored user, so the next sign-in has no earlier choices to keep.
  await logout()
  await signIn()
  expect(getLocalUser()).not.toHaveProperty('customAvatarUrl')
})

test('who can not be remembered is not told that he is signed in', async () => {
  vi.spyOn(localStorage, 'setItem').mockImplementation((key) => {
    if (key === 'currentUser') throw new Error('full')
  })
  // The records of a session are changed together, so when the user can't be written `saveSession`
  // returns false, and `accept` turns that into a failed sign-in.
  expect(await signIn()).toMatchObject({ success: false })
  expect([hasAccount(), state.isLoggedIn]).toEqual([false, false])
})

// A `temp_` id stays, and any other needs an account: "u_42" loses its prefix and becomes "42"
// when signed in, while "42" without a token gives way to a new guest id.
test.each([
  ['', false, /^temp_\w+$/],
  ['temp_old', false, /^temp_old$/],
  ['u_42', true, /^42$/],
  ['42', true, /^42$/],
  ['42', false, /^temp_\w+$/],
])('the device is known by "%s"; signed in: %s', (id, isSignedIn, becomes) => {
  useFakeStorage({ user_openid: JSON.stringify(id), ...(isSignedIn && { vlmq_token: '"t"' }) })
  ensureGuestOpenid()
  expect(JSON.parse(localStorage.getItem('user_openid')!)).toMatch(becomes)
})
