import { getLocalePrefix } from '@/core/i18n'

const two = (value: number) => String(value).padStart(2, '0')

/** "8:05 PM" where people count to twelve, else "20:05"; with as many parts as are given. */
export function clockText(hour: number, ...parts: readonly number[]): string {
  const others = parts.map((part) => `:${two(part)}`).join('')
  return getLocalePrefix() === 'en' ? `${hour % 12 || 12}${others} ${hour < 12 ? 'AM' : 'PM'}` : two(hour) + others
}
