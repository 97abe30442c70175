import { DI_ZHI, TIAN_GAN } from '@/calendar/ganzhi'
import { hasCivilDate } from '@/calendar/timeZoneUtils'
import { createModuleLogger } from '@/core/logger'
import { isRecord, textOf } from '@/core/storage'
import { GENDERS, YONG_SHEN_TARGETS, yongShenConfigOfCategory } from '@/matters/matterTable'
import { type CivilDay, type LiuyaoCalendar, calendarFromLunarInfo, civilDayAfter, clockAt } from './castCalendar'
import { type LiuyaoPan, buildPan } from './liuyaoEngine'
import { type LineValue, lineValueOf } from './najia'

const logger = createModuleLogger('LiuyaoPan')

const numberOf = (value: unknown) => (typeof value === 'number' && Number.isFinite(value) ? value : null)
const wordOf = <T>(words: readonly T[], value: unknown) => words.find((word) => word === value)
const wordsOf = <T>(words: readonly T[], values: unknown) => (Array.isArray(values) ? values.flatMap((value) => wordOf(words, value) ?? []) : [])

/** Each row tells how its line has fallen. */
function linesOf(rows: unknown): LineValue[] {
  const entries = Array.isArray(rows) ? rows.filter(isRecord) : []
  return [1, 2, 3, 4, 5, 6].flatMap((pos) => {
    const { yang, moving } = entries.find((row) => row.pos === pos) ?? {}
    return typeof yang === 'boolean' && typeof moving === 'boolean' ? lineValueOf(yang, moving) : []
  })
}

/** The date of the cast; from the moment, where the board doesn't tell it. */
function dateOf(civil: unknown, castTs: number | null, tz: string | null): CivilDay | null {
  const known = hasCivilDate(civil) ? civil : castTs === null ? null : clockAt(castTs, tz)
  return known && civilDayAfter(known, 0)
}

function calendarOf(value: unknown, castAt: number | null): LiuyaoCalendar {
  const { year, castCivil, ...pillars } = isRecord(value) ? value : {}
  const gan = (name: 'yearGan' | 'dayGan') => wordOf(TIAN_GAN, pillars[name])
  const zhi = (name: 'yearZhi' | 'monthZhi' | 'dayZhi' | 'hourZhi') => wordOf(DI_ZHI, pillars[name])
  const known = { yearGan: gan('yearGan'), yearZhi: zhi('yearZhi'), monthZhi: zhi('monthZhi'), hourZhi: zhi('hourZhi') }
  const [castTs, tz] = [numberOf(pillars.castTs), textOf(pillars.tz) || null]
  return {
    ...calendarFromLunarInfo({ dayGan: gan('dayGan'), dayZhi: zhi('dayZhi'), ...known }, { year: numberOf(year) }),
    castTs,
    castCivil: dateOf(castCivil, castTs, tz),
    castAt: numberOf(pillars.castAt) ?? castAt,
    tz,
  }
}

/** A board keeps what it rests on; the words about its matter are ours. */
function matterOf({ yongShenConfig: own, yongShenTargets: targets }: Record<string, unknown>) {
  const config = isRecord(own) ? yongShenConfigOfCategory(textOf(own.categoryId), wordOf(GENDERS, own.gender)) : null
  const stored = wordsOf(YONG_SHEN_TARGETS, targets)
  return { yongShenConfig: config, yongShenTargets: stored.length ? stored : config?.targets }
}

/**
 * Boards come from other versions of the app and from other devices. Whatever such a board says, it is built anew from its
 * lines, its day and its matter, so that it is whole; undefined when one of them is lost. An old one was cast when it was kept.
 */
export function readPan(stored: unknown, keptAt?: number): LiuyaoPan | undefined {
  if (!isRecord(stored)) return undefined
  try {
    return buildPan({ lines: linesOf(stored.rows), calendar: calendarOf(stored.calendar, numberOf(keptAt)), ...matterOf(stored) })
  } catch (error) {
    logger.warn('卦盘不完整', { message: String(error) })
    return undefined
  }
}
