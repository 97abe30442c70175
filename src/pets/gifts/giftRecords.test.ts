/*
 * Checks how two copies of the thirty-day gift become one, using the read and merge of the stored
 * record itself.
 */
import { expect, test } from 'vitest'
import { monthlySkinData } from './giftRecords'

const gift = (boxes: number[], skins: string[], more = {}) => ({ claimedDays: boxes.toSorted((a, b) => a - b), openedBoxes: boxes, collectedSkins: skins.map((key) => ({ key })), ...more })

// In the second row, box 3 gave b, which box 6 already holds, so 3 moves behind 9, which still has
// d.
test.each([
  { what: 'boxes keep the skins they gave', mine: gift([1, 3], ['a', 'b']), theirs: gift([1, 6], ['a', 'c'], { completed: true, startTime: 5 }), both: gift([1, 6, 3], ['a', 'c', 'b'], { completed: true, startTime: 5 }) },
  { what: 'a skin drawn twice stands once, and its second box behind the others', mine: gift([1, 3, 9], ['a', 'b', 'd']), theirs: gift([1, 6], ['a', 'b']), both: gift([1, 6, 9, 3], ['a', 'b', 'd']) },
  { what: 'a box opened on both has one skin, and the other is not lost', mine: gift([1], ['a']), theirs: gift([1], ['b']), both: gift([1], ['b', 'a']) },
  { what: 'one device had no gift yet', mine: {}, theirs: gift([1], ['a']), both: gift([1], ['a']) },
  { what: 'the other one had none', mine: gift([1], ['a']), theirs: {}, both: gift([1], ['a']) },
])('two copies of a gift: $what', ({ mine, theirs, both }) => {
  const { read, merge } = monthlySkinData
  // The expected gift goes through read as well, which fills a box left without a skin just as
  // merge does.
  expect(merge!(read(mine), read(theirs))).toEqual(read(both))
})
