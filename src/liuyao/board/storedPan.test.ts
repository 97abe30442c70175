/*
 * Checks that readPan rebuilds a whole board from stored data. Boards are cast through panFor,
 * then altered, cut down or passed through JSON, and compared with the original. The closing table
 * expects undefined, not an exception, for input that can't be rebuilt.
 */
import fc from 'fast-check'
import { expect, test } from 'vitest'
import { calendarFromNow } from './castCalendar'
import { panFor } from './castLiuyao'
import type { LiuyaoPan } from './liuyaoEngine'
import { readPan } from './storedPan'

/**
 * The default moment is fixed at noon of 8 March 2026 in Shanghai, so the day's pillars don't
 * depend on when the tests run.
 */
const cast = (lines: readonly number[], categoryId: string, gender?: 'male' | 'female', now = Date.UTC(2026, 2, 8, 4)) =>
  panFor(lines, calendarFromNow(now, { tz: 'Asia/Shanghai' }).calendarInfo, { categoryId, gender })
/**
 * The round trip drops keys whose value is undefined.
 */
const asStored = (pan: object) => JSON.parse(JSON.stringify(pan)) as Record<string, unknown>
const board = cast([7, 9, 7, 6, 8, 8], 'hunyin')

test('a board comes out of the store as it went in', () => {
  const line = fc.constantFrom(6, 7, 8, 9)
  const day = fc.integer({ min: Date.UTC(1930, 0), max: Date.UTC(2090, 0) })
  fc.assert(
    fc.property(fc.tuple(line, line, line, line, line, line), fc.constantFrom('hunyin', 'jibing', 'manghe', 'love', ''), fc.constantFrom('male', undefined), day, (...given) => {
      const pan = cast(...given)
      expect(readPan(asStored(pan))).toEqual(pan)
    }),
  )
})

test('an old board gets what it lacks', () => {
  const { rows, yongShenConfig, yongShenTargets } = board
  // The date follows from the moment and its zone.
  const calendar = { ...board.calendar, castCivil: undefined }
  const old = { rows: rows.map(({ pos, yang, moving }) => ({ pos, yang, moving })), calendar, yongShenConfig, yongShenTargets }
  expect(readPan(asStored(old))).toEqual(board)
})

test('a board keeps what it rests on, and speaks of it in our words', () => {
  // The unknown target 'x' is dropped and 官鬼 stays; note and name are made again from category and
  // lines.
  const changed = { ...board, yongShenTargets: ['官鬼', 'x'], yongShenConfig: { ...board.yongShenConfig, note: 'Pay now', roles: 1 }, benGua: { name: 'Pay now' } }
  expect(readPan(asStored(changed))).toMatchObject({ yongShen: { label: '官鬼' }, yongShenConfig: board.yongShenConfig, benGua: { name: '地天泰' } })
})

test.each<[string, unknown]>([
  ['no record', [board]],
  ['no rows', { ...board, rows: undefined }],
  ['five lines', { ...board, rows: board.rows.slice(1) }],
  ['a line that neither rests nor moves', { ...board, rows: [...board.rows.slice(1), { pos: 6, yang: true }] }],
  ['no day', { ...board, calendar: {} }],
  ['a day that never comes', { ...board, calendar: { ...board.calendar, dayGan: '甲', dayZhi: '丑' } as LiuyaoPan['calendar'] }],
])('%s can’t be shown', (_, stored) => {
  expect(readPan(stored)).toBeUndefined()
})
