import { isHanziTermsLocale } from './i18n'

/**
 * A text that breaks between its phrases alone, where its element says `word-break: keep-all`.
 * WebKit needs to be told of the places: it breaks after no comma and no bracket that is as wide as a character.
 */
export const byPhrase = (text: string) => text.replace(/(?:[，、。；：！？…][」』”’）]*|[」』）]+)(?![，、。；：！？…」』”’）]|$)/g, '$&\u200B')

/** "1 back = Yang · 2 backs = Yin": such a text breaks after its dots only, in Chinese where its element says `word-break: keep-all`. */
export const wholeParts = (text: string) => text.split(' · ').map((part) => part.replaceAll(' ', '\u00A0').replace(/(?=[○×])/, '\u2060')).join('\u00A0· ')

/** Words or sentences, one after the other as the language in use writes them. Empty ones leave no gap. */
export const inOneBreath = (...texts: readonly (string | undefined)[]) => texts.filter(Boolean).join(isHanziTermsLocale() ? '' : ' ')
