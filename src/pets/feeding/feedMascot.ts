/*
 * Gives a pet one meal. Refusals come first; then serve draws the luck and counts the meal, and
 * grow turns the experience into levels. Purse, pet, counters and daily limits go back to carryOut
 * as one change.
 */
import { getBusinessDate } from '@/core/businessDate'
import { carryOut, refuse } from '../carryOut'
import { checkInData } from '../checkIn/checkInRecords'
import { getRealmCritBonus } from '../checkIn/realms'
import { mascotData, mascotStats, newPet, type PetStats } from '../pet/petRecords'
import { pay } from '../wallet/wallet'
import { purchaseLimit } from './feedingRecords'
import { drawMultiplier, type FoodItem, FOODS, getCritRate } from './foods'
import { getLevelUpNeed, grow, MAX_LEVEL } from './levels'

/** What the realm adds to the chance of a critical meal, in per cent. */
const getRealmExpBonus = () => getRealmCritBonus(checkInData.get().totalDays)

/** What a meal brings, and the counters after it. */
function serve(food: FoodItem, stats: PetStats, random: () => number) {
  // Uses the row as it was before this meal, so a critical meal raises only the chance of the
  // next.
  const critRate = getCritRate(getRealmExpBonus(), stats.consecutiveFeedCount, food.critBonus)
  const critMultiplier = drawMultiplier(critRate, random)
  const isCrit = critMultiplier > 1
  // Experience is cut to a whole number: dew at 1.5 times gives 7, not 7.5.
  return {
    meal: { food, baseExp: food.effect, expGained: Math.floor(food.effect * critMultiplier), isCrit, critMultiplier },
    stats: {
      ...stats,
      feedCount: stats.feedCount + 1,
      totalCrits: stats.totalCrits + Number(isCrit),
      consecutiveFeedCount: isCrit ? stats.consecutiveFeedCount + 1 : 0,
    },
  }
}

/** Of foods that have a daily limit. Reactive. */
export const countEatenToday = (foodId: string, today = getBusinessDate(), limits = purchaseLimit.get()) => (limits[foodId]?.date === today ? limits[foodId].count : 0)

/** One meal for a pet: the wallet pays, the pet grows. */
export function feedMascot(id: string, foodId: string, random = Math.random) {
  return carryOut({ game: mascotData, stats: mascotStats, limits: purchaseLimit }, ({ game, stats, limits }) => {
    const food = FOODS.find((item) => item.id === foodId)
    if (!food) return refuse('mascot.foodNotFound')
    // A pet without a record yet starts as a new one and is stored with its first meal.
    const before = game.mascots[id] ?? newPet()
    if (before.level >= MAX_LEVEL) return refuse('mascot.levelMax')
    const paid = pay(game, food.price)
    if (!paid) return refuse('mascot.fortuneInsufficient')
    // Counts from the limits handed in here, not from a separate read; undefined lets the date
    // default to today.
    const eaten = countEatenToday(foodId, undefined, limits)
    if (eaten >= food.limit) return refuse('mascot.soldOutToday')

    const served = serve(food, stats, random)
    const { pet, levelUps } = grow(before, served.meal.expGained)
    const isMaxLevel = pet.level >= MAX_LEVEL
    // getLevelUpNeed gives 999,999 at the last level, so 0 is set here instead.
    const needForNext = isMaxLevel ? 0 : getLevelUpNeed(pet.level)
    // The pet is put into paid, not game; otherwise the payment would be lost. Foods without a
    // limit leave limits as they were.
    return {
      change: {
        game: { ...paid, mascots: { ...paid.mascots, [id]: pet } },
        stats: served.stats,
        limits: food.limit < Infinity ? { ...limits, [foodId]: { date: getBusinessDate(), count: eaten + 1 } } : limits,
      },
      result: { ...served.meal, levelUps, currentLevel: pet.level, currentExp: pet.qiYun, needForNext, isMaxLevel },
    }
  })
}
