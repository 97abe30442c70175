/*
 * Runs `request` against a real HTTP server on this machine, so headers, bodies and timeouts go
 * through the actual `fetch`. One server is started before the tests, and the path asked for
 * decides how it behaves. A plain path echoes the request as JSON, so a test reads what was sent
 * from what came back. One table holds services that answered, the other those that did not.
 */
import { createServer, type IncomingMessage, type Server } from 'node:http'
import type { AddressInfo } from 'node:net'
import { text } from 'node:stream/consumers'
import { afterAll, beforeAll, expect, test } from 'vitest'
import { request } from './http'

/** A service that answers with what it was asked, or as its path says. */
const heard = async (asked: IncomingMessage) => JSON.stringify({ method: asked.method, type: asked.headers['content-type'], token: asked.headers.authorization, body: await text(asked) })
let service: Server
let address: string

beforeAll(async () => {
  service = createServer((asked, answer) => {
    // Without an answer the request stays open until the client's own timeout ends it.
    if (asked.url === '/silent') return
    if (asked.url === '/broken') answer.writeHead(500).end('<h1>Oops</h1>')
    else if (asked.url === '/empty') answer.end()
    else void heard(asked).then((said) => answer.end(said))
  })
  // Port 0 lets the system pick a free port, so the address can be read only once the server
  // listens.
  await new Promise<void>((resolve) => service.listen(0, resolve))
  address = `http://localhost:${(service.address() as AddressInfo).port}`
})
afterAll(() => {
  service.closeAllConnections()
  service.close()
})

test.each([
  ['/', {}, { ok: true, status: 200, body: { method: 'GET', body: '' } }],
  ['/', { method: 'POST', body: { name: '乾' }, headers: { Authorization: 'Bearer x' } }, { ok: true, body: { method: 'POST', type: 'application/json', token: 'Bearer x', body: '{"name":"乾"}' } }],
  ['/', { method: 'DELETE' }, { ok: true, body: { method: 'DELETE', body: '' } }],
  ['/empty', {}, { ok: true, status: 200, body: '' }],
  ['/broken', {}, { ok: false, status: 500, body: '<h1>Oops</h1>' }],
] as const)('a service that was reached says how it went: %s %o', async (path, options, answer) => {
  expect(await request(address + path, options)).toMatchObject({ reached: true, ...answer })
})

// Addresses are functions because the table is built before `beforeAll` has set `address`.
test.each([
  ['stays silent', () => `${address}/silent`],
  ['is not there', () => 'http://localhost:1'],
  ['has no address', () => 'nowhere'],
])('a service that %s was not reached', async (_what, url) => {
  expect(await request(url(), { timeout: 100 })).toEqual({ reached: false, ok: false, error: expect.any(String) })
})
