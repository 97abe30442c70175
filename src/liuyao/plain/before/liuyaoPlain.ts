import { fill } from '@/core/i18n'
import type { LiuyaoCastMeta } from '../../board/castLiuyao'
import type { Tendency } from '../../board/changeRelation'
import type { LiuyaoPan } from '../../board/liuyaoEngine'
import type { YongShen } from '../../board/useGod'
import type { YongShiKey } from '../../judgement/findings/finding'
import type { Grade } from '../../judgement/lineStrength'
import type { LineCard, LiuyaoAnalysis } from '../../judgement/liuyaoAnalyzer'
import { plainLegacyCategories } from '../plainMatters'
import { type PlainMatter, plainRules, plainSubRules } from './plainRules'
import { type MatterTexts, type PlainTexts, type PlainTimes, type ProcessKey, type Titled, textsOfMatter } from './plainTexts'
import { type LiuyaoPlainWindows, windowsOf } from './plainWindows'

interface PlainPoint {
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
  windows: Omit<LiuyaoPlainWindows, 'risk'>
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
  yong: YongShen
  /** Everything that verdicts ask for: the tone, the state of the use god (yong) and of the asker (shi), relation and course. */
  signs: ReadonlySet<string>
  shi: LineCard
  /** How the thing asked about stands to the asker. */
  relKey: YongShiKey
  processKey: ProcessKey | undefined
  turnsLate: boolean
  windows: LiuyaoPlainWindows
}

const isWeak = (grade: Grade) => grade === '偏弱' || grade === '衰弱'

/** Where a board shows several relations or courses, the first in this order counts. */
const RELATION_KEYS: readonly YongShiKey[] = ['keCai', 'keGui', 'keXiong', 'keFu', 'keZi', 'sheng', 'ke', 'bihe', 'beisheng', 'beike']
const PROCESS_KEYS: readonly ProcessKey[] = ['chongToHe', 'heToChong', 'guaBianKe', 'fanYin', 'fuYin', 'duFa', 'liuChong', 'liuHe']

const pointOf = ([title, text]: Titled): PlainPoint => ({ title, text })

// ---------- What the board says ----------

function matterIdOf({ yongShenConfig }: LiuyaoPan, meta: Partial<LiuyaoCastMeta>): string {
  const id = yongShenConfig.categoryId || meta.categoryId || ''
  return Object.hasOwn(plainLegacyCategories, id) ? plainLegacyCategories[id]! : id
}

function flagsOf({ yongShenCard: { grade, defects }, shiCard: shi }: LiuyaoAnalysis, { xunKong, yuePo }: YongShen) {
  const isBuried = defects.includes('入墓')
  return {
    yongFirm: !isWeak(grade),
    yongFirmClean: !isWeak(grade) && !xunKong && !yuePo && !isBuried,
    yongWeak: isWeak(grade),
    yongVoid: xunKong,
    yongBroken: yuePo,
    yongTomb: isBuried,
    shiVoid: shi.defects.includes('旬空'),
    shiBroken: shi.defects.includes('月破') || shi.defects.includes('日破'),
    shiTomb: shi.defects.includes('入墓'),
  }
}

/** How the thing asked about stands to the asker counts before how the other side does. */
function relationKeyOf(findings: ReadonlySet<string>) {
  return (RELATION_KEYS.find((key) => findings.has(`yongShiRelation.${key}`)) ?? RELATION_KEYS.find((key) => findings.has(`shiYing.${key}`)))!
}

function contextOf(pan: LiuyaoPan, analysis: LiuyaoAnalysis, meta: Partial<LiuyaoCastMeta>, texts: PlainTexts): LiuyaoPlainContext {
  const cat = matterIdOf(pan, meta)
  const matter = Object.hasOwn(plainRules, cat) ? (cat as PlainMatter) : 'other'
  const findings = new Set<string>(analysis.findings.map(({ key }) => key))
  const tone = analysis.conclusion.tendency
  const { yongShen: yong, calendar } = pan
  const relKey = relationKeyOf(findings)
  const processKey = PROCESS_KEYS.find((key) => findings.has(key))
  const flagged = Object.entries(flagsOf(analysis, yong)).flatMap(([flag, shows]) => (shows ? flag : []))
  return {
    cat,
    matter,
    texts,
    words: textsOfMatter(texts, matter),
    tone,
    yong,
    signs: new Set(['always', tone, ...flagged, relKey, processKey ?? 'noProcess']),
    shi: analysis.shiCard,
    relKey,
    processKey,
    turnsLate: findings.has('guaBianKe'),
    windows: windowsOf(calendar, analysis.timing, texts.times),
  }
}

// ---------- The verdict ----------

function verdictOf({ matter, texts, words, signs, relKey, processKey }: LiuyaoPlainContext): Pick<LiuyaoPlainReading, 'badge' | 'headline' | 'sub'> {
  const fits = (rule: string) => rule.split(' ').every((part) => part.split('|').some((sign) => signs.has(sign)))
  const [badge, headline] = words.verdicts[plainRules[matter].find(fits)!]!
  const sub = words.subs[plainSubRules[matter]?.find(fits) ?? 'always']!
  const [relation] = words.relations[relKey]
  const names = { relation, course: processKey ? texts.courseNames[processKey] : relation }
  return { badge: fill(badge, names), headline, sub: fill(sub, names) }
}

function riskOf({ words, yong, turnsLate, shi }: LiuyaoPlainContext): string {
  if (yong.xunKong) return words.risks.kong
  if (yong.yuePo) return words.risks.po
  if (turnsLate) return words.risks.bianKe
  return isWeak(shi.grade) ? words.risks.shiWeak : words.risks.generic
}

function timingOf({ days, near, far, risk }: LiuyaoPlainWindows, times: PlainTimes): { when: string; whenRisk: string } {
  const [first, second] = days
  if (first) return { when: first, whenRisk: second ? fill(times.second, { time: second }) : '' }
  if (near) return { when: near, whenRisk: risk ? fill(times.sticking, { time: risk }) : '' }
  return { when: far ? fill(times.far, { time: far }) : times.none, whenRisk: '' }
}

// ---------- Reasons, conditions, actions ----------

function subjectReason({ words, yong, signs }: LiuyaoPlainContext): Titled {
  if (yong.source === '伏神') return words.subject.hidden
  if (signs.has('yongVoid')) return words.subject.void
  if (signs.has('yongBroken')) return words.subject.broken
  return signs.has('yongFirm') ? words.subject.strong : words.subject.weak
}

/** A machine that holds its owner up is no pressure. */
const isPressure = (relKey: YongShiKey, matter: PlainMatter) =>
  ['keGui', 'keXiong', 'keZi'].includes(relKey) || (relKey === 'ke' && matter !== 'guzhang')

function relationReason({ matter, words, tone, relKey }: LiuyaoPlainContext): Titled {
  const [label, , reason] = words.relations[relKey]
  return tone === 'good' && isPressure(relKey, matter) ? words.softened : [label, reason]
}

function reasonsOf(context: LiuyaoPlainContext): PlainPoint[] {
  const { texts, words, processKey } = context
  const course = processKey ? words.courses[processKey] : texts.reasons.steady
  return [subjectReason(context), relationReason(context), course].map(pointOf)
}

function conditionsOf({ texts: { turns, matters }, words, relKey, processKey, windows }: LiuyaoPlainContext): LiuyaoPlainReading['conditions'] {
  const window = windows.days[0] ?? windows.near
  // Where a matter has words of its own, nobody stands on the other side: weather and luck don't press or wait.
  const counterpart = words.relations[relKey] === matters.other.relations[relKey] ? relKey : undefined
  const at = ([condition, advice]: Titled, time: string): Titled => [fill(condition, { time }), advice]
  const rows = words.conditions ?? [
    window && at(turns.noMovement, window),
    (counterpart === 'beisheng' && turns.waitingForThem) ||
      ((counterpart === 'ke' || counterpart === 'keGui') && turns.pressure) ||
      (processKey === 'chongToHe' && turns.firstTalkFails),
    windows.risk && at(turns.riskWindow, windows.risk),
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

/** Puts a board and its analysis into everyday words, in the language of the texts. */
export function buildPlain(pan: LiuyaoPan, analysis: LiuyaoAnalysis, meta: Partial<LiuyaoCastMeta>, texts: PlainTexts): LiuyaoPlainReading {
  const context = contextOf(pan, analysis, meta, texts)
  const { words, relKey, windows } = context
  const { when, whenRisk } = timingOf(windows, texts.times)
  const actions = actionsOf(context)
  const riskText = riskOf(context)
  return {
    categoryId: context.cat,
    categoryLabel: meta.categoryName ?? '',
    tone: context.tone,
    ...verdictOf(context),
    when,
    whenRisk,
    windows: { days: windows.days, near: windows.near, far: windows.far },
    facts: [
      { k: 'plainWhen', v: when },
      { k: 'plainWho', v: words.relations[relKey][1] },
      { k: 'plainNow', v: actions[0]!.text },
      { k: 'plainWorry', v: riskText },
    ],
    reasons: reasonsOf(context),
    conditions: conditionsOf(context),
    actions,
    riskText,
  }
}
