import { recordDailySeed } from '@/chance/userSeed'
import { getRegisterDate, userSeed } from '@/chance/userSeedRecords'
import { getBusinessDate } from '@/core/businessDate'
import { unlockedAchievements } from '../achievements/achievementRecords'
import { carryOut, refuse } from '../carryOut'
import { mascotData } from '../pet/petRecords'
import { earn } from '../wallet/wallet'
import { checkInData, lastCheckInDate, todayCheckInResult, todayRandomNum } from './checkInRecords'
import { calculateCheckInQiYun } from './checkInRewards'
import { checkInOn } from './streak'

const RECORDS = { checkIns: checkInData, game: mascotData, seed: userSeed, number: todayRandomNum, lastDate: lastCheckInDate, shown: todayCheckInResult }

/**
 * A day's check-in with the number that was drawn for it, 1 to 8: the streak goes on, the wallet gets the reward,
 * the seed its digit. All of it is stored, or none.
 */
export function doCheckIn(base: number, today = getBusinessDate()) {
  return carryOut(RECORDS, ({ checkIns, game, seed }) => {
    const checkedIn = checkInOn(checkIns, today)
    if (!checkedIn) return refuse('mascot.checkinDone')
    const { streak, missedInfo } = checkedIn
    const { continuousDays, totalDays } = streak
    const rewards = calculateCheckInQiYun(base, continuousDays, totalDays, missedInfo.missed, unlockedAchievements.get())
    return {
      change: {
        checkIns: streak,
        game: earn(game, rewards.sum, ['checkInTotal', 'totalEarned']),
        seed: recordDailySeed(seed, getRegisterDate(), today, base),
        number: base,
        lastDate: today,
        shown: { date: today, continuousDays, totalDays, checkInData: rewards },
      },
      result: { rewards, continuousDays, totalDays, missedInfo },
    }
  })
}
