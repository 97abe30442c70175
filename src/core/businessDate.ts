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
