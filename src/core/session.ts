import { storedRecord } from './records'

/**
 * What makes this device signed in: a token of the account service, or a cookie of it. Reactive, for every room that asks.
 * Only the account's own room writes them; they come and go by signing in and out, so a change of account leaves them alone.
 */
export const token = storedRecord<string>('vlmq_token', { owner: 'device', replaceable: true, read: (stored) => (typeof stored === 'string' ? stored : '') })
export const cookieSession = storedRecord<boolean>('vlmq_cookie_session', { owner: 'device', replaceable: true, read: (stored) => stored === true })

export const hasAccount = () => Boolean(token.get()) || cookieSession.get()
