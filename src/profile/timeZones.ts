import { formatLocalCivil, formatUtcOffset, getDeviceTimeZone, isDstInEffect, isTimeZoneAvailable, normalizeTime, offsetAt } from '@/calendar/timeBase'
import { TIME_ZONE_CANDIDATES } from '@/calendar/timeZoneCandidates'
import type { Locale } from '@/core/locales'

export interface ZoneRow {
  tz: string
  /** "UTC+08:00"; null when this device can't tell the time there. */
  offset: string | null
  dst: boolean
}

const CANDIDATES = new Map(TIME_ZONE_CANDIDATES.map((candidate) => [candidate.tz, candidate]))

/** Cities have a Chinese and an English name; a zone outside the list goes by its id. */
export function timeZoneName(tz: string, locale: Locale): string {
  return CANDIDATES.get(tz)?.[locale === 'zh-CN' ? 'zh' : 'en'] ?? tz
}

export const canUseTimeZone = (tz: string, now = Date.now()) => isTimeZoneAvailable() && offsetAt(now, tz) !== null

/** The zones to choose from, then the stored and the device's own where the list lacks them. */
export function listTimeZones(stored: string, now = Date.now()): ZoneRow[] {
  const zones = new Set([...CANDIDATES.keys(), stored, getDeviceTimeZone() ?? ''])
  zones.delete('')
  return [...zones].map((tz) => {
    const usable = canUseTimeZone(tz, now)
    return { tz, offset: usable ? formatUtcOffset(offsetAt(now, tz)) : null, dst: usable && isDstInEffect(now, tz) }
  })
}

/** Finds zones by id and by their Chinese and English names, whatever language is in use. */
export function searchTimeZones(rows: readonly ZoneRow[], keyword: string): ZoneRow[] {
  const wanted = keyword.trim().toLowerCase()
  return rows.filter(({ tz }) => {
    const { zh = '', en = '' } = CANDIDATES.get(tz) ?? {}
    return `${tz} ${zh} ${en}`.toLowerCase().includes(wanted)
  })
}

/** What a clock in the zone shows now; without a zone that can be used, the device's clock. */
export function previewTimeZone(tz: string | null, now = Date.now()) {
  const base = normalizeTime({ tz, now })
  return { time: formatLocalCivil(base.localCivil), offset: formatUtcOffset(base.utcOffsetMinutes), dst: base.dstInEffect }
}
