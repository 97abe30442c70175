import { beforeEach, expect, test, vi } from 'vitest'
import { setAuthReady } from '@/account/authStore'
import { login } from '@/account/unifiedAuth'
import { emit } from '@/core/eventBus'
import { init, registerParts } from '@/core/i18n'
import utilsAuth from '@/core/texts/utilsAuth.zh-CN.json'
import { useFakeStorage } from '@/platform/fakeStorage'
import { serviceAsFetch, serviceAt } from '../../../service/testing'
import aiService from '../texts/aiService.zh-CN.json'
import { canUseAI, formatCredits, getReply } from './aiService'
import { type BillingEvent, type ChatErrorFlags, type ChatQuestion, chatStream } from './chatStream'
import { createEventParser } from './eventParser'
import { streamRequest } from './streamRequest'

const fromStore = vi.hoisted(() => ({ is: false }))
vi.mock('@/core/config', async (original) => Object.defineProperty({ ...(await original<object>()) }, 'isStoreChannel', { get: () => fromStore.is }))

const service = serviceAt('http://service.test')
let anna: Awaited<ReturnType<typeof service.register>>

beforeEach(async () => {
  vi.useRealTimers()
  vi.spyOn(console, 'warn').mockImplementation(() => {})
  useFakeStorage()
  registerParts({ 'zh-CN': { utilsAuth, aiService } })
  await init('zh-CN')
  setAuthReady()
  vi.stubGlobal('fetch', serviceAsFetch({ haste: 20 }))
  anna = await service.register()
  await login(anna.username, anna.password)
})

/** Asks and notes what is heard, in short. */
function ask(content: string, more: Partial<ChatQuestion> = {}) {
  const heard = { content: '', reasoning: '', billing: [] as BillingEvent[], ends: [] as string[], flags: undefined as ChatErrorFlags | undefined }
  const { abort } = chatStream(
    { messages: [{ role: 'user', content }], serverPromptV1: true, replyLanguage: '简体中文', ...more },
    {
      onDelta: (text) => void (heard.content += text),
      onReasoning: (text) => void (heard.reasoning += text),
      onBilling: (event) => void heard.billing.push(event),
      onDone: () => void heard.ends.push('done'),
      onError: (message, flags) => void (heard.ends.push(message), (heard.flags = flags)),
    },
  )
  return { heard, abort }
}

test.each<[string, object]>([
  ['', { content: expect.stringMatching(/^这段回答来自开发服务，不是真正的解读。\n\n##.*收到了/s), reasoning: expect.stringContaining('你问的是'), ends: ['done'], billing: [{ remaining_pass: 2, balance: 12.5, gift_balance: 2 }] }],
  ['#split', { content: expect.stringMatching(/^这段回答来自开发服务，不是真正的解读。\n\n##[^�]*$/), ends: ['done'] }],
  ['#billing-late', { ends: ['done'], billing: [{ remaining_pass: 2 }] }],
  ['#billing-error', { ends: ['done'], billing: [{ error: expect.any(String) }] }],
  ['#reasoning-only', { content: '', reasoning: expect.stringContaining('你问的是'), ends: ['done'] }],
  ['#break-done', { content: expect.any(String), ends: ['网络异常，请检查网络后重试'], flags: { networkError: true } }],
  ['#error-event', { ends: [expect.any(String)], flags: undefined }],
  ['#402', { content: '', ends: [expect.any(String)], flags: { code: 402, byokUnavailable: false } }],
  ['#byok', { ends: [expect.any(String)], flags: { code: 402, byokUnavailable: true } }],
  ['#500-html', { ends: ['AI 那边出了点问题（500），过一会儿再试'], flags: { code: 500 } }],
  ['#401-valid', { ends: [expect.any(String)], flags: { code: 401, needLogin: false } }],
  ['#401-invalid', { ends: [expect.any(String)], flags: { code: 401, needLogin: true, expired: true } }],
])('a question with "%s" is heard to its end', async (scenario, outcome) => {
  const { heard } = ask(`能换工作吗 ${scenario}`)
  await expect.poll(() => heard).toMatchObject(outcome)
  expect(heard.ends).toHaveLength(1)
})

test('an app from a store doesn’t repeat what the service says of buying', async () => {
  fromStore.is = true
  const { heard } = ask('能换工作吗 #402')
  await expect.poll(() => heard.ends).toEqual(['AI 额度不够了。可以回到结果页复制整盘，拿去问别的 AI。'])
  fromStore.is = false
})

test('a question names only what applies to it', async () => {
  ask('能换工作吗', { persona: 'star-gazer', personaAddress: '', systemVariant: 'liuyao', payMethod: 'byok', replyId: 'vl1' })
  const bodies = async () => (await service.calls({ path: '/api/ai/chat', for: anna.username })).map(({ body }) => body)
  await expect.poll(bodies).toHaveLength(1)
  ask('能换工作吗', { payMethod: 'gateway' })
  await expect.poll(bodies).toHaveLength(2)
  const common = { app_id: 'vlmq', model: 'deepseek-v4.1-flash', messages: [{ role: 'user', content: '能换工作吗' }], temperature: 0.7, system_prompt: 'server-v1', reply_language: '简体中文', follow_user_language: false }
  expect(await bodies()).toEqual([{ ...common, system_variant: 'liuyao', persona: 'star-gazer', pay_method: 'byok', reply_id: 'vl1' }, common])
})

test('a connection that falls silent is given up, sooner when the app was away', async () => {
  const { heard } = ask('#stall')
  await expect.poll(() => heard.reasoning).toContain('盘上写着')
  // From its last sign of life on.
  vi.useFakeTimers()
  await vi.advanceTimersByTimeAsync(170_000)
  emit('app:hide')
  await vi.advanceTimersByTimeAsync(300_000)
  expect(heard.ends).toEqual([])
  emit('app:show')
  await vi.advanceTimersByTimeAsync(9000)
  expect(heard.ends).toEqual([])
  await vi.advanceTimersByTimeAsync(2000)
  expect(heard).toMatchObject({ ends: ['AI 半天没有回话，先停下了，再问一次就好'], flags: { networkError: true } })
})

test.each([
  [5000, 5000],
  [0, 180_000],
  [Infinity, 180_000],
])('a silence of %s ms that may be borne ends after %s ms', async (idleTimeout, patience) => {
  vi.useFakeTimers()
  vi.stubGlobal('fetch', () => new Promise(() => {}))
  const onError = vi.fn()
  streamRequest('http://service.test', { idleTimeout, onError })
  await vi.advanceTimersByTimeAsync(patience - 1)
  expect(onError).not.toHaveBeenCalled()
  await vi.advanceTimersByTimeAsync(1)
  expect(onError).toHaveBeenCalledWith(expect.objectContaining({ idleTimeout: true }))
})

test('nothing is heard of a question that was given up', async () => {
  const [early, late, whole] = [ask('能换工作吗'), ask('能换工作吗'), ask('能换工作吗')]
  early.abort()
  await expect.poll(() => late.heard.reasoning).not.toBe('')
  late.abort()
  const before = { ...late.heard }
  await expect.poll(() => whole.heard.ends).toEqual(['done'])
  expect(early.heard).toMatchObject({ content: '', reasoning: '', ends: [] })
  expect(late.heard).toEqual({ ...before, ends: [] })
})

test('an event keeps its name until an empty line, and every line of data is whole', () => {
  const heard: string[] = []
  const read = createEventParser((data, event) => void heard.push(`${event}:${data}`))
  for (const text of [': ping\r\neve', 'nt: billing\r\ndata: 1\r\ndata:2\n\nid: 7\ndata: 3', '\nevent:done\ndata:4\n\n', 'data: unfinished']) read(text)
  expect(heard).toEqual(['billing:1', 'billing:2', ':3', 'done:4'])
})

test.each([
  ['passes before stones', { passes: 2, stones: 100 }, { allowed: true, method: 'pass', reason: '本次将消耗 1 次次卡（剩余 2 次）' }],
  ['stones once agreed', { passes: 0, stones: 0, gift: 0.5 }, { allowed: true, method: 'tokens', needConfirm: true }],
  ['nothing', { passes: 0, stones: 0, gift: 0 }, { allowed: false, needRecharge: true, reason: 'AI 额度不足：请购买次卡或充值灵石' }],
])('an account pays with %s', async (_what, credits, decision) => {
  await service.setAi(anna.username, { credits })
  expect(await canUseAI()).toMatchObject(decision)
})

test('whoever is still signed in is not sent to sign in, and an unreached service has lost no reply', async () => {
  await service.failNext('/api/credits/deduct', 401)
  expect(await canUseAI()).toMatchObject({ allowed: false, error: true, reason: '登录已失效，请重新登录' })
  await service.failNext('/api/ai/chat/reply', 'offline')
  expect(await getReply('vl1')).toMatchObject({ status: 'missing', networkError: true })
  expect(await getReply('vl1')).toEqual({ status: 'missing', content: '', reasoning: '', reply_id: '' })
})

test.each([
  ['generating', 'generating'],
  ['done', 'done'],
  ['failed', 'failed'],
  ['paused', 'missing'],
])('the copy of a reply that the service calls "%s" is taken as "%s"', async (status, taken) => {
  vi.stubGlobal('fetch', async () => Response.json({ success: true, data: { status, content: '盘上写着', reply_id: 'vl1' } }))
  expect(await getReply('vl1')).toMatchObject({ status: taken })
})

test.each([
  [12.5, '12.50'],
  [-3, '-3.00'],
  [-0.001, '0.00'],
  [1234567.891, '1,234,567.89'],
  ['', '--'],
  [null, '--'],
  ['x', '--'],
])('%j spirit stones read %s', (amount, text) => {
  expect(formatCredits(amount)).toBe(text)
})
