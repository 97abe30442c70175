import { Hono } from 'hono'
import { cors } from 'hono/cors'
import { type Letter, accountCalls } from './accounts.ts'
import { chatCalls } from './ai/chat.ts'
import { appCalls } from './apps.ts'
import { type Env, Refusal } from './calls.ts'
import { testDoors } from './doors.ts'
import type { Envelope } from './protocol.ts'
import { type Store, memoryStore } from './store.ts'
import { tokensOf } from './tokens.ts'
import { say } from './words.ts'

export interface ServiceSettings {
  store?: Store
  /** Hears of each letter that the real service would send. */
  send?: (letter: Letter) => void
  /** Whether tests may read codes, cause faults and turn the clock, under `/__service/`. */
  doors?: boolean
  /** How many times faster than in life the AI thinks and writes. */
  haste?: number
}

export type Handler = (request: Request) => Promise<Response>

/** The whole account service, as one handler of requests. */
export function createService({ store = memoryStore(), send = () => {}, doors = false, haste = 1 }: ServiceSettings = {}): Handler {
  const service = new Hono<Env>()
  const tokens = tokensOf(store)

  service.use(async (c, next) => {
    c.set('now', Date.now())
    await next()
  })
  service.use('/api/*', cors({ origin: (caller) => caller, allowMethods: ['GET', 'POST', 'DELETE', 'OPTIONS'], allowHeaders: ['authorization', 'content-type', 'x-app-token', 'x-app-ticket'] }))
  if (doors) {
    const { routes, meddle } = testDoors(store)
    service.route('/__service', routes)
    service.use('/api/*', meddle)
  }
  service.route('/api/auth', accountCalls(store, tokens, send))
  service.route('/api', appCalls(store, tokens))
  service.route('/api', chatCalls(store, tokens, haste))

  service.notFound((c) => c.json({ success: false, error: say(c, 'unknownPath') } satisfies Envelope, 404))
  service.onError((error, c) => {
    if (!(error instanceof Refusal)) console.error(error)
    const { status, word, detail, more } = error instanceof Refusal ? error.answer : new Refusal(500, 'fault').answer
    return c.json({ success: false, error: say(c, word, detail), ...more } satisfies Envelope, status)
  })
  return async (request) => service.fetch(request)
}
