import { serviceConfig } from '@/core/config'
import { t } from '@/core/i18n'
import { createModuleLogger } from '@/core/logger'
import { recordsOf } from '@/core/records'
import { whenIdle } from '@/platform/screen'
import { state } from '../authStore'
import { request } from '../request'
import { dataOwner } from '../sessionRecords'
import { agreement, AUTO_SYNC_AFTER, ensureOwnName, lastBizCloudSync, noteAnswer } from './backupRecords'
import { accountId, exchanges, isUnsent, noteArrival, noteExchange, type Part, PARTS, whileTaking } from './cloudState'
import { ownerChanges, settleOwner, wasRestored } from './settleOwner'
import { takeBiz, takeFavorites, takeHistory } from './takeCopies'

const TAKE = { biz: takeBiz, history: takeHistory, favorites: takeFavorites }

type SyncResult = { success: true; skipped?: true } | { success: false; error: string }

const DATA = '/api/apps/data'
/** Long enough for a hundred readings over a slow line. */
const TIMEOUT = 60_000
/** The user looks on. */
const SHORT_TIMEOUT = 12_000

const logger = createModuleLogger('CloudSync')

function failed(part: Part, error: string): SyncResult {
  logger.warn('同步未成功', { part, error })
  return { success: false, error }
}

const load = (key: Part, timeout: number) => request(DATA, { auth: true, timeout, query: { app_id: serviceConfig.APP_ID, key } })
const save = (key: Part, data: unknown) => request(DATA, { method: 'POST', auth: true, timeout: TIMEOUT, data: { app_id: serviceConfig.APP_ID, key, data } })

/** A service in trouble may have done what was asked all the same. */
const isRefusal = (code = 0) => code >= 400 && code < 500

/** Somebody else may have signed in while a request was under way. */
const isStillOf = (uid: string) => accountId() === uid && dataOwner.now() === uid

/**
 * Takes the cloud's copy into this device, and sends what it lacks. Nothing is sent without having been joined with the cloud's copy,
 * so that no device ever writes over what it doesn't know.
 */
async function exchange(part: Part, uid: string, { isSending = true, beforeTaking = () => {} } = {}): Promise<SyncResult> {
  const records = await recordsOf('account')
  await ensureOwnName()
  if (!isStillOf(uid)) return failed(part, t('utilsAuth.notLoggedInSync'))
  const answer = await load(part, isSending ? TIMEOUT : SHORT_TIMEOUT)
  if (!answer.success) return failed(part, answer.error || t('utilsAuth.readCloudFailed'))
  await whenIdle()
  if (!isStillOf(uid)) return failed(part, t('utilsAuth.notLoggedInSync'))
  beforeTaking()
  const owners = ownerChanges()
  const { isStored, news } = whileTaking(() => TAKE[part](records, answer.data.data, { wasRestored: wasRestored(uid), isSending }))
  if (isStored) noteArrival(part)
  if (isStored && part === 'biz') lastBizCloudSync.change(() => Date.now())
  const note = noteExchange(part)
  const isUpload = isSending && news !== undefined
  const made = isUpload && part === 'biz' ? agreement.now()?.id : undefined
  const sent = isUpload ? await save(part, news) : answer
  if (made && (sent.success || isRefusal(sent.code))) noteAnswer(made, sent.success)
  if (!sent.success) return failed(part, sent.error)
  if (!isStored) return failed(part, t('utilsAuth.storageFailed'))
  // What was taken may have gone with its owner.
  if (!isStillOf(uid) || owners !== ownerChanges()) return { success: true }
  note(isSending || news === undefined)
  return { success: true }
}

// ---------- One after the other ----------

interface Line {
  /** The exchange that was begun last, or waits. */
  last: Promise<unknown>
  /** The same, as long as it hasn't looked at the records: it takes along whatever changes until then. */
  open?: Promise<SyncResult>
}
const lines = new Map<string, Line>()

function lineOf(part: Part, uid: string): Line {
  const name = `${part} ${uid}`
  const line = lines.get(name) ?? { last: Promise.resolve() }
  lines.set(name, line)
  return line
}

/** Exchanges of the same part follow each other, or an older copy could arrive last. */
function standInLine(part: Part, uid: string): Promise<SyncResult> {
  const line = lineOf(part, uid)
  if (line.open) return line.open
  const close = () => {
    if (line.open === own) line.open = undefined
  }
  const own = line.last.then(() => exchange(part, uid, { beforeTaking: close })).finally(close)
  line.open = own
  line.last = own.catch(() => {})
  return own
}

/** Never rejects. */
async function forAccount(part: Part, work: (uid: string) => Promise<SyncResult>): Promise<SyncResult> {
  try {
    const uid = await settleOwner()
    return uid ? await work(uid) : { success: false, error: t('utilsAuth.notLoggedInSync') }
  } catch (error) {
    return failed(part, String(error))
  }
}

// ---------- What the app asks for ----------

export const sync = (part: Part) => forAccount(part, (uid) => standInLine(part, uid))

/** The given parts, one after the other. One that fails keeps none of the others waiting. */
async function syncAll(parts: readonly Part[]): Promise<SyncResult> {
  let outcome: SyncResult = { success: true }
  for (const part of parts) {
    const result = await sync(part)
    if (!result.success) outcome = result
  }
  return outcome
}

export const fullSync = () => syncAll(PARTS)

/** Takes what other devices have sent, for whatever must begin with it, as a check-in. Sends nothing. */
export const syncFromCloud = () =>
  forAccount('biz', (uid) => {
    const line = lineOf('biz', uid)
    const own = line.last.then(() => exchange('biz', uid, { isSending: false }))
    line.last = own.catch(() => {})
    return own
  })

/** Whether a part has news to send, or hasn't been asked for lately. */
export function isDue(part: Part): boolean {
  const since = Date.now() - (exchanges.now()[part]?.at ?? 0)
  // A time that lies ahead comes from a clock that was wrong.
  return isUnsent(part) || since < 0 || since > AUTO_SYNC_AFTER
}

/** For whenever the app is shown: at most every five minutes, and never over a weak network, but for what has never come. */
export async function autoSync(): Promise<SyncResult> {
  const due = PARTS.filter((part) => isDue(part) && (!state.isWeakNetwork || !exchanges.now()[part]))
  return due.length ? syncAll(due) : { success: true, skipped: true }
}
