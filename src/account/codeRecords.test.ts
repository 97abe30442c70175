/*
 * Pins down how long a stored code request counts, by moving a fake clock to both sides of the
 * moment it was made.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { useFakeStorage } from '@/platform/fakeStorage'
import { findAsked, registrationAsked } from './codeRecords'

afterEach(() => void vi.useRealTimers())

test('a code that was asked for by e-mail holds for ten minutes, whatever the clock does', () => {
  vi.useFakeTimers({ now: new Date(2026, 2, 5, 9, 30) })
  useFakeStorage()
  expect(findAsked(registrationAsked)).toBeUndefined()
  const asked = { email: 'anna@example.com', at: Date.now(), username: 'anna' }
  registrationAsked.change(() => asked)
  const minutesLater = (minutes: number) => {
    vi.setSystemTime(asked.at + minutes * 60_000)
    return findAsked(registrationAsked)
  }
  // The limit itself is excluded: 9.9 minutes are 594000 ms, under 600000, while 10 reach it
  // exactly, forwards or backwards.
  expect([0, 9.9, 10, -9.9, -10].map(minutesLater)).toEqual([asked, asked, undefined, asked, undefined])
})
