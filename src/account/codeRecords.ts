import { storedRecord } from '@/core/records'
import { isRecord, textOf } from '@/core/storage'

/** What a code was asked for with. It comes by e-mail, and a phone may close the app while its owner reads his mail. */
interface CodeRequest {
  email: string
  /** In ms. */
  at: number
  /** For a new account. */
  username?: string
}

/** So long a code holds, in ms. */
const LIFETIME = 600_000

const rules = {
  owner: 'device',
  replaceable: true,
  read: (stored: unknown): CodeRequest | undefined => (isRecord(stored) ? { email: textOf(stored.email), at: Number(stored.at) || 0, username: textOf(stored.username) } : undefined),
} as const

export const resetAsked = storedRecord('velmora_reset_asked', rules)
export const registrationAsked = storedRecord('velmora_registration_asked', rules)

/** Nothing when the code no longer holds. */
export function findAsked(record: typeof resetAsked): CodeRequest | undefined {
  const asked = record.now()
  return asked && Math.abs(Date.now() - asked.at) < LIFETIME ? asked : undefined
}

/** Who was to get a password when no answer came, by the name that he gave. */
export const unanswered = storedRecord('velmora_unanswered', { owner: 'device', replaceable: true, read: textOf })
