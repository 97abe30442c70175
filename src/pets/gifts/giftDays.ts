import { type Refused, refuse } from '../carryOut'
import { checkInData } from '../checkIn/checkInRecords'

// The gifts of seven and of thirty days. Every check-in opens one day of each; the user takes them in any order, and neither gift begins anew.

interface Claims {
  readonly claimedDays: readonly number[]
  readonly completed: boolean
}

type GiftStatus = 'completed' | 'claimable' | 'in_progress'

interface Day {
  readonly day: number
}

/** Reactive: how far the gift is, with what each day says about itself. */
export function getProgress<Reward extends Day>(rewards: readonly Reward[], { claimedDays, completed }: Claims) {
  const { totalDays } = checkInData.get()
  const isDone = completed || claimedDays.length >= rewards.length
  const availableDays = Math.min(totalDays, rewards.length)
  const days = rewards.map((reward) => {
    const claimed = claimedDays.includes(reward.day)
    return { ...reward, claimed, claimable: !isDone && !claimed && reward.day <= availableDays }
  })
  const isWaiting = days.some(({ claimable }) => claimable)
  const status: GiftStatus = isDone ? 'completed' : isWaiting ? 'claimable' : 'in_progress'
  return { status, totalDays, availableDays, progress: isDone ? rewards.length : availableDays, completed: isDone, rewards: days }
}

/** The reward of a day that the user may take now, or why he may not. */
export function findReward<Reward extends Day>(rewards: readonly Reward[], { claimedDays }: Claims, day: number): Reward | Refused {
  if (claimedDays.includes(day)) return refuse('utilsMisc.checkin.alreadyClaimedDay')
  const reward = rewards.find((row) => row.day === day)
  if (!reward) return refuse('utilsMisc.checkin.invalidDay')
  const missing = day - checkInData.get().totalDays
  return missing > 0 ? refuse('utilsMisc.checkin.needCheckInDays', { n: missing }) : reward
}

export function withClaim<Gift extends Claims & { readonly startTime: number }>(gift: Gift, day: number, lastDay: number): Gift {
  const claimedDays = [...gift.claimedDays, day].toSorted((a, b) => a - b)
  return { ...gift, claimedDays, completed: claimedDays.length >= lastDay, startTime: gift.startTime || Date.now() }
}
