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

/** What some achievements bring every day, by their ids. */
export const ACHIEVEMENT_BONUSES: Readonly<Record<string, { bonus: number; desc: string }>> = {
  mascot_partner: { bonus: 1, desc: '灵宠伙伴' },
  mascot_collector: { bonus: 2, desc: '灵宠收藏家' },
  mascot_master: { bonus: 3, desc: '灵宠大师' },
  mascot_legend: { bonus: 5, desc: '幻化宗师' },
  double_saint: { bonus: 3, desc: '双圣临朝' },
  triple_flower: { bonus: 5, desc: '三花聚顶' },
  five_saints: { bonus: 10, desc: '五圣同辉' },
}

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

const calculateAchievementBonus = (ids: readonly string[]) => sumOf(ids.map((id) => (Object.hasOwn(ACHIEVEMENT_BONUSES, id) ? ACHIEVEMENT_BONUSES[id]!.bonus : 0)))

/** A day's reward by its parts. `base` is the number that the day has drawn. */
export function calculateCheckInQiYun(base: number, streak: number, totalDays: number, missed = false, ids: readonly string[] = []): CheckInReward {
  const parts = {
    base,
    continuous: calculateContinuousReward(streak),
    total: calculateTotalReward(totalDays),
    return: missed ? WELCOME_BACK : 0,
    achievement: calculateAchievementBonus(ids),
  }
  return { ...parts, sum: sumOf(Object.values(parts)) }
}
