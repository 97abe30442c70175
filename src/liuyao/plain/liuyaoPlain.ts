import { type Begun, wordingOf } from '@/chance/wording'
import { fill } from '@/core/i18n'
import { answeredMatter } from '@/matters/firstWords'
import type { LiuyaoCastMeta } from '../board/castLiuyao'
import type { Tendency } from '../board/changeRelation'
import type { LiuyaoPan } from '../board/liuyaoEngine'
import type { YongShiKey } from '../judgement/findings/finding'
import type { Grade } from '../judgement/lineStrength'
import type { LiuyaoAnalysis } from '../judgement/liuyaoAnalyzer'
import { groundKindsOf } from './plainGrounds'
import { type PlainMatter, type PlainVerdict, placeOf, plainRules, verdictOf } from './plainRules'
import { type MatterTexts, type PlainTexts, type ProcessKey, type RelationKind, textsAt, textsOfVerdict } from './plainTexts'
import { timesOf } from './plainTimes'

interface PlainPoint {
  title: string
  text: string
}

/** The captions of the facts, as the page's own texts name them. */
type FactCaption = 'plainWhen' | 'plainWho' | 'plainNow' | 'plainWorry'

/** A Liuyao reading for somebody who knows no terms. */
export interface LiuyaoPlainReading {
  /** Verdict and advice, joined by " · "; empty where a verdict would do harm. */
  badge: string
  tone: Tendency
  headline: string
  sub: string
  /** By which the headline is known, in any language. */
  begun: string
  /** When, who holds the key, what to do now, what to fear most. */
  facts: { k: FactCaption; v: string }[]
  /** Another day, after that of the first fact, or empty. */
  whenNext: string
  reasons: PlainPoint[]
  /** All reasons are grounds that go with the verdict. */
  agrees: boolean
  conditions: { if: string; then: string }[]
  actions: PlainPoint[]
}

// ---------- What the board says ----------

const isWeak = (grade: Grade) => grade === '偏弱' || grade === '衰弱'

/** Where a board shows several relations or courses, the first in this order counts. */
const RELATIONS: Readonly<Record<YongShiKey, RelationKind>> = {
  keCai: 'comes',
  keGui: 'presses',
  keXiong: 'presses',
  keFu: 'presses',
  keZi: 'comes',
  sheng: 'comes',
  ke: 'presses',
  bihe: 'even',
  beisheng: 'asks',
  beike: 'yours',
}
const RELATION_KEYS = Object.keys(RELATIONS) as YongShiKey[]
const PROCESS_KEYS: readonly ProcessKey[] = ['chongToHe', 'heToChong', 'guaBianKe', 'fanYin', 'fuYin', 'duFa', 'liuChong', 'liuHe']

/** What the rules ask for: how the thing asked about stands (yong), the asker (shi), both to each other, and how it runs. */
function signsOf({ yongShen: yong }: LiuyaoPan, { findings, yongShenCard: { grade, defects }, shiCard: shi }: LiuyaoAnalysis, asked: string) {
  const keys = new Set<string>(findings.map(({ key }) => key))
  // How the thing asked about stands to the asker counts before how the other side does.
  const relation = (RELATION_KEYS.find((key) => keys.has(`yongShiRelation.${key}`)) ?? RELATION_KEYS.find((key) => keys.has(`shiYing.${key}`)))!
  const process = PROCESS_KEYS.find((key) => keys.has(key))
  const flags = {
    yongFirmClean: !isWeak(grade) && !defects.length,
    yongVoid: defects.includes('旬空'),
    yongBroken: defects.includes('月破'),
    yongTomb: defects.includes('入墓'),
    shiWeak: !yong.chiShi && isWeak(shi.grade),
    forgive: asked === 'forgive',
  }
  const shown = Object.entries(flags).flatMap(([flag, shows]) => (shows ? flag : []))
  return { relation, process, shows: new Set<string>([...shown, relation, process ?? 'noProcess']) }
}

type Signs = ReturnType<typeof signsOf>

/** Whoever is told to wait looks again after some days, not tomorrow. */
const LOOK_AGAIN = 5

const TONES: Readonly<Record<PlainVerdict, Tendency>> = { good: 'good', bad: 'bad', open: 'neutral' }

// ---------- The answer ----------

/** The rule whose signs show, or the one for all other boards. */
function ruleFor(rules: readonly string[] = [], { shows }: Signs): string {
  const fits = (rule: string) => rule.split(' ').every((part) => part.split('|').some((sign) => shows.has(sign)))
  return rules.find(fits) ?? 'always'
}

const point = ([title, text]: readonly [string, string, ...string[]]) => ({ title, text })

/** The lines tell the cast, and its day that somebody has asked again. */
export const wordsFor = ({ benGua, movingPos, calendar }: LiuyaoPan, begun?: Begun) =>
  wordingOf(`${benGua.name} ${movingPos.join()} ${calendar.dayGan}${calendar.dayZhi}`, begun)

/** Puts a board and its analysis into everyday words, in the language of the texts. */
export function buildPlain(
  matter: PlainMatter,
  pan: LiuyaoPan,
  analysis: LiuyaoAnalysis,
  meta: Partial<LiuyaoCastMeta>,
  { times, courses }: PlainTexts,
  allTexts: MatterTexts,
  { one, some, first } = wordsFor(pan),
): LiuyaoPlainReading {
  const verdict = verdictOf(matter, analysis.conclusion.tendency)
  const signs = signsOf(pan, analysis, answeredMatter(matter, meta))
  const rules: Partial<Record<PlainVerdict, readonly string[]>> = plainRules[matter]
  const rule = ruleFor(rules[verdict], signs)
  const texts = textsAt(allTexts, placeOf(rule, pan.yongShen.pos))
  const words = textsOfVerdict(texts, verdict)
  const answers = words.answers[rule]!
  const { place, begun } = first(`${matter} ${verdict} ${rule}`, answers.map(([sentence]) => sentence))
  const [headline, sub, badge = ''] = answers[place]!
  const { params, next } = timesOf(pan.calendar, analysis.timing, times, verdict === 'good' ? 0 : LOOK_AGAIN)
  const when = one('when', params.date || !words.undated ? words.when : words.undated)
  const relation = texts.relations && one('relation', texts.relations[RELATIONS[signs.relation]]!)
  const grounds = groundKindsOf(analysis, verdict).flatMap((kind) => (texts.grounds?.[kind] ? [one(kind, texts.grounds[kind])] : []))
  const reasons = words.reasons ? some('reasons', words.reasons, 3) : [...grounds, relation!, one('course', courses[signs.process ?? 'steady'])]
  return {
    badge,
    tone: TONES[verdict],
    headline,
    sub,
    begun,
    facts: [
      { k: 'plainWhen', v: fill(when, params) },
      { k: 'plainWho', v: words.who ? one('who', words.who) : relation![2] },
      { k: 'plainNow', v: one('now', words.now) },
      { k: 'plainWorry', v: one('fear', words.fear) },
    ],
    whenNext: when.includes('{date}') ? next : '',
    reasons: reasons.slice(0, 3).map(point),
    agrees: !words.reasons && verdict !== 'open' && grounds.length > 2,
    conditions: [one('turn', words.turn), one('otherwise', words.otherwise)].map(([condition, advice]) => ({ if: fill(condition, params), then: fill(advice, params) })),
    actions: some('steps', words.steps, 3).map(point),
  }
}
