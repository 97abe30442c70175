/*
 * Checks how app tickets are fetched, shared, kept and dropped, against a fake service and fake
 * storage. Each test starts with two registered owners and no kept ticket. Tests then call the
 * ticket functions and compare their results with the requests the service counted and with what
 * storage holds.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { useFakeStorage } from '@/platform/fakeStorage'
import { appTicketHeaderSync, ensureAppTicket, ownerHintOf, revokeAppTicket } from './appTicket'
import { useService } from './fakeNetwork'

const SECOND = 1000
const TICKETS = '/api/app-ticket'

let service: ReturnType<typeof useService>
let anna: string
let bert: string

beforeEach(async () => {
  useFakeStorage()
  service = useService()
  ;[{ token: anna }, { token: bert }] = await Promise.all([service.register('anna'), service.register('bert')])
  // The module's kept ticket outlives a test. An empty token clears it and returns before any
  // request.
  await revokeAppTicket(ask(''))
})
afterEach(() => void vi.useRealTimers())

const ask = (token: string, more = {}) => ({ baseUrl: 'http://service.test', appId: 'vlmq', token, ...more })
const callsMade = async () => (await service.calls({ path: `POST ${TICKETS}` })).length

// Stored tickets are matched by this hint, so a changed hash would make them unusable.
test('the hint of an owner', () => expect(ownerHintOf('abc')).toBe('v1_1a47e90b'))

test('callers of one owner share a ticket; another owner waits for his own', async () => {
  const [first, same, other] = await Promise.all([ensureAppTicket(ask(anna)), ensureAppTicket(ask(anna)), ensureAppTicket(ask(bert))])
  expect(first).toMatch(/\w+/)
  expect(same).toBe(first)
  expect(other).not.toBe(first)
  // Anna's two calls share one pending request; Bert's waits for it, then sends the second.
  expect(await callsMade()).toBe(2)
  // Only one ticket is kept, so Bert's later one has replaced Anna's.
  expect([appTicketHeaderSync('vlmq', bert), appTicketHeaderSync('vlmq', anna), appTicketHeaderSync('other', bert), appTicketHeaderSync('vlmq', '')]).toEqual([other, '', '', ''])
  expect(localStorage.getItem('vl_app_ticket_v1')).toContain(other)
})

test.each([
  [61, true],
  [60, false],
])('a ticket with %i seconds left is used: %s', async (left, isUsed) => {
  const expires_at = new Date(Date.now() + left * SECOND).toISOString()
  service.write(TICKETS, () => Response.json({ success: true, data: { ticket: 'short', expires_at } }))
  // Only the clock stands still, so exactly 60 seconds remain at most, and the margin demands
  // more; real timers keep running.
  vi.useFakeTimers({ toFake: ['Date'] })
  await ensureAppTicket(ask(anna))
  expect(appTicketHeaderSync('vlmq', anna)).toBe(isUsed ? 'short' : '')
})

test.each([
  [429, true],
  [201, false],
  [500, false],
])('an answer of status %i to who wants a new one gives the one at hand: %s', async (status, gives) => {
  const ticket = await ensureAppTicket(ask(anna))
  // Even with a ticket in its body, 201 yields null, as only 200 is accepted.
  service.write(TICKETS, () => Response.json({ data: { ticket: 'wrong' } }, { status }))
  expect(await ensureAppTicket(ask(anna, { force: true }))).toBe(gives ? ticket : null)
  expect(appTicketHeaderSync('vlmq', anna)).toBe(ticket)
})

test('a ticket that arrives after the sign-out is not kept', async () => {
  const arrive = service.holdNext(TICKETS)
  const late = ensureAppTicket(ask(anna))
  await expect.poll(callsMade).toBe(1)
  // This raises the sign-out count that the held request noted at its start, so its answer is
  // dropped.
  expect(await revokeAppTicket(ask(anna))).toBe(true)
  arrive()
  expect([await late, localStorage.getItem('vl_app_ticket_v1')]).toEqual([null, null])
})

test('without an owner nothing is asked', async () => {
  expect([await ensureAppTicket(ask('')), await revokeAppTicket(ask(''))]).toEqual([null, false])
  expect(await service.calls({ path: TICKETS })).toEqual([])
})
