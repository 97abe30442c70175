import { isHanziTermsLocale } from './i18n'

/** Where one draws breath. A new line stands alone. */
export const phrasesOf = (text: string) => text.split(/(\n)|(?<=(?:[，、。；：！？…][」』”’）]*|[」』）]+)(?![，、。；：！？…」』”’）]))/).filter(Boolean)

/** "1 back = Yang · 2 backs = Yin" */
export const partsOf = (text: string) => text.split(' · ')

/** Words or sentences, one after the other as the language in use writes them. Empty ones leave no gap. */
export const inOneBreath = (...texts: readonly (string | undefined)[]) => texts.filter(Boolean).join(isHanziTermsLocale() ? '' : ' ')
