/*
 * Holds 'love' and 'hunyin' to the same targets for each gender; toEqual also compares the order
 * of the pair.
 */
import { expect, test } from 'vitest'
import { yongShenConfigOfCategory } from './matterTable'

test.each([
  ['', ['妻财', '官鬼']],
  ['male', ['妻财']],
  ['female', ['官鬼']],
] as const)('love rests on both partners, or on the one whom the asker seeks: "%s"', (gender, targets) => {
  for (const matter of ['love', 'hunyin']) expect(yongShenConfigOfCategory(matter, gender).targets).toEqual(targets)
})
