import { useMemoize } from '@vueuse/core'
import { getLocale, getLocalePrefix } from '@/core/i18n'
import { clockText } from './clockText'

// Dates as people write them in the language in use.

interface Day {
  year: number
  /** 1 to 12. */
  month: number
  day: number
}

const FORMS = {
  /** 2026, 2026年 */
  year: { year: 'numeric' },
  /** January 4, 1月4日 */
  day: { month: 'long', day: 'numeric' },
  fullDay: { month: 'long', day: 'numeric', year: 'numeric' },
  /** Jan 4, 1月4日 */
  short: { month: 'short', day: 'numeric' },
  fullShort: { month: 'short', day: 'numeric', year: 'numeric' },
} as const satisfies Record<string, Intl.DateTimeFormatOptions>

/** To make one takes a phone longer than to say a whole reading. */
const formatIn = useMemoize((locale: string, form: keyof typeof FORMS) => new Intl.DateTimeFormat(locale, { ...FORMS[form], timeZone: 'UTC' }))

/** Empty for a day that never comes, as a link may bring one. */
function dateIn(form: keyof typeof FORMS, { year, month, day }: Day): string {
  const instant = Date.UTC(year, month - 1, day)
  return Number.isNaN(instant) ? '' : formatIn(getLocale(), form).format(instant)
}

export const yearText = (year: number) => dateIn('year', { year, month: 1, day: 1 })

/** January 4, 2027 */
export const dateText = (day: Day) => dateIn('fullDay', day)

/** January 4, and in any other year than this one January 4, 2028. */
export const dayText = (day: Day, thisYear = new Date().getFullYear()) => dateIn(day.year === thisYear ? 'day' : 'fullDay', day)
export const shortDayText = (day: Day, thisYear = new Date().getFullYear()) => dateIn(day.year === thisYear ? 'short' : 'fullShort', day)

/** Jan 4, 2027, 8:05 PM */
export const momentText = ({ hour, minute, ...day }: Day & { hour: number; minute: number }) =>
  [dateIn('fullShort', day), clockText(hour, minute)].join(getLocalePrefix() === 'en' ? ', ' : ' ')
