import { findAchievement } from '../achievements/achievementTable'
import type { CheckInReward } from './checkInRecords'

interface Milestone {
  days: number
  bonus: number
}

/** Days in a row. Whoever has come so far gets the bonus of every milestone, every day. */
const CONTINUOUS_REWARDS: readonly (Milestone & { desc: string })[] = [
  { days: 3, bonus: 1, desc: '3天坚持' },
  { days: 7, bonus: 2, desc: '周打卡' },
  { days: 14, bonus: 3, desc: '两周打卡' },
  { days: 30, bonus: 5, desc: '月打卡' },
  { days: 60, bonus: 8, desc: '两月打卡' },
  { days: 100, bonus: 12, desc: '百日打卡' },
  { days: 200, bonus: 18, desc: '两百日打卡' },
  { days: 365, bonus: 25, desc: '年打卡' },
]

/** Days in all. Only the highest counts. */
const TOTAL_REWARDS: readonly Milestone[] = [
  { days: 30, bonus: 2 },
  { days: 100, bonus: 5 },
  { days: 365, bonus: 10 },
]

/** For every day, before any milestone. */
const BASE = 1
const WELCOME_BACK = 5

const sumOf = (amounts: readonly number[]) => amounts.reduce((sum, amount) => sum + amount, 0)

export function getContinuousRewardDetail(streak: number) {
  const milestones = CONTINUOUS_REWARDS.filter(({ days }) => streak >= days)
  return { base: BASE, milestones, total: BASE + sumOf(milestones.map(({ bonus }) => bonus)) }
}

export const calculateContinuousReward = (streak: number) => getContinuousRewardDetail(streak).total

export const calculateTotalReward = (totalDays: number) => TOTAL_REWARDS.findLast(({ days }) => totalDays >= days)?.bonus ?? 0

/** What achievements bring every day, by their ids; nothing for most. */
export const getDailyBonus = (id: string) => findAchievement(id)?.reward.daily ?? 0

/** Those that have made up so much of a day. The ids stand in the order in which they were reached; what came after the check-in pays from the next one on. */
export function findDailyBonuses(ids: readonly string[], sum: number) {
  const bonuses = ids.map((id) => ({ id, bonus: getDailyBonus(id) })).filter(({ bonus }) => bonus)
  const sums = bonuses.map((_, last) => sumOf(bonuses.slice(0, last + 1).map(({ bonus }) => bonus)))
  return bonuses.filter((_, place) => sums[place]! <= sum)
}

/** A day's reward by its parts. `base` is the number that the day has drawn. */
export function calculateCheckInQiYun(base: number, streak: number, totalDays: number, missed = false, ids: readonly string[] = []): CheckInReward {
  const parts = {
    base,
    continuous: calculateContinuousReward(streak),
    total: calculateTotalReward(totalDays),
    return: missed ? WELCOME_BACK : 0,
    achievement: sumOf(ids.map(getDailyBonus)),
  }
  return { ...parts, sum: sumOf(Object.values(parts)) }
}
