/*
 * Steers the chances in findLine by a scripted draw, so that each source of lines can be reached
 * on purpose. The number of misses picks the source: 0 the hour, 1 the feast, 2 the level, 3 the
 * pool. Each made-up line names its own list, so the answer shows which one was used.
 */
import { expect, test } from 'vitest'
import { FORM_UNLOCK_LEVELS, TRUE_FORM } from './forms'
import { findLine, type PetLines } from './speech'

/** Every list says where it stands. */
const LINES: PetLines = {
  time: Object.fromEntries(['morning', 'forenoon', 'noon', 'afternoon', 'evening', 'night', 'lateNight'].map((period) => [period, { tuan: [period], li: [`fox ${period}`] }])),
  pool: { tuan: ['pool', 'more'], li: ['fox pool'] },
  milestone: Object.fromEntries([1, 3, 5, 7, 10].map((level) => [level, { tuan: [`milestone ${level}`] }])),
  level: { tuan: ['level {level}, {level}!'] },
  holiday: { '12-25': { tuan: ['Christmas'] } },
}

/** The draws that choose among the hour, the feast, the level and any line: so many fail, and the next one hits. */
const miss = (times: number) => () => (times-- > 0 ? 0.99 : 0)
/**
 * The form defaults to the highest that the level opens, so milestones are heard unless a test
 * passes another form. A time without a zone is read as local, as getHours does.
 */
const say = (level: number, time: string, misses: number, pet = 'tuan', form = FORM_UNLOCK_LEVELS.findLastIndex((from) => level >= from)) => findLine(pet, level, form, LINES, new Date(time), miss(misses))

test.each([
  ['04:59', 'lateNight'],
  ['05:00', 'morning'],
  ['09:00', 'forenoon'],
  ['13:59', 'noon'],
  ['14:00', 'afternoon'],
  ['18:59', 'evening'],
  ['21:59', 'night'],
  ['22:00', 'lateNight'],
])('at %s it is %s', (time, period) => {
  expect(say(1, `2026-03-04T${time}`, 0)).toBe(period)
})

test('a pet speaks of feasts on their day, and of its size while it is small', () => {
  // On the 26th the feast's draw hits but finds no line, so the level gets its turn.
  expect([say(1, '2026-12-25T10:00', 1), say(1, '2026-12-26T10:00', 1)]).toEqual(['Christmas', 'milestone 1'])
  // Level 11 has no milestone and is past the small levels, which leaves the pool.
  expect([3, 4, 9, 10, 11].map((level) => say(level, '2026-03-04T10:00', 2))).toEqual(['milestone 3', 'level 4, 4!', 'level 9, 9!', 'milestone 10', 'pool'])
})

test('a pet speaks of no form that one doesn’t see', () => {
  const inTrueForm = (level: number) => say(level, '2026-03-04T10:00', 2, 'tuan', TRUE_FORM)
  // Levels 1, 3 and 10 open forms that the true form hides, so their milestones are skipped; 5
  // opens none and keeps its own. At 10 the level line is over as well.
  expect([1, 3, 5, 10].map(inTrueForm)).toEqual(['level 1, 1!', 'level 3, 3!', 'milestone 5', 'pool'])
})

test('a pet without lines of its own borrows those of the first one, and is silent without any', () => {
  expect([say(1, '2026-03-04T10:00', 0, 'li'), say(1, '2026-03-04T10:00', 3, 'li'), say(1, '2026-03-04T10:00', 2, 'li')]).toEqual(['fox forenoon', 'fox pool', 'milestone 1'])
  // The real clock and chance do no harm here: without lists each way ends in an empty string.
  expect(findLine('tuan', 1, 0, {}, new Date())).toBe('')
})
