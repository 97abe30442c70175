/*
 * Runs a draft against faked storage and a faked clock, to see that writing into the form reaches
 * the record and renews its age.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { effectScope, nextTick } from 'vue'
import { useFakeStorage } from '@/platform/fakeStorage'
import { storedRecord } from './records'
import { type Draft, isOutdated, useDraft } from './useDraft'

const record = storedRecord('test_draft', { owner: 'account', replaceable: true, read: (stored): Draft & { question: string } => ({ question: '', ...(stored as object) }) })

beforeEach(() => {
  useFakeStorage()
  vi.useFakeTimers({ now: Date.UTC(2026, 2, 8, 22) })
})
afterEach(() => void vi.useRealTimers())

test('a question is kept over night, and is no longer what the user has come with days later', async () => {
  const form = effectScope().run(() => useDraft(record))!
  // Nothing has been written yet, and without a `writtenAt` the age counts as zero.
  expect(isOutdated(record.now())).toBe(false)
  form.question = '能换工作吗'
  await nextTick()
  vi.advanceTimersByTime(10 * 3_600_000)
  expect([record.now().question, isOutdated(record.now())]).toEqual(['能换工作吗', false])
  // With the ten hours before, this makes 25, past the 24 that `isOutdated` allows.
  vi.advanceTimersByTime(15 * 3_600_000)
  expect(isOutdated(record.now())).toBe(true)
  form.question = '能换工作吗？'
  await nextTick()
  expect(isOutdated(record.now())).toBe(false)
})
