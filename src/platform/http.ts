export type HttpAnswer = { ok: true; status: number; body: unknown } | { ok: false; error: string }

/** Fetches fresh JSON. Any status is an answer; only a request that got none has failed. */
export async function getJson(url: string, timeout = 12_000): Promise<HttpAnswer> {
  try {
    const response = await fetch(url, { cache: 'no-store', signal: AbortSignal.timeout(timeout) })
    const text = await response.text()
    return { ok: true, status: response.status, body: parse(text) }
  } catch (error) {
    return { ok: false, error: String(error) }
  }
}

function parse(text: string): unknown {
  try {
    return JSON.parse(text)
  } catch {
    return text
  }
}
