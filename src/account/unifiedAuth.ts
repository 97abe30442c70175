import { serviceConfig } from '@/core/config'
import { t } from '@/core/i18n'
import { createModuleLogger } from '@/core/logger'
import { hasAccount, token } from '@/core/token'
import { ensureAppTicket, revokeAppTicket } from './appTicket'
import { settleOwner } from './backup/settleOwner'
import { unanswered } from './codeRecords'
import { toLocalUser } from './localUser'
import { type ApiResult, request } from './request'
import { clearAccountSession, getLocalUser, getToken, saveSession } from './session'
import { refreshedAt } from './sessionRecords'

const HOUR = 3_600_000
const logger = createModuleLogger('UnifiedAuth')
const ticketOf = (owner: string) => ({ baseUrl: serviceConfig.BASE_URL, appId: serviceConfig.APP_ID, token: owner })

const signIn = (username: string, password: string, turnstile_token?: string) => request('/api/auth/login', { method: 'POST', data: { username, password, turnstile_token } })

/**
 * The service may have done what it never answered, or the app was closed meanwhile. Then it refuses a second try, but lets the user in
 * with his new password.
 */
async function givePassword(name: string, password: string, send: () => Promise<ApiResult>): Promise<ApiResult> {
  const isSecond = unanswered.now() === name
  unanswered.change(() => name)
  const result = await send()
  if (!result.success && (result.networkError || result.code! >= 500)) return result
  unanswered.forget()
  const known = result.success || !isSecond ? result : await signIn(name, password)
  return known.success ? known : result
}

// ---------- Signing up, in and out ----------

interface Registration {
  email?: string
  /** The six digits that came by e-mail. */
  emailCode?: string
  invite_code?: string
}

/** Keeps the session that a call has brought, unless somebody has signed in since it was sent. What the user finds then is his own. */
async function accept(result: ApiResult, before: string, isNew = false): Promise<ApiResult> {
  if (!result.success || !result.data.token) return result
  const user = toLocalUser(result.data.user)
  const isLate = Boolean(getToken()) && getToken() !== before
  if (!user) logger.warn('缺少用户信息，已跳过会话保存')
  if (!user || isLate) return { success: false, error: t('utilsAuth.operationFailed') }
  if (!saveSession(String(result.data.token), user)) return { success: false, error: t('utilsAuth.storageFailed') }
  await settleOwner({ isNew }).catch((error) => logger.warn('本地数据归属未能确认', { error: String(error) }))
  return result
}

/** A success may bring no session; then the new user has still to sign in, and `hasAccount` says so. */
export async function register(username: string, password: string, nickname = '', extra: Registration = {}): Promise<ApiResult> {
  const before = getToken()
  const data = {
    username,
    password,
    nickname: nickname || username,
    email: extra.email?.trim() || undefined,
    email_code: extra.emailCode?.trim() || undefined,
    invite_code: extra.invite_code,
  }
  return accept(await givePassword(username, password, () => request('/api/auth/register', { method: 'POST', data })), before, true)
}

/** By name, e-mail address or number. */
export async function login(username: string, password: string, { turnstileToken = '' } = {}): Promise<ApiResult> {
  const before = getToken()
  const result = await accept(await signIn(username, password, turnstileToken || undefined), before)
  if (result.success) void ensureAppTicket(ticketOf(getToken()))
  return result
}

/** For the user, what the cloud still lacks though it was just tried to send it; empty when it has everything. */
export async function tellUnsent(): Promise<string> {
  if (!hasAccount()) return ''
  const [{ sendLast }, { countUnsent, isUnsent, PARTS }] = await Promise.all([import('./backup/followChanges'), import('./backup/cloudState')])
  await sendLast()
  const count = countUnsent()
  if (count) return t('utilsAuth.unsentReadings', { count })
  return PARTS.some(isUnsent) ? t('utilsAuth.unsentChanges') : ''
}

/** What was changed last still goes to the cloud. The service hears of the sign-out when it can. */
export async function logout(): Promise<{ success: true }> {
  if (hasAccount()) await import('./backup/followChanges').then(({ sendLast }) => sendLast()).catch(() => {})
  void revokeAppTicket(ticketOf(getToken()))
  clearAccountSession()
  logger.info('已退出统一账号')
  return { success: true }
}

// ---------- Codes and passwords ----------

/** On success `data.resend_after` may name the seconds before another code can be sent. */
export const sendEmailCode = (email: string, purpose: 'register' | 'reset') =>
  request('/api/auth/email/send-code', { method: 'POST', data: { email: email.trim(), purpose } })

export const resetPasswordByEmail = (email: string, code: string, newPassword: string) =>
  givePassword(email.trim(), newPassword, () => request('/api/auth/forgot-password/reset', { method: 'POST', data: { email: email.trim(), code: code.trim(), new_password: newPassword } }))

export const changePassword = (oldPassword: string, newPassword: string) =>
  givePassword(getLocalUser()?.username ?? '', newPassword, () => request('/api/auth/reset-password', { method: 'POST', auth: true, data: { old_password: oldPassword, new_password: newPassword } }))

// ---------- Staying signed in ----------

/**
 * Whether the service still knows the user; null when nobody can tell. Only a refused token ends the session.
 * An answer that comes after a sign-out or another sign-in changes nothing.
 */
export async function verify(): Promise<boolean | null> {
  const sent = getToken()
  if (!sent) return false
  const result = await request('/api/auth/verify', { auth: true })
  const user = result.success ? toLocalUser(result.data.user) : null
  const now = getToken()
  const isOther = now && now !== sent
  // The same user's token may have been renewed meanwhile; then the newer one stays.
  if (isOther && (!user || user.uid !== getLocalUser()?.uid)) return null
  if (!result.success && (result.networkError || result.code! >= 500)) return null
  if (!user || !now) return false
  saveSession(now, user)
  return true
}

let refreshing: Promise<boolean> | undefined

async function refresh(): Promise<boolean> {
  const sent = getToken()
  const result = await request('/api/auth/session/refresh', { method: 'POST', auth: true })
  if (!result.success || getToken() !== sent) return false
  refreshedAt.change(() => Date.now())
  const fresh = result.data.token
  if (typeof fresh === 'string' && fresh && token.change(() => fresh)) void ensureAppTicket(ticketOf(fresh))
  return true
}

/** Has the service prolong the session, once an hour unless forced. True when it has done so. */
export async function refreshSession({ force = false, minIntervalMs = HOUR } = {}): Promise<boolean> {
  if (!hasAccount()) return false
  const since = Date.now() - refreshedAt.get()
  // A time that lies ahead comes from a clock that was wrong.
  if (!force && since >= 0 && since < minIntervalMs) return false
  refreshing ??= refresh().finally(() => (refreshing = undefined))
  return refreshing
}

/** On success `data.url` is an address that opens the account centre signed in, once. */
export const createAccountCenterUrl = (next = '/user') => request('/api/auth/sso-ticket', { method: 'POST', auth: true, data: { next } })
