/*
 * Checks seasons and light on both sides of their borders.
 */
import { expect, test } from 'vitest'
import { lightAt, seasonAt } from './outside'

test('the seasons turn with the solar year, and the window with the clock', () => {
  const days = ['2026-02-03', '2026-02-05', '2026-05-04', '2026-05-06', '2026-08-08', '2026-11-08', '2027-01-20']
  expect(days.map((day) => seasonAt(Date.parse(day)))).toEqual(['winter', 'spring', 'spring', 'summer', 'autumn', 'winter', 'winter'])
  // 4 is still night and 5 is dawn. The dates are built in local time, as `lightAt` reads local
  // hours, so the time zone doesn't matter.
  const hours = [0, 4, 5, 7, 8, 16, 17, 18, 19, 23]
  expect(hours.map((hour) => lightAt(new Date(2026, 0, 1, hour).getTime()))).toEqual(['night', 'night', 'dawn', 'dawn', 'day', 'day', 'dusk', 'dusk', 'night', 'night'])
})
