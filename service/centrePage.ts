/*
 * Builds the account centre as one HTML page, with the purse and a choice of scenarios for a known
 * account, or a request to sign in without one. The `html` tag escapes texts but leaves nested
 * `html` parts as they are.
 */
import type { Context } from 'hono'
import { html } from 'hono/html'
import { SCENARIOS } from './ai/cases.ts'
import type { Account } from './store.ts'
import { say } from './words.ts'

/** Stands where the operator's account centre would open. Here one fills up credits, and chooses what the AI does next. */
export const centrePage = (c: Context, account: Account | undefined) => html`<!doctype html>
  <meta charset="utf-8" />
  <meta name="viewport" content="width=device-width" />
  <title>${say(c, 'centre')}</title>
  <style>
    body { font: 1rem/1.6 system-ui; max-width: 30rem; margin: 3rem auto; padding: 0 1.5rem; }
    h1 { font-size: 1.25rem; }
    label { display: block; }
    select, button { font: inherit; min-height: 2.75rem; padding: 0 1rem; }
  </style>
  <h1>${say(c, 'centre')}</h1>
  ${account ? ownPart(c, account) : html`<p>${say(c, 'signIn')}</p>`}`

/**
 * The form has no action, so it posts to the page's own address and keeps the ticket. Empty names
 * are left out of the first line.
 */
const ownPart = (c: Context, { nickname, userNo, email, purse, scenario }: Account) => html`
  <p>${[nickname, userNo, email].filter(Boolean).join(' · ')}</p>
  <p>${say(c, 'purse', `${purse.passes} / ${purse.stones} / ${purse.gift}`)}</p>
  <form method="post">
    <label>${say(c, 'scenario')} <select name="scenario">${SCENARIOS.map((name) => html`<option ${name === scenario ? 'selected' : ''}>${name}</option>`)}</select></label>
    <button>OK</button>
  </form>`
