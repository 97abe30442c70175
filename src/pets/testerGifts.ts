import { userSeed } from '@/chance/userSeedRecords'
import { unite } from '@/core/merges'
import { changeTogether, put } from '@/core/records'
import { hiddenAchievementTracker, unlockedAchievements } from './achievements/achievementRecords'
import { VISIBLE_ACHIEVEMENTS } from './achievements/achievementTable'
import { checkInData } from './checkIn/checkInRecords'
import { REALM_SYSTEM } from './checkIn/realms'
import { monthlySkinData, signin7Data } from './gifts/giftRecords'
import { findMissingSkins, SKIN_POOL } from './gifts/skinPool'
import { type GameData, mascotData, newPet } from './pet/petRecords'
import { MASCOT_LIST } from './pet/petTable'
import { earn } from './wallet/wallet'

// For those who try out the game on a device: each gives them something, or takes it away. False when it couldn't be stored.

const changeGame = (change: (game: GameData) => GameData) => () => mascotData.change(change)

// ---------- Days of check-in ----------

/** Opens so many days of both gifts. They count for the realm as well. */
export const openDays = (totalDays: number): boolean => put(checkInData, { ...checkInData.now(), totalDays })()

const streakOf = (days: number) => put(checkInData, { ...checkInData.now(), maxContinuous: days, continuousDays: days, totalDays: days })

/** As if the user had checked in on each of them. */
export const setCheckInDays = (days: number): boolean => changeTogether(streakOf(days), put(userSeed, '1'.repeat(days)))

export const resetSignin = (): boolean => signin7Data.forget()

/** The gift begins anew, from the first day on. */
export const resetMonthly = (): boolean => changeTogether(() => monthlySkinData.forget(), () => openDays(0))

// ---------- Things ----------

export const addQiYun = (amount: number): boolean => mascotData.change((game) => earn(game, amount))

/** All rings around the user's picture, and the days that the last one asks for. */
export function unlockFrames() {
  const days = Math.max(...REALM_SYSTEM.map((realm) => realm.days))
  const wearFrames = changeGame((game) => ({
    ...game,
    ownedAvatarFrames: unite(game.ownedAvatarFrames, ['signin_daomen']),
    unlockedAchievementFrames: unite(game.unlockedAchievementFrames, ['ach_anniversary', 'ach_ultimate_set']),
    userAvatarFrame: 'realm_sage',
  }))
  return { days, isDone: changeTogether(streakOf(days), wearFrames) }
}

export function unlockMascots() {
  const pets = MASCOT_LIST.map(({ id, name }) => [id, newPet({ name, ...mascotData.now().mascots[id], unlocked: true })])
  return { count: pets.length, isDone: mascotData.change((game) => ({ ...game, mascots: { ...game.mascots, ...Object.fromEntries(pets) } })) }
}

/** The boxes of the monthly gift stay closed. */
export function unlockThemes() {
  const keepThemes = changeGame((game) => ({ ...game, unlockedThemes: unite(game.unlockedThemes, SKIN_POOL.map(({ key }) => key)) }))
  const collect = () => monthlySkinData.change((gift) => ({ ...gift, collectedSkins: [...gift.collectedSkins, ...findMissingSkins(gift.collectedSkins)] }))
  return { count: SKIN_POOL.length, isDone: changeTogether(keepThemes, collect) }
}

// ---------- Achievements ----------

/** What some of them bring. */
const GEAR = VISIBLE_ACHIEVEMENTS.flatMap(({ reward }) => ('gear' in reward ? reward.gear : []))
const TITLES = ['打卡达人', '初心者', '坚持者', '勤修不辍', '管理员', '梅花专家', '占卜大师', '欧皇', '全灵宠装', '满装达人', '装扮大师']

/** All that the user sees from the start, and none of the hidden ones. */
export function unlockAchievements() {
  const ids = VISIBLE_ACHIEVEMENTS.map(({ id }) => id)
  const addThings = changeGame((game) => ({ ...game, ownedItems: unite(game.ownedItems, GEAR), titles: unite(game.titles, TITLES) }))
  return { count: ids.length, isDone: changeTogether(put(unlockedAchievements, ids), addThings) }
}

/** With all gear and titles, however they were won. */
export const clearAchievements = (): boolean =>
  changeTogether(
    () => unlockedAchievements.forget(),
    () => hiddenAchievementTracker.forget(),
    changeGame((game) => ({ ...game, ownedItems: [], titles: [] })),
  )
