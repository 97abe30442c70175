import type { Credits } from '../protocol.ts'

/** What an account can pay with. */
export interface Purse {
  passes: number
  stones: number
  gift: number
}

export const FULL_PURSE: Purse = { passes: 3, stones: 12.5, gift: 2 }

/** In stones for a million tokens. Here a letter counts as one. */
export const PRICE = 10

export const isEmpty = ({ passes, stones, gift }: Purse) => passes <= 0 && stones <= 0 && gift <= 0

export const creditsOf = ({ passes, stones, gift }: Purse): Credits => ({ balance: stones, gift_balance: gift, pass_remaining: passes })

/** A reply takes a pass, or else stones by its length, the given ones first. */
export function afterReply({ passes, stones, gift }: Purse, letters: number): Purse {
  if (passes > 0) return { passes: passes - 1, stones, gift }
  const price = Math.max(0.01, (letters * PRICE) / 1_000_000)
  const given = Math.min(gift, price)
  const cents = (amount: number) => Math.max(0, Math.round(amount * 100) / 100)
  return { passes, stones: cents(stones - price + given), gift: cents(gift - given) }
}
