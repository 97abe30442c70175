/*
 * Checks how a check-in number becomes the trigram shown, and that a number without one is logged.
 */
import { expect, test, vi } from 'vitest'
import { showTodayCheckInBagua, trigramOfDay } from './trigramOfDay'

test('the number of a check-in leads to its trigram, and others to none', () => {
  showTodayCheckInBagua(5, 1, 2)
  expect(trigramOfDay.value).toEqual({ trigram: '巽', number: 5, isLevelUp: true })
  showTodayCheckInBagua(8, 2, 2)
  expect(trigramOfDay.value).toEqual({ trigram: '坤', number: 8, isLevelUp: false })

  // The spy also keeps the expected error out of the test output. Nine lies past the last trigram,
  // so the earlier 8 stays.
  const heard = vi.spyOn(console, 'error').mockImplementation(() => {})
  showTodayCheckInBagua(9)
  expect(heard).toHaveBeenCalled()
  expect(trigramOfDay.value).toMatchObject({ number: 8 })
})
