/*
 * Chooses the line, or the spirit hidden under a line, on which a reading rests, and records why
 * it won. Targets naming the self or responding line are settled at once by position. Otherwise
 * each line bearing a wanted relation is scored against month, day and moving lines, and the
 * highest score wins. The best lines of the other wanted relations are kept as alternatives. Only
 * when no wanted relation stands on the board is a hidden spirit taken. Lines are indexed from 0
 * inside, while every stored pos counts from 1.
 */
import type { Zhi } from '@/calendar/ganzhi'
import { LINE_NAMES, type LineName } from '@/hexagrams/hexagramTable'
import { BRANCH_ELEMENT, type Phase, relationOf } from '@/hexagrams/phases'
import type { Liuqin, YongShenTarget } from '@/matters/matterTable'
import type { BenGua, FuFei, FuShen } from './najia'
import { type PillarMarks, type StoredMarks, storedMarks } from './pillars'

/** What has spoken for a line, or against it, when the focus god was chosen. */
export type ChoiceReason =
  | ('临月建' | '临日辰' | '月令生扶' | '月令同气' | '日辰生扶' | '日辰同气' | '发动' | '不受伤' | '持世')
  | ('月破' | '旬空' | '月令克' | '日辰克' | `动爻${Zhi}克` | '日辰冲')

interface FoundYongShen extends StoredMarks {
  present: true
  label: YongShenTarget
  pos: number
  posName: LineName
  liuqin: Liuqin
  zhi: Zhi
  /** It is the self line. */
  chiShi: boolean
  /** It moves. */
  faDong: boolean
  /** On how many lines the relation stands. */
  liangXian: number
}

/** A line of the board. */
export interface StandingYongShen extends FoundYongShen {
  source: '本卦'
  /** The lines on which the relation stands, the best first; only for a matter that rests on a relation. */
  liangXianPos?: number[]
  chooseReason?: ChoiceReason[]
}

/** It lies under a line of the board, the flying one. */
export interface HiddenYongShen extends FoundYongShen {
  source: '伏神'
  feiLiuqin: Liuqin
  feiZhi: Zhi
  fuFei: FuFei
}

/**
 * The source field tells the two apart; narrow on it before reading the fields of the flying line.
 */
export type YongShen = StandingYongShen | HiddenYongShen

/**
 * The best line of a wanted relation that lost to the chosen one.
 */
export interface YongShenAlt extends StoredMarks {
  targetLq: Liuqin
  pos: number
  posName: LineName
  liuqin: Liuqin
  zhi: Zhi
  moving: boolean
  chiShi: boolean
}

interface ScoringContext {
  marks: (zhi: Zhi) => PillarMarks
  /** The line that is scored moves. */
  moving: boolean
  /**
   * May include the scored line's own branch; that does no harm, since a phase never controls
   * itself.
   */
  movingZhis: readonly Zhi[]
  shi: number
  /**
   * When null, the checks of support and harm by the month's phase are skipped.
   */
  monthElem: Phase | null
  dayElem: Phase | null
}

/** Ranks the lines that could be the focus god: strong before weak, moving before still, whole before hurt. */
function scoreYongCandidate(line: number, ben: BenGua, context: ScoringContext): { score: number; reasons: ChoiceReason[] } {
  // For example, a moving self line of fire in a wood month and on an earth day, neither broken,
  // void nor harmed, gets 8 + 10 + 7 + 7 + 5 + 2 = 39.
  const { monthElem, dayElem, moving } = context
  const zhi = ben.na[line]!
  const elem = BRANCH_ELEMENT[zhi]
  const marks = context.marks(zhi)
  const reasons: ChoiceReason[] = []
  let score = 0
  const add = (points: number, reason: ChoiceReason) => {
    score += points
    reasons.push(reason)
  }

  if (marks.linYue) add(20, '临月建')
  if (marks.linRi) add(20, '临日辰')
  // A line on the month's own branch shares its phase too, so without this guard it would earn 6
  // on top of its 20.
  if (monthElem && !marks.linYue) {
    if (relationOf(monthElem, elem) === '生') add(8, '月令生扶')
    else if (monthElem === elem) add(6, '月令同气')
  }
  if (dayElem && !marks.linRi) {
    if (relationOf(dayElem, elem) === '生') add(4, '日辰生扶')
    else if (dayElem === elem) add(3, '日辰同气')
  }
  if (moving) add(10, '发动')
  // Being broken or void costs a line the 7 points that others get, and only the flaw is written
  // down as a reason.
  if (marks.yuePo) reasons.push('月破')
  else score += 7
  if (marks.xunKong) reasons.push('旬空')
  else score += 7

  // However many harms there are, together they cost just the 5 points for being unhurt, but each
  // is listed. The day's clash counts only against a resting line.
  const harms: ChoiceReason[] = [
    ...(monthElem && relationOf(monthElem, elem) === '克' ? ['月令克' as const] : []),
    ...(dayElem && relationOf(dayElem, elem) === '克' ? ['日辰克' as const] : []),
    ...context.movingZhis.filter((other) => relationOf(BRANCH_ELEMENT[other], elem) === '克').map((other) => `动爻${other}克` as const),
    ...(marks.riChong && !moving ? ['日辰冲' as const] : []),
  ]
  if (harms.length) reasons.push(...harms)
  else add(5, '不受伤')
  if (line + 1 === context.shi) add(2, '持世')
  return { score, reasons }
}

interface ChoiceInput {
  ben: BenGua
  fuShen: readonly FuShen[]
  /**
   * Must name at least one target: with an empty list no line and no spirit is found, and
   * hiddenSpirit throws.
   */
  targets: readonly YongShenTarget[]
  /** Indices of the moving lines, from 0. */
  moving: readonly number[]
  scoring: Omit<ScoringContext, 'moving' | 'movingZhis' | 'shi'>
}

interface Choice {
  yongShen: YongShen
  yongShenAlts: YongShenAlt[]
  /**
   * Places of the chosen relation, best first, when it stands on more than one line; otherwise
   * empty.
   */
  twoXianPos: number[]
}

interface Candidate {
  relation: Liuqin
  line: number
  score: number
  reasons: ChoiceReason[]
}

const onlyYongShen = (yongShen: YongShen): Choice => ({ yongShen, yongShenAlts: [], twoXianPos: [] })

/** Finds the line or hidden spirit on which the reading rests. */
export function chooseYongShen(input: ChoiceInput): Choice {
  const { ben, targets } = input
  // The self line takes precedence over the responding line, and both over any relation listed
  // beside them.
  if (targets.includes('世爻')) return onlyYongShen(fixedLine(input, '世爻', ben.shi))
  if (targets.includes('应爻')) return onlyYongShen(fixedLine(input, '应爻', ben.ying))

  const relations = targets as readonly Liuqin[]
  // One list per target, in target order; it is empty when the relation is not on the board.
  const ranked = relations.map((relation) => rankedLines(input, relation))
  // Sorting is stable: a tie goes to the earlier target, then to the lower line.
  const [best] = ranked.flat().sort((a, b) => b.score - a.score)
  if (best) return chosenRelation(input, best, ranked)

  // Whatever relation a hexagram lacks, its palace lends.
  return onlyYongShen(hiddenSpirit(input, input.fuShen.find((spirit) => relations.includes(spirit.liuqin))!))
}

function lineRecord({ ben, moving, scoring }: ChoiceInput, line: number) {
  const zhi = ben.na[line]!
  return {
    place: { pos: line + 1, posName: LINE_NAMES[line]!, liuqin: ben.liuqin[line]!, zhi },
    chiShi: line + 1 === ben.shi,
    moves: moving.includes(line),
    marks: storedMarks(scoring.marks(zhi)),
  }
}

function fixedLine(input: ChoiceInput, label: YongShenTarget, pos: number): YongShen {
  const { place, chiShi, moves, marks } = lineRecord(input, pos - 1)
  return { present: true, source: '本卦', label, ...place, chiShi, faDong: moves, ...marks, liangXian: 1 }
}

function rankedLines({ ben, moving, scoring }: ChoiceInput, relation: Liuqin): Candidate[] {
  const { marks, monthElem, dayElem } = scoring
  const movingZhis = moving.map((line) => ben.na[line]!)
  return ben.liuqin
    .flatMap((liuqin, line) => {
      // Returning an empty array drops the line while the index still counts it, so the others
      // keep their true places.
      if (liuqin !== relation) return []
      const context = { marks, moving: moving.includes(line), movingZhis, shi: ben.shi, monthElem, dayElem }
      const { score, reasons } = scoreYongCandidate(line, ben, context)
      return [{ relation, line, score, reasons }]
    })
    .sort((a, b) => b.score - a.score)
}

function chosenRelation(input: ChoiceInput, best: Candidate, ranked: readonly Candidate[][]): Choice {
  const { place, chiShi, moves, marks } = lineRecord(input, best.line)
  const positions = ranked.find(([first]) => first?.relation === best.relation)!.map((candidate) => candidate.line + 1)
  // Comparing by relation, not by list, also keeps a target that was named twice from becoming its
  // own alternative.
  const others = ranked.flatMap(([first]) => (first && first.relation !== best.relation ? [first] : []))
  return {
    yongShen: {
      present: true,
      source: '本卦',
      label: best.relation,
      liangXian: positions.length,
      liangXianPos: positions,
      chooseReason: best.reasons,
      ...place,
      chiShi,
      faDong: moves,
      ...marks,
    },
    yongShenAlts: others.map(({ relation, line }) => {
      const other = lineRecord(input, line)
      return { targetLq: relation, ...other.place, moving: other.moves, chiShi: other.chiShi, ...other.marks }
    }),
    twoXianPos: positions.length > 1 ? [...positions] : [],
  }
}

/**
 * The marks are measured on the spirit's own branch, not on that of the line above it. A hidden
 * spirit counts neither as moving nor as the self line.
 */
function hiddenSpirit({ scoring }: ChoiceInput, { pos, posName, liuqin, zhi, feiLiuqin, feiZhi, fuFei }: FuShen): YongShen {
  return {
    present: true,
    source: '伏神',
    label: liuqin,
    pos,
    posName,
    liuqin,
    zhi,
    feiLiuqin,
    feiZhi,
    fuFei,
    chiShi: false,
    faDong: false,
    ...storedMarks(scoring.marks(zhi)),
    liangXian: 1,
  }
}
