/** The app's languages: their own names, and how pages lay out and name stem-branch terms in them. */
export const LOCALES = {
  'zh-CN': { name: '简体中文', prefix: 'zh', script: 'zh', terms: 'hanzi' },
  'en-US': { name: 'English', prefix: 'en', script: 'en', terms: 'pinyin' },
  'ja-JP': { name: '日本語', prefix: 'ja', script: 'en', terms: 'hanzi' },
  'ko-KR': { name: '한국어', prefix: 'ko', script: 'en', terms: 'hangul' },
} as const

export type Locale = keyof typeof LOCALES

export const LOCALE_CODES = Object.keys(LOCALES) as Locale[]

export const SOURCE_LOCALE: Locale = 'zh-CN'
const FALLBACK_LOCALE: Locale = 'en-US'

/** System languages, by the first part of their tags, to the app's. */
const systemLangMap: Readonly<Record<string, Locale>> = Object.fromEntries(LOCALE_CODES.map((code) => [LOCALES[code].prefix, code]))

export function isLocale(code: unknown): code is Locale {
  return typeof code === 'string' && Object.hasOwn(LOCALES, code)
}

/** Where a text is looked for: the language itself, then English, then Chinese, each once. */
export function fallbackChain(locale: Locale): Locale[] {
  return locale === SOURCE_LOCALE ? [SOURCE_LOCALE] : [...new Set([locale, FALLBACK_LOCALE, SOURCE_LOCALE])]
}

export function localeOfSystem(language: string): Locale {
  const tag = /^[a-z]+/i.exec(language)?.[0].toLowerCase() ?? ''
  return Object.hasOwn(systemLangMap, tag) ? systemLangMap[tag]! : SOURCE_LOCALE
}
