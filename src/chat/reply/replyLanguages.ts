import { getLocale } from '@/core/i18n'
import { LOCALES } from '@/core/locales'
import { replyLanguage } from '../chatRecords'

export interface ReplyLanguage {
  code: string
  /** By its own name; "auto" has one in every language of the app. */
  native: string
  /** What the service is told. "auto" has none: there the app's own language counts. */
  prompt?: string
  /** Where there is little room. */
  short: string
}

/** In which the AI can answer, in the order in which they are offered. */
export const replyLanguageTable: readonly ReplyLanguage[] = [
  { code: 'auto', native: '', short: '' },
  { code: 'zh-CN', native: '简体中文', short: '中文', prompt: '简体中文' },
  { code: 'zh-TW', native: '繁體中文', short: '繁體', prompt: '繁體中文' },
  { code: 'en', native: 'English', short: 'EN', prompt: 'English' },
  { code: 'ja', native: '日本語', short: '日本語', prompt: '日本語' },
  { code: 'ko', native: '한국어', short: '한국어', prompt: '한국어' },
  { code: 'fr', native: 'Français', short: 'FR', prompt: 'French (Français)' },
  { code: 'de', native: 'Deutsch', short: 'DE', prompt: 'German (Deutsch)' },
  { code: 'es', native: 'Español', short: 'ES', prompt: 'Spanish (Español)' },
  { code: 'pt', native: 'Português', short: 'PT', prompt: 'Portuguese (Português)' },
  { code: 'ru', native: 'Русский', short: 'RU', prompt: 'Russian (Русский)' },
  { code: 'ar', native: 'العربية', short: 'ع', prompt: 'Arabic (العربية)' },
  { code: 'th', native: 'ไทย', short: 'ไทย', prompt: 'Thai (ไทย)' },
  { code: 'vi', native: 'Tiếng Việt', short: 'VI', prompt: 'Vietnamese (Tiếng Việt)' },
]

const replyLanguageOf = (code: unknown) => replyLanguageTable.find((language) => language.code === code)

/** The code of the language in which the AI answers. Reactive. */
export const chosenReplyLanguage = () => replyLanguageOf(replyLanguage.get())?.code ?? 'auto'

/** The name by which the service knows a language. */
export const resolveReplyPrompt = (code: string) => replyLanguageOf(code)?.prompt ?? LOCALES[getLocale()].name
