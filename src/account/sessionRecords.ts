import { storedRecord } from '@/core/records'
import { isRecord, textOf } from '@/core/storage'
import type { GuestRecord, LocalUser } from './localUser'

/** All of these are ruled by signing in and out, so a change of account leaves them to the device. */
const rules = { owner: 'device', replaceable: true } as const

/** Other versions of the app store a record as text. */
function recordOf(stored: unknown): Record<string, unknown> | undefined {
  const value: unknown = typeof stored === 'string' ? JSON.parse(stored) : stored
  return isRecord(value) ? value : undefined
}

function readUser(stored: unknown): LocalUser | GuestRecord | undefined {
  const user = recordOf(stored)
  return user && typeof user.uid === 'string' ? ({ ...user, isAnonymous: user.isAnonymous === true } as LocalUser | GuestRecord) : undefined
}

/** The signed-in user or the guest. */
export const currentUser = storedRecord('currentUser', { ...rules, read: readUser })

/** What other versions of the app look for besides. */
export const userCopy = storedRecord('vlmq_user', { ...rules, read: readUser })
export const isLoggedIn = storedRecord<boolean>('isLoggedIn', { ...rules, read: (stored) => stored === true })
export const loginUsername = storedRecord('loginUsername', { ...rules, read: textOf })

/** The signed-in user's id, or a guest's. */
export const userOpenid = storedRecord('user_openid', { ...rules, read: textOf })

/** When the service has last prolonged the session, in ms. */
export const refreshedAt = storedRecord('vlmq_session_refresh_at', { ...rules, read: (stored) => Number(stored) || 0 })

/** Whose readings and pets lie on this device: an id, or `ANONYMOUS`. */
export const dataOwner = storedRecord('bizCloudActiveAccount', { ...rules, read: textOf })
export const ANONYMOUS = '__anonymous__'

export interface AppTicketRecord {
  ticket: string
  app_id: string
  expires_at: string
  owner_hint: string
}

export const appTicket = storedRecord('vl_app_ticket_v1', {
  ...rules,
  secret: true,
  read(stored): AppTicketRecord | undefined {
    const { ticket = '', app_id = '', expires_at = '', owner_hint = '' } = recordOf(stored) ?? {}
    return ticket ? { ticket: String(ticket), app_id: String(app_id), expires_at: String(expires_at), owner_hint: String(owner_hint) } : undefined
  },
})
