/*
 * Asks the AI chat of a running service and compares what a caller hears with the copy of the
 * reply the service keeps and with what the account has left. `listen` boils a stream down to
 * counts and texts that can be matched. A scenario is picked by a `#name` in the question or
 * beforehand with `setAi`. Every test registers its own accounts, so purses, replies and scenarios
 * don't mix. The last test puts the service in place of `fetch` instead of using the shared one.
 */
import { afterAll, beforeAll, expect, test, vi } from 'vitest'
import type { Delta, Question } from '../protocol.ts'
import { serviceAsFetch, serviceAt, startService } from '../testing.ts'

let service: Awaited<ReturnType<typeof startService>>

beforeAll(async () => {
  // With a haste of 20 the 40 ms between two pieces become 2 ms, far below the second of silence
  // after which `listen` gives up.
  service = await startService({ haste: 20 })
})
afterAll(() => service.close())

const READING = `【所占何事】能换工作吗？
【本卦】地天泰（坤宫三世卦）
【变卦】风火家人
【用神】官鬼 · 三爻寅 · 发动`

const asking = (content: string): Pick<Question, 'messages'> => ({ messages: [{ role: 'user', content }] })

/** Reads a stream to its end, or until nothing comes for a while. */
async function listen(response: Response) {
  const reader = response.body!.getReader()
  const text = new TextDecoder()
  const heard = { parts: 0, text: '', end: '' }
  while (!heard.end) {
    // The second of silence is counted afresh for each part, so a long stream isn't cut short. A
    // read that fails becomes 'broken' instead of failing the test.
    const part = await Promise.race([reader.read(), new Promise<'open'>((go) => setTimeout(go, 1000, 'open'))]).catch(() => 'broken' as const)
    if (typeof part === 'string') heard.end = part
    else if (part.done) heard.end = 'closed'
    else heard.parts++
    // `stream: true` holds back the bytes of a letter cut between two parts until the rest comes.
    // Without it, both halves would turn into replacement characters.
    if (typeof part !== 'string') heard.text += text.decode(part.value, { stream: true })
  }
  // After 'open' the stream is still alive and has to be let go. On a broken one `cancel` rejects,
  // which says nothing new.
  await reader.cancel().catch(() => {})
  // A blank line ends an event, and its name is optional: a billing event gives 'billing' and its
  // JSON, a piece of the reply gives undefined and its JSON. Text of any other form yields null,
  // and taking it apart below fails the test.
  const events = heard.text.split('\n\n').filter(Boolean).map((event) => /^(?:event: (.*)\n)?data: (.*)$/.exec(event)!)
  // Pieces are the events without a name, save [DONE]. Thoughts are among them, so `pieces: 23`
  // includes the 3 thoughts.
  const deltas = events.flatMap(([, name, data]) => (name || data === '[DONE]' ? [] : [(JSON.parse(data!) as Delta).choices[0].delta]))
  return {
    ...heard,
    content: deltas.map(({ content = '' }) => content).join(''),
    thoughts: deltas.filter(({ reasoning_content }) => reasoning_content).length,
    pieces: deltas.length,
    signs: events.map(([, name, data]) => name ?? (data === '[DONE]' ? data : '')).filter(Boolean),
  }
}

const copyOf = async (reply_id: string, token: string) => (await service.call('GET /api/ai/chat/reply', { reply_id }, token)).data!

test('an answer speaks of the reading that was sent, in the language that was asked for', async () => {
  const { token } = await service.register()
  const chinese = await listen(await service.ask({ ...asking(READING), reply_language: '简体中文', reply_id: 'vl1' }, token))
  expect(chinese).toMatchObject({ thoughts: 3, pieces: 23, signs: ['billing', '[DONE]'], end: 'closed' })
  expect(chinese.content).toMatch(/^这段回答来自开发服务.*\n\n## 能换工作吗？\n\n.*地天泰 → 风火家人\n\n.*官鬼 · 三爻寅 · 发动/)
  expect(await copyOf('vl1', token)).toEqual({ status: 'done', content: chinese.content, reasoning: expect.stringContaining('地天泰'), reply_id: 'vl1' })

  // The last message gives the heading, while the reading is still found in an earlier one. The
  // swift model gets no steps with reasoning, hence no thoughts.
  const messages: Question['messages'] = [...asking(READING).messages, { role: 'assistant', content: chinese.content }, { role: 'user', content: 'When?' }]
  const english = await listen(await service.ask({ messages, reply_language: 'English', model: 'swift' }, token))
  expect(english).toMatchObject({ thoughts: 0, content: expect.stringMatching(/^This answer comes from the development service.*\n\n## When\?\n\n.*地天泰/) })
})

// A row holds the scenario, what the caller hears and how the copy ends. These can differ: with
// 'stall' the caller gets 3 pieces and then silence, yet the copy gets done. Fields a row leaves
// out aren't compared.
test.each([
  ['split', { pieces: 23, signs: ['billing', '[DONE]'], end: 'closed' }, 'done'],
  ['stall', { pieces: 3, signs: [], end: 'open' }, 'done'],
  ['done-open', { signs: ['billing', '[DONE]'], end: 'open' }, 'done'],
  ['done-reset', { signs: ['billing', '[DONE]'], end: 'broken' }, 'done'],
  ['break-failed', { pieces: 5, signs: [], end: 'broken' }, 'failed'],
  ['break-missing', { pieces: 5, signs: [], end: 'broken' }, 'missing'],
  ['error-event', { pieces: 5, signs: ['error'], end: 'closed' }, 'failed'],
  ['empty', { pieces: 0, signs: ['[DONE]'], end: 'closed' }, 'done'],
  ['reasoning-only', { pieces: 3, thoughts: 3, signs: ['[DONE]'], end: 'closed' }, 'done'],
  ['billing-error', { signs: ['billing', '[DONE]'], end: 'closed' }, 'done'],
  ['billing-late', { signs: ['[DONE]', 'billing'], end: 'closed' }, 'done'],
])('a question with #%s is answered so', async (scenario, heard, copy) => {
  const { token } = await service.register()
  const reply_id = `vl-${scenario}`
  expect(await listen(await service.ask({ ...asking(`${READING} #${scenario}`), reply_id }, token))).toMatchObject(heard)
  // The copy may be finished only after the caller has stopped hearing, so its status is asked for
  // repeatedly.
  await expect.poll(async () => (await copyOf(reply_id, token)).status).toBe(copy)
})

test('events that are split lose no letter', async () => {
  const { token } = await service.register()
  const { content, parts, pieces } = await listen(await service.ask({ ...asking(`${READING} #split`), reply_language: '简体中文' }, token))
  expect(content).toContain('地天泰 → 风火家人')
  // Each event is sent in three cuts, so 23 pieces have to bring more than 46 parts. This proves
  // that the cuts reached the reader and that the letters really had to be joined again.
  expect(parts).toBeGreaterThan(pieces * 2)
})

test('a broken reply is written to its end all the same, and paid for', async () => {
  const { token, username } = await service.register()
  // Without a pass the reply costs stones, at least 0.01. The gift of 0.01 is used first, so it
  // ends at 0 while the balance stays at 12.5.
  await service.setAi(username, { scenario: 'break-done', credits: { passes: 0, gift: 0.01 } })
  const { content } = await listen(await service.ask({ ...asking(READING), reply_id: 'vl2' }, token))
  const first = await copyOf('vl2', token)
  // A piece is added to the copy before it is sent, so the copy holds at least what was heard.
  expect(first).toMatchObject({ status: 'generating', content: expect.stringContaining(content) })
  await expect.poll(async () => (await copyOf('vl2', token)).status).toBe('done')
  expect((await copyOf('vl2', token)).content.length).toBeGreaterThan(first.content.length)
  expect((await service.call('GET /api/ai/chat/reply/latest', { app_id: 'vlmq' }, token)).data).toMatchObject({ reply_id: 'vl2' })
  expect((await service.call('GET /api/credits/deduct', { app_id: 'vlmq' }, token)).data).toEqual({ pass_remaining: 0, gift_balance: 0, balance: 12.5 })

  const other = await service.register()
  expect(await copyOf('vl2', other.token)).toMatchObject({ status: 'missing', content: '' })
})

test.each([
  ['401-valid', 401, true, {}],
  ['401-invalid', 401, false, {}],
  ['402', 402, true, {}],
  ['byok', 402, true, { error_code: 'byok_unavailable' }],
])('with %s a question is refused with %i', async (scenario, status, stillSignedIn, more) => {
  const { token } = await service.register()
  const response = await service.ask(asking(`#${scenario}`), token)
  expect(response.status).toBe(status)
  expect(await response.json()).toMatchObject({ success: false, error: expect.any(String), ...more })
  // The status is 401 in both of the first rows; only this call shows whether the session survived
  // the refusal.
  expect((await service.call('GET /api/auth/verify', null, token)).success).toBe(stillSignedIn)
})

test('without credits only an own key is answered', async () => {
  const { token, username } = await service.register()
  await service.setAi(username, { scenario: 'no-credits' })
  expect((await service.ask(asking(READING), token)).status).toBe(402)
  // An own key skips the look into the purse, and as nothing is paid, no billing event comes.
  expect(await listen(await service.ask({ ...asking(READING), pay_method: 'byok' }, token))).toMatchObject({ pieces: 23, signs: ['[DONE]'] })
  // This is 400 in spite of the empty purse, because the question is checked before the purse.
  expect((await service.ask({ messages: [] }, token)).status).toBe(400)
  expect((await service.ask(asking(READING), '')).status).toBe(401)
})

test('in place of fetch the service follows the clock of a test, and can be given up', async () => {
  vi.stubGlobal('fetch', serviceAsFetch())
  const { ask, register } = serviceAt('http://service.test')
  const { token } = await register()
  vi.useFakeTimers()
  // The text is awaited only after the clock has moved: awaiting it here would hang, since no
  // faked timer fires by itself.
  const whole = (await ask(asking('#slow-think'), token)).text()
  await vi.advanceTimersByTimeAsync(65_000)
  expect(await whole).toContain('[DONE]')
  vi.useRealTimers()

  const patience = new AbortController()
  const call = { headers: { Authorization: `Bearer ${token}` }, signal: patience.signal }
  const stalled = await fetch('http://service.test/api/ai/chat', { ...call, method: 'POST', body: JSON.stringify(asking('#stall')) })
  const answer = stalled.text()
  // A stalled answer stays open, so the signal has to end it. The reading begun above then rejects
  // with this very reason.
  patience.abort(new Error('given up'))
  await expect(answer).rejects.toThrow('given up')
  vi.unstubAllGlobals()
})
