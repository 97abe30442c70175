import { getLocale, getRawLocal, getTermsStyle, isHanziTermsLocale } from '@/core/i18n'
import { SOURCE_LOCALE } from '@/core/locales'
import type { HexagramMeta } from '@/hexagrams/hexagramMeta'

type Terms = Record<string, string>

/** Each with the record of `ganzhiData` that names it. */
const LUNAR_FIELDS = { monthName: 'lunarMonth', dayName: 'lunarDay', shiChen: 'shiChen', shengXiao: 'shengXiao' } as const
const PILLARS = ['ganZhiYear', 'ganZhiMonth', 'ganZhiDay', 'ganZhiHour'] as const
const META_FIELDS = ['guaXu', 'shangXiaGua', 'xianTianGuaShu', 'wuXing', 'guaGong', 'guaQiWangShuai'] as const
const LEAP_MARK = /[(（]闰[)）]/
/** What stands between words in Japanese, and where words are spaced. */
const JAPANESE = { gap: '', marks: { '，': '、' } as Terms }
const SPACED = { gap: ' ', marks: { '（': '(', '）': ')', '，': ', ' } as Terms }

export type LunarTexts = Partial<Record<keyof typeof LUNAR_FIELDS | (typeof PILLARS)[number], string>>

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

/** Puts every Chinese term into the language in use, the longest first. "{n}" in a term stands for a number. */
function termTranslator(): (text: string) => string {
  const terms: Terms = Object.assign({}, ...Object.values(getRawLocal<Record<string, Terms>>('ganzhiData', {})))
  const longestFirst = Object.keys(terms).sort((a, b) => b.length - a.length)
  if (!longestFirst.length) return (text) => text
  const { gap, marks } = isHanziTermsLocale() ? JAPANESE : SPACED
  const pattern = new RegExp(`(${longestFirst.join('|').replaceAll('{n}', '\\d+')})`)

  const translate = (term: string) => {
    const text = terms[term.replace(/\d+/, '{n}')] || term
    return text.replace('{n}', /\d+/.exec(term)?.[0] ?? '')
  }
  return (text) =>
    text
      .split(pattern)
      // Every second piece is a term. Two that touch in Chinese are two words elsewhere.
      .map((piece, i, { length }) => (i % 2 ? translate(piece) : piece || (i && i < length - 1 ? gap : '')))
      .join('')
      .replace(/[（），]/g, (mark) => marks[mark] ?? mark)
}

/** The descriptive fields of a hexagram's detail for the language in use. */
export function buildGuaMetaView(detail?: Partial<HexagramMeta> | null): Partial<HexagramMeta> {
  const translate = getLocale() === SOURCE_LOCALE ? (text: string) => text : termTranslator()
  const present = META_FIELDS.filter((field) => detail?.[field])
  return Object.fromEntries(present.map((field) => [field, translate(detail![field]!)]))
}
