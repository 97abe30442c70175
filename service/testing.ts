import { createServer } from 'node:http'
import type { AddressInfo } from 'node:net'
import type { AiOrder, Fault, FaultOrder, SeenCall, Whose } from './doors.ts'
import { answerOnNode } from './node.ts'
import type { Announcement, Calls, Envelope, Purpose, Question, Session } from './protocol.ts'
import { type ServiceSettings, createService } from './service.ts'
import type { EmailCode } from './store.ts'

type Call = keyof Calls
type Sent<Name extends Call> = Calls[Name][0]
type Got<Name extends Call> = Envelope<Calls[Name][1]> & { status: number }

/** The service at an address, for tests: its calls, and the doors that it opens for them. */
export function serviceAt(url: string) {
  const ask = async (path: string, method: string, body?: unknown, headers?: Record<string, string>) => {
    const response = await fetch(new URL(path, url), { method, headers: { 'Content-Type': 'application/json', ...headers }, body: JSON.stringify(body) })
    return { ...((await response.json()) as Envelope), status: response.status }
  }
  const door = async (name: string, order?: unknown) => {
    const { success, data } = await ask(`/__service/${name}`, order === undefined ? 'GET' : 'POST', order)
    if (!success) throw new Error(`The service at ${url} has no open door ${name}.`)
    return data
  }

  const service = {
    url,

    /** One call of the protocol, as `call('POST /api/auth/login', { username, password })`. */
    async call<Name extends Call>(name: Name, send: Sent<Name>, token?: string): Promise<Got<Name>> {
      const [method = '', path = ''] = name.split(' ')
      const asBody = method === 'POST'
      const query = asBody || !send ? '' : `?${new URLSearchParams(send as Record<string, string>)}`
      return (await ask(path + query, method, asBody ? (send ?? undefined) : undefined, token ? { Authorization: `Bearer ${token}` } : {})) as Got<Name>
    },

    /** An account that nobody else uses, signed in once. Its e-mail address is its name at example.com. */
    async register(username = `reader-${crypto.randomUUID().slice(0, 8)}`, password = 'plum-blossom'): Promise<Session & { username: string; password: string; email: string }> {
      const email = `${username}@example.com`
      await service.call('POST /api/auth/email/send-code', { email, purpose: 'register' })
      const email_code = await service.codeOf(email)
      const { data, error } = await service.call('POST /api/auth/register', { username, password, nickname: username, email, email_code })
      if (!data) throw new Error(error)
      return { ...data, username, password, email }
    },

    /** The newest code that went to an address, or an empty text. */
    async codeOf(email: string, purpose?: Purpose): Promise<string> {
      const codes = (await door(`codes?${new URLSearchParams({ email })}`)) as EmailCode[]
      return codes.find((sent) => !purpose || sent.purpose === purpose)?.code ?? ''
    },

    /** Lets the next call to a path go wrong, as `failNext('POST /api/apps/data', 'lost', { for: 'anna' })`. */
    failNext: (path: string, how: Fault, limits: Whose & Pick<FaultOrder, 'times'> = {}) => door('faults', { path, how, ...limits }),

    /** The calls that came, oldest first. */
    calls: (which: Whose & { path?: string } = {}) => door(`calls?${new URLSearchParams(which as Record<string, string>)}`) as Promise<SeenCall[]>,

    /** From now on it is this time for the service, and time goes on. */
    setClock: (time: Date | number, whose: Whose = {}) => door('clock', { time: Number(time), ...whose }),

    /** How the AI answers this account from now on, and with what it can pay, as `setAi('anna', { scenario: 'break-done' })`. */
    setAi: (name: string, order: Omit<AiOrder, 'for'>) => door('ai', { ...order, for: name }),

    /** A question to the AI, with its stream. */
    ask: (question: Pick<Question, 'messages'> & Partial<Question>, token: string) =>
      fetch(new URL('/api/ai/chat', url), {
        method: 'POST',
        headers: { 'Content-Type': 'application/json', Authorization: `Bearer ${token}` },
        body: JSON.stringify({ app_id: 'vlmq', ...question }),
      }),

    setAnnouncements: (announcements: Announcement[]) => door('announcements', announcements),

    /** Forgets everything, of everybody. */
    reset: () => door('reset', {}),
  }
  return service
}

/** A service of one's own at a free port, with all doors open. */
export async function startService(settings: ServiceSettings = {}) {
  const handler = createService({ doors: true, ...settings })
  const server = createServer((incoming, outgoing) => void answerOnNode(handler, incoming, outgoing))
  await new Promise<void>((ready) => server.listen(0, '127.0.0.1', ready))
  return {
    ...serviceAt(`http://127.0.0.1:${(server.address() as AddressInfo).port}`),
    async close() {
      server.closeAllConnections()
      await new Promise((closed) => server.close(closed))
    },
  }
}

/**
 * The service in place of `fetch`, at any address. Without a server between, it follows the clock of the test:
 * `vi.stubGlobal('fetch', serviceAsFetch())`.
 */
export function serviceAsFetch(settings: ServiceSettings = {}): typeof fetch {
  const handler = createService({ doors: true, ...settings })
  return async (input, init) => {
    const request = new Request(input, init)
    const { signal } = request
    const givenUp = new Promise<never>((_, fail) => signal.addEventListener('abort', () => fail(signal.reason as Error)))
    const response = await Promise.race([handler(request), givenUp])
    return new Response(response.body?.pipeThrough(new TransformStream(), { signal }), response)
  }
}
