import { waitForAuthReady } from '@/account/authStore'
import { request } from '@/account/request'
import { serviceConfig } from '@/core/config'
import { t } from '@/core/i18n'
import { createModuleLogger } from '@/core/logger'
import { isRecord, textOf } from '@/core/storage'
import { hasAccount } from '@/core/token'

/** What the account has to pay with. */
export interface Credits {
  /** Spirit stones. */
  balance: number
  /** Those that were given. */
  giftBalance: number
  /** Each pays for one question. */
  passRemaining: number
}

type CreditsInfo = Credits & ({ success: true } | { success: false; error: string; code?: number; needLogin: boolean; expired?: boolean })

export interface AiModel {
  id: string
  name: string
  description: string
  /** It shows its thoughts before the answer. */
  reasoning: boolean
  /** In spirit stones for a million tokens; 0 when nobody says. */
  pricePerM: number
}

export interface ModelCatalog {
  success: boolean
  /** Never empty. */
  models: readonly AiModel[]
  /** One of them. */
  defaultModel: string
  priceMode: 'uniform' | 'split'
  uniformPricePerM: number
  error?: string
}

/** Whether a question may be asked, and how it will be paid for. `reason` says so to the user. */
export type AiUsageDecision = Credits & { reason: string } & (
    | { allowed: true; method: 'pass'; needConfirm?: undefined }
    | { allowed: true; method: 'tokens'; needConfirm: true }
    | { allowed: false; needLogin?: true; expired?: boolean; needRecharge?: true; error?: true }
  )

/** The service's own copy of a reply, from its beginning. */
export interface ServerReply {
  status: 'generating' | 'done' | 'failed' | 'missing'
  content: string
  reasoning: string
  reply_id: string
  /** Nobody knows whether there is one. */
  networkError?: true
}

export const DEFAULT_MODEL = 'deepseek-v4.1-flash'

const NOTHING: Credits = { balance: 0, giftBalance: 0, passRemaining: 0 }
const logger = createModuleLogger('AIService')
const say = (key: string, params?: { n: number }) => t(`aiService.${key}`, params)
const numberOf = (value: unknown) => Number(value) || 0

async function isSessionReady() {
  await waitForAuthReady()
  return hasAccount()
}

// ---------- Paying ----------

export async function getCredits(): Promise<CreditsInfo> {
  if (!(await isSessionReady())) return { ...NOTHING, success: false, needLogin: true, error: say('needLogin') }
  const result = await request('/api/credits/deduct', { auth: true, query: { app_id: serviceConfig.APP_ID } })
  if (result.success) {
    const { balance, gift_balance, pass_remaining } = result.data
    return { success: true, balance: numberOf(balance), giftBalance: numberOf(gift_balance), passRemaining: numberOf(pass_remaining) }
  }
  // Whoever is still signed in is not sent to sign in.
  const needLogin = result.code === 401 && !result.authValid
  return { ...NOTHING, success: false, needLogin, expired: needLogin, error: result.error || say('creditsQueryFailed'), code: result.code }
}

/** Passes go before spirit stones. */
export async function canUseAI(): Promise<AiUsageDecision> {
  const credits = await getCredits()
  const { balance, giftBalance, passRemaining } = credits
  const amounts = { balance, giftBalance, passRemaining }
  if (!credits.success) {
    const { needLogin, expired = false, error } = credits
    if (needLogin) return { ...amounts, allowed: false, needLogin, expired, reason: say(expired ? 'loginExpired' : 'needLogin') }
    return { ...amounts, allowed: false, error: true, reason: error || say('creditsQueryFailedShort') }
  }
  if (passRemaining > 0) return { ...amounts, allowed: true, method: 'pass', reason: say('passConsumed', { n: passRemaining }) }
  if (balance > 0 || giftBalance > 0) return { ...amounts, allowed: true, method: 'tokens', needConfirm: true, reason: say('tokensConsumed') }
  return { ...amounts, allowed: false, needRecharge: true, reason: say('quotaInsufficient') }
}

/** "1,234.50"; "--" for what is no amount. */
export function formatCredits(value: unknown): string {
  const amount = value === '' || value === null || value === undefined ? NaN : Number(value)
  if (!Number.isFinite(amount)) return '--'
  // Adding 0 takes the sign from a zero.
  return (Math.round(amount * 100) / 100 + 0).toLocaleString('zh-CN', { minimumFractionDigits: 2, maximumFractionDigits: 2 })
}

// ---------- Models ----------

/** For the run of the app. */
let catalog: ModelCatalog | undefined

function readModel(value: unknown, uniformPrice: number): AiModel[] {
  if (!isRecord(value) || !value.id) return []
  const { id, name, description, reasoning, uniform_price_per_m } = value
  return [{ id: String(id), name: textOf(name) || String(id), description: textOf(description), reasoning: Boolean(reasoning), pricePerM: numberOf(uniform_price_per_m ?? uniformPrice) }]
}

function readCatalog(data: Readonly<Record<string, unknown>>): ModelCatalog | undefined {
  const uniformPricePerM = numberOf(data.uniform_price_per_m)
  const models = Array.isArray(data.models) ? data.models.flatMap((model) => readModel(model, uniformPricePerM)) : []
  const first = models.find(({ id }) => id === data.default_model) ?? models[0]
  return first && { success: true, models, defaultModel: first.id, priceMode: data.price_mode === 'uniform' ? 'uniform' : 'split', uniformPricePerM }
}

/** What can be asked. Where the service doesn't say, there is one model that it always has. */
export async function getModels(): Promise<ModelCatalog> {
  if (catalog) return catalog
  await isSessionReady()
  const result = await request('/api/ai/chat', { auth: true })
  catalog = result.success ? readCatalog(result.data) : undefined
  if (catalog) return catalog
  const error = result.success ? undefined : result.error
  logger.warn('模型清单获取失败，使用内置兜底清单', { error })
  const model: AiModel = { id: DEFAULT_MODEL, name: DEFAULT_MODEL, description: say('modelDescFallback'), reasoning: true, pricePerM: 0 }
  return (catalog = { success: false, models: [model], defaultModel: DEFAULT_MODEL, priceMode: 'uniform', uniformPricePerM: 0, error })
}

// ---------- Copies of replies ----------

const MISSING: ServerReply = { status: 'missing', content: '', reasoning: '', reply_id: '' }
const STATUSES: readonly unknown[] = ['generating', 'done', 'failed'] satisfies ServerReply['status'][]

async function findReply(path: string, query: Record<string, string>): Promise<ServerReply> {
  const result = await request(path, { auth: true, retry: false, query })
  if (!result.success) return result.networkError ? { ...MISSING, networkError: true } : MISSING
  const { status, content, reasoning, reply_id } = result.data
  if (!STATUSES.includes(status)) return MISSING
  return { status: status as ServerReply['status'], content: textOf(content), reasoning: textOf(reasoning), reply_id: textOf(reply_id) }
}

export const getReply = async (replyId: string) => (replyId ? findReply('/api/ai/chat/reply', { reply_id: replyId }) : MISSING)

/** The newest of the account, about whatever reading. */
export const getLatestReply = () => findReply('/api/ai/chat/reply/latest', { app_id: serviceConfig.APP_ID })
