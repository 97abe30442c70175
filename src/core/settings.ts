import { storedRecord } from './records'
import { isRecord } from './storage'

/** "auto" follows the phone; every mode but "manual" counts as "auto". */
export interface TimeZoneSetting {
  mode: 'auto' | 'manual'
  tz: string
}

interface UserSettings {
  theme: string
  fontSize: string
  autoSave: boolean
  showAnimation: boolean
  soundEnabled: boolean
  hapticFeedback: boolean
  timeZone: TimeZoneSetting
  updatedAt?: number
}

/** Only what was chosen is stored. */
type Chosen = Readonly<Partial<UserSettings>>

const DEFAULTS: UserSettings = {
  theme: 'default',
  fontSize: 'normal',
  autoSave: true,
  showAnimation: true,
  soundEnabled: false,
  hapticFeedback: true,
  timeZone: { mode: 'auto', tz: '' },
}

function read(stored: unknown = {}): Chosen {
  if (!isRecord(stored)) throw new TypeError('Settings are no record.')
  return stored
}

/**
 * The side that was changed last wins, and keeps its own time: to have been carried makes nothing newer.
 * What it hasn't touched since both last agreed it takes from the other.
 */
export function mergeSettings(mine: Chosen, theirs: Chosen, synced?: Chosen): Chosen {
  const [older, newer] = (theirs.updatedAt || 0) >= (mine.updatedAt || 0) ? [mine, theirs] : [theirs, mine]
  const isTouched = ([name, value]: [string, unknown]) => !synced || JSON.stringify(value) !== JSON.stringify(synced[name as keyof Chosen])
  return { ...newer, ...older, ...Object.fromEntries(Object.entries(newer).filter(isTouched)), updatedAt: newer.updatedAt }
}

export const settings = storedRecord('velmora_settings', { owner: 'account', ofGuests: 'new', place: 'settings.fullSettings', read, merge: mergeSettings })

/** Reactive, with defaults for what was never chosen. */
export function getSettings(): UserSettings {
  const own = settings.get()
  const zone = isRecord(own.timeZone) ? own.timeZone : {}
  return { ...DEFAULTS, ...own, timeZone: { ...DEFAULTS.timeZone, ...zone } }
}

/** Empty while the app follows the device. */
export function chosenTimeZone(): string {
  const { mode, tz } = getSettings().timeZone
  return mode === 'manual' ? tz : ''
}

/** Lays the given fields over the stored ones. */
export function saveSettings(fields: Partial<UserSettings>): boolean {
  return isRecord(fields) && settings.change((now) => ({ ...now, ...fields, updatedAt: Date.now() }))
}
