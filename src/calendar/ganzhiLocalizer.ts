import { getRawLocal, getTermsStyle, isHanziTermsLocale } from '@/core/i18n'

type Terms = Record<string, string>

/** Each with the record of `ganzhiData` that names it. */
const LUNAR_FIELDS = { monthName: 'lunarMonth', dayName: 'lunarDay', shiChen: 'shiChen', shengXiao: 'shengXiao' } as const
const PILLARS = ['ganZhiYear', 'ganZhiMonth', 'ganZhiDay', 'ganZhiHour'] as const
const LEAP_MARK = /[(（]闰[)）]/

type LunarTexts = Partial<Record<keyof typeof LUNAR_FIELDS | (typeof PILLARS)[number], string>>

/** In the language in use alone: a pair of two languages would be worse than a Chinese one. */
const termsOf = (record: string) => getRawLocal<Terms>(`ganzhiData.${record}`, {})

/** "甲子" as "Jia-Zi" or "갑자". */
export function localizeGanzhiPair(pair?: string | null): string {
  if (!pair || isHanziTermsLocale()) return pair ?? ''
  const [gan = '', zhi = ''] = pair
  const [ganText, zhiText] = [termsOf('tiangan')[gan], termsOf('dizhi')[zhi]]
  if (!ganText && !zhiText) return pair
  return [ganText || gan, zhiText || zhi].join(getTermsStyle() === 'hangul' ? '' : '-')
}

function localizeMonthName(name: string) {
  const regular = name.replace(LEAP_MARK, '')
  const text = termsOf('lunarMonth')[regular]
  if (!text || regular === name) return text || name
  return `${text}${isHanziTermsLocale() ? '' : ' '}(${termsOf('terms').闰 || 'leap'})`
}

/** The texts of a lunar record in the language in use: those that it has, and nothing else of it. */
export function localizeLunarInfo(lunar?: LunarTexts | null): LunarTexts {
  const texts: LunarTexts = {}
  for (const [field, record] of Object.entries(LUNAR_FIELDS) as [keyof typeof LUNAR_FIELDS, string][]) {
    const name = lunar?.[field]
    if (name) texts[field] = field === 'monthName' ? localizeMonthName(name) : termsOf(record)[name] || name
  }
  for (const field of PILLARS) if (lunar?.[field]) texts[field] = localizeGanzhiPair(lunar[field])
  return texts
}
