/*
 * Pins down where findFreeHeight seats something 80 high that would like to begin at 520 in a
 * window 600 high.
 */
import { expect, test } from 'vitest'
import { findFreeHeight } from './freeHeight'

const limits = { top: 0, bottom: 600 }
const spans = (...edges: [top: number, bottom: number][]) => edges.map(([top, bottom]) => ({ top, bottom }))

// With 510 to 560 taken, the candidates are 510 - 80 - 8 = 422 and 568; 568 + 80 passes 600, so
// 422 remains.
test.each([
  ['its own place is free', spans([100, 200]), 520],
  ['a button lies there', spans([510, 560]), 422],
  ['the next gap is too narrow', spans([510, 560], [400, 460]), 312],
  ['there is more room above than below', spans([500, 600], [0, 300]), 412],
  ['buttons lie everywhere', spans([0, 300], [360, 600]), undefined],
])('the pet looks for a seat: %s', (_, taken, found) => {
  expect(findFreeHeight(520, 80, limits, taken)).toBe(found)
})
