import { type Context, Hono, type MiddlewareHandler, type Next } from 'hono'
import type { ContentfulStatusCode } from 'hono/utils/http-status'
import { decodeJwt } from 'jose'
import { find } from './accounts.ts'
import { type Scenario, arrange } from './ai/cases.ts'
import type { Purse } from './ai/purse.ts'
import { type Env, Refusal, answer, bodyOf, sleep } from './calls.ts'
import type { Announcement } from './protocol.ts'
import { type Store, changeAccount } from './store.ts'
import type { Word } from './words.ts'

/**
 * How a call goes wrong:
 * - a number: it is refused with this status;
 * - `offline`: no answer comes, nothing has happened;
 * - `lost`: it does its work, but the answer gets lost;
 * - `silent`: the connection stays open without a word;
 * - `captcha`: the service wants to see a human;
 * - `portal`: a page comes with status 200, as from the network of a hotel;
 * - `delay`: all goes well, after so many ms.
 */
export type Fault = number | 'offline' | 'lost' | 'silent' | 'captcha' | 'portal' | { delay: number }

/** Limits something to one account, by its name, e-mail address, number or token. */
export interface Whose {
  for?: string
}

export interface FaultOrder extends Whose {
  /** As "/api/auth/verify" or "POST /api/apps/data". */
  path: string
  how: Fault
  /** How many calls go wrong: one, if nothing is said; 0 for all that come. */
  times?: number
}

/** How the AI answers an account, and with what it can pay. */
export interface AiOrder {
  for: string
  scenario?: Scenario
  credits?: Partial<Purse>
}

export interface SeenCall {
  method: string
  path: string
  query: Record<string, string>
  headers: Record<string, string>
  body: Record<string, unknown>
  /** Everything by which its account can be named. */
  names: string[]
}

/** Also of a token that is no longer good. */
function ownerOf(token: string): string | undefined {
  try {
    return decodeJwt(token).sub
  } catch {
    return undefined
  }
}

const REMEMBERED_CALLS = 1000

const STATUS_WORDS: Partial<Record<number, Word>> = { 401: 'signIn', 429: 'busy' }

/** The beginning of an answer whose end never comes. */
const broken = () => new Response(new ReadableStream({ start: (body) => body.error(new Error('The connection is gone.')) }))

const ACCIDENTS: Record<Extract<Fault, string>, (c: Context, next: Next) => Promise<Response | void>> = {
  offline: async () => broken(),
  lost: async (c, next) => {
    await next()
    c.res = broken()
  },
  silent: () => new Promise(() => {}),
  captcha: async () => {
    throw new Refusal(400, 'captcha', '', { captcha_required: true })
  },
  portal: async (c) => c.html('<!doctype html><title>Wi-Fi</title><p>Please accept the terms of this network.</p>'),
}

async function goWrong(c: Context, how: Fault, next: Next) {
  if (typeof how === 'number') throw new Refusal(how as ContentfulStatusCode, STATUS_WORDS[how] ?? 'fault')
  if (typeof how === 'string') return ACCIDENTS[how](c, next)
  await sleep(how.delay)
  return next()
}

/** What tests may do to the service. */
export function testDoors(store: Store) {
  let faults: FaultOrder[] = []
  let calls: SeenCall[] = []
  /** How far the clock of an account is ahead; that of all others has the empty name. */
  let clocks = new Map<string, number>()

  const meddle: MiddlewareHandler<Env> = async (c, next) => {
    const { path, method } = c.req
    const body = await bodyOf(c)
    const names = namesOf(c, body)
    calls = [...calls.slice(1 - REMEMBERED_CALLS), { method, path, query: c.req.query(), headers: c.req.header(), body, names }]
    c.set('now', Date.now() + (names.map((name) => clocks.get(name)).find((ahead) => ahead !== undefined) ?? clocks.get('') ?? 0))

    const fault = faults.find((order) => [path, `${method} ${path}`].includes(order.path) && (!order.for || names.includes(order.for)))
    if (!fault) return next()
    fault.times = (fault.times ?? 1) - 1
    if (!fault.times) faults = faults.filter((order) => order !== fault)
    return goWrong(c, fault.how, next)
  }

  /** A call may use any name of an account, and is then known by all of them. */
  function namesOf(c: Context, { username, email }: Record<string, unknown>): string[] {
    const token = c.req.header('Authorization')?.replace('Bearer ', '') ?? ''
    const { accounts } = store.read()
    const account = accounts.find(({ id }) => id === ownerOf(token)) ?? find(accounts, String(username ?? email ?? ''))
    const names = [token, username, email, account?.username, account?.email, account?.userNo]
    return names.filter((name): name is string => typeof name === 'string' && name !== '')
  }

  const routes = new Hono<Env>()

  routes.get('/codes', (c) => {
    const found = store.read().codes.filter(({ email }) => email === c.req.query('email'))
    return answer(c, found.sort((a, b) => b.sentAt - a.sentAt))
  })
  routes.get('/calls', (c) => {
    const { path, for: whose } = c.req.query()
    return answer(c, calls.filter((call) => (!path || [call.path, `${call.method} ${call.path}`].includes(path)) && (!whose || call.names.includes(whose))))
  })
  routes.post('/faults', async (c) => {
    faults.push(await c.req.json<FaultOrder>())
    return answer(c)
  })
  routes.post('/clock', async (c) => {
    const { time, for: whose = '' } = await c.req.json<{ time: number } & Whose>()
    clocks.set(whose, time - Date.now())
    return answer(c)
  })
  routes.post('/ai', async (c) => {
    const { for: whose, scenario, credits } = await c.req.json<AiOrder>()
    const account = find(store.read().accounts, whose)
    if (!account) throw new Refusal(404, 'request', whose)
    changeAccount(store, account.id, (own) => {
      if (scenario) arrange(own, scenario)
      own.purse = { ...own.purse, ...credits }
    })
    return answer(c)
  })
  routes.post('/announcements', async (c) => {
    const announcements = await c.req.json<Announcement[]>()
    store.change((state) => void (state.announcements = announcements))
    return answer(c)
  })
  routes.post('/reset', async (c) => {
    faults = []
    calls = []
    clocks = new Map()
    store.change((state) => void Object.assign(state, { accounts: [], codes: [], announcements: null }))
    return answer(c)
  })

  return { routes, meddle }
}
