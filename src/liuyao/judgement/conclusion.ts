import type { Tendency } from '../board/changeRelation'
import type { LiuyaoFinding } from './findings/finding'
import { type Judgement, hasDefects, isHindranceOnYong, isHindrancePowerless, isMovingLine, isSpent, isStrong } from './judgement'
import { type YaoState, groundsOf } from './lineStrength'
import { type Phrase, type Said, holder, marked } from './phrase'
import { type Contribution, hasStrongOrigin, isSupportSpent, weigh } from './score'

/** Matters judged by fixed relations speak each of their own. */
type Voice = 'guansong' | 'guzhang' | 'illness'

const voiceOf = (categoryId: string): Voice => (categoryId === 'guansong' || categoryId === 'guzhang' ? categoryId : 'illness')

// ---------- A focus god that is merely out of season ----------

/** The score without the day's clash, which passes with the day. */
const scoreWithoutDayBreak = ({ score, items }: YaoState) => score - (items.find((item) => item.key === 'riPo')?.w ?? 0)

function changesForTheWorse({ yong, yongLine }: Judgement): boolean {
  if (!yong.faDong || !yongLine) return false
  const { kind, isVoid } = yongLine.bian
  return isVoid || ['化绝', '化墓', '回头克', '化退神'].includes(kind)
}

const isHindranceSpent = ({ hindrance }: Judgement) => hindrance.every(({ state }) => isSpent(state, 0.5))

function isHindranceHarmless(judgement: Judgement): boolean {
  return judgement.hindrance.some(isMovingLine) ? isHindrancePowerless(judgement) : isHindranceSpent(judgement)
}

/** Advice when the focus god lacks only its season, whose root is whole; null in every other case. */
export function offSeasonAdvice(judgement: Judgement): Phrase | null {
  const { roles, support, yongState, categoryId } = judgement
  const score = scoreWithoutDayBreak(yongState)
  const rootIsWhole = yongState.defects.every((defect) => defect === '日破') && !changesForTheWorse(judgement)
  if (score >= 0 || score <= -4 || !rootIsWhole) return null
  if (roles) {
    const helpRemains = support.some(({ row, state }) => row.moving || (state.score >= -0.5 && !hasDefects(state)))
    return helpRemains ? { key: `offSeason.${voiceOf(categoryId)}` } : null
  }
  if (!isHindranceHarmless(judgement)) return null
  return { key: 'offSeason.phases', params: { cause: yongState.defects.includes('日破') ? '当日受冲' : '休囚' } }
}

export function offSeasonFinding({ yong, yongState }: Judgement, advice: Phrase | null): LiuyaoFinding | null {
  if (!advice) return null
  const { liuqin, zhi } = yong
  return { tendency: 'neutral', key: 'yongOffSeason', params: { liuqin, zhi, grade: yongState.grade, advice } }
}

// ---------- What overrules the score ----------

/** Every harming relation is weak or hurt. */
const isHarmWeak = (judgement: Judgement) => !!judgement.roles && judgement.hindrance.length > 0 && isHindranceSpent(judgement)

/** The focus god is broken and void at once, without strength, held down under its line, or buried. */
type Veto = 'brokenAndVoid' | 'powerless' | 'heldDown' | 'buried'

/** Why the matter can't succeed, whatever else speaks for it; null when nothing forbids it. */
function vetoOf(judgement: Judgement, offSeason: boolean): Veto | null {
  const { yong, yongState } = judgement
  if (isHarmWeak(judgement) || hasStrongOrigin(judgement)) return null
  const { score, mu } = yongState
  if (yong.yuePo && yong.xunKong && score < 0) return 'brokenAndVoid'
  if (score <= -4 && !offSeason) return 'powerless'
  if (yong.source === '伏神' && !yong.fuFei.usable && score < 2) return 'heldDown'
  return mu && score <= -1 ? 'buried' : null
}

function reasonOfVeto(veto: Veto, { yong, yongState: { grade, items, mu } }: Judgement): Phrase {
  const name = holder(yong)
  switch (veto) {
    case 'powerless':
      return { key: 'veto.powerless', params: { name, grade, grounds: groundsOf(items.slice(0, 2)) } }
    case 'heldDown':
      return { key: 'veto.heldDown', params: { fuFei: yong.source === '伏神' ? yong.fuFei.rel : '比和' } }
    case 'buried':
      return { key: 'veto.buried', params: { name, type: mu!.type, mu: mu!.zhi } }
    default:
      return { key: 'veto.brokenAndVoid', params: { name, grade } }
  }
}

/** The focus god stands firm and nothing strong is set against it. */
function isYongFirm(judgement: Judgement): boolean {
  if (!isStrong(judgement.yongState, 1.5) || changesForTheWorse(judgement)) return false
  return isHindrancePowerless(judgement) || isHindranceSpent(judgement)
}

// ---------- The three sides of a matter with fixed relations ----------

/** As 偏旺（入墓）: a strong line can be hurt all the same. */
const standingOf = (state: YaoState | undefined): Said => (state ? marked(state.grade, state.defects) : '不上卦')

/** How those stand whom the matter is about, what harms them, and what helps. */
function standings(judgement: Judgement): Phrase {
  const { roles, yong, yongState, hindrance, support, categoryId } = judgement
  return {
    key: `standings.${voiceOf(categoryId)}`,
    params: {
      yong: holder(yong),
      yongGrade: standingOf(yongState),
      ji: roles!.忌,
      jiGrade: isHindranceOnYong(judgement) ? '与用神同爻' : standingOf(hindrance[0]?.state),
      xi: roles!.喜,
      xiGrade: standingOf(support[0]?.state),
    },
  }
}

// ---------- The verdict ----------

export interface LiuyaoConclusion {
  tendency: Tendency
  key: 'veto' | `conclusion${Exclude<Verdict, 'Veto' | 'GuiWeak'>}` | `roles${Verdict}`
  said: Phrase
  /** What speaks for another verdict, and doesn't weigh enough. */
  otherSide: Phrase | null
  /** All that was weighed, the heaviest first. */
  grounds: Contribution[]
  /** What has overruled it. */
  veto: Veto | null
}

/** No line heals the matter, or none has the strength to. */
const isHelpless = (judgement: Judgement) => !judgement.support.length || isSupportSpent(judgement)

/** What may weigh on either side says on which it does. */
const TWO_SIDED: readonly Contribution['label'][] = ['用神中和', '世爻中和', '用神克世']
const wordsOf = ({ label, w }: Contribution) => (TWO_SIDED.includes(label) ? `${label}.${w > 0 ? 'for' : 'against'}` : label)

/** The three labels that weigh most on one side. */
function topOf(grounds: readonly Contribution[], sign: 1 | -1, { yong }: Judgement): Phrase[] {
  const heaviest = grounds.filter(({ w }) => w * sign > 0).slice(0, 3)
  return heaviest.map((ground) => ({ key: `ground.${wordsOf(ground)}`, params: { liuqin: yong.liuqin } }))
}

export function conclude(judgement: Judgement, advice: Phrase | null): LiuyaoConclusion {
  const offSeason = advice !== null
  const grounds = weigh(judgement, offSeason).sort((a, b) => Math.abs(b.w) - Math.abs(a.w))
  // Weights are tenths at the finest; rounding keeps a total of 2 from falling short of it.
  const total = Math.round(grounds.reduce((sum, { w }) => sum + w, 0) * 10) / 10
  const veto = vetoOf(judgement, offSeason)
  const verdict = veto ? 'Veto' : verdictOf(judgement, total, offSeason)
  const told = judgement.roles ? byRelations(judgement, verdict, advice) : byPhases(judgement, verdict, veto, advice, grounds)
  const tendency = TENDENCIES[verdict]
  const others = tendency === 'neutral' ? [] : topOf(grounds, tendency === 'good' ? -1 : 1, judgement)
  // Where the rest weighs against it, the firm focus god has decided.
  const said = told.key === 'conclusionGood' && total < 2 ? { ...told.said, key: 'conclusionFirm' } : told.said
  return { tendency, ...told, said, otherSide: others.length ? { key: 'otherSide', params: { top: others } } : null, grounds, veto }
}

const TENDENCIES = { Veto: 'bad', GuiWeak: 'neutral', Good: 'good', OffSeason: 'neutral', Bad: 'bad', Neutral: 'neutral' } as const
type Verdict = keyof typeof TENDENCIES

function verdictOf(judgement: Judgement, total: number, offSeason: boolean): Verdict {
  if (isHarmWeak(judgement) && total < 2) return 'GuiWeak'
  if (total >= 2 || isYongFirm(judgement)) return 'Good'
  if (total > -2) return 'Neutral'
  return offSeason ? 'OffSeason' : 'Bad'
}

type Told = Pick<LiuyaoConclusion, 'key' | 'said'>

/** How all three sides stand, and what follows from it. */
function byRelations(judgement: Judgement, verdict: Verdict, advice: Phrase | null): Told {
  const key = `roles${verdict}` as const
  const voice = voiceOf(judgement.categoryId)
  const way = verdict === 'Bad' ? `${voice}.${isHelpless(judgement) ? 'helpless' : 'helped'}` : voice
  const follows: Phrase = { key: `${key}.${way}`, params: advice ? { advice } : {} }
  return { key, said: { key: 'parts.verdict', params: { standings: standings(judgement), follows } } }
}

/** What weighs most, or why nothing weighs enough. */
function byPhases(judgement: Judgement, verdict: Verdict, veto: Veto | null, advice: Phrase | null, grounds: readonly Contribution[]): Told {
  if (veto) return { key: 'veto', said: reasonOfVeto(veto, judgement) }
  const key = `conclusion${verdict as Exclude<Verdict, 'Veto' | 'GuiWeak'>}` as const
  const params = { top: topOf(grounds, verdict === 'Bad' ? -1 : 1, judgement), name: holder(judgement.yong), ...(advice && { advice }) }
  return { key, said: { key, params } }
}
