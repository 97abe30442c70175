import { type Field, count, group } from '@/core/fields'

/** The currency, qiYun. Every change of the balance leaves its time, by which copies without a common past are joined. */
interface Wallet {
  readonly balance: number
  /** Earned by daily check-ins. */
  readonly checkInTotal: number
  /** Earned in all, but for what sharing brings. */
  readonly totalEarned: number
  /** In milliseconds; 0 when nothing was ever earned. */
  readonly updatedAt: number
}

type Total = 'checkInTotal' | 'totalEarned'
type HasWallet = Readonly<{ qiYun: Wallet }>
type HasPurchases = HasWallet & Readonly<{ purchases: Readonly<Record<string, number>> }>

const fields = group({ balance: count, checkInTotal: count, totalEarned: count, updatedAt: count })
/** What all devices share. */
const AMOUNTS = ['balance', 'checkInTotal', 'totalEarned'] as const

/** What each device has earned and paid since they last agreed counts once. */
function mergeWallet(mine: Wallet, theirs: Wallet, synced?: Wallet): Wallet {
  const merged = fields.merge(mine, theirs, synced)
  if (synced) {
    const added = AMOUNTS.map((name) => [name, Math.max(0, theirs[name] + mine[name] - synced[name])])
    const joined: Wallet = { ...merged, ...Object.fromEntries(added) }
    // Other versions take a balance only with a later time than that of their own.
    const isNews = [mine, theirs].some(({ updatedAt, balance }) => updatedAt === joined.updatedAt && balance !== joined.balance)
    return isNews ? { ...joined, updatedAt: joined.updatedAt + 1 } : joined
  }
  if (!merged.updatedAt) return merged
  return { ...merged, balance: mine.updatedAt >= theirs.updatedAt ? mine.balance : theirs.balance }
}

export const wallet: Field<Wallet> = { read: fields.read, merge: mergeWallet }

/** The only place where a balance changes. */
function changeBalance<D extends HasWallet>(data: D, amount: number, totals: readonly Total[]): D {
  const now = data.qiYun
  const grown = totals.map((total) => [total, now[total] + amount])
  return { ...data, qiYun: { ...now, ...Object.fromEntries(grown), balance: now.balance + amount, updatedAt: Date.now() } }
}

export const earn = <D extends HasWallet>(data: D, amount: number, totals: readonly Total[] = ['totalEarned']): D => changeBalance(data, amount, totals)

/** Undefined when the balance doesn't reach. */
export const pay = <D extends HasWallet>(data: D, price: number): D | undefined => (data.qiYun.balance < price ? undefined : changeBalance(data, -price, []))

/** For a thing that one has only once: what was paid for it on two devices is paid once. */
export function buy<D extends HasPurchases>(data: D, thing: string, price: number): D | undefined {
  const paid = pay(data, price)
  return paid && { ...paid, purchases: { ...paid.purchases, [thing]: price } }
}
