/*
 * Brings a civil time, an instant or a bare offset into one record of instant, clock reading and
 * zone. `resolveTimeZone` picks a zone from the settings or the device. `normalizeTime` then
 * follows the rules of that zone or, without a valid one, a fixed offset. `attachLunarFields` adds
 * a lunar date reckoned elsewhere. The arithmetic of zones lies in timeZoneUtils, and importers
 * get part of it through here.
 */
import type { TimeZoneSetting } from '@/core/settings'
import type { LunarInfo } from './lunarCalendar'
import {
  type CivilDateTime,
  type CivilInput,
  MINUTE,
  civilAsUtc,
  civilInZone,
  civilOfUtc,
  civilToAbsolute,
  getDeviceTimeZone,
  hasCivilDate,
  instantOf,
  isDstInEffect,
  isValidTimeZone,
  offsetAt,
} from './timeZoneUtils'

export {
  type CivilDateTime,
  civilPartsInZone,
  getDeviceTimeZone,
  isDstInEffect,
  isTimeZoneAvailable,
  localCivilOf,
  offsetAt,
} from './timeZoneUtils'
export type { TimeZoneSetting }

const TZ_SOURCE = { AUTO: 'auto', MANUAL: 'manual', OFFSET_ONLY: 'offset-only', LEGACY: 'legacy' } as const
export type TzSource = (typeof TZ_SOURCE)[keyof typeof TZ_SOURCE]

/**
 * `tz` is null exactly when the source is 'offset-only'.
 */
export interface ResolvedTimeZone {
  tz: string | null
  source: Exclude<TzSource, 'legacy'>
}

interface LunarFields {
  lunarYear: number
  lunarMonth: number
  isLeapMonth: boolean
  lunarDay: number
  shiChen: string
  ganZhiYear: string
  ganZhiMonth: string
  ganZhiDay: string
  ganZhiHour: string
}

/** An instant with the clock that told it; stored with every cast. */
export interface TimeBase extends Partial<LunarFields> {
  tzSource: TzSource
  tz: string | null
  /** East of UTC. */
  utcOffsetMinutes: number
  dstInEffect: boolean
  localCivil: CivilDateTime
  absoluteUTC: number
}

interface TimeRequest {
  tz?: string | null
  source?: string
  /** Goes before `now`. */
  civil?: CivilInput | null
  now?: Date | number | null
  /** Counts without a zone only. */
  utcOffsetMinutes?: number
}

/** The zone that the user chose, else the device's own. */
export function resolveTimeZone(settings?: { timeZone?: Partial<TimeZoneSetting> | null } | null): ResolvedTimeZone {
  const { mode, tz } = settings?.timeZone ?? {}
  if (mode === 'manual' && isValidTimeZone(tz)) return { tz, source: TZ_SOURCE.MANUAL }
  const device = getDeviceTimeZone()
  return device ? { tz: device, source: TZ_SOURCE.AUTO } : { tz: null, source: TZ_SOURCE.OFFSET_ONLY }
}

function timeBaseAtOffset(offset: number, civil: CivilInput | null, now: number): TimeBase {
  // The clock reading written as if it were UTC; taking off the offset gives the instant. With an
  // offset of 330, 05:30 becomes 00:00Z.
  const shown = civil ? civilAsUtc(civil) : now + offset * MINUTE
  return {
    tzSource: TZ_SOURCE.OFFSET_ONLY,
    tz: null,
    utcOffsetMinutes: offset,
    dstInEffect: false,
    localCivil: civilOfUtc(shown),
    absoluteUTC: shown - offset * MINUTE,
  }
}

/** Brings a civil time or an instant together with its zone. A civil time that the zone's clock skips comes back as the real one. */
export function normalizeTime({ tz, source, civil, now, utcOffsetMinutes }: TimeRequest = {}): TimeBase {
  const chosen = hasCivilDate(civil) ? civil : null
  const moment = instantOf(now)
  // NaN stands for no usable `now`. A test for truth would also throw away the instant 0.
  const instant = Number.isNaN(moment) ? Date.now() : moment
  if (!isValidTimeZone(tz)) {
    // The sign is turned because getTimezoneOffset counts west of UTC as positive.
    const offset = Number.isFinite(utcOffsetMinutes) ? utcOffsetMinutes! : -new Date().getTimezoneOffset()
    return timeBaseAtOffset(offset, chosen, instant)
  }
  // The fields below are read back from this instant, so they agree with each other even if the
  // civil time asked for never showed.
  const absoluteUTC = civilToAbsolute(chosen, tz) ?? instant
  return {
    tzSource: source === TZ_SOURCE.AUTO ? TZ_SOURCE.AUTO : TZ_SOURCE.MANUAL,
    tz,
    utcOffsetMinutes: offsetAt(absoluteUTC, tz)!,
    dstInEffect: isDstInEffect(absoluteUTC, tz),
    localCivil: civilInZone(absoluteUTC, tz)!,
    absoluteUTC,
  }
}

export function attachLunarFields<T extends TimeBase | null | undefined>(timeBase: T, lunar?: LunarInfo | null): T {
  // Gives a copy where there is no lunar date, and null or undefined as it came.
  if (!timeBase || !lunar) return timeBase && { ...timeBase }
  const { year, month, day, isLeapMonth, shiChen, ganZhiYear, ganZhiMonth, ganZhiDay, ganZhiHour } = lunar
  // The lunar fields come after the spread, so they replace those of an earlier call.
  return { ...timeBase, lunarYear: year, lunarMonth: month, isLeapMonth, lunarDay: day, shiChen, ganZhiYear, ganZhiMonth, ganZhiDay, ganZhiHour }
}

const padded = (value: number) => String(value).padStart(2, '0')

/** "UTC+08:00" */
export function formatUtcOffset(minutes: unknown): string {
  // Rounded before it is split, so 59.6 becomes 01:00 and never 00:60.
  const offset = Number.isFinite(minutes) ? Math.round(minutes as number) : 0
  const size = Math.abs(offset)
  // Split by size, with the sign apart: 210 gives 3 and 30, whereas flooring -3.5 would give -4.
  return `UTC${offset < 0 ? '-' : '+'}${padded(Math.floor(size / 60))}:${padded(size % 60)}`
}
