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

/** What is left to pay with. The app counts a missing number as 0. */
export interface Credits {
  /** Spirit stones. */
  balance: number
  gift_balance: number
  pass_remaining: number
}

interface Model {
  id: string
  name?: string
  description?: string
  /** Whether it streams its thoughts before the answer. */
  reasoning?: boolean
  /** In spirit stones for a million tokens. */
  uniform_price_per_m?: number
}

export interface Models {
  models: Model[]
  default_model?: string
  price_mode?: 'uniform' | 'split'
  uniform_price_per_m?: number
}

/** What the service has kept of a reply: always the whole text from its start. */
export interface Reply {
  status: 'generating' | 'done' | 'failed' | 'missing'
  content: string
  reasoning: string
  reply_id: string
}

/** The body of `POST /api/ai/chat`. Its answer is a stream of events, or an envelope with another status than 200. */
export interface Question {
  app_id: string
  model: string
  messages: { role: 'user' | 'assistant'; content: string; reasoning?: string; timeStr?: string }[]
  temperature: number
  system_prompt?: 'server-v1'
  /** A name, not a code: "简体中文", "French (Français)". */
  reply_language?: string
  follow_user_language?: boolean
  system_variant?: string
  persona?: string
  persona_custom?: string
  persona_address?: string
  /** "byok": by the user's own key. */
  pay_method?: 'byok'
  reply_id?: string
}

/** An event without a name. */
export interface Delta {
  choices: [{ delta: { reasoning_content?: string; content?: string } }]
}

/** The event "billing": what is left now, or why nothing could be taken. */
export interface Billing {
  remaining_pass?: number
  balance?: number
  gift_balance?: number
  error?: string
}

/** Each call with what it sends and what stands in `data` of its answer. The first five need no bearer token. */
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

  'GET /api/credits/deduct': [{ app_id: string }, Credits]
  'GET /api/ai/chat': [null, Models]
  'GET /api/ai/chat/reply': [{ reply_id: string }, Reply]
  'GET /api/ai/chat/reply/latest': [{ app_id: string }, Reply]
}
