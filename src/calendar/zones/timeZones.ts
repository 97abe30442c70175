import type { Locale } from '@/core/locales'
import { formatUtcOffset, getDeviceTimeZone, isDstInEffect, isTimeZoneAvailable, normalizeTime, offsetAt } from '../timeBase'
import { TIME_ZONE_CANDIDATES, zoneDisplayName } from '../timeZoneCandidates'

export interface ZoneClock {
  /** "UTC+08:00"; null when this device can't tell the time there. */
  offset: string | null
  dst: boolean
}

const CANDIDATES = new Map(TIME_ZONE_CANDIDATES.map((candidate) => [candidate.tz, candidate]))

/** Where one chooses, a zone outside the list goes by its id. */
export const timeZoneName = (tz: string, locale: Locale): string => (CANDIDATES.has(tz) ? zoneDisplayName(tz, locale) : tz)

/** The zones to choose from, then the stored and the device's own where the list lacks them. */
export function listTimeZones(stored: string): string[] {
  const zones = new Set([...CANDIDATES.keys(), stored, getDeviceTimeZone() ?? ''])
  zones.delete('')
  return [...zones]
}

/** How the clocks of a zone stand to UTC. Slow when a zone is asked for the first time. */
export function zoneClock(tz: string, now = Date.now()): ZoneClock {
  const offset = isTimeZoneAvailable() ? offsetAt(now, tz) : null
  return offset === null ? { offset, dst: false } : { offset: formatUtcOffset(offset), dst: isDstInEffect(now, tz) }
}

/** Finds zones by id and by their Chinese and English names, whatever language is in use. */
export function searchTimeZones(zones: readonly string[], keyword: string): string[] {
  const wanted = keyword.trim().toLowerCase()
  return zones.filter((tz) => {
    const { zh = '', en = '' } = CANDIDATES.get(tz) ?? {}
    return `${tz} ${zh} ${en}`.toLowerCase().includes(wanted)
  })
}

/** What a clock in the zone shows now; without a zone that can be used, the device's clock. */
export function previewTimeZone(tz: string | null, now = Date.now()) {
  const base = normalizeTime({ tz, now })
  return { civil: base.localCivil, offset: formatUtcOffset(base.utcOffsetMinutes), dst: base.dstInEffect }
}
