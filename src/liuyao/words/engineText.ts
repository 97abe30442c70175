/*
 * Turns the Chinese terms and lists of the analysis into the language in use. engineText first
 * brings brackets into one form, then swaps whole items for labels, parts the words and leaves the
 * rest to localizeTerms; engineParams does so for each string among a text's parameters.
 * withOwnSigns is a separate step for composed texts and fits their punctuation to the language.
 */
import { type TextParams, getLocale, getRaw, getTermsStyle, isHanziTermsLocale } from '@/core/i18n'
import { isChinese, localizeTerms } from './localizeTerms'

const RELATION = '子孙|妻财|兄弟|父母|官鬼'
const STEM = '[甲乙丙丁戊己庚辛壬癸]'
const BRANCH = '[子丑寅卯辰巳午未申酉戌亥]'

const BETWEEN_WORDS = new RegExp(`爻(?=${RELATION})|(?:${RELATION})(?=${BRANCH})`, 'g')
/**
 * Used for pinyin alone: 甲子 becomes 甲 子, so that the two names don't run together.
 */
const BETWEEN_STEM_AND_BRANCH = new RegExp(`(${STEM})(?=${BRANCH})`, 'g')
const INNER_DOT = /(?<=\S)·(?=\S)/g
const ITEM = /[^、；，。（）·/]+/g

export const capitalized = (text: string) => text.charAt(0).toUpperCase() + text.slice(1)

/** English and Korean part their words. */
function withBlanks(text: string): string {
  const style = getTermsStyle()
  if (style === 'hanzi') return text
  const parted = text.replace(BETWEEN_WORDS, '$& ')
  return style === 'pinyin' ? parted.replace(BETWEEN_STEM_AND_BRANCH, '$1 ') : parted
}

const SIGNS: Readonly<Record<string, string>> = { '（': ' (', '）·': ') ·', '）': ')', '：': ': ', '；': '; ', '——': ' — ' }

/** Composed texts mix full-width signs, which only Chinese and Japanese print, with half-width ones. */
export function withOwnSigns(text: string): string {
  if (isHanziTermsLocale()) {
    const wide = text.replace(/ ?\(([^()]*)\)/g, '（$1）').replaceAll('; ', '；').replaceAll('。 ', '。')
    return getLocale() === 'ja-JP' ? wide.replace(/；|——/g, '。') : wide
  }
  // The pair ）· has to come before the single bracket in the pattern, or the blank before the dot
  // would be lost.
  const narrow = text.replace(/）·|[（）：；]|——/g, (sign) => SIGNS[sign]!).replace(/ {2,}/g, ' ')
  return getTermsStyle() === 'hangul' ? narrow.replaceAll(' (', '(') : narrow
}

/** A term, a list or a summary of the analysis, in the language in use. */
export function engineText(text: string): string {
  if (!text || isChinese()) return text
  const labels = getRaw<Record<string, string>>('liuyaoPhrases.labels', {})
  // Order matters: once all brackets are full-width, neighbours merge, （a）（b） into （a、b）, and
  // 回头克（化空） becomes 回头克、化空, so that ITEM finds each part by itself.
  const marked = text.replaceAll('(', '（').replaceAll(')', '）').replaceAll('）（', '、').replaceAll('（化空）', '、化空')
  const items = marked
    .replace(ITEM, (item) => item.replace(item.trim(), (word) => labels[word] ?? word))
    .replace(INNER_DOT, getTermsStyle() === 'hanzi' ? '・' : '、')
  return localizeTerms(withBlanks(items))
}

export function engineParams(params: TextParams = {}): TextParams {
  return Object.fromEntries(Object.entries(params).map(([name, value]) => [name, typeof value === 'string' ? engineText(value) : value]))
}
