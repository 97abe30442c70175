import { t } from '@/core/i18n'
import { mascotData } from '../pet/petRecords'

/** A ring around the user's picture. */
export interface AvatarFrame<Id = string> {
  /** Also the name of what is drawn. */
  id: Id
  name: string
  desc: string
  /** The realm that opens it. */
  unlockLevel?: number
}

/** Lets the type checker know each by its id. */
const listFrames = <Id extends string>(frames: readonly AvatarFrame<Id>[]) => frames

/** The first comes on the third day of the seven-day gift, the others with the realms. */
export const USER_AVATAR_FRAMES = listFrames([
  { id: 'signin_daomen', name: '主角光环', desc: '天生自带光环，走到哪都C位～✨' },
  { id: 'realm_gold_core', name: '金丹道韵', desc: '金丹初成，丹气环绕', unlockLevel: 2 },
  { id: 'realm_nascent', name: '元婴灵胎', desc: '元婴显现，灵胎初动', unlockLevel: 3 },
  { id: 'realm_spirit', name: '化神元神', desc: '元神出窍，神光内敛', unlockLevel: 4 },
  { id: 'realm_tribulation', name: '渡劫雷霆', desc: '雷霆加身，渡劫重生', unlockLevel: 5 },
  { id: 'realm_mahayana', name: '大乘圆满', desc: '大乘圆满，万法归一', unlockLevel: 6 },
  { id: 'realm_celestial', name: '天仙仙气', desc: '位列仙班，仙气飘飘', unlockLevel: 7 },
  { id: 'realm_true', name: '真仙道韵', desc: '真仙之境，道韵天成', unlockLevel: 8 },
  { id: 'realm_mystic', name: '玄仙玄机', desc: '玄之又玄，众妙之门', unlockLevel: 9 },
  { id: 'realm_golden', name: '金仙金身', desc: '金身不灭，万劫不磨', unlockLevel: 10 },
  { id: 'realm_daluo', name: '大罗天境', desc: '大罗天境，超脱轮回', unlockLevel: 11 },
  { id: 'realm_quasi_sage', name: '准圣威压', desc: '半圣之躯，威压天地', unlockLevel: 12 },
  { id: 'realm_sage', name: '圣境至尊', desc: '圣人至尊，万法归源', unlockLevel: 13 },
])

/** Rewards of achievements. */
export const ACHIEVEMENT_AVATAR_FRAMES = listFrames([
  { id: 'ach_anniversary', name: '周年庆典', desc: '365天坚持的荣耀见证' },
  { id: 'ach_ultimate_set', name: '混元至尊', desc: '集齐五大套装，混元归一' },
])

export type FrameId = (typeof USER_AVATAR_FRAMES | typeof ACHIEVEMENT_AVATAR_FRAMES)[number]['id']

export const getFrameName = ({ id, name }: Pick<AvatarFrame, 'id' | 'name'>) => t(`dataShop.avatarFrame.${id}.name`, null, name)
export const getFrameDesc = ({ id, desc }: AvatarFrame) => t(`dataShop.avatarFrame.${id}.desc`, null, desc)

/** Reactive. */
export function isFrameUnlocked({ id, unlockLevel }: AvatarFrame, realmLevel: number): boolean {
  if (unlockLevel) return unlockLevel <= realmLevel
  const { ownedAvatarFrames, unlockedAchievementFrames } = mascotData.get()
  return ownedAvatarFrames.includes(id) || unlockedAchievementFrames.includes(id)
}
