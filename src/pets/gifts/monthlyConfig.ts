/*
 * Holds the thirty days of the monthly gift as a table, with two helpers for the common kinds of
 * day. A claim looks its day up in rewards, and the length of that list is passed on when the day
 * is marked as claimed. The ten boxes match the ten themes of the pool, so whoever opens them all
 * can own every one. The qiYun of the other days adds up to 835, the last 100 on day 30.
 */
import type { Prize } from './prizes'
import { SKIN_POOL, type SkinPoolEntry } from './skinPool'

interface MonthlyDayReward extends Prize {
  readonly day: number
  /**
   * Only 'blindbox' makes a claim draw a theme; what else a day gives comes from its Prize fields.
   */
  readonly type: 'blindbox' | 'qiYun' | 'grandPrize'
  readonly title: string
  readonly icon: string
  /** The last box; it says so when it opens. */
  readonly isGuaranteed?: true
}

const box = (day: number, title: string): MonthlyDayReward => ({ day, type: 'blindbox', title, icon: '🎴' })
const qiYun = (day: number, amount: number, title: string): MonthlyDayReward => ({ day, type: 'qiYun', qiYun: amount, title, icon: '✨' })

/** The gift of thirty days with ten boxes. Other languages have its words under `utilsMisc.monthly`. */
export const MONTHLY_CONFIG: { readonly skinPool: readonly SkinPoolEntry[]; readonly rewards: readonly MonthlyDayReward[] } = {
  skinPool: SKIN_POOL,
  rewards: [
    box(1, '初见之色'),
    qiYun(2, 15, '微光渐明'),
    box(3, '次第花开'),
    qiYun(4, 20, '灵气汇聚'),
    qiYun(5, 20, '道心稳固'),
    box(6, '三色映照'),
    qiYun(7, 25, '七日精进'),
    qiYun(8, 25, '八方来仪'),
    box(9, '四时流转'),
    qiYun(10, 30, '十全之美'),
    qiYun(11, 30, '拾级而上'),
    box(12, '五色斑斓'),
    qiYun(13, 35, '十三如意'),
    qiYun(14, 35, '十四圆满'),
    box(15, '半程华彩'),
    qiYun(16, 40, '十六光明'),
    qiYun(17, 40, '十七顺遂'),
    box(18, '七彩纷呈'),
    qiYun(19, 45, '十九通达'),
    qiYun(20, 45, '二十有成'),
    box(21, '八面玲珑'),
    qiYun(22, 50, '二十二吉'),
    qiYun(23, 50, '二十三顺'),
    box(24, '九转功成'),
    qiYun(25, 55, '二十五福'),
    qiYun(26, 55, '二十六瑞'),
    { ...box(27, '终极拾色'), isGuaranteed: true },
    qiYun(28, 60, '二十八星'),
    qiYun(29, 60, '二十九曜'),
    { day: 30, type: 'grandPrize', qiYun: 100, title: '拾尽十色，行者无疆', icon: '🏆', titleName: '拾色行者' },
  ],
}
