import { t } from '@/core/i18n'
import { getRealmName } from '../checkIn/realms'
import { MASCOT_LIST } from '../mascots/mascotTable'
import { getAvailableMascotPool, getCurrentUnlockTier, isReached, judgeBonding, MASCOT_UNLOCK_TIERS, nextTierOf, type UnlockTier } from './unlockTiers'

const getTierDesc = (tier: number) => t(`realm.tier.${tier}.desc`, null, MASCOT_UNLOCK_TIERS[tier]?.desc)
const getTierNote = (tier: number) => t(`realm.tier.${tier}.note`, null, MASCOT_UNLOCK_TIERS[tier]?.note)

/** Whether a pet can be bonded now, and what the user reads about it. */
export interface MascotUnlockStatus {
  canUnlock: boolean
  reason: string
  price?: number
  isDefault?: true
  alreadyUnlocked?: true
  /** What is still missing. */
  needRealm?: number
  needRealmName?: string
  needDays?: number
  /** What the next pet asks for, when nothing is missing. */
  tier?: number
  tierDesc?: string
  isFree?: boolean
  autoGrant?: boolean
  /** Pets that could be chosen in place of this one. */
  availableCount?: number
}

export const offerOf = ({ tier, price, autoUnlock }: UnlockTier) => ({ tier, tierDesc: getTierDesc(tier), price, isFree: price === 0, autoGrant: autoUnlock })

const demandOf = ({ needRealm, needDays }: UnlockTier) => ({ needRealm, needRealmName: getRealmName(needRealm), needDays })

/** `ids` are those of the pets that the user has. */
export function checkMascotUnlockStatus(pet: string, ids: readonly string[], realmLevel: number, days: number): MascotUnlockStatus {
  const bonding = judgeBonding(pet, ids, realmLevel, days)
  switch (bonding.state) {
    case 'default':
      return { canUnlock: true, isDefault: true, price: 0, reason: t('realm.status.defaultUnlocked') }
    case 'bonded':
      return { canUnlock: false, alreadyUnlocked: true, price: 0, reason: t('realm.status.alreadyBonded') }
    case 'complete':
      return { canUnlock: false, reason: t('realm.status.allBonded') }
    case 'early': {
      const demand = demandOf(bonding.next)
      const reason = t('realm.requireRealm', { realm: demand.needRealmName, days, needDays: demand.needDays })
      return { canUnlock: false, price: bonding.next.price, ...demand, reason }
    }
    case 'open':
      return { canUnlock: true, ...offerOf(bonding.next), reason: getTierNote(bonding.next.tier) }
    case 'elsewhere': {
      const { availableCount } = bonding
      return { canUnlock: false, availableCount, reason: t(`realm.status.${availableCount ? 'pickFromAvailable' : 'tierExhausted'}`) }
    }
  }
}

/** All pets that could come next, with what they ask for and how far the user is. */
export function getUnlockPanelData(ids: readonly string[], realmLevel: number, days: number) {
  const total = MASCOT_LIST.length
  const { currentTier, currentTierConfig } = getCurrentUnlockTier(realmLevel, days)
  const progressInfo = { unlocked: ids.length, total, remaining: total - ids.length, percent: Math.min(100, Math.round((ids.length / total) * 100)) }
  const next = nextTierOf(ids)
  if (!next) return { availableMascots: [], tierInfo: { currentTier, allComplete: true as const }, progressInfo, allUnlocked: true }

  const canUnlock = isReached(next, realmLevel, days)
  const { needRealm, needRealmName, needDays } = demandOf(next)
  const missing = canUnlock ? { needRealmName: null, needDays: null } : { needRealmName, needDays }
  return {
    availableMascots: getAvailableMascotPool(next.tier, ids).map((mascot) => ({ ...mascot, canUnlock, ...offerOf(next), ...missing })),
    tierInfo: {
      currentTier,
      currentTierName: currentTierConfig ? getTierDesc(currentTier) : '',
      nextTier: next.tier,
      nextTierName: getTierDesc(next.tier),
      needRealm,
      needRealmName,
      needDays,
      realmMet: realmLevel >= needRealm,
      daysMet: days >= needDays,
      autoGrant: next.autoUnlock,
      canAccessThisTier: canUnlock,
    },
    progressInfo,
    allUnlocked: false,
  }
}
