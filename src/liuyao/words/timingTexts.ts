import { dayText as dateText, yearText } from '@/calendar/dateTexts'
import type { Gan, Zhi } from '@/calendar/ganzhi'
import { civilAsUtc, localCivilOf } from '@/calendar/timeZoneUtils'
import { type TextParams, getTermsStyle, t } from '@/core/i18n'
import type { LiuyaoTiming, LiuyaoYearCue, TimingDay, TimingMonth } from '../judgement/timing'
import { branchLabel, pillarText } from './boardTexts'
import { capitalized, joined, say } from './say'

/** 乙卯, 을묘; in English a day or a year goes by its animal alone: Rabbit. */
const pillarName = (pillar: { gan: Gan; zhi: Zhi }) => (getTermsStyle() === 'pinyin' ? branchLabel(pillar.zhi) : pillarText(pillar))

const phrase = (key: string, params: TextParams) => t(`liuyaoJudge.when.${key}`, params)

/** "the Rabbit day around July 6" */
function dayText(day: TimingDay): string {
  const gz = pillarName(day)
  return day.date ? phrase('dated', { gz, date: dateText(day.date) }) : phrase('day', { gz })
}

/** "its own branch comes on the Rabbit day around July 6" */
function eventsOf(day: TimingDay): string[] {
  const [kind, then] = day.kinds
  if (kind !== 'voidEnds') return [phrase(kind!, { day: dayText(day) })]
  return [phrase(kind, { n: day.days, gz: pillarName(day) }), ...(then ? [phrase('sameDay', {})] : [])]
}

/** The days to wait for; empty where only years and months are known. */
export function dayCue({ key, params, days }: LiuyaoTiming): string {
  const [first] = days
  if (!first) return ''
  const named = Object.fromEntries(Object.entries(params).map(([name, said]) => [name, say(said)]))
  return capitalized(t(`liuyaoJudge.${key}`, { ...named, day: dayText(first), parts: joined('list', days.flatMap(eventsOf)) }))
}

function yearCue({ year, kind, ...pillar }: LiuyaoYearCue): string {
  const gz = pillarName(pillar)
  const what = t(`liuyaoJudge.year.${kind}`)
  return capitalized(year === null ? phrase('pillarYear', { gz, what }) : phrase('year', { year: yearText(year), gz, what }))
}

function monthCue({ zhi, kinds, span }: TimingMonth): string {
  const what = joined('reasons', kinds.map((kind) => t(`liuyaoJudge.month.${kind}`)))
  const month = branchLabel(zhi)
  return span ? phrase('month', { zhi: month, from: dateText(span.from), to: dateText(span.to), what }) : phrase('undatedMonth', { zhi: month, what })
}

/** Years and months to look up, but none that is over when the reading is opened. */
export function cueLists({ years, months }: LiuyaoTiming, now = Date.now()) {
  const today = localCivilOf(now)
  const midnight = civilAsUtc({ ...today, hour: 0, minute: 0, second: 0 })
  const cues = {
    years: years.filter(({ year }) => year === null || year >= today.year).map(yearCue),
    months: months.filter(({ span }) => !span || civilAsUtc(span.to) >= midnight).map(monthCue),
  }
  return Object.entries(cues).flatMap(([caption, texts]) => (texts.length ? { caption, texts } : []))
}
