import { differenceInBusinessDays } from '@/core/businessDate'
import { textOf } from '@/core/storage'

/** djb2, as an unsigned 32-bit number. */
export function hashString(text: string): number {
  let hash = 5381
  for (let i = 0; i < text.length; i++) hash = (Math.imul(hash, 33) + text.charCodeAt(i)) >>> 0
  return hash
}

/** Days from the register date to today; null when there is no telling. */
function dayOf(registerDate: string | null, today: string) {
  const days = differenceInBusinessDays(registerDate ?? '', today)
  return days === null || days < 0 ? null : days
}

/** The seed with a 0 for every day up to today that it doesn't cover yet. */
export function fillTimeline(seed: unknown, registerDate: string | null, today: string): string {
  return textOf(seed).padEnd((dayOf(registerDate, today) ?? -1) + 1, '0')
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
  const [mine, theirs] = [textOf(local), textOf(other)]
  const days = Array.from({ length: Math.max(mine.length, theirs.length) }, (_, day) => {
    const digit = mine[day] ?? '0'
    return digit === '0' ? (theirs[day] ?? '0') : digit
  })
  return days.join('')
}
