import type { LiuyaoAnalysis } from '../judgement/liuyaoAnalyzer'
import type { Contribution } from '../judgement/score'
import type { PlainVerdict } from './plainRules'
import type { GroundKind } from './plainTexts'

/** What each side of the board says for the matter, and what against it. */
const KINDS = {
  yong: ['strong', 'weak'],
  shi: ['steady', 'tired'],
  others: ['helped', 'opposed'],
} as const satisfies Partial<Record<Contribution['about'], readonly [GroundKind, GroundKind]>>
const SIDES = Object.keys(KINDS) as (keyof typeof KINDS)[]

/**
 * Why the verdict is what it is, the weightiest first: what goes with it, and never what speaks against it. An open verdict has
 * one of each.
 */
export function groundKindsOf({ conclusion, yongShenCard }: LiuyaoAnalysis, verdict: PlainVerdict): GroundKind[] {
  // Strength that can't be used yet is still a good sign, but no comfort.
  const isHeld = verdict !== 'good' && (yongShenCard.defects.length > 0 || yongShenCard.source === '伏神')
  const weighed = SIDES.map((side) => ({ side, w: conclusion.grounds.reduce((sum, { about, w }) => (about === side ? sum + w : sum), 0) }))
  const sides = weighed.filter(({ w }) => w !== 0).sort((a, b) => Math.abs(b.w) - Math.abs(a.w))

  const forIt = sides.flatMap(({ side, w }) => (w > 0 && !(side === 'yong' && isHeld) ? KINDS[side][0] : []))
  const againstIt = sides.flatMap(({ side, w }) => {
    if (side === 'yong' && isHeld) return 'held' as const
    return w < 0 ? KINDS[side][1] : []
  })
  if (verdict === 'open') return [...forIt.slice(0, 1), ...againstIt.slice(0, 1)]
  return verdict === 'good' ? forIt : againstIt
}
