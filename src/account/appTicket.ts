import { isRecord } from '@/core/storage'
import { request } from '@/platform/http'
import { appTicket, type AppTicketRecord } from './sessionRecords'

/** A short-lived pass for one app and one owner, which goes along with every call to the account service. */
interface TicketOptions {
  baseUrl: string
  appId: string
  token: string
  /** Asks for a new one though the old one fits. */
  force?: boolean
}

/** A ticket must outlive the call that it goes with. */
const MARGIN = 60_000
const TIMEOUT = 8000

/** The device's store may be full; then the ticket lives as long as the app runs. */
let kept: AppTicketRecord | undefined
let pending: { token: string; answer: Promise<string | null> } | undefined
/** Counts sign-outs. What was asked for before one isn't kept after it. */
let revocations = 0

const cached = () => kept ?? appTicket.get()

/** Ties a ticket to its owner without storing the owner's token twice (FNV-1a). */
export function ownerHintOf(owner: string): string {
  let hash = 2166136261
  for (let at = 0; at < owner.length; at++) hash = Math.imul(hash ^ owner.charCodeAt(at), 16777619)
  return `v1_${(hash >>> 0).toString(16)}`
}

/** The kept ticket, when it belongs to this app and owner and has more than a minute left; else an empty text. */
export function appTicketHeaderSync(appId: string, token: string): string {
  const record = cached()
  if (!record || !token || record.owner_hint !== ownerHintOf(token)) return ''
  if (appId && record.app_id && record.app_id !== appId) return ''
  return Date.parse(record.expires_at) - Date.now() > MARGIN ? record.ticket : ''
}

const bearer = (token: string) => ({ Authorization: `Bearer ${token}` })

async function fetchTicket({ baseUrl, appId, token }: TicketOptions): Promise<string | null> {
  const before = revocations
  const answer = await request(`${baseUrl}/api/app-ticket`, { method: 'POST', headers: bearer(token), body: { app_id: appId }, timeout: TIMEOUT })
  if (!answer.reached || before !== revocations) return null
  if (answer.status === 429) return appTicketHeaderSync(appId, token) || null
  const data = isRecord(answer.body) && isRecord(answer.body.data) ? answer.body.data : {}
  if (answer.status !== 200 || !data.ticket) return null
  const ticket = String(data.ticket)
  kept = { ticket, app_id: String(data.app_id || appId), expires_at: String(data.expires_at), owner_hint: ownerHintOf(token) }
  appTicket.change(() => kept)
  return ticket
}

/** A ticket for the next call, or null: then the call goes without one. Never rejects. */
export async function ensureAppTicket(options: TicketOptions): Promise<string | null> {
  const { baseUrl, appId, token, force } = options
  const fitting = force ? '' : appTicketHeaderSync(appId, token)
  if (fitting) return fitting
  if (!token || !appId || !baseUrl) return null

  if (pending && pending.token !== token) {
    await pending.answer
    return ensureAppTicket(options)
  }
  pending ??= { token, answer: fetchTicket(options).finally(() => (pending = undefined)) }
  return pending.answer
}

/** Forgets the ticket at once, and has the service forget it. True when the service has done so. */
export async function revokeAppTicket({ baseUrl, appId, token }: TicketOptions): Promise<boolean> {
  revocations++
  kept = undefined
  appTicket.forget()
  if (!token || !baseUrl) return false
  const query = appId && `?app_id=${encodeURIComponent(appId)}`
  const answer = await request(`${baseUrl}/api/app-ticket${query}`, { method: 'DELETE', headers: bearer(token), timeout: TIMEOUT })
  return answer.reached && answer.status === 200
}
