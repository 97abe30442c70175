/*
 * Drives a guide without its overlay, so the tests themselves call `markDrawn()` where the overlay
 * would. Fake timers stand in for the drawing time, and an effect scope for the page that owns the
 * guide. What a guide remembers is read from the fake storage.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { effectScope } from 'vue'
import { useFakeStorage } from '@/platform/fakeStorage'
import { type GuideOptions, useGuide } from './useGuide'

vi.mock('@/core/dialogs')

const STEPS = [{ title: 'one' }, { title: 'two' }]
let leave: () => void

function guideOf(options: Partial<GuideOptions> = {}) {
  // The guard's timer is bound to this scope, so stopping it clears the timer as closing the page
  // would.
  const scope = effectScope()
  leave = () => scope.stop()
  return scope.run(() => useGuide({ steps: () => STEPS, ...options }))!
}

beforeEach(() => {
  vi.useFakeTimers()
  vi.spyOn(console, 'error').mockImplementation(() => {})
})
afterEach(() => leave())

test('a guide leads step by step to its end, and is then marked as seen', () => {
  const stored = useFakeStorage()
  const onEnd = vi.fn()
  const guide = guideOf({ flags: ['liuyao_guide_v3'], onEnd })
  guide.open()
  guide.markDrawn()
  guide.next()
  expect([guide.isOpen, guide.step]).toEqual([true, 2])
  // The second `back()` finds step 1 already and must not go below it.
  guide.back()
  guide.back()
  expect(guide.step).toBe(1)
  guide.next()
  expect(stored.liuyao_guide_v3).toBeUndefined()
  guide.next()
  expect(guide.isOpen).toBe(false)
  expect(stored.liuyao_guide_v3).toBe('true')
  expect(onEnd).toHaveBeenCalledOnce()
})

test('whoever skips a guide, or leaves it, is left in peace by all that would come by themselves', () => {
  for (const way of ['skip', 'dismiss'] as const) {
    const stored = useFakeStorage()
    const onEnd = vi.fn()
    const guide = guideOf({ flags: ['liuyao_guide_v3'], onEnd })
    expect(guide.offer()).toBe(true)
    guide[way]()
    expect([guide.isOpen, stored.liuyao_guide_v3]).toEqual([false, 'true'])
    expect(onEnd).toHaveBeenCalledExactlyOnceWith(true)
    // This guide has no flags of its own: the skip mark alone makes `offer()` refuse, while
    // `open()`, which a user asks for, ignores it.
    const other = guideOf()
    expect(other.offer()).toBe(false)
    expect(other.open()).toBe(true)
  }
})

test('a full store still frees the page', () => {
  useFakeStorage().setItem = () => {
    throw new Error('full')
  }
  const guide = guideOf({ flags: ['liuyao_guide_v3'] })
  guide.open()
  guide.finish()
  expect(guide.isOpen).toBe(false)
})

test('a guide that is not drawn in time frees the page, and this page tries no other', () => {
  const onFail = vi.fn()
  const guide = guideOf({ onFail })
  guide.open()
  vi.advanceTimersByTime(1000)
  // Opening again restarts the guard: 1000 + 1499 ms after the first opening the guide still
  // stands, and it falls at 1500 ms after the second.
  guide.open()
  vi.advanceTimersByTime(1499)
  expect(guide.isOpen).toBe(true)
  vi.advanceTimersByTime(1)
  expect(guide.isOpen).toBe(false)
  expect(onFail).toHaveBeenCalledOnce()
  // The failure is remembered per `useGuide()` call, so this guide stays shut for good.
  expect(guide.open()).toBe(false)
  expect(guide.isOpen).toBe(false)
})

test('a guide that is drawn stays, and one whose page has closed reports no failure', () => {
  const onFail = vi.fn()
  const drawn = guideOf({ onFail })
  drawn.open()
  drawn.markDrawn()
  vi.advanceTimersByTime(5000)
  expect(drawn.isOpen).toBe(true)
  // Starts the guard anew without a `markDrawn()`, so only leaving the page keeps `onFail` from
  // being called.
  drawn.open()
  leave()
  vi.advanceTimersByTime(5000)
  expect(onFail).not.toHaveBeenCalled()
})

test.each([
  ['ends a guide', {}, false],
  ['tells who should finish it to do so', { holdBack: () => 'Finish the guide first' }, true],
])('the way back %s', (_what, options, isOpen) => {
  useFakeStorage()
  const guide = guideOf(options)
  guide.open()
  guide.dismiss()
  expect(guide.isOpen).toBe(isOpen)
})
