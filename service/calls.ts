import type { Context } from 'hono'
import type { ContentfulStatusCode } from 'hono/utils/http-status'
import type { Envelope } from './protocol.ts'
import type { Account } from './store.ts'
import type { Word } from './words.ts'

/** What each call knows: when it came, who is signed in, and the name of that session. */
export interface Env {
  Variables: { now: number; account: Account; session: string }
}

/** Ends a call with an error for the user. */
export class Refusal extends Error {
  readonly answer

  constructor(status: ContentfulStatusCode, word: Word, detail: string | number = '', more: Partial<Envelope> = {}) {
    super(word)
    this.answer = { status, word, detail, more }
  }
}

export const answer = (c: Context, data: unknown = null, message?: string) => c.json({ success: true, data, message } satisfies Envelope)

export async function bodyOf(c: Context): Promise<Record<string, unknown>> {
  const body: unknown = await c.req.json().catch(() => null)
  return body && typeof body === 'object' ? { ...body } : {}
}

/** The texts of the body. What is no text isn't there. */
export async function textsOf(c: Context): Promise<Partial<Record<string, string>>> {
  return Object.fromEntries(Object.entries(await bodyOf(c)).filter((field): field is [string, string] => typeof field[1] === 'string'))
}

export function needed(name: string, value: string | undefined): string {
  if (!value) throw new Refusal(400, 'request', name)
  return value
}

/** Follows the clock of tests, too. */
export const sleep = (ms: number) => new Promise((go) => setTimeout(go, ms))
