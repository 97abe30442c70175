/*
 * Drives the account service over real HTTP, through the helpers of `startService`. One server
 * answers most of the tests, and its data is emptied before each of them, so the same names can be
 * registered again and again. The doors for tests supply what the protocol does not show: they
 * give out mailed codes, turn the clock and cause faults. The tests of a restart and of closed
 * doors start services of their own and close them.
 */
import { mkdtempSync, readFileSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import path from 'node:path'
import { afterAll, beforeAll, beforeEach, expect, test } from 'vitest'
import { fileStore } from './store.ts'
import { startService } from './testing.ts'

let service: Awaited<ReturnType<typeof startService>>

beforeAll(async () => {
  service = await startService()
})
// Without this, the second test to register anna would be refused with 409, as the name would be
// taken.
beforeEach(() => service.reset())
afterAll(() => service.close())

const MINUTE = 60_000

test('an account signs in by any of its names, and by nothing else', async () => {
  const { user, password, email, token } = await service.register('Anna')
  // Registered as "Anna", signed in as "anna": case does not count, but the answer keeps the name
  // as it was given.
  for (const username of ['anna', email, user.user_no]) {
    expect(await service.call('POST /api/auth/login', { username, password })).toMatchObject({ success: true, data: { user: { id: user.id, username: 'Anna' } } })
  }
  // A wrong password, an empty name and an unknown name get one and the same message, so the
  // answer does not tell whether an account exists.
  for (const [username, wrong] of [['anna', 'plum-blossoms'], ['', password], ['bert', password]] as const) {
    expect(await service.call('POST /api/auth/login', { username, password: wrong })).toMatchObject({ success: false, status: 401, error: '用户名或密码不对' })
  }
  expect(await service.call('GET /api/auth/verify', null, token)).toMatchObject({ data: { user: { user_no: expect.stringMatching(/^\d{8}$/) } } })
  expect(await service.call('GET /api/auth/verify', null, `${token}x`)).toMatchObject({ status: 401 })
})

// Each row is laid over a password that is long enough and an empty nickname, while anna is
// already there. Her address counts as taken in capitals too. Eight digits are refused as a
// username: they have the form of a `user_no`, which also signs in.
test.each([
  [{ username: 'anna' }, 409],
  [{ username: 'bert', email: 'ANNA@example.com', email_code: '000000' }, 409],
  [{ username: 'bert', email: 'bert@example.com', email_code: 'wrong' }, 400],
  [{ username: '12345678' }, 400],
  [{ username: 'bert', password: 'short' }, 400],
])('a registration with %j is refused with %i', async (given, status) => {
  await service.register('anna')
  expect(await service.call('POST /api/auth/register', { password: 'plum-blossom', nickname: '', ...given })).toMatchObject({ success: false, status, error: expect.any(String) })
})

test('a code works once, for ten minutes, and comes again after one', async () => {
  const start = Date.now()
  const { email } = await service.register('anna')
  const ask = () => service.call('POST /api/auth/email/send-code', { email, purpose: 'reset' })
  const reset = async (code: string) => (await service.call('POST /api/auth/forgot-password/reset', { email, code, new_password: 'apricot-tree' })).status

  expect(await ask()).toMatchObject({ success: true, data: { resend_after: 60 } })
  expect(await ask()).toMatchObject({ status: 429 })
  // The code was sent a little after `start`, so the extra second has to cover the time that
  // registering and asking took. The minute between two codes is long over as well, so the next
  // `ask` sends a new one.
  await service.setClock(start + 10 * MINUTE + 1000)
  expect(await reset(await service.codeOf(email))).toBe(400)
  await ask()
  expect(await reset(await service.codeOf(email))).toBe(200)
  // The code is spent by now. Where none is kept any more, `codeOf` gives an empty text, which
  // must be refused just the same.
  expect(await reset(await service.codeOf(email))).toBe(400)
})

test('a reset password signs out everywhere, a changed one nowhere, and a week everybody', async () => {
  const { email, token, password } = await service.register('anna')
  const works = async (session: string) => (await service.call('GET /api/auth/verify', null, session)).success

  expect(await service.call('POST /api/auth/reset-password', { old_password: 'wrong', new_password: 'apricot-tree' }, token)).toMatchObject({ status: 401 })
  expect(await service.call('POST /api/auth/reset-password', { old_password: password, new_password: 'apricot-tree' }, token)).toMatchObject({ success: true })
  expect(await works(token)).toBe(true)

  // A token carries the `signedOut` count that its account had when it was issued. The change of
  // password above must leave that count alone, while this reset must make the old token fail.
  await service.call('POST /api/auth/email/send-code', { email, purpose: 'reset' })
  await service.call('POST /api/auth/forgot-password/reset', { email, code: await service.codeOf(email), new_password: 'cherry-tree' })
  expect(await works(token)).toBe(false)

  const { data } = await service.call('POST /api/auth/login', { username: 'anna', password: 'cherry-tree' })
  const refreshed = await service.call('POST /api/auth/session/refresh', null, data!.token)
  expect([await works(data!.token), await works(refreshed.data!.token)]).toEqual([true, true])
  // Seven days are 604,800,000 ms, and one second more puts the token past its end. The clock is
  // turned for anna alone, so bert, registered afterwards, stays signed in.
  await service.setClock(Date.now() + 7 * 24 * 60 * MINUTE + 1000, { for: 'anna' })
  expect([await works(data!.token), await works((await service.register('bert')).token)]).toEqual([false, true])
})

test('values of megabytes stay apart by account and key, also over a restart', async () => {
  const folder = mkdtempSync(path.join(tmpdir(), 'accounts-'))
  // 100 reports of 20,000 characters, at three bytes each in UTF-8, make about 6 MB.
  const history = Array.from({ length: 100 }, (_, id) => ({ id, report: '卦'.repeat(20_000) }))
  const place = { app_id: 'vlmq', key: 'history' }

  const first = await startService({ store: fileStore(folder) })
  const { token } = await first.register('anna')
  expect(await first.call('GET /api/apps/data', place, token)).toMatchObject({ success: true, data: {} })
  expect(await first.call('POST /api/apps/data', { ...place, data: history }, token)).toMatchObject({ success: true })
  await first.close()

  const second = await startService({ store: fileStore(folder) })
  // The token from the first service works in the second, because the signing secret lies in the
  // same folder as the accounts.
  const { data } = await second.call('GET /api/apps/data', place, token)
  expect(data!.data).toEqual(history)
  expect((await second.call('GET /api/apps/data', { ...place, key: 'biz' }, token)).data).toEqual({})
  expect((await second.call('GET /api/apps/data', place, (await second.register('bert')).token)).data).toEqual({})
  expect(readFileSync(path.join(folder, 'accounts.json'), 'utf8')).not.toContain('plum-blossom')
  await second.close()
  rmSync(folder, { recursive: true })
})

test('a ticket is good for its account until it is given back', async () => {
  const anna = await service.register('anna')
  const bert = await service.register('bert')
  const { data } = await service.call('POST /api/app-ticket', { app_id: 'vlmq' }, anna.token)
  const read = async (token: string) =>
    (await fetch(`${service.url}/api/apps/data?app_id=vlmq&key=biz`, { headers: { Authorization: `Bearer ${token}`, 'X-App-Ticket': data!.ticket } })).status

  // A ticket lasts 15 minutes; asking for more than 14 leaves room for the time that the calls
  // take.
  expect(Date.parse(data!.expires_at) - Date.now()).toBeGreaterThan(14 * MINUTE)
  // The ticket is genuine in both reads, but it names anna's account, so it is refused beside
  // bert's session.
  expect([await read(anna.token), await read(bert.token)]).toEqual([200, 401])
  await service.call('DELETE /api/app-ticket', { app_id: 'vlmq' }, anna.token)
  expect(await read(anna.token)).toBe(401)
})

test('the account centre opens signed in, and shows names as text', async () => {
  const { token } = await service.register('anna')
  // The `register` helper would take the username as nickname, so eve is registered by a direct
  // call.
  await service.call('POST /api/auth/register', { username: 'eve', password: 'plum-blossom', nickname: '<script>' })
  const eve = await service.call('POST /api/auth/login', { username: 'eve', password: 'plum-blossom' })
  // The address is fetched without any header, so it alone has to sign the visitor in.
  const open = async (session: string) => (await fetch((await service.call('POST /api/auth/sso-ticket', { next: '/user?view=apps' }, session)).data!.url)).text()
  expect(await open(token)).toContain('anna@example.com')
  expect(await open(eve.data!.token)).toContain('&lt;script&gt;')
})

test('pages of other addresses may call, and are answered in their own language', async () => {
  const headers = { Origin: 'https://app.example', 'Accept-Language': 'ja,en;q=0.8' }
  // A preflight carries no token, so it has to be answered before the check for a session.
  const asked = await fetch(`${service.url}/api/apps/data`, { method: 'OPTIONS', headers })
  expect(asked.status).toBe(204)
  expect(asked.headers.get('Access-Control-Allow-Headers')).toBe('authorization,content-type,x-app-token,x-app-ticket')
  for (const [address, status] of [['apps/data', 401], ['nowhere', 404]] as const) {
    // Refusals need the origin header too, or a browser would keep the answer from the page.
    const refused = await fetch(`${service.url}/api/${address}`, { headers })
    expect([refused.status, refused.headers.get('Access-Control-Allow-Origin')]).toEqual([status, 'https://app.example'])
    // Hiragana occurs in Japanese but not in Chinese, so a match shows that the language of the
    // request was used.
    expect(await refused.json()).toMatchObject({ success: false, error: expect.stringMatching(/[ぁ-ん]/) })
  }
})

test('calls go wrong as told, for one account alone', async () => {
  const anna = await service.register('anna')
  const bert = await service.register('bert')
  const data = { app_id: 'vlmq', key: 'biz' }
  const save = (who: typeof anna, value: unknown) => service.call('POST /api/apps/data', { ...data, data: value }, who.token).then(({ status }) => status, () => 'no answer')
  const fail = (how: Parameters<typeof service.failNext>[1]) => service.failNext('POST /api/apps/data', how, { for: 'anna' })

  await fail(503)
  await fail(429)
  // The calls run one after another. Bert's uses up no fault; anna's first two meet 503 and 429 in
  // the order they were set, and her third gets through with the value 3.
  expect([await save(bert, 0), await save(anna, 1), await save(anna, 2), await save(anna, 3)]).toEqual([200, 503, 429, 200])
  await fail('offline')
  expect(await save(anna, 4)).toBe('no answer')
  expect((await service.call('GET /api/apps/data', data, anna.token)).data).toEqual({ data: 3 })
  // An "offline" call left the value at 3, but a "lost" one is carried out and loses only its
  // answer, so 5 is kept.
  await fail('lost')
  expect(await save(anna, 5)).toBe('no answer')
  expect((await service.call('GET /api/apps/data', data, anna.token)).data).toEqual({ data: 5 })
  await fail('silent')
  // Here 100 ms without an answer count as silence. If the call breaks off later, `save` turns
  // that into a text, so no rejection is left unhandled.
  expect(await Promise.race([save(anna, 6), new Promise((after) => setTimeout(after, 100, 'still waiting'))])).toBe('still waiting')
  await service.failNext('/api/auth/login', 'captcha')
  expect(await service.call('POST /api/auth/login', { username: 'anna', password: anna.password })).toMatchObject({ success: false, captcha_required: true })

  // Calls that went wrong are listed as well, in order, and bert's 0 is left out.
  expect((await service.calls({ path: 'POST /api/apps/data', for: 'anna' })).map(({ body }) => body.data)).toEqual([1, 2, 3, 4, 5, 6])
})

test('the doors for tests are closed to everybody else', async () => {
  // This overrides the open doors that `startService` sets by default. The path then answers with
  // `success: false`, which the helper turns into the error expected below.
  const closed = await startService({ doors: false })
  await expect(closed.codeOf('anna@example.com')).rejects.toThrow('no open door')
  await closed.close()
})
