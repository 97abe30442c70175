/*
 * Turns a judgement into labelled weights, which speak for the matter above zero and against it
 * below. `weigh` gathers them in five groups and tags each with the side it is about. Those who
 * help and harm are weighed in one of two ways, by roles where the judgement has them and by
 * phases otherwise. Within a group, some grounds exclude each other and the first that fits wins,
 * while others stack. Nothing is summed here.
 */
import type { RelationWord } from '@/hexagrams/phases'
import type { Tendency } from '../board/changeRelation'
import { endingOf, isPalaceAttacked } from './findings/hexagramFindings'
import { relationToShi } from './findings/lineFindings'
import { type JudgedLine, type Judgement, greedOf, isHindranceIdle, isHindranceOnYong, isHindrancePowerless, isMovingLine, isSound, isSpent, isStirred, isStrong } from './judgement'
import { type Grade, frameRole } from './lineStrength'

/** What speaks for or against a matter. */
type Ground =
  | `用神${Grade}`
  | `世爻${Grade}`
  | ('用神生世' | '用神与世比和' | '世克用神' | '世生用神' | '用神克世')
  | ('救神发动' | '救神动而力不实' | '救神无力' | '救神可用')
  | ('元神旺动生用' | '元神发动' | '元神动而力不实' | '元神静而有力')
  | ('忌神发动' | '忌神旺动' | '忌神动而无力' | '忌神暗动' | '忌神静而旺相' | '忌神旺相' | '忌神旺而得药制' | '忌神不上卦')
  | ('仇神发动' | '仇神动而忌神无力' | '贪生忘克' | '贪生不实')
  | ('三合局助用神' | '三合局克用神')
  | ('六合卦' | '六冲卦' | '六冲主散' | '六冲讼散' | '六冲变六合' | '六合变六冲' | '变卦六合' | '变卦六冲')
  | ('反吟' | '伏吟' | '卦变回头克')

/** A ground with its weight: above 0 it helps, below it hinders. */
export interface Contribution {
  /** The focus god, the asker's line, both to each other, those who help and harm, or the hexagram as a whole. */
  about: 'yong' | 'shi' | 'relation' | 'others' | 'hexagram'
  label: Ground
  w: number
}

type Weight = Omit<Contribution, 'about'>

const about = (side: Contribution['about'], weights: Weight[]): Contribution[] => weights.map((weight) => ({ about: side, ...weight }))

/** Everything that helps or hinders, weighed. */
export function weigh(judgement: Judgement, offSeason: boolean): Contribution[] {
  const { roles, shi, yong } = judgement
  // When the focus god stands on the asker's line, that line is already weighed as the focus god,
  // so it gets no second ground. Otherwise the asker's score counts as it is, without a factor.
  // Grounds of weight 0 say nothing and are dropped at the end.
  return [
    ...about('yong', [weighYong(judgement, offSeason)]),
    ...about('shi', given(!yong.chiShi, `世爻${shi.state.grade}`, shi.state.score)),
    ...about('relation', weighRelationToShi(judgement)),
    ...about('others', [...(roles ? weighRoles(judgement) : weighPhases(judgement)), ...weighFrames(judgement)]),
    ...about('hexagram', weighHexagram(judgement)),
  ].filter(({ w }) => w !== 0)
}

/**
 * A list of one or none, so that callers can spread a condition into their own list.
 */
const given = (condition: boolean, label: Ground, w: number): Weight[] => (condition ? [{ label, w }] : [])

// ---------- Questions ----------

const soundHelpers = ({ support }: Judgement): JudgedLine[] => support.filter((line) => line.row.moving && isSound(line))

/** A moving origin line strong enough to carry a weak focus god. */
export const hasStrongOrigin = (judgement: Judgement): boolean =>
  !judgement.roles && soundHelpers(judgement).some(({ whenMoving }) => whenMoving.score >= 2)

/**
 * The length check matters: `every` holds for an empty list, and support that is absent must not
 * pass for support that is spent.
 */
export const isSupportSpent = ({ support }: Judgement): boolean => support.length > 0 && support.every(({ state }) => isSpent(state, -1))

// ---------- The focus god and the self line ----------

const CONTROL_WEIGHTS: Readonly<Record<Tendency, number>> = { good: 1.5, bad: -1.5, neutral: -0.5 }

function weighYong(judgement: Judgement, offSeason: boolean): Weight {
  const { grade, score } = judgement.yongState
  // A score of -3 weighs -3 out of season, -3.6 with a strong moving origin line and -6 otherwise.
  // Out of season is asked first, so it wins where both hold. The factor applies to scores of
  // either sign.
  const factor = offSeason ? 1 : hasStrongOrigin(judgement) ? 1.2 : 2
  return { label: `用神${grade}`, w: score * factor }
}

function weighRelationToShi(judgement: Judgement): Weight[] {
  const found = relationToShi(judgement)
  if (!found) return []
  // The relation is read from the focus god towards the asker: 生 feeds the asker, 被生 is fed by
  // them. For 克 the direction does not settle the weight, so the tendency does.
  const contributions: Readonly<Record<RelationWord, Weight>> = {
    生: { label: '用神生世', w: 1.5 },
    比和: { label: '用神与世比和', w: 1 },
    被克: { label: '世克用神', w: 1 },
    被生: { label: '世生用神', w: -0.5 },
    克: { label: '用神克世', w: CONTROL_WEIGHTS[found.tendency] },
  }
  return [contributions[found.relation]]
}

// ---------- Helpers and harmers ----------

function weighRoles(judgement: Judgement): Weight[] {
  return [...weighHelpers(judgement), ...weighHarmers(judgement)]
}

function weighHelpers(judgement: Judgement): Weight[] {
  const { support } = judgement
  const sound = soundHelpers(judgement).length
  // Two sound moving helpers reach the limit of 5; a third adds nothing.
  if (sound) return [{ label: '救神发动', w: Math.min(2.5 * sound, 5) }]
  // Asked before the spent check, so a helper that moves without being sound still counts a little
  // in favour and never falls to -2.5.
  if (support.some(isMovingLine)) return [{ label: '救神动而力不实', w: 0.5 }]
  if (isSupportSpent(judgement)) return [{ label: '救神无力', w: -2.5 }]
  return given(support.length > 0, '救神可用', 1)
}

function weighHarmers(judgement: Judgement): Weight[] {
  const { support, hindrance } = judgement
  const moving = hindrance.filter(isMovingLine).length
  // Moving lines settle the matter: strong harmers at rest are then not weighed as well. One
  // moving line gives -3, two or more give -6, unless they are powerless.
  if (moving) return [weighMovingHindrance(judgement, 3 * moving, 6)]
  if (hindrance.some(({ state }) => isStrong(state, 2))) {
    // Support that is present and not spent holds a strong harmer in check, which cuts its weight
    // from -3 to -1.
    const held = support.length > 0 && !isSupportSpent(judgement)
    return [held ? { label: '忌神旺而得药制', w: -1 } : { label: '忌神旺相', w: -3 }]
  }
  // Harmers that are present but neither move nor are strong give no ground at all.
  return given(!hindrance.length && !isHindranceOnYong(judgement), '忌神不上卦', 1.5)
}

function weighMovingHindrance(judgement: Judgement, weight: number, most: number): Weight {
  // `weight` and `most` come in as positive numbers and the sign is set here. Powerless harmers
  // weigh -1 however many of them move.
  return isHindrancePowerless(judgement) ? { label: '忌神动而无力', w: -1 } : { label: '忌神发动', w: -Math.min(weight, most) }
}

function weighMovingRival(judgement: Judgement): Weight {
  return isHindranceIdle(judgement) ? { label: '仇神动而忌神无力', w: -0.5 } : { label: '仇神发动', w: -1.5 }
}

function weighPhases(judgement: Judgement): Weight[] {
  const { support, hindrance, rival } = judgement
  const movingHindrance = hindrance.filter(isMovingLine)
  // Comes on top of the ground for moving harmers: one strong moving line costs -2 and another -2,
  // so -4 in all.
  const fierce = movingHindrance.some(({ whenMoving }) => isStrong(whenMoving, 2)) && !isHindrancePowerless(judgement)
  // One value decides both greed grounds, so they cannot appear together.
  const greed = greedOf(judgement)
  return [
    ...weighOrigin(judgement),
    ...(movingHindrance.length ? [weighMovingHindrance(judgement, 2 * movingHindrance.length, 4)] : []),
    ...given(fierce, '忌神旺动', -2),
    ...(rival.some(isMovingLine) ? [weighMovingRival(judgement)] : []),
    ...given(greed === 'good', '贪生忘克', 1),
    ...given(greed === 'weak', '贪生不实', -1.5),
    ...weighHindranceAtRest(hindrance),
    ...given(support.some(({ whenStill }) => isStrong(whenStill, 2.5)), '元神静而有力', 1),
  ]
}

function weighOrigin(judgement: Judgement): Weight[] {
  const sound = soundHelpers(judgement)
  // The mark of 2 is the same as in `hasStrongOrigin`, which lowers the factor of the focus god;
  // change both together. Once a line is strong, the merely sound ones are not added: one of each
  // gives 3, not 5.
  const strong = sound.filter(({ whenMoving }) => whenMoving.score >= 2).length
  if (strong) return [{ label: '元神旺动生用', w: Math.min(3 * strong, 6) }]
  if (sound.length) return [{ label: '元神发动', w: Math.min(2 * sound.length, 4) }]
  return given(judgement.support.some(isMovingLine), '元神动而力不实', 0.5)
}

function weighHindranceAtRest(hindrance: readonly JudgedLine[]): Weight[] {
  // A stirred harmer replaces the ground for a strong one at rest; the two do not add up.
  if (hindrance.some(isStirred)) return [{ label: '忌神暗动', w: -1.5 }]
  return given(hindrance.some(({ whenStill }) => isStrong(whenStill, 2)), '忌神静而旺相', -1)
}

// ---------- Frames and the hexagram as a whole ----------

function weighFrames({ pan, yongElem }: Judgement): Weight[] {
  return pan.sanHe.flatMap((frame) => {
    const { tendency } = frameRole(frame.elem, yongElem)
    // A void frame counts for nothing, and a neutral one neither helps nor harms. The remaining
    // frames weigh 2 or -2 apiece, without a limit.
    if (frame.void || tendency === 'neutral') return []
    return [tendency === 'good' ? { label: '三合局助用神', w: 2 } : { label: '三合局克用神', w: -2 }]
  })
}

/** Matters that want to hold together. */
const SPOILT_BY_SCATTERING = ['qiucai', 'wealth', 'hunyin', 'love', 'jiaoyi', 'zhufang', 'wushe', 'shengchan']

function weighHexagram({ pan, categoryId }: Judgement): Weight[] {
  const { guaBian } = pan
  const ending = endingOf(pan)
  // These grounds stack. Six clashes turning into six harmonies give -1, 0.5 and 1, so 0.5
  // together; the reverse gives 1, -1.5 and -1, so -1.5.
  return [
    ...(pan.liuChong ? [weighClash(categoryId)] : []),
    ...given(pan.liuHe, '六合卦', 1),
    ...given(guaBian.chongToHe, '六冲变六合', 0.5),
    ...given(guaBian.heToChong, '六合变六冲', -1.5),
    ...given(guaBian.fanYin.length > 0, '反吟', -1),
    ...given(guaBian.fuYin.length > 0, '伏吟', -1),
    ...given(isPalaceAttacked(pan), '卦变回头克', -2),
    ...given(ending === 'bianChong', '变卦六冲', -1),
    ...given(ending === 'bianHe', '变卦六合', 1),
  ]
}

function weighClash(categoryId: string): Weight {
  // The lawsuit is the one matter that gains when things scatter.
  if (categoryId === 'guansong') return { label: '六冲讼散', w: 1 }
  return SPOILT_BY_SCATTERING.includes(categoryId) ? { label: '六冲主散', w: -2 } : { label: '六冲卦', w: -1 }
}
