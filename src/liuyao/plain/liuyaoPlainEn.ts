/*
 * Turns a Chinese reading into English, mostly by looking up whole texts in a map built once, at
 * load, from the plain tables. Texts with a date in them can't be listed there, so patterns take
 * them apart and render the time separately. localizePlain sends each text through tr, trIf or
 * trWhen. Whatever none of them knows stays Chinese instead of failing.
 */
import type { LiuyaoPlainReading, PlainPoint } from './liuyaoPlain'
import { phrasesOf } from './pair'
import { plainActions } from './plainActions'
import { plainConditions } from './plainConditions'
import { plainDefectActions } from './plainDefectActions'
import { plainProcessByMatter, plainProcessTypes } from './plainProcesses'
import { plainRelations, plainRelationsByMatter } from './plainRelations'
import { plainRisks, plainRisksGeneric } from './plainRisks'
import { plainRules } from './plainRules'
import * as sentences from './plainSentences'
import { plainSubjectDefault, plainSubjects } from './plainSubjects'
import { plainSubs } from './plainSubs'

/** Every table whose texts can reach a reading. */
export const PLAIN_TABLES = {
  ...sentences,
  plainActions,
  plainConditions,
  plainDefectActions,
  plainProcessByMatter,
  plainProcessTypes,
  plainRelations,
  plainRelationsByMatter,
  plainRisks,
  plainRisksGeneric,
  plainRules,
  plainSubjectDefault,
  plainSubjects,
  plainSubs,
}

/** Whole texts, as the reading carries them, to their English. */
export const plainPhrasesEn: ReadonlyMap<string, string> = /* @__PURE__ */ phrasesOf(PLAIN_TABLES)

const monthNamesEn = [
  'January',
  'February',
  'March',
  'April',
  'May',
  'June',
  'July',
  'August',
  'September',
  'October',
  'November',
  'December',
]
/**
 * Months count from 1 and the array from 0: "3" reads index 2, March. A number outside 1 to 12,
 * such as "13", finds no name and stays "13月".
 */
const enMonthName = (month: string) => monthNamesEn[Number(month) - 1] ?? `${month}月`

const TIMES: Readonly<Record<string, string>> = {
  这个月前后: 'around this month',
  下个月前后: 'around next month',
  '暂无明确时间窗，先看下一次进展': 'no clear timing window yet; watch the next development',
  暂无明确时间窗: 'no clear timing window yet',
}

/** The first pattern that fits the whole text renders it. */
const TIME_PATTERNS: readonly (readonly [RegExp, (first: string, second: string) => string])[] = [
  [/^约\s*(\d{1,2})\s*月前后$/, (month) => `around ${enMonthName(month)}`],
  [/^明年\s*(\d{1,2})\s*月前后$/, (month) => `around ${enMonthName(month)} next year`],
  [/^(\d{1,2})月(\d{1,2})日前后$/, (month, day) => `around ${enMonthName(month)} ${day}`],
  [/^明年(\d{1,2})月(\d{1,2})日前后$/, (month, day) => `around ${enMonthName(month)} ${day} next year`],
  [/^次选\s*(.+)$/, (rest) => `alternative: ${trWhen(rest)}`],
  [/^(.+)容易卡一次$/, (time) => `${trWhen(time)} may be a sticking point`],
  [
    /^近期没有明显应期；较远的参考在(.+)（参考意义有限）$/,
    (time) => `no clear near-term window; a distant reference is ${trWhen(time)} (limited value)`,
  ],
]
/**
 * Lets tr tell a time from other unknown texts. Only the start is anchored, so 下个月前后容易卡一次 passes
 * too, and trWhen then has to fit the whole of it.
 */
const TIME_START = /^(这个月前后|下个月前后|暂无明确时间窗|(约|明年)\s*\d{1,2}\s*月前后|(明年)?\d{1,2}月\d{1,2}日前后)/

/** English for a timing label; one that it doesn't know comes back as it is. */
function trWhen(text: string): string {
  const label = text.trim()
  // An own-property check keeps inherited names such as "constructor" from counting as labels.
  if (Object.hasOwn(TIMES, label)) return TIMES[label]!
  for (const [pattern, render] of TIME_PATTERNS) {
    // Without a match, first is undefined and the loop goes on. Some renderers call trWhen again
    // on the inner time: 下个月前后容易卡一次 captures 下个月前后, which gives "around next month may be a
    // sticking point".
    const [, first, second = ''] = pattern.exec(label) ?? []
    if (first) return render(first, second)
  }
  return text
}

/** English for one text; one that it doesn't know comes back as it is. */
function tr(text: string | null | undefined): string {
  if (!text) return ''
  return plainPhrasesEn.get(text) ?? (TIME_START.test(text) ? trWhen(text) : text)
}

/** English for the clause of a condition. */
function trIf(text: string): string {
  // The whole phrase has to be tried first: 如果到了容易反复的那段时间 also fits the last pattern below, which
  // would leave its second half in Chinese.
  const phrase = plainPhrasesEn.get(text)
  if (phrase) return phrase
  const [, quietTime] = /^如果(.+?)还没有动静$/.exec(text) ?? []
  if (quietTime) return `If there is still no movement by ${trWhen(quietTime)}`
  const [, riskyTime] = /^如果到了(.+)$/.exec(text) ?? []
  return riskyTime ? `If it reaches ${trWhen(riskyTime)}` : tr(text)
}

/**
 * The windows are left out because localizePlain doesn't carry them over.
 */
export type LiuyaoPlainReadingEn = Omit<LiuyaoPlainReading, 'windows'>

const trPoint = ({ title, text }: PlainPoint): PlainPoint => ({ title: tr(title), text: tr(text) })

/** The English copy of a reading. */
export function localizePlain(reading: LiuyaoPlainReading): LiuyaoPlainReadingEn
export function localizePlain(reading: LiuyaoPlainReading | null | undefined): LiuyaoPlainReadingEn | null | undefined
export function localizePlain(reading: LiuyaoPlainReading | null | undefined) {
  // Null stays null and undefined stays undefined, as the second overload promises.
  if (!reading) return reading
  const when = trWhen(reading.when)
  // The time and the risk each appear twice, as a field and as a fact, so both places share one
  // translation. The other two facts are taken by position, 1 and 2, so their order in the reading
  // matters; a missing one becomes an empty string.
  const riskText = tr(reading.riskText)
  return {
    categoryId: reading.categoryId,
    categoryLabel: reading.categoryLabel,
    tone: reading.tone,
    badge: tr(reading.badge),
    headline: tr(reading.headline),
    sub: tr(reading.sub),
    when,
    whenRisk: reading.whenRisk && trWhen(reading.whenRisk),
    facts: [
      { k: 'When', v: when },
      { k: 'Key factor', v: tr(reading.facts[1]?.v) },
      { k: 'Do now', v: tr(reading.facts[2]?.v) },
      { k: 'Main risk', v: riskText },
    ],
    reasons: reading.reasons.map(trPoint),
    conditions: reading.conditions.map((condition) => ({ if: trIf(condition.if), then: tr(condition.then) })),
    actions: reading.actions.map(trPoint),
    riskText,
  }
}

export const _internal = { tr, trWhen, trIf }
