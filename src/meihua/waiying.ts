import { type Chance, mixedRandomIndex } from '@/chance/draws'
import { hashString } from '@/chance/userSeed'
import { none, omens } from './texts/waiyingOmens.zh-CN.json'

interface WaiyingDraw {
  waiying: string
  /** Place in `waiyingLibrary`. Readings keep it, and every language finds its own text there. */
  index: number
  randomValue: number
  seedOffset: number
  userSeed: string
  secondRandom: number
}

const TOTAL_WAIYING = 999

/**
 * The omens, then "no omen" up to the end: nearly a third of all casts have none. Readings store an omen's place in this
 * list, and every language has its own in the same order: one may be reworded, but never moved, added or taken out.
 */
export const waiyingLibrary: readonly string[] = [...omens, ...Array<string>(TOTAL_WAIYING - omens.length).fill(none)]

export function seedToOffset(seed: string): number {
  return seed ? hashString(seed) % TOTAL_WAIYING : 0
}

export function drawWaiying(userSeed: string, chance: Chance = {}): WaiyingDraw {
  const randomValue = mixedRandomIndex(TOTAL_WAIYING, chance)
  const seedOffset = seedToOffset(userSeed)
  const index = (randomValue + seedOffset) % TOTAL_WAIYING
  return { waiying: waiyingLibrary[index]!, index, randomValue, seedOffset, userSeed, secondRandom: index }
}
