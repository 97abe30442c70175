import { type TextParams, getLocale, getRaw, getTermsStyle, isHanziTermsLocale, t } from '@/core/i18n'
import { isChinese, localizeTerms } from './localizeTerms'

const RELATION = '子孙|妻财|兄弟|父母|官鬼'
const STEM = '[甲乙丙丁戊己庚辛壬癸]'
const BRANCH = '[子丑寅卯辰巳午未申酉戌亥]'
const DEFECT = '月破|日破|旬空|入墓'

/** What the analysis writes without a sign between, as "旬空入墓", and its half-width signs. */
const JOINED_DEFECTS = new RegExp(`(${DEFECT})(?=${DEFECT})`, 'g')
const BETWEEN_WORDS = new RegExp(`爻(?=${RELATION})|(?:${RELATION})(?=${BRANCH})`, 'g')
const BETWEEN_STEM_AND_BRANCH = new RegExp(`(${STEM})(?=${BRANCH})`, 'g')
const INNER_DOT = /(?<=\S)·(?=\S)/g
const ITEM = /[^、；，。（）·/]+/g

const VOID_END = new RegExp(`起卦之日往后第 (\\d+) 天（(${STEM}${BRANCH})日）出空`, 'g')
const DAY = `(${STEM}?${BRANCH})日(?:，约(\\d+)月(\\d+)日)?`
const ONLY_DAY = new RegExp(`^${DAY}$`)
const DUE_DAY = new RegExp(`(填实|冲空|逢合)（${DAY}）`, 'g')
const SAME_DAY = '同日即为填实之期'
const DAY_KEYS: Readonly<Record<string, string>> = { 填实: 'filled', 冲空: 'clashed', 逢合: 'combined' }

const dayText = (key: string, params?: TextParams) => t(`liuyaoPhrases.days.${key}`, params)

const inCalendar = (date: number, parts: Intl.DateTimeFormatOptions) => new Intl.DateTimeFormat(getLocale(), { ...parts, timeZone: 'UTC' }).format(date)
const dateText = (month: string, day: string) => inCalendar(Date.UTC(2000, Number(month) - 1, Number(day)), { month: 'long', day: 'numeric' })
/** 2026, 2026年, 2026년 */
export const yearText = (year: number) => inCalendar(Date.UTC(year, 0), { year: 'numeric' })

function dueDay(gz: string, month?: string, day?: string): string {
  return month && day ? dayText('dated', { gz, date: dateText(month, day) }) : dayText('day', { gz })
}

function withDays(text: string): string {
  return text
    .replace(ONLY_DAY, (_, gz: string, month?: string, day?: string) => dueDay(gz, month, day))
    .replace(VOID_END, (_, n: string, gz: string) => dayText('voidEnds', { n, gz }))
    .replace(DUE_DAY, (_, what: string, gz: string, month?: string, day?: string) => dayText(DAY_KEYS[what]!, { day: dueDay(gz, month, day) }))
    .replace(SAME_DAY, () => dayText('sameDay'))
}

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
  if (isHanziTermsLocale()) return text.replace(/ ?\(([^()]*)\)/g, '（$1）').replaceAll('; ', '；').replaceAll('。 ', '。')
  const narrow = text.replace(/）·|[（）：；]|——/g, (sign) => SIGNS[sign]!).replace(/ {2,}/g, ' ')
  return getTermsStyle() === 'hangul' ? narrow.replaceAll(' (', '(') : narrow
}

/** A term, a list or a summary of the analysis, in the language in use. */
export function engineText(text: string): string {
  if (!text || isChinese()) return text
  const labels = getRaw<Record<string, string>>('liuyaoPhrases.labels', {})
  const marked = text.replaceAll('(', '（').replaceAll(')', '）').replaceAll('）（', '、').replaceAll('（化空）', '、化空')
  const items = withDays(marked)
    .replace(JOINED_DEFECTS, '$1、')
    .replace(ITEM, (item) => item.replace(item.trim(), (word) => labels[word] ?? word))
    .replace(INNER_DOT, getTermsStyle() === 'hanzi' ? '・' : '、')
  return localizeTerms(withBlanks(items))
}

export function engineParams(params: TextParams = {}): TextParams {
  return Object.fromEntries(Object.entries(params).map(([name, value]) => [name, typeof value === 'string' ? engineText(value) : value]))
}
