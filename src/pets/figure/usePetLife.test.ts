/*
 * Runs usePetLife on a fake clock to check that a busy pet refuses a tap, and that a new answer
 * restarts the time its line stays.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { type EffectScope, effectScope } from 'vue'
import { init, registerParts } from '@/core/i18n'
import { useFakeStorage } from '@/platform/fakeStorage'
import { usePetLife } from './usePetLife'

let scope: EffectScope

beforeEach(async () => {
  vi.useFakeTimers()
  useFakeStorage()
  registerParts({ 'zh-CN': { petLines: { pool: { tuan: ['早呀'] } } } })
  await init('zh-CN')
  // Stopping this scope after each test ends the blink interval and timers that usePetLife starts
  // in it.
  scope = effectScope()
})
afterEach(() => {
  scope.stop()
  vi.useRealTimers()
})

test('each answer is heard to its end, also when the next tap comes before', () => {
  const pet = scope.run(() => usePetLife({ type: 'tuan', level: 1, form: 0, idle: false }))!
  // Level 1 knows only the jump, so the random choice is certain.
  expect([pet.answer(), pet.answer(), pet.motion.value, pet.line.value]).toEqual([true, false, 'jump', '早呀'])
  vi.advanceTimersByTime(1000)
  expect([pet.motion.value, pet.answer()]).toEqual([undefined, true])
  // Counted from the second answer, not the first.
  vi.advanceTimersByTime(1999)
  expect(pet.line.value).toBe('早呀')
  vi.advanceTimersByTime(1)
  expect(pet.line.value).toBe('')
})
