import { localizeGanzhiPair, localizeLunarInfo } from '@/calendar/ganzhiLocalizer'
import { getLocale, getLocalePrefix, getRaw } from '@/core/i18n'
import { entryOf } from '../entryOf'
import { type YingQiAnalysis } from '../timing/yingQiAnalyzer'
import { type YingQiCourse } from '../timing/yingQiCourse'
import { type YingQiDayEntry } from '../timing/yingQiDates'
import { type YingQiPhase } from '../timing/yingQiPhase'
import { type YingQiSpan } from '../timing/yingQiSpan'

type Terms = Readonly<Record<string, string>>

/** Omens stand at 0 to 685; every place after them, up to the last, means that there was none. */
const FIRST_WITHOUT_OMEN = 686
const LAST_WITHOUT_OMEN = 998

/** The Chinese word is the key of its translation, and what is shown when there is none. */
function lookupYingQiTerm(table: string, word: string, fallback = word): string {
  return entryOf(getRaw<Terms>(`waiyingYingqi.${table}`, {}), word) || fallback
}

/** The omen in the language in use, found by its place in the list. One that was stored without a place stays Chinese. */
export function localizeWaiying(index: number | null | undefined, text: string): string {
  if (typeof index !== 'number') return text
  if (index >= FIRST_WITHOUT_OMEN && index <= LAST_WITHOUT_OMEN) return getRaw<string>('waiyingYingqi.noOmen', '') || text
  return getRaw<readonly string[]>('waiyingOmens.omens', [])[index] || text
}

export function formatYingQiSpan({ value, unit, timeRange }: Partial<YingQiSpan>): string {
  if (!value || !unit) return lookupYingQiTerm('timeRange', timeRange ?? '')
  const word = lookupYingQiTerm('unit', unit)
  if (!/^[a-z]/i.test(word)) return `${value}${word}`
  return `${value} ${word}${value === 1 ? '' : 's'}`
}

const DAY_TEXT = /辰戌丑未日|申酉日|寅卯日|亥子日|巳午日/g

/** Good days, or days to avoid: lists of day texts joined by "、". */
function localizeDays(description: string) {
  const avoid = getRaw('waiyingYingqi.avoidSuffix', ' (avoid)')
  const days = description.replace(DAY_TEXT, (text) => lookupYingQiTerm('wuxingDay', text)).replaceAll('（需避开）', avoid)
  return getLocale() === 'ja-JP' ? days : days.replaceAll('、', ', ')
}

/** An analysis that came with an old reading may lack parts. */
function localizeRelation<T extends { relation: string } | undefined>(part: T): T {
  return part && { ...part, relation: lookupYingQiTerm('relation', part.relation) }
}

function localizePhase(wuxing: YingQiPhase): YingQiPhase {
  const { relation, relationExplain, jiLiWuxing, description, days, guaQiLevel } = wuxing
  return {
    ...localizeRelation(wuxing),
    relationExplain: {
      ...relationExplain,
      description: lookupYingQiTerm('relationExplain', relation, relationExplain.description),
    },
    jiLiWuxing: jiLiWuxing.map((tag) => ({ ...tag, name: lookupYingQiTerm('wuxingName', tag.name) })),
    description: description && localizeDays(description),
    days: days && localizeDays(days),
    guaQiLevel: lookupYingQiTerm('guaQi', guaQiLevel),
  }
}

/** The trend itself stays Chinese: pages choose their colours by it. */
function localizeCourse(hubian: YingQiCourse): YingQiCourse {
  const { ben, hu, bian, trend, trendDescription } = hubian
  return {
    ...hubian,
    ben: localizeRelation(ben),
    hu: { ...hu, shangHu: localizeRelation(hu.shangHu), xiaHu: localizeRelation(hu.xiaHu) },
    bian: localizeRelation(bian),
    trendText: lookupYingQiTerm('trend', trend),
    trendDescription: lookupYingQiTerm('trendDesc', trend, trendDescription),
  }
}

/** A month name, with its leap mark when it has one, and a day name. */
const LUNAR_DATE = /^(.*?月(?:\(闰\))?)(.+)$/

function localizeLunarDate(lunar: string) {
  const [, monthName = lunar.slice(0, -2), dayName = lunar.slice(-2)] = LUNAR_DATE.exec(lunar) ?? []
  const texts = localizeLunarInfo({ monthName, dayName })
  const separator = ['en', 'ko'].includes(getLocalePrefix()) ? ' ' : ''
  const date = `${texts.monthName || monthName}${separator}${texts.dayName || dayName}`
  return getLocale() === 'ja-JP' && !date.endsWith('日') ? `${date}日` : date
}

function localizeDay(day: YingQiDayEntry): YingQiDayEntry {
  return {
    ...day,
    weekday: lookupYingQiTerm('weekday', day.weekday),
    ganZhi: localizeGanzhiPair(day.ganZhi),
    lunar: day.lunar && localizeLunarDate(day.lunar),
  }
}

/** A copy of an analysis with all that pages show of it in the language in use. */
export function localizeYingQi(analysis: YingQiAnalysis): YingQiAnalysis
export function localizeYingQi(analysis: YingQiAnalysis | null | undefined): YingQiAnalysis | null | undefined
export function localizeYingQi(analysis: YingQiAnalysis | null | undefined) {
  if (!analysis) return analysis
  const { basic, wuxing, hubian, dates } = analysis
  return {
    ...analysis,
    basic: { ...basic, timeRange: formatYingQiSpan(basic) },
    wuxing: localizePhase(wuxing),
    hubian: localizeCourse(hubian),
    dates: { ...dates, jiRi: dates.jiRi.map(localizeDay), xiongRi: dates.xiongRi.map(localizeDay) },
  }
}
