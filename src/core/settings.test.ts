/*
 * Checks that a time zone counts only in manual mode, and which fields survive when the settings
 * of two devices are joined.
 */
import { expect, test } from 'vitest'
import { useFakeStorage } from '@/platform/fakeStorage'
import { chosenTimeZone, getSettings, mergeSettings, saveSettings } from './settings'

test('a time zone holds while the user has chosen it himself', () => {
  useFakeStorage()
  expect([chosenTimeZone(), getSettings().fontSize]).toEqual(['', 'normal'])
  saveSettings({ timeZone: { mode: 'manual', tz: 'Asia/Tokyo' } })
  expect(chosenTimeZone()).toBe('Asia/Tokyo')
  // The zone stays stored, but the mode decides.
  saveSettings({ timeZone: { mode: 'auto', tz: 'Asia/Tokyo' } })
  expect(chosenTimeZone()).toBe('')
})

const [old, late] = [{ theme: 'old', updatedAt: 1 }, { theme: 'late', updatedAt: 2 }]

// On equal times `theirs` wins, and a missing time counts as 0. In the last case the later side
// still has the agreed font size, so the older side's `large` holds, while its changed theme
// stays.
test.each([
  ['the later choice', old, late, undefined, late],
  ['the later choice, whoever asks', late, old, undefined, late],
  ['of two as late the other device’s', { ...late, theme: 'mine' }, late, undefined, late],
  ['any choice, where the other never made one', old, { theme: 'never' }, undefined, old],
  ['what the later one hasn’t touched', { ...old, fontSize: 'large' }, { ...late, fontSize: 'normal' }, { theme: 'old', fontSize: 'normal' }, { ...late, fontSize: 'large' }],
])('of the settings of two devices %s holds', (_, mine, theirs, synced, both) => {
  expect(mergeSettings(mine, theirs, synced)).toEqual(both)
})
