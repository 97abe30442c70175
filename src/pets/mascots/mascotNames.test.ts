/*
 * Tries the levels at the edges of six bands: a new name starts at 3, 5, 7, 10 and 15.
 */
import { expect, test } from 'vitest'
import { getMascotDisplayName } from './mascotNames'

test('a pet is called by greater names as it grows', () => {
  const levels = { t1: [1, 2], t2: [3, 4], t3: [5, 6], t4: [7, 9], t5: [10, 14], t6: [15] }
  for (const [band, members] of Object.entries(levels)) {
    for (const level of members) expect(getMascotDisplayName('li', level)).toBe(`mascot.displayName.${band}`)
  }
})
