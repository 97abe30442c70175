interface HttpRequest {
  method?: 'GET' | 'POST' | 'PUT' | 'DELETE'
  headers?: Record<string, string>
  /** Sent as JSON. */
  body?: unknown
  /** Whether the cookies of the service go along, and may be set by its answer. */
  cookies?: boolean
  /** In ms, until the whole answer is there. */
  timeout?: number
}

/** `reached`: the service has answered. `ok`: its status says that it did what was asked. */
type HttpAnswer = { reached: true; ok: boolean; status: number; body: unknown } | { reached: false; ok: false; error: string }

/** Asks a service, past every cache, and reads its answer as JSON. Never rejects. */
export async function request(url: string, { method = 'GET', headers, body, cookies = false, timeout = 12_000 }: HttpRequest = {}): Promise<HttpAnswer> {
  try {
    const response = await fetch(url, {
      method,
      headers: { ...(body !== undefined && { 'Content-Type': 'application/json' }), ...headers },
      body: JSON.stringify(body),
      credentials: cookies ? 'include' : 'omit',
      cache: 'no-store',
      signal: AbortSignal.timeout(timeout),
    })
    return { reached: true, ok: response.ok, status: response.status, body: parse(await response.text()) }
  } catch (error) {
    return { reached: false, ok: false, error: String(error) }
  }
}

/** What is no JSON stays the text that it is. */
function parse(text: string): unknown {
  try {
    return JSON.parse(text)
  } catch {
    return text
  }
}
