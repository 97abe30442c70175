/*
 * Drives request against an account service that answers in place of fetch, with a user registered
 * and signed in before each test. A table sets hand-written answers against the results they must
 * give; the other tests follow a refused session through its verification, look at what a call
 * carried, and cut the connection.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { toast } from '@/core/dialogs'
import { init, registerParts } from '@/core/i18n'
import utilsAuth from '@/core/texts/utilsAuth.zh-CN.json'
import { hasAccount } from '@/core/token'
import { useFakeStorage } from '@/platform/fakeStorage'
import { useService } from './fakeNetwork'
import { request, type RequestOptions } from './request'
import { getToken } from './session'
import { login } from './unifiedAuth'

let service: ReturnType<typeof useService>
let anna: Awaited<ReturnType<typeof service.register>>

beforeEach(async () => {
  vi.spyOn(console, 'warn').mockImplementation(() => {})
  useFakeStorage()
  registerParts({ 'zh-CN': { utilsAuth } })
  await init('zh-CN')
  service = useService()
  anna = await service.register('anna')
  await login(anna.username, anna.password)
})

const signedIn = { auth: true }

// A text body below status 500 counts as a page of the network, even with 401; from 500 on it
// counts as an empty envelope and keeps its code. A 401 without auth means wrong credentials, with
// auth an expired session.
test.each<[string, number, unknown, RequestOptions, object]>([
  ['a success', 200, { success: true, data: { a: 1 }, message: '好了' }, {}, { success: true, data: { a: 1 }, message: '好了' }],
  ['a success, whatever the status', 500, { success: true }, {}, { success: true, data: {} }],
  ['a refusal', 409, { success: false, error: '名字有人用了' }, {}, { success: false, error: '名字有人用了', code: 409 }],
  ['a refusal without a word', 503, {}, signedIn, { success: false, error: '这次没成功（503），过一会儿再试', code: 503 }],
  ['the page of some network', 200, '<h1>Wi-Fi</h1>', {}, { success: false, error: utilsAuth.otherPage, networkError: true }],
  ['the page of some network that lets nobody in', 401, '<h1>Wi-Fi</h1>', signedIn, { success: false, error: utilsAuth.otherPage, networkError: true }],
  ['a page of the service that has broken down', 500, '<h1>500</h1>', {}, { success: false, error: '这次没成功（500），过一会儿再试', code: 500 }],
  ['the wish to see a human', 403, { error: '请验证', captcha_required: true }, {}, { success: false, error: '请验证', code: 403, captchaRequired: true }],
  ['a wrong password', 401, {}, {}, { success: false, error: '用户名或密码错误', code: 401 }],
  ['a refused session that holds', 401, {}, signedIn, { success: false, error: '登录已过期，请重新登录', code: 401, expired: true, authValid: true }],
])('%s', async (_what, status, body, options, result) => {
  // Strings go out raw so that they fail to parse as JSON. Only this path is overridden, so the
  // verification after a 401 still reaches the service, hence authValid true in the last case.
  service.write('/api/x', () => new Response(typeof body === 'string' ? body : JSON.stringify(body), { status }))
  expect(await request('/api/x', options)).toEqual(result)
  expect(hasAccount()).toBe(true)
})

test('a session that is refused twice is over', async () => {
  await service.failNext('/api/apps/data', 401)
  // Both refusals are needed: the first only sets off the verification, and the second ends the
  // session because the token sent is still the current one.
  await service.failNext('/api/auth/verify', 401)
  expect(await request('/api/apps/data', signedIn)).toMatchObject({ expired: true, authValid: false })
  expect([hasAccount(), toast.value?.message]).toEqual([false, utilsAuth.signedOut])
})

test('a call carries what it needs and nothing else', async () => {
  // The path already has a '?', so key is joined with '&', while the empty string and null are
  // dropped.
  await request('/api/apps/data?app_id=vlmq', { ...signedIn, query: { key: 'history', empty: '', none: null } })
  // No auth here, so no authorization header may appear although a token is stored.
  await request('/api/announcements', { query: { app_id: undefined } })
  const [data, open] = [(await service.calls({ path: '/api/apps/data' }))[0]!, (await service.calls({ path: '/api/announcements' }))[0]!]
  const common = { 'content-type': 'application/json', 'accept-language': 'zh-CN', 'x-app-ticket': expect.any(String) }
  expect(data.query).toEqual({ app_id: 'vlmq', key: 'history' })
  expect(data.headers).toEqual({ ...common, authorization: `Bearer ${getToken()}` })
  expect(open.query).toEqual({})
  expect(open.headers).toEqual(common)
})

test('no answer', async () => {
  await service.failNext('/api/apps/data', 'offline')
  expect(await request('/api/apps/data', signedIn)).toEqual({ success: false, networkError: true, error: '网络异常，请检查网络后重试' })
})
