import { getBusinessDate } from '@/core/businessDate'
import { unlockedAchievements } from '../achievements/achievementRecords'
import { carryOut, refuse } from '../carryOut'
import { mascotData } from '../mascots/mascotRecords'
import { earn } from '../wallet/wallet'
import { checkInData } from './checkInRecords'
import { calculateCheckInQiYun } from './checkInRewards'
import { checkInOn } from './streak'

/** Today's check-in with the number that was drawn for it, 1 to 8: the streak goes on, and the wallet gets the reward. */
export function doCheckIn(base: number) {
  return carryOut({ checkIns: checkInData, game: mascotData }, ({ checkIns, game }) => {
    const checkedIn = checkInOn(checkIns, getBusinessDate())
    if (!checkedIn) return refuse('mascot.checkinDone')
    const { streak, missedInfo } = checkedIn
    const { continuousDays, totalDays } = streak
    const rewards = calculateCheckInQiYun(base, continuousDays, totalDays, missedInfo.missed, unlockedAchievements.get())
    return {
      change: { checkIns: streak, game: earn(game, rewards.sum, ['checkInTotal', 'totalEarned']) },
      result: { rewards, continuousDays, totalDays, missedInfo },
    }
  })
}
