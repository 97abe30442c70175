import { differenceInBusinessDays, getBusinessDate } from '@/core/businessDate'
import { carryOut, refuse } from '../carryOut'
import { checkInData } from '../checkIn/checkInRecords'
import { mascotData } from '../pet/petRecords'
import { earn } from '../wallet/wallet'
import { returnGiftData } from './giftRecords'

interface ReturnGiftTier {
  /** Days since the last check-in from which it is given. */
  readonly days: number
  readonly qiYun: number
  readonly title: string
  readonly subtitle: string
  /** What the first pet says; {days} are those that he was away. */
  readonly quote: string
}

export interface ReturnGiftOffer extends ReturnGiftTier {
  readonly missedDays: number
  /** The first one ever is worth more than it says. */
  readonly isFirstTime: boolean
}

const RETURN_GIFT_TIERS: readonly ReturnGiftTier[] = [
  { days: 3, qiYun: 88, title: '小别重逢礼', subtitle: '团团想你了~', quote: '才{days}天不见就想你了呢' },
  { days: 7, qiYun: 168, title: '一周回归礼', subtitle: '坚持很难，回来就好', quote: '{days}天了！你终于回来了' },
  { days: 10, qiYun: 238, title: '十日重逢礼', subtitle: '十全十美，归来是福', quote: '{days}天了...团团每天都在等你' },
  { days: 20, qiYun: 368, title: '念念不忘礼', subtitle: '时光流转，初心不变', quote: '你不在的日子，灵宠屋都安静了' },
  { days: 30, qiYun: 588, title: '满月回归礼', subtitle: '故人归，满心欢喜', quote: '月亮都圆过了...欢迎回家' },
]

const FIRST_TIME_FACTOR = 1.2
const MONTHLY_LIMIT = 2
const COOLDOWN = 7 * 24 * 3_600_000

/** As many claims as a year can have. */
const CLAIMS_KEPT = 12 * MONTHLY_LIMIT

const thisMonth = () => getBusinessDate().slice(0, 7)
const isCoolingDown = (lastClaimTime: number) => Date.now() - lastClaimTime < COOLDOWN

/** The gift that waits for a user who has been away, or null. It waits until he takes it. */
export function checkReturnGift(): ReturnGiftOffer | null {
  const missedDays = differenceInBusinessDays(checkInData.get().lastDate, getBusinessDate()) ?? 0
  const tier = RETURN_GIFT_TIERS.findLast(({ days }) => missedDays >= days)
  const { lastClaimTime, monthlyClaims, totalClaimed } = returnGiftData.get()
  const claimsLeft = MONTHLY_LIMIT - monthlyClaims.filter((month) => month === thisMonth()).length
  if (!tier || isCoolingDown(lastClaimTime) || claimsLeft <= 0) return null
  return { ...tier, missedDays, isFirstTime: totalClaimed === 0 }
}

/** Takes the gift as it was offered, be it a little later. */
export function claimReturnGift(offer: ReturnGiftOffer) {
  return carryOut({ gift: returnGiftData, game: mascotData }, ({ gift, game }) => {
    if (isCoolingDown(gift.lastClaimTime)) return refuse('utilsMisc.returnGift.cooldown')
    const isFirstTime = gift.totalClaimed === 0
    const qiYun = Math.floor(offer.qiYun * (isFirstTime ? FIRST_TIME_FACTOR : 1))
    const claimed = {
      ...gift,
      lastClaimTime: Date.now(),
      monthlyClaims: [...gift.monthlyClaims, thisMonth()].slice(-CLAIMS_KEPT),
      totalClaimed: gift.totalClaimed + 1,
    }
    return { change: { gift: claimed, game: earn(game, qiYun) }, result: { qiYun, isFirstTime } }
  })
}
