import { t } from '@/core/i18n'
import { getRealmName } from '../checkIn/realms'
import { judgeBonding, MASCOT_UNLOCK_TIERS, type UnlockTier } from './unlockTiers'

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
