export interface CivilDateTime {
  year: number
  /** 1 to 12. */
  month: number
  day: number
  /** 0 to 23. */
  hour: number
  minute: number
  second: number
}

/** A date with as much of its time as is known; the rest counts as 0. */
export type CivilInput = Pick<CivilDateTime, 'year' | 'month' | 'day'> & Partial<CivilDateTime>

export const MINUTE = 60_000
export const DAY = 86_400_000
const LATEST_INSTANT = 8.64e15

const isInstant = (ms: number) => Math.abs(ms) <= LATEST_INSTANT

/** Milliseconds of a date-time value; NaN for anything else. */
export function instantOf(value: unknown): number {
  if (value instanceof Date) return value.getTime()
  return typeof value === 'number' && isInstant(value) ? value : NaN
}

// ---------- Civil time without a zone ----------

/** Civil days since 1970-01-01. Reckoned 400 years later, because `Date.UTC` takes the years 0 to 99 for 1900 to 1999. */
export const dayNumber = (year: number, month: number, day: number) => Date.UTC(year + 400, month - 1, day) / DAY - 146_097

/** The instant at which a clock on UTC shows this civil time. */
export function civilAsUtc({ year, month, day, hour = 0, minute = 0, second = 0 }: CivilInput): number {
  return dayNumber(year, month, day) * DAY + ((hour * 60 + minute) * 60 + second) * 1000
}

/** What a clock on UTC shows. */
export function civilOfUtc(ms: number): CivilDateTime {
  const date = new Date(ms)
  return {
    year: date.getUTCFullYear(),
    month: date.getUTCMonth() + 1,
    day: date.getUTCDate(),
    hour: date.getUTCHours(),
    minute: date.getUTCMinutes(),
    second: date.getUTCSeconds(),
  }
}

export function hasCivilDate(civil: unknown): civil is CivilInput {
  const { year, month, day } = (civil ?? {}) as Partial<CivilInput>
  return Number.isFinite(year) && Number.isFinite(month) && Number.isFinite(day)
}

/** What the device's clock shows at an instant, or now. */
export function localCivilOf(instant?: Date | number | null): CivilDateTime {
  const ms = instantOf(instant)
  const date = Number.isNaN(ms) ? new Date() : new Date(ms)
  return {
    year: date.getFullYear(),
    month: date.getMonth() + 1,
    day: date.getDate(),
    hour: date.getHours(),
    minute: date.getMinutes(),
    second: date.getSeconds(),
  }
}

// ---------- Fixed offsets ----------

const SIGNED_OFFSET = /^(?:UTC)?([+-])(\d{1,2})(?::?(\d{2}))?$/

/** Minutes east of UTC of "UTC", "GMT", "UTC+8" or "-03:30"; null for anything else. */
function fixedOffset(tz: string): number | null {
  if (tz === 'UTC' || tz === 'GMT') return 0
  const [, sign, hours, minutes = '0'] = SIGNED_OFFSET.exec(tz) ?? []
  if (!sign || Number(hours) > 14 || Number(minutes) > 59) return null
  const offset = Number(hours) * 60 + Number(minutes)
  return sign === '-' && offset ? -offset : offset
}

// ---------- Named zones ----------

/** Costly to make: one for each zone that was ever asked for. */
const formatters = new Map<string, Intl.DateTimeFormat>()

function formatterOf(tz: string): Intl.DateTimeFormat | null {
  const kept = formatters.get(tz)
  if (kept) return kept
  if (!tz || SIGNED_OFFSET.test(tz)) return null
  try {
    const numeric = 'numeric'
    const fields = { year: numeric, month: numeric, day: numeric, hour: numeric, minute: numeric, second: numeric } as const
    const formatter = new Intl.DateTimeFormat('en-US', { timeZone: tz, hourCycle: 'h23', ...fields })
    formatters.set(tz, formatter)
    return formatter
  } catch {
    return null
  }
}

/** "1/31/2024, 08:05:00". Three times as fast to read as the formatter's own parts. */
const FORMATTED = /(\d+)\D+(\d+)\D+(\d+)\D+(\d+)\D+(\d+)\D+(\d+)/

/** What a clock in an IANA zone shows; null for a fixed offset and for a zone that the platform doesn't know. */
export function civilPartsInZone(ms: number, tz: string): CivilDateTime | null {
  const formatter = isInstant(ms) ? formatterOf(tz) : null
  const fields = formatter && FORMATTED.exec(formatter.format(ms))
  if (!fields) return null
  return {
    year: Number(fields[3]),
    month: Number(fields[1]),
    day: Number(fields[2]),
    hour: Number(fields[4]) % 24,
    minute: Number(fields[5]),
    second: Number(fields[6]),
  }
}

let available: boolean | undefined

/** Whether the platform can tell the time in named zones. */
export function isTimeZoneAvailable(): boolean {
  available ??= civilPartsInZone(0, 'Asia/Shanghai')?.hour === 8
  return available
}

// ---------- Any zone ----------

export function isValidTimeZone(tz: unknown): tz is string {
  return typeof tz === 'string' && (fixedOffset(tz) !== null || formatterOf(tz) !== null)
}

/** To the second, because the clocks of old stood at odd offsets: Shanghai at 8:05:43. */
function offsetMs(ms: number, tz: string): number | null {
  const fixed = fixedOffset(tz)
  if (fixed !== null) return fixed * MINUTE
  const civil = civilPartsInZone(ms, tz)
  return civil && civilAsUtc(civil) - Math.floor(ms / 1000) * 1000
}

/** Whole minutes east of UTC. */
export function offsetAt(ms: number, tz: string): number | null {
  const offset = offsetMs(ms, tz)
  return offset === null ? null : Math.round(offset / MINUTE)
}

/** What a clock shows in a named zone or at a fixed offset. */
export function civilInZone(ms: number, tz: string): CivilDateTime | null {
  const fixed = fixedOffset(tz)
  return fixed === null ? civilPartsInZone(ms, tz) : civilOfUtc(ms + fixed * MINUTE)
}

export function isDstInEffect(ms: number, tz: string): boolean {
  const year = new Date(ms).getUTCFullYear()
  const [now, january, july] = [ms, Date.UTC(year, 0, 1), Date.UTC(year, 6, 1)].map((instant) => offsetAt(instant, tz))
  return now != null && january != null && july != null && now > Math.min(january, july)
}

function showsTime(ms: number, tz: string, { month, day, hour = 0, minute = 0 }: CivilInput) {
  const shown = civilPartsInZone(ms, tz)
  return shown?.month === month && shown.day === day && shown.hour === hour && shown.minute === minute
}

/**
 * The instant at which a clock in the zone shows this time. Where the clock is put back and shows it twice, one of the two;
 * where it is put forward and never shows it, the instant as much later as the clock jumps.
 */
export function civilToAbsolute(civil: CivilInput | null | undefined, tz: string): number | null {
  if (!hasCivilDate(civil)) return null
  const asUtc = civilAsUtc(civil)
  const guess = offsetMs(asUtc, tz)
  if (guess === null) return null
  const first = asUtc - guess
  const offset = offsetMs(first, tz)
  if (offset === null || offset === guess) return first
  const second = asUtc - offset
  if (showsTime(second, tz, civil)) return second
  return showsTime(first, tz, civil) ? first : Math.max(first, second)
}

/** Browsers call some zones by names that are no longer used. */
const RENAMED: Readonly<Record<string, string>> = {
  'Asia/Calcutta': 'Asia/Kolkata',
  'Asia/Saigon': 'Asia/Ho_Chi_Minh',
  'America/Buenos_Aires': 'America/Argentina/Buenos_Aires',
}

const DEVICE_ZONE_KEPT = 1000
let deviceZone: { tz: string | null; askedAt: number } | undefined

/** The device's IANA zone. Slow to ask for, so one answer serves for a second; a traveller's phone may change it. */
export function getDeviceTimeZone(): string | null {
  const now = Date.now()
  if (!deviceZone || Math.abs(now - deviceZone.askedAt) > DEVICE_ZONE_KEPT) {
    const given = Intl.DateTimeFormat().resolvedOptions().timeZone
    const timeZone = RENAMED[given] ?? given
    deviceZone = { tz: isValidTimeZone(timeZone) ? timeZone : null, askedAt: now }
  }
  return deviceZone.tz
}
