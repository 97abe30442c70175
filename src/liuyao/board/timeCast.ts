import { DI_ZHI, type Zhi } from '@/calendar/ganzhi'
import { BAGUA_YAO, TRIGRAM_NAMES } from '@/hexagrams/baguaTable'
import { type LineValue, lineValueOf } from './najia'

export interface TimeCastInput {
  yearZhi: Zhi
  lunarMonth: number
  lunarDay: number
  /** 0 for the double hour of 子, to 11. */
  hourOrdinal: number
}

interface TimeCast {
  lines: LineValue[]
  upperNum: number
  lowerNum: number
  movePos: number
}

/** A remainder of 0 stands for the divisor itself. */
const remainder = (sum: number, divisor: number) => sum % divisor || divisor

/** Lines from year, month, day and hour, in the way of Meihua. */
export function timeCastLines({ yearZhi, lunarMonth, lunarDay, hourOrdinal }: TimeCastInput): TimeCast {
  const year = DI_ZHI.indexOf(yearZhi) + 1
  const isHour = Number.isInteger(hourOrdinal) && hourOrdinal >= 0 && hourOrdinal <= 11
  if (year < 1 || !Number.isInteger(lunarMonth) || !Number.isInteger(lunarDay) || !isHour) {
    throw new Error('timeCastLines: 需要 { yearZhi, lunarMonth, lunarDay, hourOrdinal(0-11) }')
  }
  const day = year + lunarMonth + lunarDay
  const hour = day + hourOrdinal + 1
  const upperNum = remainder(day, 8)
  const lowerNum = remainder(hour, 8)
  const movePos = remainder(hour, 6)
  const yang = [lowerNum, upperNum].flatMap((num) => BAGUA_YAO[TRIGRAM_NAMES[num - 1]!])
  const lines = yang.map((line, index) => lineValueOf(line === 1, index === movePos - 1))
  return { lines, upperNum, lowerNum, movePos }
}
