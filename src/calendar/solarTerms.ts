import { FIRST_YEAR_TERMS, MEAN_YEAR, YEAR_LENGTHS } from './solarTermData'
import { MINUTE, civilInZone, localCivilOf } from './timeZoneUtils'

/** In the order of the civil year: 小寒 falls in early January, 冬至 in late December. */
export const SOLAR_TERMS = [
  ...['小寒', '大寒', '立春', '雨水', '惊蛰', '春分', '清明', '谷雨', '立夏', '小满', '芒种', '夏至'],
  ...['小暑', '大暑', '立秋', '处暑', '白露', '秋分', '寒露', '霜降', '立冬', '小雪', '大雪', '冬至'],
] as const
type SolarTerm = (typeof SOLAR_TERMS)[number]
const START_OF_SPRING = SOLAR_TERMS.indexOf('立春')

const FIRST_YEAR = 1900
const MEAN_TERM = MEAN_YEAR / SOLAR_TERMS.length

/** The minutes in which the terms begin, from 小寒 of 1900 to 冬至 of 2100. */
const starts = new Int32Array(FIRST_YEAR_TERMS.length + YEAR_LENGTHS.length)
starts.set(FIRST_YEAR_TERMS)
for (let i = 0; i < YEAR_LENGTHS.length; i++) starts[i + 24] = starts[i]! + MEAN_YEAR + YEAR_LENGTHS.charCodeAt(i) - 64

/**
 * How many terms have begun since 小寒 of 1900. The mean length leads to the term or beside it; outside the table, where
 * every comparison fails, it is the answer.
 */
function termCountAt(ms: number): number {
  const minute = Math.floor(ms / MINUTE)
  let count = Math.floor((minute - starts[0]!) / MEAN_TERM)
  while (starts[count + 1]! <= minute) count++
  while (starts[count]! > minute) count--
  return count
}

/** Months of the solar year since 立春 of 1900. Each begins with every second term. */
export const solarMonthCountAt = (ms: number) => Math.floor((termCountAt(ms) - START_OF_SPRING) / 2)
/** When such a month begins; NaN outside the table. */
export const solarMonthStart = (count: number) => (starts[2 * count + START_OF_SPRING] ?? NaN) * MINUTE

/** When a term begins; NaN for a year outside 1900 to 2100. */
export function termStart(year: number, term: SolarTerm): number {
  return (starts[(year - FIRST_YEAR) * SOLAR_TERMS.length + SOLAR_TERMS.indexOf(term)] ?? NaN) * MINUTE
}

/** The term that begins on the civil day of an instant, if one does. */
export function solarTermOfDay(ms: number, tz?: string | null): SolarTerm | null {
  const dayOf = (instant: number) => {
    const { year, month, day } = (tz && civilInZone(instant, tz)) || localCivilOf(instant)
    return `${year}-${month}-${day}`
  }
  const today = dayOf(ms)
  const latest = termCountAt(ms)
  const count = [latest, latest + 1].find((index) => index in starts && dayOf(starts[index]! * MINUTE) === today)
  return count === undefined ? null : SOLAR_TERMS[count % SOLAR_TERMS.length]!
}
