/*
 * Builds the routes for signing up, signing in, sending e-mail codes and changing passwords, all
 * over one store. A handler reads its texts and does its slow hashing first; what depends on other
 * accounts or codes is then checked and written inside a single store.change, whose callback can't
 * wait for anything. A refused call throws a Refusal. Codes link the routes: send-code keeps one
 * and sends it out, and register or the password reset uses it up.
 */
import { randomBytes, randomInt, randomUUID, scrypt, timingSafeEqual } from 'node:crypto'
import { promisify } from 'node:util'
import { Hono } from 'hono'
import { type Env, Refusal, answer, textsOf } from './calls.ts'
import type { Purpose, ServerUser } from './protocol.ts'
import { type Account, type EmailCode, type Store, changeAccount, newAccount } from './store.ts'
import type { Tokens } from './tokens.ts'
import { say } from './words.ts'

/** What would go out as an e-mail. */
export interface Letter extends EmailCode {
  text: string
}

const CODE_LIFETIME = 10 * 60_000
/**
 * In seconds, as the caller is told it, while CODE_LIFETIME is in milliseconds.
 */
const RESEND_AFTER = 60

/** Sign-up, sign-in and passwords. */
export function accountCalls(store: Store, { issue, signedIn }: Tokens, send: (letter: Letter) => void) {
  const calls = new Hono<Env>()
  const session = async (account: Account, now: number) => ({ token: (await issue('session', account, now)).token, user: userOf(account) })

  calls.post('/register', async (c) => {
    const { username = '', password = '', nickname, email = '', email_code } = await textsOf(c)
    // A name of digits alone could be taken for a user number, since find() accepts both; without
    // "@" it can't pass for an e-mail address either. "tuan.1" is good, "12345678" is not.
    if (!/^(?!\d+$)[\w.-]{3,32}$/.test(username)) throw new Refusal(400, 'nameRule')
    const hash = await hashOf(password)

    const account = store.change(({ accounts, codes }) => {
      if (find(accounts, username)) throw new Refusal(409, 'nameTaken')
      if (email && find(accounts, email)) throw new Refusal(409, 'emailTaken')
      // The address is optional, and only a given one needs a code. This comes after the checks
      // for taken names, so that a refused name doesn't use up the code.
      if (email) useCode(codes, { email, purpose: 'register', code: email_code, now: c.var.now })
      const added: Account = { id: randomUUID(), username, userNo: newNumber(accounts), nickname: nickname || username, email, password: hash, ...newAccount() }
      accounts.push(added)
      return added
    })
    return answer(c, await session(account, c.var.now))
  })

  calls.post('/login', async (c) => {
    const { username = '', password = '' } = await textsOf(c)
    const account = find(store.read().accounts, username)
    if (!account || !(await isPassword(password, account.password))) throw new Refusal(401, 'wrongCredentials')
    return answer(c, await session(account, c.var.now))
  })

  calls.get('/verify', signedIn, (c) => answer(c, { user: userOf(c.var.account) }))
  calls.post('/session/refresh', signedIn, async (c) => answer(c, { token: (await issue('session', c.var.account, c.var.now)).token }))

  calls.post('/email/send-code', async (c) => {
    const { now } = c.var
    const { email = '', purpose: asked } = await textsOf(c)
    // Whatever isn't "reset" counts as signing up.
    const purpose: Purpose = asked === 'reset' ? 'reset' : 'register'
    if (!/^[^\s@]+@[^\s@]+\.[^\s@]+$/.test(email)) throw new Refusal(400, 'emailRule')

    const code = store.change(({ accounts, codes }) => {
      const known = find(accounts, email)
      if (known && purpose === 'register') throw new Refusal(409, 'emailTaken')
      if (!known && purpose === 'reset') throw new Refusal(400, 'emailUnknown')
      const last = codes.findIndex((code) => isFor(code, email, purpose))
      // A code sent 44.2 seconds ago leaves 15.8 to wait, and the caller is told 16. Without an
      // earlier code there is no wait.
      const wait = last < 0 ? 0 : RESEND_AFTER - (now - codes[last]!.sentAt) / 1000
      if (wait > 0) throw new Refusal(429, 'codeSoon', Math.ceil(wait))
      const added: EmailCode = { email, purpose, code: String(randomInt(1_000_000)).padStart(6, '0'), sentAt: now }
      // A new code takes the place of the earlier one for this address and purpose, which is
      // thereby void; a first one goes to the front of the list.
      codes.splice(last < 0 ? 0 : last, last < 0 ? 0 : 1, added)
      return added
    })
    send({ ...code, text: say(c, 'letter', code.code) })
    return answer(c, { resend_after: RESEND_AFTER }, say(c, 'codeSent'))
  })

  calls.post('/forgot-password/reset', async (c) => {
    const { email = '', code, new_password = '' } = await textsOf(c)
    const hash = await hashOf(new_password)
    store.change(({ accounts, codes }) => {
      const account = find(accounts, email)
      // An unknown address gets the same refusal as a wrong code.
      if (!account) throw new Refusal(400, 'code')
      useCode(codes, { email, purpose: 'reset', code, now: c.var.now })
      account.password = hash
      // Whoever knew the old password is signed out.
      account.signedOut++
    })
    return answer(c)
  })

  calls.post('/reset-password', signedIn, async (c) => {
    const { old_password = '', new_password = '' } = await textsOf(c)
    const { id, password } = c.var.account
    if (!(await isPassword(old_password, password))) throw new Refusal(401, 'wrongPassword')
    const hash = await hashOf(new_password)
    changeAccount(store, id, (account) => (account.password = hash))
    return answer(c)
  })

  return calls
}

const userOf = ({ id, username, userNo, nickname }: Account): ServerUser => ({ id, username, user_no: userNo, nickname, avatar: '', role: 'user' })

/** By name, e-mail address or number. No two of them look alike. */
export function find(accounts: readonly Account[], name: string): Account | undefined {
  const wanted = name.toLowerCase()
  // An empty name must find nobody: without the test of `wanted` it would match the first account
  // that has no e-mail address.
  return accounts.find(({ username, email, userNo }) => wanted && [username.toLowerCase(), email.toLowerCase(), userNo].includes(wanted))
}

/**
 * Eight digits, the first never 0. A number that is already taken is drawn again.
 */
function newNumber(accounts: readonly Account[]): string {
  const number = String(randomInt(10_000_000, 100_000_000))
  return find(accounts, number) ? newNumber(accounts) : number
}

const isFor = (code: EmailCode, email: string, purpose: Purpose) => code.purpose === purpose && code.email.toLowerCase() === email.toLowerCase()

/** A code is good once, for ten minutes. */
function useCode(codes: EmailCode[], { email, purpose, code, now }: { email: string; purpose: Purpose; code?: string; now: number }) {
  // Wrong, expired and missing codes end in the same refusal. At exactly ten minutes a code is
  // already too old.
  const place = codes.findIndex((sent) => isFor(sent, email, purpose) && sent.code === code && now - sent.sentAt < CODE_LIFETIME)
  if (place < 0) throw new Refusal(400, 'code')
  codes.splice(place, 1)
}

const derive = promisify<string, Buffer, number, Buffer>(scrypt)

/** Refuses a password that is too short. */
async function hashOf(password: string): Promise<string> {
  if (password.length < 8) throw new Refusal(400, 'passwordRule')
  const salt = randomBytes(16)
  // Salt and hash in hex with a colon between them, 32 + 1 + 64 characters; isPassword() takes
  // them apart again.
  return `${salt.toString('hex')}:${(await derive(password, salt, 32)).toString('hex')}`
}

async function isPassword(password: string, kept: string): Promise<boolean> {
  const [salt = '', hash = ''] = kept.split(':')
  // Both sides must be 32 bytes long, as timingSafeEqual throws on unequal lengths, so `kept` has
  // to come from hashOf().
  return timingSafeEqual(await derive(password, Buffer.from(salt, 'hex'), 32), Buffer.from(hash, 'hex'))
}
