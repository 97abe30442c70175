/*
 * Holds the calls around the apps of an account: tickets, stored values, announcements and the
 * account centre. `issue` and `read` are counterparts: a 'centre' ticket made for a signed-in
 * caller travels in the address and later names the account without a header. Values and scenarios
 * are written through `changeAccount`.
 */
import { Hono } from 'hono'
import { SCENARIOS, arrange } from './ai/cases.ts'
import { type Env, answer, bodyOf, needed, textsOf } from './calls.ts'
import { centrePage } from './centrePage.ts'
import type { Announcement } from './protocol.ts'
import { type Store, changeAccount } from './store.ts'
import type { Tokens } from './tokens.ts'
import { say } from './words.ts'

/** What an account has in each app: tickets, stored values, notices, and the way to the account centre. */
export function appCalls(store: Store, { issue, read, returned, signedIn, ticketed }: Tokens) {
  const calls = new Hono<Env>()

  calls.post('/app-ticket', signedIn, async (c) => {
    const { account, now, session } = c.var
    // Checked before `issue`, so a call without an app gets no ticket.
    const app_id = needed('app_id', (await textsOf(c)).app_id)
    const { token: ticket, expires } = await issue('ticket', account, now, { session })
    // Lifts the mark that the DELETE below sets. The mark belongs to the session, not to a single
    // ticket.
    returned.delete(session)
    return answer(c, { ticket, app_id, expires_at: new Date(expires).toISOString() })
  })

  calls.delete('/app-ticket', signedIn, (c) => {
    returned.add(c.var.session)
    return answer(c)
  })

  calls.post('/apps/data', signedIn, ticketed, async (c) => {
    const { app_id, key } = await textsOf(c)
    const place = placeOf(app_id, key)
    // Read from the whole body, as `textsOf` would drop a value that is no text. Hono keeps the
    // parsed body, so it can be read twice. A missing value is stored as null.
    const { data = null } = await bodyOf(c)
    changeAccount(store, c.var.account.id, (account) => (account.data[place] = data))
    return answer(c)
  })

  // The value lies one level deeper, and is missing when nothing was stored.
  calls.get('/apps/data', signedIn, ticketed, (c) => answer(c, { data: c.var.account.data[placeOf(c.req.query('app_id'), c.req.query('key'))] }))

  calls.get('/announcements', (c) => {
    const own: Announcement = { id: 'development', version: 1, level: 'notice', title: say(c, 'noticeTitle'), body: say(c, 'noticeBody') }
    // Only null or undefined brings the built-in notice; an empty list stays empty.
    return answer(c, { announcements: store.read().announcements ?? [own] })
  })

  calls.post('/auth/sso-ticket', signedIn, async (c) => {
    const { next = '/user' } = await textsOf(c)
    const { token } = await issue('centre', c.var.account, c.var.now)
    const address = new URL('/api/account-centre', c.req.url)
    // `URLSearchParams` escapes the values: '/user' becomes '%2Fuser'.
    address.search = String(new URLSearchParams({ next, ticket: token }))
    return answer(c, { url: String(address) })
  })

  calls.get('/account-centre', async (c) => {
    const owner = await read('centre', c.req.query('ticket') ?? '', c.var.now)
    return c.html(centrePage(c, owner?.account), owner ? 200 : 401)
  })

  calls.post('/account-centre', async (c) => {
    const owner = await read('centre', c.req.query('ticket') ?? '', c.var.now)
    const { scenario } = await c.req.parseBody()
    // Only a name from the list gets through; with any other, or without an owner, nothing
    // changes.
    const chosen = SCENARIOS.find((name) => name === scenario)
    if (owner && chosen) changeAccount(store, owner.account.id, (account) => arrange(account, chosen))
    // With 303 the browser fetches the same address by GET, ticket included, so reloading the page
    // doesn't send the form again.
    return c.redirect(c.req.url, 303)
  })

  return calls
}

const placeOf = (app: string | undefined, key: string | undefined) => `${needed('app_id', app)}/${needed('key', key)}`
