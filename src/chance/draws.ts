import { hashString } from './userSeed'

/** What makes a draw a draw. Left out, it is the device's clock and random source. */
export interface Chance {
  now?: number
  random?: () => number
}

/** Uniform from 0 to count − 1: the clock only turns the wheel on. */
export function mixedRandomIndex(count: number, { now = Date.now(), random = Math.random }: Chance) {
  return (Math.floor(random() * count) + (now % 1000)) % count
}

/** One face a coin, true for its back. The seed of a user who has checked in turns every other coin over; all stay fair. */
export function drawSeededCoinFaces(userSeed: string, coins = 3, { now = Date.now(), random = Math.random }: Chance = {}): boolean[] {
  const count = Number.isInteger(coins) && coins > 0 ? coins : 3
  const start = /[1-8]/.test(userSeed) ? hashString(userSeed) + now : null
  return Array.from({ length: count }, (_, coin) => {
    const back = random() < 0.5
    const turned = start !== null && (start + coin) % 2 === 1
    return back !== turned
  })
}

/** The number of a day's check-in, 1 to 8. */
export function getSignInNumber(chance: Chance = {}): number {
  return mixedRandomIndex(8, chance) + 1
}
