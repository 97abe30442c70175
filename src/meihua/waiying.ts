import { differenceInBusinessDays } from '@/core/businessDate'
import { OMENS } from './omens'

/** What makes a draw a draw. Left out, it is the device's clock and random source. */
export interface Chance {
  now?: number
  random?: () => number
}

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
export const NO_OMEN = '无外应'

/** The omens, then "no omen" up to the end: nearly a third of all casts have none. */
export const waiyingLibrary: readonly string[] = [...OMENS, ...Array<string>(TOTAL_WAIYING - OMENS.length).fill(NO_OMEN)]

// ---------- The user seed: one digit a day since the register date, 0 without a check-in ----------

/** djb2, as an unsigned 32-bit number. */
export function hashString(text: string): number {
  let hash = 5381
  for (let i = 0; i < text.length; i++) hash = (Math.imul(hash, 33) + text.charCodeAt(i)) >>> 0
  return hash
}

export function seedToOffset(seed: string): number {
  return seed ? hashString(seed) % TOTAL_WAIYING : 0
}

const asSeed = (value: unknown) => (typeof value === 'string' ? value : '')

/** Days from the register date to today; null when there is no telling. */
function dayOf(registerDate: string | null, today: string) {
  const days = differenceInBusinessDays(registerDate ?? '', today)
  return days === null || days < 0 ? null : days
}

/** The seed with a 0 for every day up to today that it doesn't cover yet. */
export function fillTimeline(seed: unknown, registerDate: string | null, today: string): string {
  return asSeed(seed).padEnd((dayOf(registerDate, today) ?? -1) + 1, '0')
}

/** The seed with today's sign-in number; at its end when the register date doesn't tell the day. */
export function recordDailySeed(seed: unknown, registerDate: string | null, today: string, digit: number): string {
  if (!Number.isInteger(digit) || digit < 1 || digit > 8) throw new RangeError('Invalid daily seed')
  const filled = fillTimeline(seed, registerDate, today)
  const day = dayOf(registerDate, today) ?? filled.length
  return filled.slice(0, day) + digit + filled.slice(day + 1)
}

/** Two devices' seeds in one. No check-in is lost; where both have one, the local one stays. */
export function mergeSeedKeepCheckIns(local: unknown, other: unknown): string {
  const [mine, theirs] = [asSeed(local), asSeed(other)]
  const days = Array.from({ length: Math.max(mine.length, theirs.length) }, (_, day) => {
    const digit = mine[day] ?? '0'
    return digit === '0' ? (theirs[day] ?? '0') : digit
  })
  return days.join('')
}

// ---------- Draws ----------

/** Uniform from 0 to count − 1: the clock only turns the wheel on. */
function mixedRandomIndex(count: number, { now = Date.now(), random = Math.random }: Chance) {
  return (Math.floor(random() * count) + (now % 1000)) % count
}

export function drawWaiying(userSeed: string, chance: Chance = {}): WaiyingDraw {
  const randomValue = mixedRandomIndex(TOTAL_WAIYING, chance)
  const seedOffset = seedToOffset(userSeed)
  const index = (randomValue + seedOffset) % TOTAL_WAIYING
  return { waiying: waiyingLibrary[index]!, index, randomValue, seedOffset, userSeed, secondRandom: index }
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
