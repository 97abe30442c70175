/*
 * Describes the line the reading rests on as keys and params, leaving the wording to whoever
 * renders them. One judgement feeds four slots in a fixed order, and a slot whose case doesn't
 * apply holds false. Terms, lines and nested phrases are passed on as values, so no sentence is
 * put together here.
 */
import { DI_ZHI, type Zhi } from '@/calendar/ganzhi'
import type { ChoiceReason, HiddenYongShen, StandingYongShen } from '../../board/yongShen'
import { type Judgement, isHindranceOnYong } from '../judgement'
import { type Said, type Term, holder, marked } from '../phrase'
import type { Findings, LiuyaoFinding } from './finding'

/** Which line the reading rests on, and how that was settled. */
export function yongShenFindings(judgement: Judgement): Findings {
  const { yong } = judgement
  return [
    yong.source === '本卦' && yong.liangXian > 1 && standsMoreThanOnce(yong),
    alternatives(judgement),
    yong.source === '伏神' && hidden(judgement, yong),
    isHindranceItself(judgement),
  ]
}

/**
 * Turns a reason that has a branch inside its text back into that branch: "动爻子克" gives 子. All
 * twelve branches are entered, so the lookup needs no parsing.
 */
const HARM_OF = new Map(DI_ZHI.map((zhi): [ChoiceReason, Zhi] => [`动爻${zhi}克`, zhi]))

function reasonOf(reason: ChoiceReason): Said {
  const zhi = HARM_OF.get(reason)
  // A reason outside the map has no branch to take out and goes on unchanged as a term.
  return zhi ? { key: 'parts.overcomeBy', params: { zhi } } : (reason as Term)
}

function standsMoreThanOnce({ liangXian: n, liangXianPos = [], liuqin, zhi, posName, chooseReason = [] }: StandingYongShen): LiuyaoFinding {
  return { tendency: 'neutral', key: 'liangXian', params: { n, places: liangXianPos, liuqin, zhi, posName, reasons: chooseReason.map(reasonOf) } }
}

function alternatives({ pan, yong, lines }: Judgement): LiuyaoFinding | false {
  if (!pan.yongShenAlts.length) return false
  const alts = pan.yongShenAlts.map((alt) => {
    // The assertion holds as long as each alternative stands on one of the judged lines.
    const { grade, defects } = lines.find(({ row }) => row.pos === alt.pos)!.state
    // Defects are spread, so each becomes a mark of its own; a line without any simply ends with
    // the marks before them.
    return marked(holder(alt), [alt.posName, grade, alt.moving ? '发动' : '安静', ...(alt.chiShi ? ['持世' as const] : []), ...defects])
  })
  return { tendency: 'neutral', key: 'altYongShen', params: { alts, main: holder(yong) } }
}

function hidden({ yongState }: Judgement, { liuqin, zhi, posName, feiLiuqin, feiZhi, fuFei: { rel, usable } }: HiddenYongShen): LiuyaoFinding {
  const { score, grade } = yongState
  const isStrong = score >= 2
  const comesOut = isStrong || usable
  // Own strength and help from the line above give four cases: both is "strong", strength alone
  // "strongEnough", help alone "helped", neither "held". Only the last makes comesOut false, so
  // the outlook agrees with state and tendency.
  const outlook = isStrong ? (usable ? 'strong' : 'strongEnough') : usable ? 'helped' : 'held'
  return {
    tendency: comesOut ? 'neutral' : 'bad',
    key: 'fuShen',
    params: {
      state: { key: `fuShen.${comesOut ? 'free' : 'held'}` },
      liuqin,
      zhi,
      posName,
      fei: holder({ liuqin: feiLiuqin, zhi: feiZhi }),
      fuFei: rel,
      outlook: { key: `outlook.${outlook}`, params: { grade } },
    },
  }
}

function isHindranceItself(judgement: Judgement): LiuyaoFinding | false {
  if (!isHindranceOnYong(judgement)) return false
  const { categoryId, yong } = judgement
  // Every matter but guansong is told as an illness. The hindrance test has already ruled out
  // judgements without roles.
  const outcome = { key: `yongHoldsGui.${categoryId === 'guansong' ? 'guansong' : 'illness'}` }
  return { tendency: 'bad', key: 'yongHoldsGui', params: { liuqin: yong.liuqin, outcome } }
}
