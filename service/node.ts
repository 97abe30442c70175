import type { IncomingMessage, ServerResponse } from 'node:http'
import { Readable } from 'node:stream'
import { pipeline } from 'node:stream/promises'
import type { ReadableStream } from 'node:stream/web'
import type { Handler } from './service.ts'

/** Answers a request of Node's server. Each piece of a body goes out at once; where the body breaks, so does the connection. */
export async function answerOnNode(handler: Handler, incoming: IncomingMessage, outgoing: ServerResponse) {
  const { method, headers, url } = incoming
  const response = await handler(
    new Request(new URL(url!, `http://${headers.host}`), {
      method,
      headers: Object.entries(headers).map(([name, value]): [string, string] => [name, String(value)]),
      ...(method !== 'GET' && method !== 'HEAD' && { body: Readable.toWeb(incoming) as BodyInit, duplex: 'half' }),
    }),
  )
  outgoing.statusCode = response.status
  outgoing.setHeaders(response.headers)
  outgoing.flushHeaders()
  if (!response.body) return void outgoing.end()
  // The caller may go away at any time.
  await pipeline(Readable.fromWeb(response.body as ReadableStream), outgoing).catch(() => {})
}
