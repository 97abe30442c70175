import type { TextParams } from '@/core/i18n'
import type { Tendency } from '../board/changeRelation'
import type { LiuyaoFinding } from './findings/finding'
import { type Judgement, hasDefects, isHindranceOnYong, isHindrancePowerless, isMovingLine, isSpent, isStrong } from './judgement'
import type { YaoState } from './lineStrength'
import { type Contribution, hasStrongOrigin, isSupportSpent, weigh } from './score'

/** Matters judged by fixed relations speak each of their own. */
type Voice = 'guansong' | 'guzhang' | 'illness'

const voiceOf = (categoryId: string): Voice => (categoryId === 'guansong' || categoryId === 'guzhang' ? categoryId : 'illness')

// ---------- A use god that is merely out of season ----------

const OUT_OF_SEASON: Readonly<Record<Voice, string>> = {
  guansong: '用神暂失时令但根基未损，解神尚可用：官司一时受制，待用神得令之月可图转机。',
  illness:
    '用神暂失时令（休囚）但并未空破入墓，根基未损，且救应尚存：病情可控，待生扶之月（用神得令之时）可望转好，宜按医嘱调治。',
  guzhang:
    '用神暂失时令但并未空破入墓，设备根基未损，且修复之力尚存：眼下运转吃力，并非伤及本体，待用神得令之月可望恢复如常。',
}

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

/** Advice when the use god lacks only its season, whose root is whole; null in every other case. */
export function offSeasonAdvice(judgement: Judgement): string | null {
  const { roles, support, yongState, categoryId } = judgement
  const score = scoreWithoutDayBreak(yongState)
  const rootIsWhole = yongState.defects.every((defect) => defect === '日破') && !changesForTheWorse(judgement)
  if (score >= 0 || score <= -4 || !rootIsWhole) return null
  if (roles) {
    const helpRemains = support.some(({ row, state }) => row.moving || (state.score >= -0.5 && !hasDefects(state)))
    return helpRemains ? OUT_OF_SEASON[voiceOf(categoryId)] : null
  }
  if (!isHindranceHarmless(judgement)) return null
  const cause = yongState.defects.includes('日破') ? '当日本受冲' : '休囚'
  return `用神暂失时令（${cause}）但并未空破入墓，根基未损：眼下难以发力，待用神值日、得生扶之月即可转好，不必以一时之弱断凶。`
}

export function offSeasonFinding({ yong, yongState }: Judgement, advice: string | null): LiuyaoFinding | null {
  if (!advice) return null
  const { liuqin, zhi } = yong
  const { grade } = yongState
  return {
    tendency: 'neutral',
    key: 'yongOffSeason',
    params: { grade, liuqin, zhi },
    title: '用神失时但根基未损',
    body: `用神${liuqin}${zhi}当前${grade}（不得月令），但未逢空破入墓，气未受损；${advice}`,
  }
}

// ---------- What overrules the score ----------

/** Every harming relation is weak or hurt. */
const isHarmWeak = (judgement: Judgement) => !!judgement.roles && judgement.hindrance.length > 0 && isHindranceSpent(judgement)

interface Veto {
  /** The use god is broken and void at once, without strength, held down under its line, or buried. */
  kind: 'brokenAndVoid' | 'powerless' | 'heldDown' | 'buried'
  text: string
}

/** Why the matter can't succeed, whatever else speaks for it; null when nothing forbids it. */
function vetoOf(judgement: Judgement, offSeason: boolean): Veto | null {
  const { yong, yongState } = judgement
  if (isHarmWeak(judgement) || hasStrongOrigin(judgement)) return null
  const { score, grade, items, mu } = yongState
  const name = `${yong.liuqin}${yong.zhi}`
  if (yong.yuePo && yong.xunKong && score < 0) {
    const text =
      `用神（${name}）既逢月破又落旬空、气数已弱（${grade}），本月之内事难有成；` +
      '纵有元神生扶亦属虚生，须待出月、出空、逢合之日再作打算。'
    return { kind: 'brokenAndVoid', text }
  }
  if (score <= -4 && !offSeason) {
    const grounds = items.slice(0, 2).map((item) => item.text).join('；')
    return { kind: 'powerless', text: `用神（${name}）${grade}无气（${grounds}），所求之事根基不足，宜守不宜进。` }
  }
  if (yong.source === '伏神' && !yong.fuFei.usable && score < 2) {
    const text = `用神伏藏且${yong.fuFei.rel}（${yong.fuFei.text}），伏神不得出、所求难以如愿，须待冲开飞神或伏神值日之期。`
    return { kind: 'heldDown', text }
  }
  if (!mu || score > -1) return null
  return { kind: 'buried', text: `用神入${mu.type}（${mu.zhi}）且气弱，事困于中难以施展，须待冲墓之日。` }
}

/** The use god stands firm and nothing strong is set against it. */
function isYongFirm(judgement: Judgement): boolean {
  if (!isStrong(judgement.yongState, 1.5) || changesForTheWorse(judgement)) return false
  return isHindrancePowerless(judgement) || isHindranceSpent(judgement)
}

// ---------- The three sides of a matter with fixed relations ----------

const SIDES: Readonly<Record<Voice, { subject: string; harm: string; help: string; yongLabel: string; jiLabel: string; xiLabel: string }>> = {
  guansong: { subject: '我方', harm: '官非对方', help: '解神', yongLabel: 'Our side', jiLabel: 'The other side', xiLabel: 'The resolving god' },
  guzhang: { subject: '设备', harm: '故障', help: '修复之力', yongLabel: 'The equipment', jiLabel: 'The fault', xiLabel: 'The repair capacity' },
  illness: { subject: '病人', harm: '病症', help: '医药', yongLabel: 'The patient', jiLabel: 'The affliction', xiLabel: 'The remedy' },
}

/** As "偏旺（入墓）": a strong line can be hurt all the same. */
function standingOf(state: YaoState | undefined): string {
  if (!state) return '不上卦'
  return state.grade + (hasDefects(state) ? `（${state.defects.join('、')}）` : '')
}

function summaryOf(judgement: Judgement): TextParams & { summary: string } {
  const { roles, yong, yongState, hindrance, support, categoryId } = judgement
  if (!roles) return { summary: '' }
  const { subject, harm, help, ...labels } = SIDES[voiceOf(categoryId)]
  const { liuqin: yongLiqin, zhi: yongZhi } = yong
  const yongGrade = standingOf(yongState)
  const jiGrade = isHindranceOnYong(judgement) ? '与用神同爻' : standingOf(hindrance[0]?.state)
  const xiGrade = standingOf(support[0]?.state)
  return {
    summary:
      `${subject}用神（${yongLiqin}${yongZhi}）${yongGrade}、` +
      `${harm}（${roles.忌.join('/')}）${jiGrade}、${help}（${roles.喜.join('/')}）${xiGrade}。`,
    ...labels,
    yongLiqin,
    yongZhi,
    yongGrade,
    jiGrade,
    xiGrade,
  }
}

// ---------- The verdict ----------

export interface LiuyaoConclusion {
  tendency: Tendency
  key:
    | 'veto'
    | 'conclusionGood'
    | 'conclusionBad'
    | 'conclusionNeutral'
    | 'conclusionOffSeason'
    | 'rolesVeto'
    | 'rolesGood'
    | 'rolesBad'
    | 'rolesNeutral'
    | 'rolesOffSeason'
    | 'rolesGuiWeak'
  params: TextParams
  text: string
  /** All that was weighed, the heaviest first. */
  grounds: Contribution[]
  /** What has overruled it. */
  veto: Veto['kind'] | null
}

const GUI_WEAK: Readonly<Record<Voice, string>> = {
  guansong: '官非一方偏弱，是非之力有限；我方虽暂受制，胜负未至凶险，宜守正待时。',
  guzhang: '故障一方偏弱，故障不重；设备虽暂不得力，宜检修排除，多可恢复运转。',
  illness: '病症一方偏弱，病势不重；用神虽暂不得力，不主危重，宜按医嘱调治。',
}

const GOOD: Readonly<Record<Voice, string>> = {
  guansong: '我方占优、官非可解，宜据理力争、趁势了结。',
  guzhang: '设备本体气足、故障受制，宜按部位检修排除，可恢复正常运转。',
  illness: '病人正气占优、病势可制，宜安心调治、按时服药。',
}

/** What to do while this side has no strength; none of it can wait for a better day. */
const POWERLESS: Readonly<Record<Voice, string>> = {
  guansong: '我方一时无力，宜先请教律师、补齐证据，再定进退。',
  guzhang: '设备一时难复，宜停机、请人检修，勿带病运行。',
  illness: '病人一时气弱，不可硬撑，宜及早就医、按医嘱调治。',
}

const WAIT_FOR_SEASON: Readonly<Record<Voice, string>> = {
  guansong: ' 故不作凶断，宜守正待时、留好凭据。',
  guzhang: ' 故不作凶断，宜停机排查、待件修复。',
  illness: ' 故不作凶断，宜守常调治、待时而动。',
}

const BAD: Readonly<Record<Voice, { helpless: string; helped: string }>> = {
  guansong: {
    helpless: '官非临身而解神无力，宜谨慎应对、早作和解之图。',
    helped: '官非临身，虽解神尚可，仍宜谨慎应对、早作和解之图。',
  },
  guzhang: {
    helpless: '故障偏重而修复之力不足，宜停机检修、先备件再动手，勿带病运行。',
    helped: '故障偏重，所幸修复之力尚存，宜及时停机检修、分段试机。',
  },
  illness: {
    helpless: '病势偏重而救应之力不足，宜格外当心、及早就医复诊。',
    helped: '病势偏重，所幸救应尚存，宜及时就医、按医嘱调治。',
  },
}

const NEUTRAL: Readonly<Record<Voice, string>> = {
  guansong: '官非与我方各有强弱，胜负未分，宜守正待时、留好凭据。',
  guzhang: '故障与修复之力各有强弱，尚在胶着，宜逐项排查、分段试机。',
  illness: '病与药各有强弱，尚在胶着，宜守常调治、留意后续变化。',
}

/** No line heals the matter, or none has the strength to. */
const isHelpless = (judgement: Judgement) => !judgement.support.length || isSupportSpent(judgement)

/** The three labels that weigh most on one side. */
function topOf(grounds: readonly Contribution[], sign: 1 | -1): string {
  return grounds
    .filter(({ w }) => w * sign > 0)
    .slice(0, 3)
    .map(({ label }) => label)
    .join('、')
}

export function conclude(judgement: Judgement, advice: string | null): LiuyaoConclusion {
  const { roles, yong, categoryId } = judgement
  const offSeason = advice !== null
  const grounds = weigh(judgement, offSeason).sort((a, b) => Math.abs(b.w) - Math.abs(a.w))
  // Weights are tenths at the finest; rounding keeps a total of 2 from falling short of it.
  const total = Math.round(grounds.reduce((sum, { w }) => sum + w, 0) * 10) / 10
  const veto = vetoOf(judgement, offSeason)
  const voice = voiceOf(categoryId)
  const params = summaryOf(judgement)
  const tell = (
    tendency: LiuyaoConclusion['tendency'],
    [phasesKey, rolesKey]: readonly [LiuyaoConclusion['key'], LiuyaoConclusion['key']],
    text: string,
    more: TextParams = {},
  ): LiuyaoConclusion => ({
    tendency,
    key: roles ? rolesKey : phasesKey,
    params: { ...params, ...more },
    text: params.summary + text,
    grounds,
    veto: veto && veto.kind,
  })

  if (!veto && isHarmWeak(judgement) && total < 2) return tell('neutral', ['rolesGuiWeak', 'rolesGuiWeak'], GUI_WEAK[voice])
  if (veto) return tell('bad', ['veto', 'rolesVeto'], roles ? POWERLESS[voice] : veto.text, { text: veto.text, liuqin: yong.liuqin, zhi: yong.zhi })
  if (total >= 2 || isYongFirm(judgement)) {
    const top = topOf(grounds, 1)
    const text = roles ? GOOD[voice] : `卦象整体偏向顺利：${top && `${top}；`}促成此事的力量占上风，宜顺势推进。`
    return tell('good', ['conclusionGood', 'rolesGood'], text, { top })
  }
  if (total <= -2 && offSeason) {
    return tell('neutral', ['conclusionOffSeason', 'rolesOffSeason'], advice + (roles ? WAIT_FOR_SEASON[voice] : ' 故不作凶断，宜缓图待时。'))
  }
  if (total <= -2) {
    const top = topOf(grounds, -1)
    const text = roles
      ? BAD[voice][isHelpless(judgement) ? 'helpless' : 'helped']
      : `卦象整体偏向阻滞：${top && `${top}；`}破坏的力量占上风，宜缓宜守，避开锋头再动。`
    return tell('bad', ['conclusionBad', 'rolesBad'], text, { top })
  }
  const { liuqin, zhi } = yong
  const text = roles ? NEUTRAL[voice] : `吉凶力量相当，眼下未定：成败系于用神（${liuqin}${zhi}），看它值日、值月时事情往哪边动。`
  return tell('neutral', ['conclusionNeutral', 'rolesNeutral'], text, { liuqin, zhi })
}
