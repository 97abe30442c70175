/*
 * Turns a claimed prize into text, taking the pattern from its kind and filling in an amount, a
 * looked-up name or nothing.
 */
import { t } from '@/core/i18n'
import type { ClaimedThing } from '../../achievements/claimReward'
import { ACHIEVEMENT_AVATAR_FRAMES, getFrameName } from '../../frames/userAvatarFrames'
import { getEquipmentName } from '../../gear/equipmentNames'
import { getTitleName } from '../../titles/titleSystem'

/**
 * The id has to be one of `ACHIEVEMENT_AVATAR_FRAMES`; the `!` only quiets the type checker.
 */
const frameName = (id: string) => getFrameName(ACHIEVEMENT_AVATAR_FRAMES.find((frame) => frame.id === id)!)

/**
 * A kind of prize that carries an id needs its entry here.
 */
const NAMES = { equip: getEquipmentName, title: getTitleName, avatarFrame: frameName, avatarFrameOwned: frameName }

/** A prize in the language in use. */
export function prizeText(prize: ClaimedThing): string {
  const key = `achievementsPage.rewards.${prize.kind}`
  if ('amount' in prize) return t(key, { amount: prize.amount })
  return 'id' in prize ? t(key, { name: NAMES[prize.kind](prize.id) }) : t(key)
}
