import { readonly, shallowRef } from 'vue'
import { on } from '@/core/eventBus'
import { createModuleLogger } from '@/core/logger'
import { type Credits, getCredits } from './aiService'
import type { BillingEvent } from './chatStream'

const logger = createModuleLogger('AIChatPage')
const known = shallowRef<Credits>()

/** What the account has to pay with, as far as the service has told. */
export const credits = readonly(known)

on('app:user-logout', () => (known.value = undefined))

/** True unless the user has to sign in first. */
export async function refreshCredits(): Promise<boolean> {
  const info = await getCredits()
  if (info.success) known.value = info
  else logger.warn('额度查询失败', { error: info.error })
  return info.success || !info.needLogin
}

/** What somebody else has just learned of it. */
export function keepCredits({ balance, giftBalance, passRemaining }: Credits) {
  known.value = { balance, giftBalance, passRemaining }
}

/** What a reply has left of it. */
export function applyBilling({ remaining_pass, balance, gift_balance }: BillingEvent) {
  const { passRemaining = 0, balance: stones = 0, giftBalance = 0 } = known.value ?? {}
  const newer = (amount: unknown, before: number) => (typeof amount === 'number' ? amount : before)
  known.value = { passRemaining: newer(remaining_pass, passRemaining), balance: newer(balance, stones), giftBalance: newer(gift_balance, giftBalance) }
}
