import { type Zhi, cycleIndex, pillarAt } from '@/calendar/ganzhi'
import type { LiuyaoPan } from './liuyaoEngine'
import { GAN, ZHI } from './najiaTable'
import { sexagenaryIndex } from './pillars'

/** A day counted from the cast day. */
export interface CastDay {
  days: number
  gz: string
  zhi: Zhi
  /** As "3月5日"; null when the board doesn't know its date. */
  date: string | null
}

type DatedBoard = Pick<LiuyaoPan, 'calendar'>

function castDayIndex({ calendar }: DatedBoard): number | null {
  if (!calendar) return null
  return sexagenaryIndex(GAN.indexOf(calendar.dayGan), ZHI.indexOf(calendar.dayZhi))
}

/** The cast day's date in the zone of the cast, or that of this device for boards without one. */
function castDate({ castCivil, castTs }: LiuyaoPan['calendar']): [year: number, month: number, day: number] | null {
  if (castCivil && [castCivil.year, castCivil.month, castCivil.day].every(Number.isInteger)) {
    return [castCivil.year, castCivil.month - 1, castCivil.day]
  }
  if (!castTs) return null
  const date = new Date(castTs)
  return [date.getFullYear(), date.getMonth(), date.getDate()]
}

export function dayAfterCast(pan: DatedBoard, days: number): CastDay | null {
  const index = castDayIndex(pan)
  if (index === null) return null
  const { ganZhi: gz, zhi } = pillarAt(index + days)
  const start = castDate(pan.calendar)
  const date = start && new Date(Date.UTC(start[0], start[1], start[2] + days))
  return { days, gz, zhi, date: date && `${date.getUTCMonth() + 1}月${date.getUTCDate()}日` }
}

/** The day on which the void of the cast day's week of ten ends. */
export function chuKongDate(pan: DatedBoard): { date: string | null; dayGz: string; text: string } | null {
  const index = castDayIndex(pan)
  if (index === null) return null
  const days = 10 - (index % 10)
  const { date, gz } = dayAfterCast(pan, days)!
  return { date, dayGz: gz, text: `起卦之日往后第 ${days} 天（${gz}日）出空` }
}

/** The first day after the cast day that carries a branch. */
export function nextDayWithZhi(pan: DatedBoard, zhi: Zhi, limit?: number): CastDay | null {
  const index = castDayIndex(pan)
  const wanted = ZHI.indexOf(zhi)
  if (index === null || wanted < 0) return null
  const days = cycleIndex(wanted - index, 12) || 12
  return days <= (limit || 12) ? dayAfterCast(pan, days) : null
}
