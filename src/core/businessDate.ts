/** The civil date where the phone is. Daily limits, streaks and gifts follow it, never the zone chosen for casting. */

const two = (value: number) => String(value).padStart(2, '0')

function deviceDate(time: number | Date): Date | null {
  const date = new Date(time)
  return Number.isNaN(date.getTime()) ? null : date
}

/** "YYYY-MM-DD"; such dates are compared as texts. */
export function getBusinessDate(time: number | Date = Date.now()): string {
  const date = deviceDate(time)
  return date ? `${date.getFullYear()}-${two(date.getMonth() + 1)}-${two(date.getDate())}` : ''
}

const dayStart = (date: string) => (/^\d{4}-\d{2}-\d{2}$/.test(date) ? Date.parse(`${date}T00:00:00Z`) : NaN)

/** Whole days from one such date to the other, negative when the second is earlier; null unless both are dates. */
export function differenceInBusinessDays(from: string, to: string): number | null {
  const days = Math.round((dayStart(to) - dayStart(from)) / 86_400_000)
  return Number.isNaN(days) ? null : days
}

/** The date so many days later; empty when there is none. */
export function addBusinessDays(date: string, days: number): string {
  const time = dayStart(date) + days * 86_400_000
  return Number.isNaN(time) ? '' : new Date(time).toISOString().slice(0, 10)
}
