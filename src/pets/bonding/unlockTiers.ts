import { DEFAULT_PET, MASCOT_LIST, type MascotListEntry, NON_DEFAULT_MASCOT_IDS, type PetId } from '../pet/petTable'

/** What the next pet asks for. The tier goes by how many pets the user has already, whichever they are. */
export interface UnlockTier {
  tier: number
  needRealm: number
  /** Days of check-in. */
  needDays: number
  /** Ids to choose from; without it all that the user hasn't yet. */
  pool?: readonly PetId[]
  price: number
  /** The last one is promised, but waits for a yes and its price. */
  autoUnlock: boolean
  desc: string
  note: string
}

export const MASCOT_UNLOCK_TIERS: readonly UnlockTier[] = [
  { tier: 0, needRealm: 1, needDays: 0, pool: ['tuan'], price: 0, autoUnlock: true, desc: '初始灵宠', note: '首次进入游戏时自动解锁' },
  { tier: 1, needRealm: 2, needDays: 7, price: 0, autoUnlock: false, desc: '初遇之缘', note: '从5只灵宠中任选1只免费结缘' },
  { tier: 2, needRealm: 3, needDays: 36, price: 150, autoUnlock: false, desc: '元婴之缘', note: '从剩余4只中选择1只，消耗150气运点' },
  { tier: 3, needRealm: 4, needDays: 49, price: 200, autoUnlock: false, desc: '化神之缘', note: '从剩余3只中选择1只，消耗200气运点' },
  { tier: 4, needRealm: 5, needDays: 72, price: 250, autoUnlock: false, desc: '渡劫之缘', note: '从剩余2只中选择1只，消耗250气运点' },
  { tier: 5, needRealm: 6, needDays: 81, price: 300, autoUnlock: true, desc: '大乘圆满', note: '自动获得最后1只灵宠资格，需消耗300气运点确认' },
]

/** What the user can look forward to. */
interface Prospect {
  next: UnlockTier
  isOpen: boolean
  /** Pets to choose from. */
  count: number
}

/** The tier of the next pet; none when the user has them all. */
const nextTierOf = (ids: readonly string[]) => MASCOT_UNLOCK_TIERS[MASCOT_LIST.filter(({ id }) => ids.includes(id)).length]

const isReached = ({ needRealm, needDays }: UnlockTier, realmLevel: number, days: number) => realmLevel >= needRealm && days >= needDays

/** The pets that a tier offers to a user who has those with the given ids. */
function getAvailableMascotPool(tier: number, ids: readonly string[]): MascotListEntry[] {
  const row = MASCOT_UNLOCK_TIERS[tier]
  const pool = row && (row.pool ?? NON_DEFAULT_MASCOT_IDS)
  return MASCOT_LIST.filter(({ id }) => pool?.includes(id) && !ids.includes(id))
}

/** Undefined when the user has them all. */
export function findProspect(ids: readonly string[], realmLevel: number, days: number): Prospect | undefined {
  const next = nextTierOf(ids)
  return next && { next, isOpen: isReached(next, realmLevel, days), count: getAvailableMascotPool(next.tier, ids).length }
}

/** What keeps a pet from being bonded, or that nothing does. */
type Bonding =
  | { state: 'default' | 'bonded' | 'complete' }
  | { state: 'early' | 'open'; next: UnlockTier }
  /** Others come first. */
  | { state: 'elsewhere'; availableCount: number }

/** `ids` are those of the pets that the user has. */
export function judgeBonding(pet: string, ids: readonly string[], realmLevel: number, days: number): Bonding {
  if (pet === DEFAULT_PET) return { state: 'default' }
  if (ids.includes(pet)) return { state: 'bonded' }
  const next = nextTierOf(ids)
  if (!next) return { state: 'complete' }
  if (!isReached(next, realmLevel, days)) return { state: 'early', next }
  const pool = getAvailableMascotPool(next.tier, ids)
  if (pool.some(({ id }) => id === pet)) return { state: 'open', next }
  return { state: 'elsewhere', availableCount: pool.length }
}
