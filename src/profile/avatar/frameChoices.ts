import { t } from '@/core/i18n'
import { findSource } from '@/pets/achievements/achievementTable'
import { getAchievementTitle } from '@/pets/achievements/achievementTexts'
import { getRealmName } from '@/pets/checkIn/realms'
import { ACHIEVEMENT_AVATAR_FRAMES, type AvatarFrame, getFrameDesc, getFrameName, isFrameUnlocked, USER_AVATAR_FRAMES } from '@/pets/frames/userAvatarFrames'

export interface FrameChoice {
  /** Empty for none. */
  id: string
  name: string
  /** What it looks like, or what opens it. */
  note: string
  isOpen: boolean
  /** An achievement has brought it. */
  isEarned?: boolean
  sign: '' | '🏆' | '🔒'
  /** What a tap says while it is closed. */
  refusal: string
}

function closedWords({ id, unlockLevel }: AvatarFrame): Pick<FrameChoice, 'note' | 'sign' | 'refusal'> {
  if (unlockLevel) {
    const realm = getRealmName(unlockLevel)
    return { sign: '🔒', note: t('profile.framePicker.unlockBy', { realm }), refusal: t('profile.toast.frameRealmNeed', { realm }) }
  }
  const source = findSource('frame', id)
  if (!source) return { sign: '🔒', note: t('profile.toast.frameNeedGift3'), refusal: t('profile.toast.frameNeedGift3') }
  return { sign: '🏆', note: t('profile.toast.frameAchDesc', { name: getAchievementTitle(source) }), refusal: t('profile.toast.frameNeedAch') }
}

/** Reactive. Without a frame first, then what can be worn, then what is closed; those of realms last, by level. */
export function frameChoices(realmLevel: number): FrameChoice[] {
  const frames = [...USER_AVATAR_FRAMES, ...ACHIEVEMENT_AVATAR_FRAMES]
  const sorted = frames
    .map((frame) => ({ frame, isOpen: isFrameUnlocked(frame, realmLevel) }))
    .sort((a, b) => Number(b.isOpen) - Number(a.isOpen) || (a.frame.unlockLevel ?? 0) - (b.frame.unlockLevel ?? 0))
  return [
    { id: '', name: t('profile.framePicker.noFrame'), note: '', isOpen: true, sign: '', refusal: '' },
    ...sorted.map(({ frame, isOpen }): FrameChoice => {
      const base = { id: frame.id, name: getFrameName(frame), isOpen }
      return isOpen ? { ...base, note: getFrameDesc(frame), isEarned: Boolean(findSource('frame', frame.id)), sign: '', refusal: '' } : { ...base, ...closedWords(frame) }
    }),
  ]
}
