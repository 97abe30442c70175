/*
 * Writes a reading and its interpretation as one plain text in the language in use. Parts that may
 * have nothing to say come back as a list of blocks, empty when there is no content; the last
 * function spreads these lists in reading order and joins them with blank lines, so an absent part
 * leaves no gap. The reading's Chinese terms serve as keys for the texts and must stay Chinese
 * until they are looked up.
 */
import { momentText } from '@/calendar/dateTexts'
import { DI_ZHI, TIAN_GAN } from '@/calendar/ganzhi'
import { localizeGanzhiPair, localizeLunarInfo } from '@/calendar/ganzhiLocalizer'
import { quote } from '@/components/readingActions'
import { getRaw, isHanziTermsLocale, t, type TextParams } from '@/core/i18n'
import { hexagramByName } from '@/hexagrams/hexagramTable'
import { BRANCH_ELEMENT, type Phase, PHASES } from '@/hexagrams/phases'
import { matterName } from '@/matters/divinationTypeI18n'
import type { TiYong } from '../meihuaFigures'
import type { Interpretation } from '../readings'
import type { StoredReading } from '../resultValidator'
import type { YingQiAnalysis } from '../timing/yingQiAnalyzer'
import type { YingQiDayEntry } from '../timing/yingQiDates'
import { happeningTexts, hexagramText, relationDescText, shengKeText, strengthText, termText } from './resultI18n'
import { daysOfPhases, dayTexts, inList, relationText, trendText } from './yingQiTexts'

const say = (key: string, params?: TextParams) => t(`meihuaReport.${key}`, params)
const trigram = ({ name }: { name: string }) => termText('trigram', name)
const numbered = (items: readonly string[]) => items.map((item, place) => `${place + 1}. ${item}`)

/** A heading with its lines; nothing when there are none. */
const section = (heading: string, ...lines: readonly string[]) => (lines.length ? [[say(heading), ...lines].join('\n')] : [])

function castLine({ timeInfo, matter }: StoredReading): string[] {
  // Readings without a time get no cast line at all, not even one with the matter.
  if (!timeInfo) return []
  const [year, month, day, hour] = [timeInfo.ganZhiYear, timeInfo.ganZhiMonth, timeInfo.ganZhiDay, timeInfo.ganZhiHour].map(localizeGanzhiPair) as [string, string, string, string]
  return [`${say('cast', { year, month, day, hour, matter: matter ? matterName(matter) : say('anyMatter') })} · ${momentText(timeInfo)}`]
}

/** Translated names differ from book to book; the number tells which one is meant. */
const numberedName = (gua: { name: string }) => hexagramText(gua) + (isHanziTermsLocale() ? '' : ` (${hexagramByName(gua.name)!.id})`)

function hexagramLine({ benGua, huGua, bianGua }: StoredReading): string {
  const main = numberedName(benGua)
  // The longer sentence needs both figures: the changed hexagram's name, and the two trigrams of
  // `huGua`. If either is missing, only the main hexagram is named.
  if (!huGua || !bianGua) return say('hexagram', { main })
  return say('hexagrams', { main, changed: numberedName(bianGua), upper: trigram(huGua.shangGua), lower: trigram(huGua.xiaGua) })
}

function tiYongSections(tiYong: TiYong, { guaQi }: Interpretation): string[] {
  // Without `guaQi` this stays empty, so the strength section below gets no lines and its heading
  // goes too.
  const strengths = guaQi && [
    say('body', { name: trigram(tiYong.tiGua), strength: strengthText(guaQi.tiGua) }),
    say('use', { name: trigram(tiYong.yongGua), strength: strengthText(guaQi.yongGua) }),
    say('season', { effect: guaQi.effect }),
  ]
  // The empty string puts a blank line inside the section, between the sentence on the trigrams
  // and the numbered happenings.
  return [
    ...section('between', shengKeText(tiYong), '', say('happenings'), ...numbered(happeningTexts(tiYong))),
    ...section('strength', ...(strengths ?? [])),
  ]
}

// ---------- Timing ----------

/** The stems, branches and double hours that belong to a phase. */
function timesOf(phase: Phase): TextParams {
  // Stems belong to phases in pairs, so the phase at place 2 takes places 4 and 5, 戊 and 己. This
  // holds only while `PHASES` runs in the order of the stems: wood, fire, earth, metal, water.
  const stems = TIAN_GAN.slice(2 * PHASES.indexOf(phase)).slice(0, 2)
  // Branches are not paired like the stems: earth has four and the other phases two each, so they
  // are picked by element.
  const branches = DI_ZHI.filter((branch) => BRANCH_ELEMENT[branch] === phase)
  return {
    stems: inList(stems.map((stem) => termText('tiangan', stem))),
    branches: inList(branches.map((branch) => termText('dizhi', branch))),
    hours: inList(branches.map((branch) => localizeLunarInfo({ shiChen: `${branch}时` }).shiChen!)),
  }
}

function phaseLines({ relation, targetWuxing, isAuspicious, dayPhases }: YingQiAnalysis['wuxing']): string[] {
  const look = isAuspicious ? 'good' : 'bad'
  // The line with stems, branches and hours is added only for 生体 and 克体; under other relations the
  // phase and its days are the last word.
  return [
    say('timingRelation', { relation: relationText(relation) }),
    say(`phase.${look}`, { phase: termText('terms', targetWuxing) }),
    say(`days.${look}`, { days: daysOfPhases(dayPhases) }),
    ...(relation === '生体' || relation === '克体' ? [say(`times.${relation}`, timesOf(targetWuxing))] : []),
  ]
}

function courseLines({ hubian: course, says }: NonNullable<Interpretation['timing']>): string[] {
  const { ben, shangHu, xiaHu, bian, favours } = course
  // Advice goes by position: favours of true, false, true take the first good text, the second bad
  // one and the third good one. A missing text leaves an empty item, so the later stages keep
  // their numbers.
  return [
    say('beginning', { relation: relationText(ben.relation) }),
    say('middle', { upper: relationText(shangHu.relation), lower: relationText(xiaHu.relation) }),
    say('end', { relation: relationText(bian.relation) }),
    '',
    say('trend', { trend: trendText(course), says }),
    '',
    say('stages'),
    ...numbered(favours.map((isGood, stage) => getRaw<readonly string[]>(`meihuaReport.stageAdvice.${isGood ? 'good' : 'bad'}`, [])[stage] ?? '')),
  ]
}

const dayLines = (days: readonly YingQiDayEntry[]) =>
  numbered(days.map(dayTexts).map(({ dateStr, ganZhi, lunar }) => `${dateStr} ${ganZhi} ${lunar}`))

/** First the days that matter most, then a few of the others with the reason to know them. */
function daySections({ wuxing, dates: { jiRi, xiongRi } }: YingQiAnalysis): string[] {
  // The tip alone would count as a line and keep the heading alive, so an empty list of days has
  // to be caught before `section` is called.
  const withTip = (heading: string, days: readonly YingQiDayEntry[]) => (days.length ? section(heading, say(`${heading}Tip`), ...dayLines(days.slice(0, 3))) : [])
  // The leading list shows up to five days and the other up to three: with seven good and four bad
  // days, a favourable reading shows five and three. In an unfavourable one the bad days lead, and
  // the good ones follow as a last resort.
  return wuxing.isAuspicious
    ? [...section('goodDays', ...dayLines(jiRi.slice(0, 5))), ...withTip('carefulDays', xiongRi)]
    : [...section('carefulDays', ...dayLines(xiongRi.slice(0, 5))), ...withTip('lastResort', jiRi)]
}

// ---------- The whole ----------

/** The whole reading as plain text in the language in use, for an AI. */
export function generateFullReport(reading: StoredReading, interpretation: Interpretation): string {
  const { question } = reading
  const { tiYong, waiying, timing, typeInterpretation, answer } = interpretation
  // Without `tiYong` the relation, the strengths and the advice all drop out, while the omen, the
  // timing and the answer each depend on their own field. A question of blanks alone counts as
  // none.
  return [
    ...castLine(reading),
    ...(question.trim() ? section('question', quote(question)) : []),
    hexagramLine(reading),
    ...(tiYong ? section('relation', say('relationSays', { relation: termText('terms', tiYong.relationType), says: relationDescText(tiYong) })) : []),
    ...(waiying ? section('omen', waiying) : []),
    ...(tiYong ? tiYongSections(tiYong, interpretation) : []),
    ...(timing ? [...section('timing', ...phaseLines(timing.wuxing)), ...section('course', ...courseLines(timing)), ...daySections(timing)] : []),
    ...(typeInterpretation ? section('answer', typeInterpretation) : []),
    // What calls for care first has no use for encouragement.
    ...(tiYong && !answer?.first ? section('advice', ...getRaw<readonly string[]>(`meihuaReport.adviceOn.${tiYong.relationType}`, [])) : []),
  ].join('\n\n')
}
