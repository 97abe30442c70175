import { unite } from '@/core/merges'
import { storedRecord } from '@/core/records'
import { isRecord } from '@/core/storage'

/** How far a gift of many days has been opened. What else it holds is kept. */
export interface GiftDays {
  readonly claimedDays?: readonly number[]
  readonly completed?: boolean
  /** Days whose box is open; each gave the skin that stands at the same place. */
  readonly openedBoxes?: readonly number[]
  readonly collectedSkins?: readonly unknown[]
  readonly [field: string]: unknown
}

const listOf = <T>(list: readonly T[] | undefined): readonly T[] => (Array.isArray(list) ? list : [])

/** Skins by their key, each where it stands first; of two the later one is held. */
function uniteSkins(skins: readonly unknown[]) {
  const keyOf = (skin: unknown) => (isRecord(skin) && skin.key) || JSON.stringify(skin)
  return [...new Map(skins.map((skin) => [keyOf(skin), skin])).values()]
}

export function mergeGiftDays(mine: GiftDays, theirs: GiftDays): GiftDays {
  if (!Array.isArray(theirs.claimedDays)) return mine
  if (!Array.isArray(mine.claimedDays)) return theirs
  const merged: Record<string, unknown> = { ...theirs, ...mine, claimedDays: unite(mine.claimedDays, theirs.claimedDays) }
  if (mine.completed === true || theirs.completed === true) merged.completed = true
  // Boxes and skins are joined in the same order, or a box would show another one's skin.
  if (mine.openedBoxes || theirs.openedBoxes) merged.openedBoxes = unite(listOf(theirs.openedBoxes), listOf(mine.openedBoxes))
  if (mine.collectedSkins || theirs.collectedSkins) merged.collectedSkins = uniteSkins([...listOf(theirs.collectedSkins), ...listOf(mine.collectedSkins)])
  return merged
}

/** Thirty days of check-ins, ten of which give a theme. */
export const monthlySkins = storedRecord('monthly_skin_data', {
  owner: 'account',
  read(stored: unknown = {}): GiftDays {
    if (!isRecord(stored)) throw new TypeError('The gift is no record.')
    return stored
  },
  merge: mergeGiftDays,
})
