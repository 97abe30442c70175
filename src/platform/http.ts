interface HttpRequest {
  method?: 'GET' | 'POST' | 'PUT' | 'DELETE'
  headers?: Record<string, string>
  /** Sent as JSON. */
  body?: unknown
  /** In ms, until the whole answer is there. */
  timeout?: number
}

/** `reached`: the service has answered. `ok`: its status says that it did what was asked. */
type HttpAnswer = { reached: true; ok: boolean; status: number; body: unknown } | { reached: false; ok: false; error: string }

const ask = (url: string, { method = 'GET', headers, body }: HttpRequest, signal: AbortSignal) =>
  fetch(url, {
    method,
    headers: { ...(body !== undefined && { 'Content-Type': 'application/json' }), ...headers },
    body: JSON.stringify(body),
    credentials: 'omit',
    cache: 'no-store',
    signal,
  })

/** Asks a service, past every cache, and reads its answer as JSON. Never rejects. */
export async function request(url: string, options: HttpRequest = {}): Promise<HttpAnswer> {
  try {
    const response = await ask(url, options, AbortSignal.timeout(options.timeout ?? 12_000))
    return { reached: true, ok: response.ok, status: response.status, body: parse(await response.text()) }
  } catch (error) {
    return { reached: false, ok: false, error: String(error) }
  }
}

/** Asks for an answer that comes piece by piece, each handed on as it arrives. Gives the status at the end; rejects when there is none. */
export async function requestPieces(url: string, options: Omit<HttpRequest, 'timeout'>, signal: AbortSignal, onPiece: (bytes: Uint8Array) => void): Promise<number> {
  const { body, status } = await ask(url, options, signal)
  const reader = body?.getReader()
  for (let piece = await reader?.read(); piece?.value; piece = await reader?.read()) onPiece(piece.value)
  return status
}

/** What is no JSON stays the text that it is. */
function parse(text: string): unknown {
  try {
    return JSON.parse(text)
  } catch {
    return text
  }
}
