/*
 * Checks the geometry of a cropped picture: its first placement, its place after moving and
 * zooming, and the limits of both. The sample is twice as wide as it is high, so a mix-up of the
 * two axes would show.
 */
import { expect, test } from 'vitest'
import { moveTo, placeOn, START, zoomTo } from './crop'

const WIDE = { width: 400, height: 200 }

test('a picture is seen whole at first, in its own shape', () => {
  expect(placeOn(100, WIDE, START)).toEqual({ left: 0, top: 25, width: 100, height: 50 })
})

test('it is drawn where it was moved to', () => {
  // At zoom 2 the picture measures 2 by 1 windows, so left is (0.5 + 0.25 - 1) * 100 = -25.
  expect(placeOn(100, WIDE, moveTo(WIDE, zoomTo(WIDE, START, 2), 0.25, -0.125))).toEqual({ left: -25, top: -12.5, width: 200, height: 100 })
})

test.each([
  { what: 'far to the right', x: 5, y: 0, zoom: 1, expected: { x: 0.5, y: 0 } },
  { what: 'far down, twice as large', x: 0, y: 5, zoom: 2, expected: { x: 0, y: 0.5 } },
  { what: 'a little', x: 0.1, y: -0.1, zoom: 1, expected: { x: 0.1, y: -0.1 } },
])('it cannot be lost: $what', ({ x, y, zoom, expected }) => {
  expect(moveTo(WIDE, zoomTo(WIDE, START, zoom), x, y)).toMatchObject(expected)
})

test('the zoom stays between one and three, and brings a picture back into sight', () => {
  expect([0.5, 2, 9].map((zoom) => zoomTo(WIDE, START, zoom).zoom)).toEqual([1, 2, 3])
  // At zoom 3 the middle may lie 1.5 away; back at zoom 1 only 0.5 is allowed.
  const far = moveTo(WIDE, zoomTo(WIDE, START, 3), 1.5, 0)
  expect(zoomTo(WIDE, far, 1)).toEqual({ x: 0.5, y: 0, zoom: 1 })
})
