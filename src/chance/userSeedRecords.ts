import { getBusinessDate } from '@/core/businessDate'
import { createModuleLogger } from '@/core/logger'
import { setStorage } from '@/core/storage'
import { readStored } from '@/platform/storage'
import { fillTimeline, mergeSeedKeepCheckIns, recordDailySeed } from './userSeed'

const SEED = 'userSeed'
const REGISTER_DATE = 'registerDate'

const logger = createModuleLogger('UserSeed')

/** The stored text, empty when there is none; null when it can't be read, and then nothing may overwrite it. */
function readText(key: string): string | null {
  const stored = readStored(key)
  if (stored.state === 'unreadable') {
    logger.error('读取失败', { key, reason: stored.reason })
    return null
  }
  return stored.state === 'found' && typeof stored.value === 'string' ? stored.value : ''
}

/** Stores what becomes of the seed. Gives the seed as it is now, empty when it can't be read. */
function changeSeed(change: (seed: string) => string): string {
  const seed = readText(SEED)
  if (seed === null) return ''
  const changed = change(seed)
  if (changed !== seed) setStorage(SEED, changed)
  return changed
}

/** One digit a day from the register date to today: the day's sign-in number, or 0 without a check-in. */
export function getUserSeed(): string {
  return changeSeed((seed) => fillTimeline(seed, getRegisterDate(), getBusinessDate()))
}

/** Puts today's sign-in number, 1 to 8, into the seed. */
export function recordCheckInSeed(digit: number): string {
  return changeSeed((seed) => recordDailySeed(seed, getRegisterDate(), getBusinessDate(), digit))
}

/** Takes in the seed of the cloud copy. */
export function mergeUserSeed(other: unknown): string {
  return changeSeed((seed) => mergeSeedKeepCheckIns(seed, other))
}

/** "YYYY-MM-DD" of the first start, or null. */
export function getRegisterDate(): string | null {
  return readText(REGISTER_DATE) || null
}

/** Without a date the days of the seed lose their places, so an empty or broken one is refused. */
export function setRegisterDate(date: unknown): boolean {
  return typeof date === 'string' && /^\d{4}-\d{2}-\d{2}$/.test(date) && setStorage(REGISTER_DATE, date)
}

/** For the start of the app: the first one leaves its date. */
export function ensureRegisterDate() {
  if (readText(REGISTER_DATE) === '') setRegisterDate(getBusinessDate())
}
