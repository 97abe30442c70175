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

/** System language tags, whole or by their first part, to the app's languages. */
const systemLangMap: Readonly<Record<string, Locale>> = {
  en: 'en-US',
  zh: 'zh-CN',
  zh_CN: 'zh-CN',
  zh_TW: 'zh-CN',
  ja: 'ja-JP',
  ko: 'ko-KR',
}

export function isLocale(code: unknown): code is Locale {
  return typeof code === 'string' && Object.hasOwn(LOCALES, code)
}

/** Where a text is looked for: the language itself, then English, then Chinese, each once. */
export function fallbackChain(locale: Locale): Locale[] {
  return locale === SOURCE_LOCALE ? [SOURCE_LOCALE] : [...new Set([locale, FALLBACK_LOCALE, SOURCE_LOCALE])]
}

export function localeOfSystem(language: string): Locale {
  const candidates = [language, language.split('-')[0], language.split('_')[0]]
  const known = candidates.find((tag) => tag && Object.hasOwn(systemLangMap, tag))
  return known ? systemLangMap[known]! : SOURCE_LOCALE
}
