/*
 * Checks, with times passed in as plain numbers, where the choices of versions without marks are
 * placed among known ones, and which earlier copy such a version is taken to have gone on from.
 */
import { expect, test } from 'vitest'
import { mergeChoice } from '@/core/merges'
import { NO_MARKS } from './copies'
import { explain, explainByGuess, findPast, guessBetter } from './others'

const records = [{ key: 'theme', merge: mergeChoice, read: (stored: unknown) => stored }]

test('another version’s choice comes after all that it knew and before the next one that knows it, the later the later it was made', () => {
  // An unchanged theme keeps its 90, whatever the time. A changed one gets 100 + log2(2 + time -
  // 100) / 64: about 100.10 at 200 and 100.52 at 1e10, so it stays below 101. Times up to 100
  // count as no time passed.
  const origin = { id: 'a', marks: { ...NO_MARKS, count: 100, choices: { theme: 90 } }, picture: { theme: 'light' } }
  const chosenAt = (theme: string, time: number) => explain(records, { theme }, [origin], time).choices.theme!
  expect(chosenAt('light', 500)).toBe(90)
  const times = [0, 100, 200, 1e6, 1e10].map((time) => chosenAt('dark', time))
  expect(times).toEqual([...times].sort((a, b) => a - b))
  expect([times[0]! > 100, times[1] === times[0], times[2]! > times[1]!, times[4]! > times[3]!, times[4]! < 101]).toEqual([true, true, true, true, true])
})

test('what was chosen in a copy without origin is later than all that a phone knew, though another one has found it long before', () => {
  const copyOf = (theme: string, marks = NO_MARKS) => ({ id: '', values: { theme }, marks })
  const found = copyOf('dark', explainByGuess(records, { theme: 'dark' }, copyOf('light'), 100))
  const again = copyOf('dark', explainByGuess(records, { theme: 'dark' }, found, 200))
  // The phone knew up to 90, so the guess made at 200 is lifted to 90 + log2(112) / 64, about
  // 90.11.
  expect(guessBetter(again, copyOf('light', { ...NO_MARKS, count: 90, choices: { theme: 90 } })).choices.theme).toBeGreaterThan(90)
  // By a clock that is behind, the next choice is made right after what the copy knows.
  expect(again.marks.count).toBe(200)
})

test.each([
  { what: 'have the theme from before it: in doubt it never came', theirs: { theme: 'light', day: 'today' }, isSent: false },
  { what: 'have the theme that came with it', theirs: { theme: 'dark', day: 'today' }, isSent: true },
  { what: 'have fed the pet that came with it', theirs: { theme: 'light', day: 'today', pet: { name: 'A', level: 3, food: 9 } }, isSent: true },
])('an upload got no answer, and others sent a copy without origin, in which they $what', ({ theirs, isSent }) => {
  // The pet's unchanged name counts as likeness although level and food differ: in the last case
  // that makes two matches against one.
  const sent = { values: { theme: 'dark', day: 'today', pet: { name: 'A', level: 2, food: 5 } }, marks: NO_MARKS }
  const before = { values: { theme: 'light', day: '' }, marks: NO_MARKS }
  // The order matters: in the first case each copy shares one field with theirs, and a tie goes to
  // the last.
  expect(findPast(records, theirs, [sent, before])).toBe(isSent ? sent : before)
})
