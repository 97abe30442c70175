/*
 * Checks that mergeGiftDays joins two devices' copies of a gift without parting boxes from their
 * skins.
 */
import { expect, test } from 'vitest'
import { mergeGiftDays } from './giftRecords'

const gift = (boxes: number[], skins: string[], more = {}) => ({ claimedDays: boxes, openedBoxes: boxes, collectedSkins: skins.map((key) => ({ key })), ...more })

test('boxes that two devices opened keep the skins they gave', () => {
  // Theirs goes first in both lists: boxes 1, 6, then 3; skins a, c, then b. So 3 still faces b.
  const merged = mergeGiftDays(gift([1, 3], ['a', 'b']), gift([1, 6], ['a', 'c'], { completed: true, startTime: 5 }))
  expect(merged).toEqual({ ...gift([1, 6, 3], ['a', 'c', 'b']), claimedDays: [1, 3, 6], completed: true, startTime: 5 })
})

test.each([
  [{}, gift([1], ['a'])],
  [gift([1], ['a']), {}],
])('a device without the gift takes that of the other', (mine, theirs) => {
  expect(mergeGiftDays(mine, theirs)).toEqual(gift([1], ['a']))
})
