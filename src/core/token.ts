import { storedRecord } from './records'
import { textOf } from './storage'

/**
 * What makes this device signed in: a token of the account service. Reactive, for every room that asks.
 * Only the account's own room writes it; it comes and goes by signing in and out, so a change of account leaves it alone.
 */
export const token = storedRecord<string>('vlmq_token', { owner: 'device', replaceable: true, secret: true, read: textOf })

export const hasAccount = () => Boolean(token.get())
