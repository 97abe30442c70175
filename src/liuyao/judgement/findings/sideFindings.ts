/*
 * Weighs the lines around the focus god: those that support it, those that hinder it and the
 * rivals behind them. In support and hindrance, moving lines come first, and lines at rest are
 * told only when none of their side moves. Strength at rest is read from whenStill, while the
 * judgement's own tests decide whether a mover is sound or a hindrance powerless. The chain
 * between the three sides is told last.
 */
import {
  type JudgedLine,
  type Judgement,
  greedOf,
  hasDefects,
  isHindranceIdle,
  isHindrancePowerless,
  isMovingLine,
  isSound,
  isStirred,
  isStrong,
  weaknessesOfHindrance,
} from '../judgement'
import { groundsOf } from '../lineStrength'
import { type Params, type Said, changeOf, lineOf, marked } from '../phrase'
import { type Findings, type LiuyaoFinding, lineList } from './finding'

/** Who helps the focus god, who harms it, and what comes of both. */
export function sideFindings(judgement: Judgement): Findings {
  return [...supportFindings(judgement), hindranceFinding(judgement), rivalFinding(judgement), greedFinding(judgement)]
}

// ---------- Support ----------

function supportFindings(judgement: Judgement): Findings {
  const moving = judgement.support.filter(isMovingLine)
  // Both may be told at once, of different lines.
  if (!moving.length) return [strongAtRest(judgement), weakAtRest(judgement)]
  // Soundness splits the movers in two, so each is told exactly once, as help that arrives or help
  // that fails.
  return [helpArrives(judgement, moving.filter(isSound)), helpFails(judgement, moving.filter((line) => !isSound(line)))]
}

const supportName = ({ roles }: Judgement) => (roles ? '喜神' : '元神')

function helpArrives({ roles, yong }: Judgement, lines: JudgedLine[]): LiuyaoFinding | false {
  if (!lines.length) return false
  const rows = lineList(lines)
  if (roles) return { tendency: 'good', key: 'xiShenMoving', params: { rows } }
  return { tendency: 'good', key: 'yuanShenMoving', params: { rows, liuqin: yong.liuqin } }
}

/** A strong line that fails does so through what it changes into. */
function reasonsOfFailure({ whenMoving, bian }: JudgedLine): Said[] {
  // Defects go before plain weakness: 休囚 is named only for a score below 0 without defects.
  const ailments = hasDefects(whenMoving) ? whenMoving.defects : whenMoving.score < 0 ? (['休囚'] as const) : []
  // The change is added when it is void or when nothing else explains the failure, so there is
  // always a reason. A line with no ailment reads （化绝）, a weak one with a void change （休囚、化泄）.
  return bian.isVoid || !ailments.length ? [...ailments, changeOf(bian)] : [...ailments]
}

function helpFails({ roles }: Judgement, lines: JudgedLine[]): LiuyaoFinding | false {
  if (!lines.length) return false
  const rows = lines.map((line) => marked(lineOf(line.row), reasonsOfFailure(line)))
  return { tendency: 'neutral', key: roles ? 'xiShenMovingWeak' : 'yuanShenMovingWeak', params: { rows } }
}

function strongAtRest(judgement: Judgement): LiuyaoFinding | false {
  // Support at rest needs 2.5 to count as strong, more than the 2 asked of a hindrance.
  const lines = judgement.support.filter(({ whenStill }) => isStrong(whenStill, 2.5))
  if (!lines.length) return false
  // Grade and grounds come from the first strong line only, even if rows lists several.
  const { grade, items } = lines[0]!.whenStill
  const params: Params = { role: supportName(judgement), rows: lineList(lines), grade, grounds: groundsOf(items.slice(0, 2)) }
  return { tendency: 'good', key: 'yuanShenStrongStatic', params }
}

function weakAtRest(judgement: Judgement): LiuyaoFinding | false {
  const lines = judgement.support.filter(({ whenStill }) => whenStill.score < 0 || hasDefects(whenStill))
  if (!lines.length) return false
  // The same precedence as for failing movers: defects if there are any, otherwise 休囚.
  const rows = lines.map(({ row, whenStill }) => marked(lineOf(row), hasDefects(whenStill) ? whenStill.defects : ['休囚']))
  return { tendency: 'neutral', key: 'yuanShenWeak', params: { role: supportName(judgement), rows } }
}

// ---------- Hindrance ----------

function hindranceFinding(judgement: Judgement): LiuyaoFinding | false {
  const moving = judgement.hindrance.filter(isMovingLine)
  return moving.length ? movingHindrance(judgement, moving) : hindranceAtRest(judgement)
}

function movingHindrance(judgement: Judgement, moving: JudgedLine[]): LiuyaoFinding {
  // Power is judged for the hindrance as a whole, so all its rows share one tendency and one key.
  const powerless = isHindrancePowerless(judgement)
  const rows = moving.map((line) => marked(lineOf(line.row), weaknessesOfHindrance(line)))
  const told = { tendency: powerless ? 'neutral' : 'bad', key: powerless ? 'jiShenWeak' : 'jiShenMoving' } as const
  // The way chooses the texts; only the phases way is given the focus god's kin.
  return judgement.roles ? { ...told, way: 'roles', params: { rows } } : { ...told, way: 'phases', params: { rows, liuqin: judgement.yong.liuqin } }
}

function hindranceAtRest({ hindrance }: Judgement): LiuyaoFinding | false {
  const strong = hindrance.filter(({ whenStill }) => isStrong(whenStill, 2))
  // Stirred lines are picked from the strong ones and told alone: any strong line that is not
  // stirred then goes unmentioned. Damaged lines are told only if none is strong.
  const stirred = strong.filter(isStirred)
  if (stirred.length) return { tendency: 'bad', key: 'jiShenAnDong', params: { rows: lineList(stirred) } }
  if (strong.length) return { tendency: 'bad', key: 'jiShenStrongStatic', params: { rows: lineList(strong) } }
  const hurt = hindrance.filter(({ whenStill }) => hasDefects(whenStill))
  if (!hurt.length) return false
  // Defects are pooled over the lines without repeats, in the order first met: 月破 on one line and
  // 月破, 旬空 on another give 月破, 旬空.
  const defects = [...new Set(hurt.flatMap(({ whenStill }) => whenStill.defects))]
  return { tendency: 'neutral', key: 'jiShenWeakStatic', params: { rows: lineList(hurt), defects } }
}

// ---------- Rival, and the chain between them ----------

function rivalFinding(judgement: Judgement): LiuyaoFinding | false {
  const moving = judgement.rival.filter(isMovingLine)
  if (!moving.length) return false
  const params = { rows: lineList(moving) }
  // A moving rival is bad news only while the hindrance is not idle; otherwise it is told as
  // neutral.
  return isHindranceIdle(judgement) ? { tendency: 'neutral', key: 'chouShenMovingWeak', params } : { tendency: 'bad', key: 'chouShenMoving', params }
}

function greedFinding(judgement: Judgement): LiuyaoFinding | false {
  const greed = greedOf(judgement)
  if (greed === 'good') return { tendency: 'good', key: 'tanShengWangKe', params: {} }
  if (greed === 'weak') return { tendency: 'bad', key: 'tanShengWeak', params: {} }
  // Any answer other than good, weak or mixed means that there is no chain to tell.
  if (greed !== 'mixed') return false
  // 得仇神之生 is added only when a rival line moves.
  const strengths = judgement.rival.some(isMovingLine) ? (['旺相', '得仇神之生'] as const) : (['旺相'] as const)
  return { tendency: 'neutral', key: 'tanShengMixed', params: { strengths } }
}
