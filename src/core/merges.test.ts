/*
 * Checks how two devices' values are merged, with the state both last agreed on as the third
 * argument where there is one.
 */
import { expect, test } from 'vitest'
import { mergeChoice } from './merges'
import { mergeSettings } from './settings'

// The columns after the title are mine, theirs, last agreed and expected.
test.each([
  ['made here since both last agreed', 'mine', 'theirs', 'old', 'mine'],
  ['made there', 'old', 'theirs', 'old', 'theirs'],
  ['of the other device, where this one has none', undefined, 'theirs', undefined, 'theirs'],
  ['of this device, where the other has none', 'old', undefined, 'old', 'old'],
  ['of this device, where nobody knows', 'mine', 'theirs', undefined, 'mine'],
])('the choice %s holds', (_what, mine, theirs, synced, merged) => {
  expect(mergeChoice(mine, theirs, synced)).toBe(merged)
})

test('settings changed last win with their own time, and nobody loses what only he has', () => {
  const tokyo = { timeZone: { mode: 'manual', tz: 'Asia/Tokyo' }, updatedAt: 10 } as const
  const old = { timeZone: { mode: 'auto', tz: '' }, fontSize: 'large', updatedAt: 5 } as const
  // Both orders must agree: time 10 beats 5 for the zone, and `fontSize` comes from the older
  // side, the only one that has it.
  for (const merged of [mergeSettings(tokyo, old), mergeSettings(old, tokyo)]) expect(merged).toEqual({ ...tokyo, fontSize: 'large' })
})

test('a setting that was not touched here follows the other device, though another one was', () => {
  const synced = { timeZone: { mode: 'auto', tz: '' }, fontSize: 'normal', updatedAt: 1 } as const
  const here = { ...synced, fontSize: 'large', updatedAt: 9 }
  const there = { ...synced, timeZone: { mode: 'manual', tz: 'Asia/Tokyo' }, updatedAt: 5 } as const
  // Only the font changed here and only the zone there, so both changes survive, under the later
  // time 9.
  expect(mergeSettings(here, there, synced)).toEqual({ ...there, fontSize: 'large', updatedAt: 9 })
})
