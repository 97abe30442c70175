import type { Defect, LiuyaoAnalysis, LiuyaoCastMeta, LiuyaoPan, PresentYongShen, ShiCard, Tendency, YongShiKey } from '../types'
import type { Titled } from './pair'
import { plainActions } from './plainActions'
import { plainConditions } from './plainConditions'
import { type DefectKind, plainDefectActions } from './plainDefectActions'
import { type PlainMatter, plainLegacyCategories } from './plainMatters'
import { type ProcessKey, plainProcessByMatter, plainProcessTypes } from './plainProcesses'
import { type PlainRelation, plainRelations, plainRelationsByMatter } from './plainRelations'
import { type RiskKind, plainRisks, plainRisksGeneric } from './plainRisks'
import { type PlainCondition, type PlainFlag, type PlainSign, plainRules } from './plainRules'
import { CONDITIONS, REASONS, SOFTENED, UNKNOWN_MATTER, YOUR_OWN_STATE } from './plainSentences'
import { type SubjectState, plainSubjectDefault, plainSubjects } from './plainSubjects'
import { plainSubs } from './plainSubs'
import { type LiuyaoPlainWindows, fmtMonth, parseMonth, windowsOf } from './plainWindows'

export interface PlainPoint {
  title: string
  text: string
}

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
  facts: { k: string; v: string }[]
  reasons: PlainPoint[]
  conditions: { if: string; then: string }[]
  actions: PlainPoint[]
  riskText: string
}

/** What the steps of a reading share. */
interface LiuyaoPlainContext {
  cat: string
  /** The matter, when there are texts of its own for it. */
  matter: PlainMatter | undefined
  tone: Tendency
  /** Undefined when the board has no use god. */
  yong: PresentYongShen | undefined
  flags: Record<PlainFlag, boolean>
  defects: readonly Defect[]
  shiGrade: string
  shiDefects: readonly Defect[]
  findings: ReadonlySet<string>
  relKey: YongShiKey | undefined
  rel: PlainRelation['zh'] | undefined
  processKey: ProcessKey | undefined
  process: PlainPoint | undefined
  windows: LiuyaoPlainWindows
}

const FIRM = /旺|中和/
const WEAK = /[弱衰休囚死]/
/** Relation labels that speak of pressure. */
const PRESSURE = /压|回避|阻碍|受阻|消耗/

const RELATION_KEYS = Object.keys(plainRelations) as YongShiKey[]

const pointOf = ({ zh: [title, text] }: Titled): PlainPoint => ({ title, text })
const isMatter = (id: string): id is PlainMatter => Object.hasOwn(plainRules, id)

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

function processOf(findings: ReadonlySet<string>, matter?: PlainMatter) {
  const row = plainProcessTypes.find(({ key }) => findings.has(key))
  if (!row) return { processKey: undefined, process: undefined }
  const own = matter && plainProcessByMatter[matter]?.[row.key]
  const [, title, text] = row.zh
  return { processKey: row.key, process: own ? pointOf(own) : { title, text } }
}

function contextOf(pan: LiuyaoPan, analysis: LiuyaoAnalysis, meta?: Partial<LiuyaoCastMeta> | null): LiuyaoPlainContext {
  const cat = matterIdOf(pan, meta)
  const matter = isMatter(cat) ? cat : undefined
  const findings = new Set<string>((analysis.findings ?? []).map(({ key }) => key))
  const yong = pan.yongShen?.present ? pan.yongShen : undefined
  const defects = analysis.yongShenCard?.defects ?? []
  const shiDefects = analysis.shiCard?.defects ?? []
  const relKey = relationKeyOf(findings)
  return {
    cat,
    matter,
    tone: analysis.conclusion?.tendency ?? 'neutral',
    yong,
    flags: flagsOf(yong, gradeOf(analysis.yongShenCard), defects, shiDefects),
    defects,
    shiGrade: gradeOf(analysis.shiCard),
    shiDefects,
    findings,
    relKey,
    rel: relKey && ((matter && plainRelationsByMatter[matter]?.[relKey]) ?? plainRelations[relKey]).zh,
    ...processOf(findings, matter),
    windows: windowsOf(pan, analysis),
  }
}

// ---------- The verdict ----------

function shows(context: LiuyaoPlainContext, sign: PlainSign): boolean {
  if (sign === 'noProcess') return !context.processKey
  if (sign in context.flags) return context.flags[sign as PlainFlag]
  return sign === context.tone || sign === context.relKey || sign === context.processKey
}

const fits = (context: LiuyaoPlainContext, { when }: { when: PlainCondition }) =>
  when.every((sign) => (typeof sign === 'string' ? shows(context, sign) : sign.some((one) => shows(context, one))))

function verdictOf(context: LiuyaoPlainContext): Pick<LiuyaoPlainReading, 'badge' | 'headline' | 'sub'> {
  if (!context.matter) return verdictOfUnknown(context)
  const [badge, headline] = plainRules[context.matter].find((rule) => fits(context, rule))!.zh
  return { badge, headline, sub: plainSubs[context.matter].find((sub) => fits(context, sub))!.zh }
}

function verdictOfUnknown({ tone, yong, relKey, rel, processKey }: LiuyaoPlainContext) {
  const texts = UNKNOWN_MATTER
  if (tone === 'good') {
    const headline =
      (processKey === 'chongToHe' && texts.goodAfterSetback) ||
      (processKey === 'guaBianKe' && texts.goodButTurning) ||
      (relKey === 'beike' && texts.goodIfYouAct) ||
      (relKey === 'sheng' && texts.goodWithHelp) ||
      texts.good
    const outlook = processKey === 'chongToHe' ? '值得争取' : '偏向顺利'
    const course = plainProcessTypes.find(({ key }) => key === processKey)?.zh[0] ?? rel?.[0]
    return {
      badge: course ? `${outlook} · ${course}` : outlook,
      headline: headline.zh,
      sub: `关键不在运气，而在“${rel?.[0] ?? '你怎么推进'}”：先做好自己能控制的部分，再看对方的反应。`,
    }
  }
  if (tone === 'bad') {
    const headline =
      (yong?.xunKong && texts.badMissingLink) ||
      (processKey === 'chongToHe' && texts.badWithSecondChance) ||
      (relKey === 'ke' && texts.badUnderPressure) ||
      texts.bad
    return { badge: (yong?.xunKong ? texts.badgeMissingLink : texts.badgeBad).zh, headline: headline.zh, sub: texts.subBad.zh }
  }
  return { badge: texts.badgeOpen.zh, headline: texts.open.zh, sub: texts.subOpen.zh }
}

function riskOf({ matter, yong, findings, shiGrade }: LiuyaoPlainContext): string {
  const kind: RiskKind =
    (yong?.xunKong && 'kong') ||
    (yong?.yuePo && 'po') ||
    (findings.has('guaBianKe') && 'bianKe') ||
    (WEAK.test(shiGrade) && 'shiWeak') ||
    'generic'
  return ((matter && plainRisks[matter]) ?? plainRisksGeneric)[kind].zh
}

function timingOf({ days, near, far, risk }: LiuyaoPlainWindows): { when: string; whenRisk: string } {
  const [first, second] = days
  if (first) return { when: first.label, whenRisk: second ? `次选 ${second.label}` : '' }
  if (near) return { when: near.label, whenRisk: risk ? `${risk.label}容易卡一次` : '' }
  if (far) return { when: `近期没有明显应期；较远的参考在${far.label}（参考意义有限）`, whenRisk: '' }
  return { when: '暂无明确时间窗，先看下一次进展', whenRisk: '' }
}

// ---------- Reasons, conditions, actions ----------

function subjectReason({ matter, yong, flags }: LiuyaoPlainContext): Titled {
  if (!yong) return REASONS.noSubject
  const state: SubjectState | false =
    (yong.source === '伏神' && 'hidden') ||
    (flags.yongVoid && 'void') ||
    (flags.yongBroken && 'broken') ||
    (flags.yongFirm && 'strong') ||
    (flags.yongWeak && 'weak')
  return state ? ((matter && plainSubjects[matter]) ?? plainSubjectDefault)[state] : REASONS.average
}

function relationReason({ matter, tone, rel }: LiuyaoPlainContext): PlainPoint | undefined {
  if (!rel) return undefined
  const [short, , reason] = rel
  if (tone === 'good' && PRESSURE.test(short)) return pointOf((matter && SOFTENED[matter]) ?? SOFTENED.default)
  return { title: short, text: reason }
}

function selfReason({ shiGrade, shiDefects }: LiuyaoPlainContext): Titled | undefined {
  if (shiDefects.some((defect) => defect !== '日破')) return REASONS.selfUnsettled
  if (WEAK.test(shiGrade)) return REASONS.selfWeak
  return FIRM.test(shiGrade) ? REASONS.selfFirm : undefined
}

function reasonsOf(context: LiuyaoPlainContext): PlainPoint[] {
  const self = selfReason(context)
  const candidates = [
    pointOf(subjectReason(context)),
    relationReason(context),
    context.process ?? pointOf(REASONS.steady),
    self && pointOf(self),
    pointOf(REASONS.window),
    pointOf(REASONS.notFinal),
  ].filter((reason) => reason !== undefined)
  return candidates.filter(({ title }, index) => candidates.findIndex((other) => other.title === title) === index).slice(0, 3)
}

function conditionsOf({ matter, relKey, processKey, windows }: LiuyaoPlainContext): LiuyaoPlainReading['conditions'] {
  const fixed = matter && plainConditions[matter]
  if (fixed) return fixed.map(({ zh: [condition, advice] }) => ({ if: condition, then: advice }))

  const window = windows.days[0] ?? windows.near
  const turn =
    (relKey === 'beisheng' && CONDITIONS.waitingForThem) ||
    ((relKey === 'ke' || relKey === 'keGui') && CONDITIONS.pressure) ||
    (processKey === 'chongToHe' && CONDITIONS.firstTalkFails)
  const rows = [
    window && [`如果${window.label}还没有动静`, ...CONDITIONS.noMovement.zh],
    turn && turn.zh,
    windows.risk && [`如果到了${windows.risk.label}`, ...CONDITIONS.riskWindow.zh],
    CONDITIONS.raising.zh,
    CONDITIONS.waitingForSignal.zh,
  ]
  return rows
    .filter((row) => !!row)
    .slice(0, 2)
    .map(([condition, advice]) => ({ if: condition!, then: advice! }))
}

function actionsOf({ matter, flags }: LiuyaoPlainContext): PlainPoint[] {
  if (!matter) return plainActions.default.map(pointOf)
  const [first, second, third] = plainActions[matter]
  const defect: DefectKind | false = (flags.yongVoid && 'void') || (flags.yongTomb && 'tomb') || (flags.yongBroken && 'broken')
  return [defect ? plainDefectActions[matter][defect] : first, second, third].map(pointOf)
}

// ---------- The reading ----------

/** Puts a board and its analysis into everyday Chinese; null when either is missing. */
export function buildPlain(
  pan: LiuyaoPan | null | undefined,
  analysis: LiuyaoAnalysis | null | undefined,
  meta?: Partial<LiuyaoCastMeta> | null,
): LiuyaoPlainReading | null {
  if (!pan?.rows || !analysis) return null
  const context = contextOf(pan, analysis, meta)
  const { days, near, far } = context.windows
  const { when, whenRisk } = timingOf(context.windows)
  const actions = actionsOf(context)
  const riskText = riskOf(context)
  return {
    categoryId: context.cat,
    categoryLabel: meta?.categoryName ?? '',
    tone: context.tone,
    ...verdictOf(context),
    when,
    whenRisk,
    windows: { days: days.map(({ label }) => label), near: near?.label ?? null, far: far?.label ?? null },
    facts: [
      { k: '什么时候', v: when },
      { k: '关键在谁', v: context.rel?.[1] ?? YOUR_OWN_STATE.zh },
      { k: '现在做什么', v: actions[0]!.text },
      { k: '最怕什么', v: riskText },
    ],
    reasons: reasonsOf(context),
    conditions: conditionsOf(context),
    actions,
    riskText,
  }
}

export const _internal = { parseMonth, fmtMonth, windowsOf }
