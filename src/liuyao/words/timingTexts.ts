import { type TextParams, getLocale, getTermsStyle, isHanziTermsLocale, t } from '@/core/i18n'
import type { CivilDay } from '../board/castCalendar'
import type { LiuyaoTiming, LiuyaoYearCue, TimingDay } from '../judgement/timing'
import { capitalized, engineParams, engineText, withOwnSigns } from './engineText'
import { isChinese } from './localizeTerms'

const inCalendar = (date: number, parts: Intl.DateTimeFormatOptions) => new Intl.DateTimeFormat(getLocale(), { ...parts, timeZone: 'UTC' }).format(date)
const dateText = ({ year, month, day }: CivilDay) => inCalendar(Date.UTC(year, month - 1, day), { month: 'long', day: 'numeric' })
/** 2026, 2026年, 2026년 */
const yearText = (year: number) => inCalendar(Date.UTC(year, 0), { year: 'numeric' })

/** 乙卯, 을묘; in English a day or a year goes by its animal alone: Rabbit. */
const pillarName = (gz: string) => engineText(getTermsStyle() === 'pinyin' ? gz.slice(1) : gz)

const phrase = (key: string, params?: TextParams) => t(`liuyaoPhrases.days.${key}`, params)

/** "the Rabbit day around July 6" */
const dayText = ({ gz, date }: TimingDay) => (date ? phrase('dated', { gz: pillarName(gz), date: dateText(date) }) : phrase('day', { gz: pillarName(gz) }))

/** "its own branch comes on the Rabbit day around July 6" */
function eventsOf(day: TimingDay): string[] {
  const [kind, then] = day.kinds
  if (kind !== 'voidEnds') return [phrase(kind!, { day: dayText(day) })]
  return [phrase(kind, { n: day.days, gz: pillarName(day.gz) }), ...(then ? [phrase('sameDay')] : [])]
}

function daySentence({ key, params, body, days }: LiuyaoTiming): string {
  if (!body || isChinese()) return body
  const isList = key === 'timingKong' || key === 'timingPo'
  const when: TextParams = isList ? { parts: days.flatMap(eventsOf).join(isHanziTermsLocale() ? '、' : ', ') } : { day: dayText(days[0]!) }
  return capitalized(t(`liuyaoJudge.${key}.body`, { ...engineParams(params), ...when })).trimEnd()
}

function yearCue({ year, gz, typeKey }: LiuyaoYearCue): string {
  return withOwnSigns(`${year === null ? '' : yearText(year)}（${pillarName(gz)}）：${t(`liuyaoTerms.yearType.${typeKey}`)}`).trimStart()
}

/** When the matter may move, then the years and the months to watch, each for itself. */
export function timingParagraphs(timing: LiuyaoTiming): string[] {
  const separator = isHanziTermsLocale() ? '；' : '; '
  const cues = (name: string, list: string[]) => (list.length ? t(`liuyaoJudge.${name}.body`, { cues: list.join(separator) }) : '')
  const months = timing.months.map(({ text }) => engineText(text))
  return [daySentence(timing), cues('timingYears', timing.years.map(yearCue)), cues('timingMonths', months)].filter(Boolean)
}
