/*
 * Times a bare cast by clock, by numbers and by a chosen time, the last including the conversion
 * from New York wall-clock time.
 */
import { bench, describe } from 'vitest'
import { performDivination } from './meihuaEngine'

describe('A Meihua cast, at most 0.1 ms', () => {
  bench('from the time', () => void performDivination('time'))
  bench('from two numbers', () => void performDivination('number', { num1: 12, num2: 35 }))
  bench('from a chosen time in another zone', () => {
    performDivination('selectTime', { date: '2024-04-23', time: '12:00', timeZone: { mode: 'manual', tz: 'America/New_York' } })
  })
})
