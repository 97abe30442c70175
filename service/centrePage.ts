import type { Context } from 'hono'
import { html } from 'hono/html'
import type { Account } from './store.ts'
import { say } from './words.ts'

/** Stands where the operator's account centre would open. */
export const centrePage = (c: Context, account: Account | undefined) => html`<!doctype html>
  <meta charset="utf-8" />
  <meta name="viewport" content="width=device-width" />
  <title>${say(c, 'centre')}</title>
  <style>
    body { font: 1rem/1.6 system-ui; max-width: 30rem; margin: 3rem auto; padding: 0 1.5rem; }
  </style>
  <h1>${say(c, 'centre')}</h1>
  <p>${account ? `${account.nickname} · ${account.userNo} · ${account.email}` : say(c, 'signIn')}</p>`
