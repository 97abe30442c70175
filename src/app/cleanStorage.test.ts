/*
 * Runs `cleanStorage` on a fake store filled exactly to its limit, then one letter beyond, and
 * looks at which keys are left.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { useFakeStorage } from '@/platform/fakeStorage'
import { cleanStorage } from './cleanStorage'

afterEach(() => void vi.useRealTimers())

/** Of five million letters. */
const FOUR_FIFTHS = 4 * 1024 * 1024
const SPARE = ['cache_page', 'invalid_img_7', 'copy_unlocked_2024-02-29']
const KEPT = ['copy_unlocked_2024-03-01', 'velmora_history', 'my_cache_']

test.each([[0, []], [1, SPARE]])('with %i letters more than four fifths of the store, these make room: %j', (more, gone) => {
  vi.useFakeTimers({ now: new Date(2024, 2, 1, 9) })
  const keys = [...SPARE, ...KEPT]
  // Names take room as values do, so `x` fills what all the names, its own included, leave free.
  const store = useFakeStorage({ ...Object.fromEntries(keys.map((key) => [key, ''])), x: 'x'.repeat(FOUR_FIFTHS + more - [...keys, 'x'].join('').length) })
  cleanStorage()
  expect(keys.filter((key) => !Object.hasOwn(store, key))).toEqual(gone)
})
