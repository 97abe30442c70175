import { type Chance, mixedRandomIndex } from '@/chance/draws'
import { hashString } from '@/chance/userSeed'
import { OMENS } from './omens'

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
const NO_OMEN = '无外应'

/** The omens, then "no omen" up to the end: nearly a third of all casts have none. */
export const waiyingLibrary: readonly string[] = [...OMENS, ...Array<string>(TOTAL_WAIYING - OMENS.length).fill(NO_OMEN)]

export function seedToOffset(seed: string): number {
  return seed ? hashString(seed) % TOTAL_WAIYING : 0
}

export function drawWaiying(userSeed: string, chance: Chance = {}): WaiyingDraw {
  const randomValue = mixedRandomIndex(TOTAL_WAIYING, chance)
  const seedOffset = seedToOffset(userSeed)
  const index = (randomValue + seedOffset) % TOTAL_WAIYING
  return { waiying: waiyingLibrary[index]!, index, randomValue, seedOffset, userSeed, secondRandom: index }
}
