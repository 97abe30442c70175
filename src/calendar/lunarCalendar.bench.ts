/*
 * Measures how long this app takes for a lunar date with its pillars, next to two libraries given
 * the same civil times. A second group starts from an instant and a named zone instead.
 */
import { Solar } from 'lunar-typescript'
import { SolarTime } from 'tyme4ts'
import { bench, describe } from 'vitest'
import { solarToLunar } from './lunarCalendar'
import { normalizeTime } from './timeBase'
import { DAY, civilInZone } from './timeZoneUtils'

const start = Date.UTC(2024, 0, 1)
/**
 * The 366 days of the leap year 2024, each at midnight UTC, which is 8:00 in Shanghai. The civil
 * times are worked out beforehand, so the first group doesn't measure that step.
 */
const moments = Array.from({ length: 366 }, (_, i) => ({ ms: start + i * DAY, civil: civilInZone(start + i * DAY, 'Asia/Shanghai')! }))
let next = 0
/**
 * One counter serves the whole file and goes round, so successive runs get different days.
 */
const moment = () => moments[next++ % moments.length]!

describe('lunar date and pillars of a civil time', () => {
  bench('this app', () => {
    const { ms, civil } = moment()
    solarToLunar(ms, { civilDateTime: civil })
  })

  bench('lunar-typescript', () => {
    const { year, month, day, hour, minute, second } = moment().civil
    const lunar = Solar.fromYmdHms(year, month, day, hour, minute, second).getLunar()
    lunar.getYearInGanZhiExact()
    lunar.getMonthInGanZhiExact()
    lunar.getDayInGanZhiExact()
    lunar.getTimeInGanZhi()
  })

  bench('tyme4ts', () => {
    const { year, month, day, hour, minute, second } = moment().civil
    const time = SolarTime.fromYmdHms(year, month, day, hour, minute, second)
    time.getLunarHour()
    time.getSixtyCycleHour().getEightChar().toString()
  })
})

describe('an instant in a named zone', () => {
  // No civil time is handed over here, so finding it from the zone belongs to the measured work.
  bench('lunar date and pillars', () => void solarToLunar(moment().ms, { tz: 'Asia/Shanghai' }))
  bench('time base', () => void normalizeTime({ tz: 'America/New_York', source: 'manual', now: moment().ms }))
})
