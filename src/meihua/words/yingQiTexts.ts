/*
 * Turns the stored values of a timing into words: spans, relations, trends and days. A stored
 * value mostly serves as the last part of a text key, so a new unit, relation, phase or trend
 * needs its entry in every pack. Nothing is kept here between calls, so a text has to be asked for
 * again once the language changes.
 */
import { shortDayText } from '@/calendar/dateTexts'
import { localizeGanzhiPair, localizeLunarInfo } from '@/calendar/ganzhiLocalizer'
import type { Wording } from '@/chance/wording'
import { getRaw, isHanziTermsLocale, t } from '@/core/i18n'
import type { Phase } from '@/hexagrams/phases'
import type { YingQiSpan } from '../timing/yingQiAnalyzer'
import type { YingQiCourse } from '../timing/yingQiCourse'
import type { YingQiDayEntry } from '../timing/yingQiDates'
import type { YingQiRelation } from '../timing/yingQiRelation'

/** The words of the timing in the language in use. */

export const inList = (texts: readonly string[]) => texts.join(isHanziTermsLocale() ? '、' : ', ')

/**
 * The unit picks the text and the value is filled into it, which leaves word order and plural to
 * each language's pack.
 */
export const spanText = ({ value, unit }: YingQiSpan) => t(`result.span.${unit}`, { value })

export const relationText = (relation: YingQiRelation) => t(`waiyingYingqi.relation.${relation}`)
export const relationExplained = (relation: YingQiRelation) => t(`waiyingYingqi.relationExplain.${relation}`)

/** "辰戌丑未日、申酉日" or "Dragon, Dog, Ox and Goat days, Monkey and Rooster days" */
export const daysOfPhases = (phases: readonly Phase[]) => inList(phases.map((phase) => t(`waiyingYingqi.wuxingDay.${phase}`)))

export const trendText = ({ trend }: YingQiCourse) => t(`waiyingYingqi.trend.${trend}`)
/**
 * Here a trend has a list of wordings, from which `one` picks under the name 'course'. If the list
 * is missing, a list with a single entry takes its place, so `one` still has something to pick
 * from.
 */
export const trendExplained = ({ trend }: YingQiCourse, { one }: Wording) => one('course', getRaw<readonly string[]>(`meihuaAnswers.course.${trend}`, ['']))

/** A listed day in both calendars. */
export function dayTexts({ dateStr, weekday, lunarMonth, lunarDay, ganZhi }: YingQiDayEntry) {
  // The defaults catch a name that comes back undefined, which would otherwise be handed on to the
  // text below.
  const { monthName: month = '', dayName: day = '' } = localizeLunarInfo({ monthName: lunarMonth, dayName: lunarDay })
  // '2024-03-08' gives 2024, 3 and 8, with months counted from 1 and not from 0 as in a Date. The
  // cast doesn't check that there are three parts, so dateStr has to keep this form.
  const [year, ofYear, ofMonth] = dateStr.split('-').map(Number) as [number, number, number]
  return { dateStr, date: shortDayText({ year, month: ofYear, day: ofMonth }), ganZhi: localizeGanzhiPair(ganZhi), lunar: t('result.page.lunarDay', { month, day }), weekday: t(`waiyingYingqi.weekday.${weekday}`) }
}
