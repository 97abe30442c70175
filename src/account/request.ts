import { serviceConfig } from '@/core/config'
import { getLocale, t } from '@/core/i18n'
import { createModuleLogger } from '@/core/logger'
import { isRecord, textOf } from '@/core/storage'
import { request as send } from '@/platform/http'
import { ensureAppTicket } from './appTicket'
import { endSession, getToken } from './session'

export interface RequestOptions {
  method?: 'GET' | 'POST' | 'DELETE'
  /** The user's own credentials go along. */
  auth?: boolean
  data?: unknown
  query?: Readonly<Record<string, string | number | null | undefined>>
  /** Whether a refused session may be followed up once. */
  retry?: boolean
  /** In ms. */
  timeout?: number
}

interface Failure {
  success: false
  /** For the user, in his language or the service's. */
  error: string
  /** The HTTP status; none when the service was not reached. */
  code?: number
  networkError?: true
  /** The session was refused. `authValid` tells whether the token holds all the same. */
  expired?: true
  authValid?: boolean
  /** The service wants to see first that somebody is human. */
  captchaRequired?: true
}

/** `data` is empty where the service sends none. */
export type ApiResult = { success: true; data: Readonly<Record<string, unknown>>; message?: string } | Failure

const VERIFY = '/api/auth/verify'
const { BASE_URL, APP_ID, APP_TOKEN } = serviceConfig
const logger = createModuleLogger('UnifiedAuth')
const say = (key: string, params?: { code: number }) => t(`utilsAuth.${key}`, params)

function addressOf(path: string, query: RequestOptions['query'] = {}): string {
  const given = Object.entries(query).flatMap(([name, value]) => (value === undefined || value === null || value === '' ? [] : [[name, String(value)]]))
  if (!given.length) return BASE_URL + path
  return `${BASE_URL}${path}${path.includes('?') ? '&' : '?'}${new URLSearchParams(given)}`
}

const unreached = (): Failure => ({ success: false, networkError: true, error: say('networkError') })

/** What goes along with a call: who asks, and from which app. */
async function headersOf(token: string, auth: boolean): Promise<Record<string, string>> {
  const ticket = await ensureAppTicket({ baseUrl: BASE_URL, appId: APP_ID, token })
  return {
    'Content-Type': 'application/json',
    // What the service has to say is shown to the user, who may have chosen another language than his browser's.
    'Accept-Language': getLocale(),
    ...(APP_TOKEN && { 'X-App-Token': APP_TOKEN }),
    ...(auth && token && { Authorization: `Bearer ${token}` }),
    ...(ticket && { 'X-App-Ticket': ticket }),
  }
}

/** For a call that `request` can't make, such as one that is answered piece by piece: its address and headers. */
export const prepareCall = async (path: string) => ({ url: addressOf(path, {}), headers: await headersOf(getToken(), true) })

/** Asks the account service, and makes one result of whatever happens. Never rejects. */
export async function request(path: string, options: RequestOptions = {}): Promise<ApiResult> {
  if (!BASE_URL) return unreached()
  const { method, auth = false, data, query, timeout } = options
  const token = getToken()
  const answer = await send(addressOf(path, query), { method, headers: await headersOf(token, auth), body: data, timeout: timeout || undefined })
  if (!answer.reached) {
    logger.warn('请求失败', { path, error: answer.error })
    return unreached()
  }
  // The service speaks JSON. A page in its place comes from the network itself, as in a hotel.
  if (typeof answer.body === 'string' && answer.status < 500) return { success: false, networkError: true, error: say('otherPage') }
  const envelope = isRecord(answer.body) ? answer.body : {}
  if (answer.status !== 401) return resultOf(envelope, answer.status)
  const error = textOf(envelope.error)
  return auth ? followRefusal(path, options, token, error || say('loginExpired')) : { success: false, error: error || say('wrongCredentials'), code: 401 }
}

/** The envelope tells how it went, whatever the status. */
function resultOf(envelope: Readonly<Record<string, unknown>>, code: number): ApiResult {
  const { success, data, message, error, captcha_required } = envelope
  if (success === true) return { success, data: isRecord(data) ? data : {}, ...(message ? { message: textOf(message) } : {}) }
  return { success: false, error: textOf(error) || say('requestFailedWithCode', { code }), code, ...(captcha_required === true && { captchaRequired: true }) }
}

/** The service refuses who asks. At most one more call finds out what that means. */
async function followRefusal(path: string, { retry = true }: RequestOptions, sent: string, error: string): Promise<ApiResult> {
  const expired: Failure = { success: false, expired: true, error, code: 401 }
  if (path === VERIFY) {
    // A late refusal of an earlier session says nothing about the one that is here now.
    if (sent && sent === getToken()) endSession()
    return expired
  }
  if (!retry || !sent) return expired
  logger.warn('业务请求返回 401，先校验本地账号令牌', { path })
  const { success } = await request(VERIFY, { auth: true, retry: false })
  return { ...expired, authValid: success }
}
