import { type Field, type ValueOf, chosen, count, flag, group, lastDay, mapOf, perDay, tally, text, texts, wholeRecord } from '@/core/fields'
import { mergeChoice, mergeFlag } from '@/core/merges'
import { changeTogether, put, storedRecord } from '@/core/records'
import { isRecord } from '@/core/storage'
import { MAX_LEVEL, progressAt, totalExperience } from '../feeding/levels'
import { wallet } from '../wallet/wallet'
import { DEFAULT_PET } from './petTable'

// ---------- A pet ----------

const petFields = group({
  /** From 1. */
  level: { ...count, read: (stored) => Math.min(MAX_LEVEL, Math.floor(count.read(stored)) || 1) },
  /** Experience within the level, and no currency. */
  qiYun: count,
  /** Experience in all. Level and `qiYun` follow from it where copies are joined; where one is read it follows from them, for other versions know them alone. */
  experience: tally,
  /** Only then the user has it. */
  unlocked: flag,
  name: text,
  /** The user's own name for it. */
  customName: text,
  formIndex: chosen(count.read),
  /** The highest form that the user has been shown. */
  lastMaxForm: count,
  /** Ids of what it wears; empty for nothing. */
  slots: group({ lingguang: text, ruixiang: text, jieyu: text, faxiang: text }),
  specialForm: flag,
  unlockedAt: text,
  unlockTier: count,
  unlockTierDesc: text,
})

export type MascotRecord = ValueOf<typeof petFields>
export type SlotType = keyof MascotRecord['slots']

const pet: Field<MascotRecord> = {
  read(stored) {
    const pet = petFields.read(stored)
    return { ...pet, experience: totalExperience(pet) }
  },
  merge(mine, theirs, synced) {
    const pet = petFields.merge(mine, theirs, synced)
    return { ...pet, ...progressAt(pet.experience) }
  },
}

/** A pet as it comes to the user. */
export const newPet = (fields: Partial<MascotRecord> = {}): MascotRecord => pet.read({ unlocked: true, ...fields })

// ---------- All that the game keeps ----------

/** What may be earned a few times a day. */
const dailyCounter = perDay(group({ lastDate: lastDay, todayCount: count, totalEarned: count }), 'lastDate', 'todayCount')

export type DailyRewardCounter = ValueOf<typeof dailyCounter>

const game = group({
  qiYun: wallet,
  mascots: mapOf(pet),
  /** The pet that is out, where no other record names it. */
  currentMascot: text,
  /** Sets of gear that the pet wears whole, in the order in which they were first worn. */
  activatedSets: mapOf(chosen(Boolean)),
  shareData: dailyCounter,
  shareCount: count,
  divinationData: dailyCounter,
  /** Ids of gear. */
  ownedItems: texts,
  /** Chinese names of titles from achievements, and of those from gifts. */
  titles: texts,
  ownedTitles: texts,
  equippedTitle: text,
  /** Id of the ring around the user's picture. */
  userAvatarFrame: text,
  ownedAvatarFrames: texts,
  unlockedAchievementFrames: texts,
  unlockedThemes: texts,
  purchaseCount: tally,
  /** What was paid for gear and pets, by their ids. */
  purchases: mapOf(count),
  lastPurchaseId: text,
  lastPurchaseTime: count,
})

export type GameData = ValueOf<typeof game>

/** In the backup, copies tell here how they came about. An earlier version took that for a part of the game. */
const withoutMarks = (stored: unknown) => (isRecord(stored) ? Object.fromEntries(Object.entries(stored).filter(([name]) => !name.startsWith('marks '))) : stored)

const wholeGame = wholeRecord(game)

export const mascotData = storedRecord('mascotData', {
  owner: 'account',
  sums: ['qiYun.balance'],
  tallies: ['qiYun.checkInTotal', 'qiYun.totalEarned', 'mascots.*.experience', 'purchaseCount'],
  bought: { prices: 'purchases', from: 'qiYun.balance' },
  ...wholeGame,
  read: (stored) => wholeGame.read(withoutMarks(stored)),
})

/** With a pet in the place that it has, or a new one. */
export const withPet = (game: GameData, id: string, pet: MascotRecord): GameData => ({ ...game, mascots: { ...game.mascots, [id]: pet } })

const stats = group({
  feedCount: tally,
  totalCrits: tally,
  /** Critical meals in a row. */
  consecutiveFeedCount: count,
  totalClicks: tally,
})

export type PetStats = ValueOf<typeof stats>

export const mascotStats = storedRecord('mascotStats', { owner: 'account', ofGuests: 'new', tallies: ['feedCount', 'totalCrits', 'totalClicks'], ...wholeRecord(stats) })

// ---------- The pet that is out ----------

const idOf = (stored: unknown) => (typeof stored === 'string' ? stored : undefined)
const choice = { owner: 'account', replaceable: true, read: idOf, merge: mergeChoice } as const

/** Both hold the same id; other versions look into one or the other. */
const userMascot = storedRecord<string | undefined>('userMascot', choice)
const currentMascot = storedRecord<string | undefined>('currentMascot', choice)

/** Reactive. */
export const getCurrentPet = (): string => userMascot.get() ?? currentMascot.get() ?? (mascotData.get().currentMascot || DEFAULT_PET)

export const setCurrentPet = (id: string): boolean => changeTogether(put(userMascot, id), put(currentMascot, id))

// ---------- What has happened once ----------

const once = { owner: 'account', replaceable: true, read: Boolean, merge: mergeFlag } as const

export const hasSelectedMascot = storedRecord('hasSelectedMascot', { ...once, place: 'settings.hasSelectedMascot' })
export const newbieGiftClaimed = storedRecord('newbieGiftClaimed', once)

/** Each device shows the way through the pet house once. */
export const hasEnteredMascotHouse = storedRecord('hasEnteredMascotHouse', { owner: 'account', replaceable: true, read: (stored) => Boolean(stored) && stored !== 'false' })
