/*
 * Checks how a persona is tidied and dated when saved, which of two devices' choices wins, and
 * that each persona has texts of its own.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { init, registerParts } from '@/core/i18n'
import type { Beside } from '@/core/records'
import { useFakeStorage } from '@/platform/fakeStorage'
import { personaId, personaUpdated } from '../chatRecords'
import aiChat from '../texts/aiChat.zh-CN.json'
import { PERSONAS } from './aiPersona'
import { personaDescOf, personaNameOf } from './personaNames'
import { readPersonaPrefs, savePersonaPrefs } from './personaPrefs'

beforeEach(() => {
  // The clock stands still at 5000, so the stored times can be compared exactly.
  vi.useFakeTimers({ now: 5000 })
  useFakeStorage()
})
afterEach(() => void vi.useRealTimers())

test('a persona is kept tidied up, and counts as chosen later than the one before, though that came from a clock that was ahead', () => {
  expect(savePersonaPrefs({ id: 'star-gazer', address: ' 「小友」 ' })).toEqual({ id: 'star-gazer', custom: '', address: '小友' })
  expect(personaUpdated.get()).toBe(5000)
  // As if the choice had come from a device whose clock was ahead.
  personaUpdated.change(() => 9000)
  savePersonaPrefs({ id: 'nobody' })
  // The unknown id falls back to the default, the address not mentioned stays, and the time is the
  // larger of 5000 and 9000 + 1.
  expect([readPersonaPrefs(), personaUpdated.get()]).toEqual([{ id: 'default', custom: '', address: '小友' }, 9001])
})

test.each([
  [2, 1, 'mine'],
  [1, 2, 'theirs'],
])('of two devices’ personas the one that was chosen later holds: %i and %i', (mine, theirs, chosen) => {
  // Stands in for the records merged along with the id; here they give just the two times.
  const beside = { mine: () => mine, theirs: () => theirs } as unknown as Beside
  expect(personaId.merge!('mine', 'theirs', 'mine', beside)).toBe(chosen)
})

test('every persona has a name, and says something of itself', async () => {
  registerParts({ 'zh-CN': { aiChat } })
  await init('zh-CN')
  const said = ['default', 'custom', ...PERSONAS].flatMap((id) => [personaNameOf(id), personaDescOf(id)])
  // A text without a single Chinese character counts as missing.
  expect(said.filter((text) => !/\p{Script=Han}/u.test(text))).toEqual([])
  // No two may be alike, be they names or descriptions.
  expect(new Set(said).size).toBe(said.length)
})
