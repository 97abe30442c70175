import { fill } from '@/core/i18n'
import type { LiuyaoCastMeta } from '../board/castLiuyao'
import type { Tendency } from '../board/changeRelation'
import type { LiuyaoPan } from '../board/liuyaoEngine'
import type { PresentYongShen } from '../board/useGod'
import type { YongShiKey } from '../judgement/findings/finding'
import type { Defect } from '../judgement/lineStrength'
import type { LiuyaoAnalysis, ShiCard } from '../judgement/liuyaoAnalyzer'
import { plainLegacyCategories } from './plainMatters'
import { type PlainMatter, plainRules, plainSubRules } from './plainRules'
import { type MatterTexts, type PlainTexts, type PlainTimes, type ProcessKey, type Titled, textsOfMatter } from './plainTexts'
import { type LiuyaoPlainWindows, fmtMonth, parseMonth, windowsOf } from './plainWindows'

export interface PlainPoint {
  title: string
  text: string
}

/** The captions of the facts, as the page's own texts name them. */
type FactCaption = 'plainWhen' | 'plainWho' | 'plainNow' | 'plainWorry'

/** A Liuyao reading for somebody who knows no terms. */
export interface LiuyaoPlainReading {
  /** Empty when the matter is unknown. */
  categoryId: string
  categoryLabel: string
  tone: Tendency
  /** Outlook and advice, joined by " · ". */
  badge: string
  headline: string
  sub: string
  when: string
  /** A second line on timing, or empty. */
  whenRisk: string
  windows: { days: string[]; near: string | null; far: string | null }
  /** When, who holds the key, what to do now, what to fear most. */
  facts: { k: FactCaption; v: string }[]
  reasons: PlainPoint[]
  conditions: { if: string; then: string }[]
  actions: PlainPoint[]
  riskText: string
}

/** What the steps of a reading share. */
interface LiuyaoPlainContext {
  cat: string
  matter: PlainMatter
  texts: PlainTexts
  /** What can be said about this matter. */
  words: MatterTexts
  tone: Tendency
  /** Undefined when the board has no use god. */
  yong: PresentYongShen | undefined
  /** Everything that verdicts ask for: the tone, the state of the use god (yong) and of the asker (shi), relation and course. */
  signs: ReadonlySet<string>
  shiGrade: string
  shiDefects: readonly Defect[]
  /** How the thing asked about stands to the asker. */
  relKey: YongShiKey | undefined
  processKey: ProcessKey | undefined
  turnsLate: boolean
  windows: LiuyaoPlainWindows
}

const FIRM = /旺|中和/
const WEAK = /[弱衰休囚死]/

/** Where a board shows several relations or courses, the first in this order counts. */
const RELATION_KEYS: readonly YongShiKey[] = ['keCai', 'keGui', 'keXiong', 'keFu', 'keZi', 'sheng', 'ke', 'bihe', 'beisheng', 'beike']
const PROCESS_KEYS: readonly ProcessKey[] = ['chongToHe', 'heToChong', 'guaBianKe', 'fanYin', 'fuYin', 'duFa', 'liuChong', 'liuHe']

const pointOf = ([title, text]: Titled): PlainPoint => ({ title, text })

// ---------- What the board says ----------

function matterIdOf(pan: LiuyaoPan, meta?: Partial<LiuyaoCastMeta> | null): string {
  const id = pan.yongShenConfig?.categoryId || meta?.categoryId || ''
  return Object.hasOwn(plainLegacyCategories, id) ? plainLegacyCategories[id]! : id
}

/** A card's main line ends in the grade. */
const gradeOf = (card?: ShiCard | null) => card?.main.split(' · ').at(-1) ?? ''

function flagsOf(yong: PresentYongShen | undefined, grade: string, defects: readonly Defect[], shiDefects: readonly Defect[]) {
  const firm = FIRM.test(grade)
  const tomb = defects.includes('入墓')
  return {
    yongFirm: firm,
    yongFirmClean: firm && !yong?.xunKong && !yong?.yuePo && !tomb,
    yongWeak: WEAK.test(grade),
    yongVoid: Boolean(yong?.xunKong) || defects.includes('旬空'),
    yongBroken: Boolean(yong?.yuePo) || defects.includes('月破'),
    yongTomb: tomb,
    shiVoid: shiDefects.includes('旬空'),
    shiBroken: shiDefects.includes('月破') || shiDefects.includes('日破'),
    shiTomb: shiDefects.includes('入墓'),
  }
}

/** How the thing asked about stands to the asker counts before how the other side does. */
function relationKeyOf(findings: ReadonlySet<string>) {
  return (
    RELATION_KEYS.find((key) => findings.has(`yongShiRelation.${key}`)) ?? RELATION_KEYS.find((key) => findings.has(`shiYing.${key}`))
  )
}

function contextOf(pan: LiuyaoPan, analysis: LiuyaoAnalysis, texts: PlainTexts, meta?: Partial<LiuyaoCastMeta> | null): LiuyaoPlainContext {
  const cat = matterIdOf(pan, meta)
  const matter = Object.hasOwn(plainRules, cat) ? (cat as PlainMatter) : 'other'
  const findings = new Set<string>((analysis.findings ?? []).map(({ key }) => key))
  const tone = analysis.conclusion?.tendency ?? 'neutral'
  const yong = pan.yongShen?.present ? pan.yongShen : undefined
  const shiDefects = analysis.shiCard?.defects ?? []
  const relKey = relationKeyOf(findings)
  const processKey = PROCESS_KEYS.find((key) => findings.has(key))
  const flags = flagsOf(yong, gradeOf(analysis.yongShenCard), analysis.yongShenCard?.defects ?? [], shiDefects)
  const flagged = Object.entries(flags).flatMap(([flag, shows]) => (shows ? flag : []))
  return {
    cat,
    matter,
    texts,
    words: textsOfMatter(texts, matter),
    tone,
    yong,
    signs: new Set(['always', tone, ...flagged, relKey ?? 'noRelation', processKey ?? 'noProcess']),
    shiGrade: gradeOf(analysis.shiCard),
    shiDefects,
    relKey,
    processKey,
    turnsLate: findings.has('guaBianKe'),
    windows: windowsOf(pan, analysis, texts.times),
  }
}

// ---------- The verdict ----------

function verdictOf({ matter, texts, words, signs, relKey, processKey }: LiuyaoPlainContext): Pick<LiuyaoPlainReading, 'badge' | 'headline' | 'sub'> {
  const fits = (rule: string) => rule.split(' ').every((part) => part.split('|').some((sign) => signs.has(sign)))
  const [badge, headline] = words.verdicts[plainRules[matter].find(fits)!]!
  const sub = words.subs[plainSubRules[matter]?.find(fits) ?? 'always']!
  const [relation] = relKey ? words.relations[relKey] : texts.noRelation
  const names = { relation, course: processKey ? texts.courseNames[processKey] : relation }
  return { badge: fill(badge, names), headline, sub: fill(sub, names) }
}

function riskOf({ words, yong, turnsLate, shiGrade }: LiuyaoPlainContext): string {
  if (yong?.xunKong) return words.risks.kong
  if (yong?.yuePo) return words.risks.po
  if (turnsLate) return words.risks.bianKe
  return WEAK.test(shiGrade) ? words.risks.shiWeak : words.risks.generic
}

function timingOf({ days, near, far, risk }: LiuyaoPlainWindows, times: PlainTimes): { when: string; whenRisk: string } {
  const [first, second] = days
  if (first) return { when: first.label, whenRisk: second ? fill(times.second, { time: second.label }) : '' }
  if (near) return { when: near.label, whenRisk: risk ? fill(times.sticking, { time: risk.label }) : '' }
  return { when: far ? fill(times.far, { time: far.label }) : times.none, whenRisk: '' }
}

// ---------- Reasons, conditions, actions ----------

function subjectReason({ texts, words, yong, signs }: LiuyaoPlainContext): Titled {
  if (!yong) return texts.reasons.noSubject
  if (yong.source === '伏神') return words.subject.hidden
  if (signs.has('yongVoid')) return words.subject.void
  if (signs.has('yongBroken')) return words.subject.broken
  if (signs.has('yongFirm')) return words.subject.strong
  return signs.has('yongWeak') ? words.subject.weak : texts.reasons.average
}

/** A machine that holds its owner up is no pressure. */
const isPressure = (relKey: YongShiKey, matter: PlainMatter) =>
  ['keGui', 'keXiong', 'keZi'].includes(relKey) || (relKey === 'ke' && matter !== 'guzhang')

function relationReason({ matter, words, tone, relKey }: LiuyaoPlainContext): Titled | undefined {
  if (!relKey) return undefined
  const [label, , reason] = words.relations[relKey]
  return tone === 'good' && isPressure(relKey, matter) ? words.softened : [label, reason]
}

function selfReason({ texts: { reasons }, shiGrade, shiDefects }: LiuyaoPlainContext): Titled | undefined {
  if (shiDefects.some((defect) => defect !== '日破')) return reasons.selfUnsettled
  if (WEAK.test(shiGrade)) return reasons.selfWeak
  return FIRM.test(shiGrade) ? reasons.selfFirm : undefined
}

function reasonsOf(context: LiuyaoPlainContext): PlainPoint[] {
  const { texts, words, processKey } = context
  return [
    subjectReason(context),
    relationReason(context),
    processKey ? words.courses[processKey] : texts.reasons.steady,
    selfReason(context),
    texts.reasons.window,
    texts.reasons.notFinal,
  ]
    .filter((reason) => reason !== undefined)
    .slice(0, 3)
    .map(pointOf)
}

function conditionsOf({ texts: { turns, matters }, words, relKey, processKey, windows }: LiuyaoPlainContext): LiuyaoPlainReading['conditions'] {
  const window = windows.days[0] ?? windows.near
  // Where a matter has words of its own, nobody stands on the other side: weather and luck don't press or wait.
  const counterpart = relKey && words.relations[relKey] === matters.other.relations[relKey] ? relKey : undefined
  const at = ([condition, advice]: Titled, time: string): Titled => [fill(condition, { time }), advice]
  const rows = words.conditions ?? [
    window && at(turns.noMovement, window.label),
    (counterpart === 'beisheng' && turns.waitingForThem) ||
      ((counterpart === 'ke' || counterpart === 'keGui') && turns.pressure) ||
      (processKey === 'chongToHe' && turns.firstTalkFails),
    windows.risk && at(turns.riskWindow, windows.risk.label),
    turns.raising,
    turns.waitingForSignal,
  ]
  return rows
    .filter((row) => !!row)
    .slice(0, 2)
    .map(([condition, advice]) => ({ if: condition, then: advice }))
}

function actionsOf({ words: { actions, held }, signs }: LiuyaoPlainContext): PlainPoint[] {
  const [first, ...others] = actions
  const urgent =
    (signs.has('yongVoid') && held?.void) || (signs.has('yongTomb') && held?.tomb) || (signs.has('yongBroken') && held?.broken) || first
  return [urgent, ...others].map(pointOf)
}

// ---------- The reading ----------

/** Puts a board and its analysis into everyday words, in the language of the texts; null when one of the three is missing. */
export function buildPlain(
  pan: LiuyaoPan | null | undefined,
  analysis: LiuyaoAnalysis | null | undefined,
  meta: Partial<LiuyaoCastMeta> | null | undefined,
  texts: PlainTexts | null,
): LiuyaoPlainReading | null {
  if (!pan?.rows || !analysis || !texts) return null
  const context = contextOf(pan, analysis, texts, meta)
  const { words, relKey, windows } = context
  const { when, whenRisk } = timingOf(windows, texts.times)
  const actions = actionsOf(context)
  const riskText = riskOf(context)
  return {
    categoryId: context.cat,
    categoryLabel: meta?.categoryName ?? '',
    tone: context.tone,
    ...verdictOf(context),
    when,
    whenRisk,
    windows: { days: windows.days.map(({ label }) => label), near: windows.near?.label ?? null, far: windows.far?.label ?? null },
    facts: [
      { k: 'plainWhen', v: when },
      { k: 'plainWho', v: relKey ? words.relations[relKey][1] : texts.noRelation[1] },
      { k: 'plainNow', v: actions[0]!.text },
      { k: 'plainWorry', v: riskText },
    ],
    reasons: reasonsOf(context),
    conditions: conditionsOf(context),
    actions,
    riskText,
  }
}

export const _internal = { parseMonth, fmtMonth, windowsOf }
