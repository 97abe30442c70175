/**
 * What the app and its account service say to each other. The app has its own types of it in `src/account/`;
 * only tests may compare the two.
 */

/** Every answer in JSON. The app goes by `success`, and by the status only where it is 401. */
export interface Envelope<Data = unknown> {
  success: boolean
  data?: Data
  message?: string
  /** For the user, in the language of the request. */
  error?: string
  captcha_required?: boolean
  error_code?: 'byok_unavailable'
}

export interface ServerUser {
  id: string
  username: string
  /** Eight digits. They can be signed in with. */
  user_no: string
  nickname: string
  /** Address of a picture, or empty. */
  avatar: string
  role: string
}

export interface Session {
  token: string
  user: ServerUser
}

export type Purpose = 'register' | 'reset'

export interface Announcement {
  id: string
  version: number | string
  level: string
  title: string
  body: string
}

/** Each call with what it sends and what stands in `data` of its answer. All of them but the first six need a bearer token. */
export interface Calls {
  'POST /api/auth/register': [{ username: string; password: string; nickname: string; email?: string; email_code?: string; invite_code?: string }, Session]
  'POST /api/auth/login': [{ username: string; password: string; turnstile_token?: string }, Session]
  'POST /api/auth/email/send-code': [{ email: string; purpose: Purpose }, { resend_after: number }]
  'POST /api/auth/forgot-password/reset': [{ email: string; code: string; new_password: string }, null]
  'GET /api/announcements': [{ app_id: string }, { announcements: Announcement[] }]

  'GET /api/auth/verify': [null, { user: ServerUser }]
  'POST /api/auth/session/refresh': [null, { token: string }]
  'POST /api/auth/reset-password': [{ old_password: string; new_password: string }, null]
  'POST /api/auth/sso-ticket': [{ next: string }, { url: string }]
  'POST /api/app-ticket': [{ app_id: string }, { ticket: string; app_id: string; expires_at: string }]
  'DELETE /api/app-ticket': [{ app_id: string }, null]
  'POST /api/apps/data': [{ app_id: string; key: string; data: unknown }, null]
  'GET /api/apps/data': [{ app_id: string; key: string }, { data?: unknown }]
}
