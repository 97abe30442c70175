/*
 * Issues and checks the signed tokens for sessions, tickets and the account centre. `issue` binds
 * a token to one account, one kind and the account's present `signedOut` count; `read` gives the
 * account back only while all of these fit and the time is not up. `signedIn` has to run before
 * `ticketed`, which compares the ticket with the account found there.
 */
import { randomUUID } from 'node:crypto'
import { createMiddleware } from 'hono/factory'
import { type JWTPayload, SignJWT, jwtVerify } from 'jose'
import { type Env, Refusal } from './calls.ts'
import type { Account, Store } from './store.ts'

const MINUTE = 60_000
const LIFETIMES = { session: 7 * 24 * 60 * MINUTE, ticket: 15 * MINUTE, centre: 5 * MINUTE }
type Kind = keyof typeof LIFETIMES

/** Tokens and tickets, all of them signed, so that they outlive a restart. */
export function tokensOf(store: Store) {
  // JWT times are whole seconds, rounded down here: 1,999 ms becomes 1.
  const seconds = (time: number) => Math.floor(time / 1000)

  async function issue(kind: Kind, account: Account, now: number, more: JWTPayload = {}) {
    const expires = now + LIFETIMES[kind]
    const token = await new SignJWT({ ...more, count: account.signedOut })
      .setProtectedHeader({ alg: 'HS256' })
      .setSubject(account.id)
      .setAudience(kind)
      .setJti(randomUUID())
      .setIssuedAt(seconds(now))
      .setExpirationTime(seconds(expires))
      .sign(store.secret)
    return { token, expires }
  }

  /** Whom a token belongs to, as long as it is good. */
  async function read(kind: Kind, token: string, now: number) {
    // A bad signature, another kind or a passed end makes this throw; the null payload then
    // matches no account.
    const { payload } = await jwtVerify(token, store.secret, { audience: kind, currentDate: new Date(now) }).catch(() => ({ payload: null }))
    const account = store.read().accounts.find(({ id }) => id === payload?.sub)
    // Once `signedOut` goes from 0 to 1, tokens with the count 0 are refused.
    return account && payload?.count === account.signedOut ? { account, payload } : null
  }

  /** Sessions that have given their tickets back. */
  const returned = new Set<unknown>()

  const signedIn = createMiddleware<Env>(async (c, next) => {
    const token = /^Bearer (.+)$/.exec(c.req.header('Authorization') ?? '')?.[1]
    const owner = token && (await read('session', token, c.var.now))
    if (!owner) throw new Refusal(401, 'signIn')
    c.set('account', owner.account)
    c.set('session', owner.payload.jti!)
    await next()
  })

  /** A call may come without a ticket, but not with a wrong one. */
  const ticketed = createMiddleware<Env>(async (c, next) => {
    const ticket = c.req.header('X-App-Ticket')
    const owner = ticket && (await read('ticket', ticket, c.var.now))
    // `returned` is looked up by session, so one entry ends every ticket that carries that
    // session.
    if (ticket && (!owner || owner.account.id !== c.var.account.id || returned.has(owner.payload.session))) throw new Refusal(401, 'ticket')
    await next()
  })

  return { issue, read, returned, signedIn, ticketed }
}

export type Tokens = ReturnType<typeof tokensOf>
