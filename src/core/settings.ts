import { readStored } from '@/platform/storage'
import { isRecord, setStorage } from './storage'

const KEY = 'velmora_settings'

/** "auto" follows the phone; every mode but "manual" counts as "auto". */
export interface TimeZoneSetting {
  mode: 'auto' | 'manual'
  tz: string
}

export interface UserSettings {
  theme: string
  fontSize: string
  autoSave: boolean
  showAnimation: boolean
  soundEnabled: boolean
  hapticFeedback: boolean
  timeZone: TimeZoneSetting
  updatedAt?: number
}

const DEFAULTS: UserSettings = {
  theme: 'default',
  fontSize: 'normal',
  autoSave: true,
  showAnimation: true,
  soundEnabled: false,
  hapticFeedback: true,
  timeZone: { mode: 'auto', tz: '' },
}

export function getSettings(): UserSettings {
  const stored = readStored(KEY)
  const own = stored.state === 'found' && isRecord(stored.value) ? (stored.value as Partial<UserSettings>) : {}
  const zone = isRecord(own.timeZone) ? own.timeZone : {}
  return { ...DEFAULTS, ...own, timeZone: { ...DEFAULTS.timeZone, ...zone } }
}

/** Lays the given fields over the stored ones. Settings that can't be read are never written over. */
export function saveSettings(fields: Partial<UserSettings>, updatedAt = Date.now()): boolean {
  const stored = readStored(KEY)
  if (!isRecord(fields) || stored.state === 'unreadable') return false
  const before = stored.state === 'found' && isRecord(stored.value) ? stored.value : {}
  return setStorage(KEY, { ...before, ...fields, updatedAt })
}
