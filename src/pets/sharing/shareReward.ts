import { getBusinessDate } from '@/core/businessDate'
import { carryOut, refuse } from '../carryOut'
import { type DailyRewardCounter, mascotData } from '../pet/petRecords'
import { earn } from '../wallet/wallet'

/** In qiYun, and times a day. */
const SHARE_REWARD = { perReward: 15, dailyLimit: 3 } as const

const countToday = ({ lastDate, todayCount }: DailyRewardCounter) => (lastDate === getBusinessDate() ? todayCount : 0)

/** Reactive. */
export function getShareStatus() {
  const { shareData } = mascotData.get()
  const todayCount = countToday(shareData)
  const remaining = Math.max(0, SHARE_REWARD.dailyLimit - todayCount)
  return { ...SHARE_REWARD, todayCount, remaining, canEarn: remaining > 0, totalEarned: shareData.totalEarned }
}

/** The reward for sharing, with what is left of it today. */
export function shareForQiYun() {
  const reward = SHARE_REWARD.perReward
  const outcome = carryOut({ game: mascotData }, ({ game }) => {
    const todayCount = countToday(game.shareData)
    if (todayCount >= SHARE_REWARD.dailyLimit) return refuse('mascot.shareLimit')
    const shareData = { ...game.shareData, lastDate: getBusinessDate(), todayCount: todayCount + 1, totalEarned: game.shareData.totalEarned + reward }
    return { change: { game: { ...earn(game, reward, []), shareData, shareCount: game.shareCount + 1 } }, result: { reward } }
  })
  return { ...getShareStatus(), ...outcome }
}
