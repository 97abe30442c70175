import { isRecord } from '@/core/storage'

type Values = Record<string, unknown>
interface Purse {
  balance: number
  totalEarned: number
  updatedAt: number
}
export interface Game extends Values {
  qiYun: Purse
  ownedItems: readonly string[]
  titles: readonly string[]
  equippedTitle: string
  mascots: Readonly<Record<string, Values>>
}
/** The record "biz" of the cloud, as far as this looks into it. */
export interface Backup extends Values {
  mascotData?: Game
  mascotStats?: Readonly<Record<string, number>>
  settings?: Values
}

/** What it does with fields that it doesn't know: it hands on all of them, those among the pets, or none. */
export const HABITS = ['all', 'pets', 'none'] as const
export type Habit = (typeof HABITS)[number]

const KNOWN = [
  'settings', 'mascotData', 'ownedItems', 'purchaseLimit', 'checkInData', 'achievements', 'unlockedAchievements', 'claimedAchievementRewards', 'hiddenAchievementTracker',
  'mascotStats', 'userInfo', 'userMascot', 'currentMascot', 'divinationGuideCompleted', 'signin7Data', 'monthlySkinData', 'userSeed', 'registerDate', 'lastCheckInDate',
  'todayRandomNum', 'todayCheckInResult', 'returnGiftData', 'newbieGiftClaimed', 'aiReplyLang', 'aiPersona',
]
const UNKNOWN_AMONG_PETS = /^(marks|purchases|purchaseCount)/

const unite = (a: readonly string[] = [], b: readonly string[] = []) => [...new Set([...a, ...b])]

const pick = (record: object, isKept: (name: string) => boolean) => Object.fromEntries(Object.entries(record).filter(([name]) => isKept(name)))

/**
 * For tests: another version of the app, on a phone of its own. It leaves no marks. What it has itself comes before what the cloud has,
 * lists become one, of two counts the larger holds, and of two purses the later one.
 */
export class OtherVersion {
  own: Backup = {}

  constructor(readonly habit: Habit) {}

  /** Takes the cloud's copy in place of its own. */
  take(cloud: Backup) {
    const qiYun = this.laterPurse(cloud.mascotData)
    this.own = { ...structuredClone(cloud), ...(cloud.mascotData && qiYun && { mascotData: { ...structuredClone(cloud.mascotData), qiYun } }) }
  }

  changeGame(change: (game: Game) => Partial<Game>) {
    const { mascotData } = this.own
    if (mascotData) this.own = { ...this.own, mascotData: { ...mascotData, ...change(mascotData) } as Game }
  }

  /** Earned, or paid. By a clock that is behind it would lose what it has earned itself. */
  pay(amount: number, time = Date.now()) {
    this.changeGame(({ qiYun }) => ({
      qiYun: { ...qiYun, balance: qiYun.balance + amount, totalEarned: qiYun.totalEarned + Math.max(0, amount), updatedAt: Math.max(time, qiYun.updatedAt + 1) },
    }))
  }

  /** What it sends: its own copy, with what the cloud has besides. */
  send(cloud: Backup, updateTime = Date.now()): Backup {
    const [mine, theirs] = [this.own.mascotData, cloud.mascotData]
    const game = mine && theirs ? { ...theirs, ...mine, qiYun: this.laterPurse(theirs)!, ownedItems: unite(theirs.ownedItems, mine.ownedItems), titles: unite(theirs.titles, mine.titles) } : (mine ?? theirs)
    const stats = { ...cloud.mascotStats, ...this.own.mascotStats }
    const mascotStats = Object.fromEntries(Object.entries(stats).map(([name, count]) => [name, Math.max(count, cloud.mascotStats?.[name] ?? 0)]))
    const unlockedAchievements = unite(this.own.unlockedAchievements as string[], cloud.unlockedAchievements as string[])
    this.own = structuredClone({ ...cloud, ...this.own, mascotStats, mascotData: game, unlockedAchievements })
    const known = this.habit === 'all' ? this.own : pick(this.own, (name) => KNOWN.includes(name))
    const mascotData = this.habit === 'none' && isRecord(game) ? (pick(game, (name) => !UNKNOWN_AMONG_PETS.test(name)) as Game) : game
    return { ...known, mascotData, updateTime }
  }

  private laterPurse(theirs?: Game): Purse | undefined {
    const mine = this.own.mascotData?.qiYun
    if (!mine || !theirs) return mine ?? theirs?.qiYun
    const { balance, updatedAt } = mine.updatedAt >= theirs.qiYun.updatedAt ? mine : theirs.qiYun
    return { ...theirs.qiYun, ...mine, balance, updatedAt }
  }
}
