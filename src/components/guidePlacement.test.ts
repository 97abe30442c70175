/*
 * Checks the place of a guide's card with plain numbers, for each way of choosing a side and for
 * the edges that limit it. The last test feeds the result of one function to the other, as they
 * must agree on distances.
 */
import { expect, test } from 'vitest'
import { type Box, findTopUnderCard, type GuideSide, placeGuideCard } from './guidePlacement'

/**
 * Less the edges, a card has 16 to 374 across and 54 to 790 down.
 */
const SCREEN = { left: 0, top: 44, width: 390, height: 756 }
const element = (top: number, height = 40, left = 100, width = 190): Box => ({ left, top, width, height })

test.each<[string, Box, GuideSide | undefined, { left?: number; top?: number; bottom?: number }]>([
  ['below by itself', element(100), undefined, { left: 55, top: 165 }],
  ['above an element that is low on the screen', element(600), undefined, { left: 55, bottom: 575 }],
  ['below when there is no room above', element(100), 'top', { top: 165 }],
  ['at the lower edge when neither above nor below has room', element(300, 250), 'top', { top: 450 }],
  ['at the upper edge when neither below nor above has room', element(300, 250), 'bottom', { top: 54 }],
  ['below without turning', element(600), 'center', { top: 450 }],
  ['below when neither side has room', element(100), 'left', { left: 55, top: 165 }],
  ['on the wanted side, pushed inside, when only the other has room', element(300, 40, 20, 30), 'left', { left: 16, top: 150 }],
])('a card stands %s', (_, target, side, { left, top, bottom }) => {
  const place = placeGuideCard(target, SCREEN, side)
  if (left !== undefined) expect(place.left).toBe(left)
  if (top !== undefined) expect(place).toMatchObject({ top, atEnd: false })
  // A card above hangs from the lower end of its place: for an element at 600 that end is 600 - 25
  // = 575, and the place begins at 54.
  if (bottom !== undefined) expect(place).toMatchObject({ top: 54, height: bottom - 54, atEnd: true })
})

test('a card leaves an edge on a small screen', () => {
  expect(placeGuideCard(element(100), { ...SCREEN, width: 300 })).toMatchObject({ left: 16, width: 268 })
})

test('an element taller than the screen lies under the card that speaks of it', () => {
  // 44 + 10 + 380 + 25 = 459, which leaves 341 of the element in view.
  const top = findTopUnderCard(380, SCREEN)!
  expect(placeGuideCard(element(top, 900), SCREEN)).toMatchObject({ top: 54, height: 380, atEnd: true })
  // Here the top would be 679, and the 121 left are fewer than the 240 needed.
  expect(findTopUnderCard(600, SCREEN)).toBeUndefined()
})
