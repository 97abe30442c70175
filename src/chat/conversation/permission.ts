/*
 * Decides whether a question may go out, asking the user where needed. The account's state is
 * fetched first; a missing login ends the matter, then the way of paying counts, then any refusal,
 * and last the consent to spend. The caller has to remember "agreed" and pass it back as
 * hasAgreed, or the user is asked again.
 */
import { showDialog } from '@/core/dialogs'
import { t } from '@/core/i18n'
import { PAGES } from '@/core/pages'
import { switchTab } from '@/core/pageStack'
import { type AiUsageDecision, canUseAI, formatCredits } from '../client/aiService'
import type { PayMethod } from '../client/chatStream'
import { keepCredits } from '../client/credits'

const say = (key: string, params?: { balance: string }) => t(`aiChat.${key}`, params)

export async function promptLogin(expired = false) {
  const kind = expired ? 'expired' : 'required'
  const answer = await showDialog({ title: say(`login.${kind}Title`), content: say(`login.${kind}Content`), confirmText: say('login.goLogin'), cancelText: t('common.cancel') })
  if (answer === 'confirmed') await switchTab(PAGES.profile)
}

async function confirmSpending({ balance, giftBalance }: AiUsageDecision): Promise<boolean> {
  // The gift is mentioned only when there is one: with a giftBalance of 0 the text is the
  // formatted balance alone.
  const amount = formatCredits(balance) + (giftBalance > 0 ? say('quota.withGift', { balance: formatCredits(giftBalance) }) : '')
  const answer = await showDialog({ title: say('token.confirmTitle'), content: say('token.confirmContent', { balance: amount }), confirmText: say('token.confirm'), cancelText: t('common.cancel') })
  return answer === 'confirmed'
}

/** "agreed": the user has just been asked whether he wants to spend spirit stones. */
type Permission = 'granted' | 'agreed' | 'declined' | { refused: string }

/** Whether a question may go out, by what the account has to pay with. */
export async function askPermission(payMethod: PayMethod, hasAgreed: boolean): Promise<Permission> {
  const decision = await canUseAI()
  if (decision.allowed || decision.needRecharge) keepCredits(decision)
  if (!decision.allowed && decision.needLogin) {
    // Not awaited, so the question is declined at once, while the login dialog is still open.
    void promptLogin(decision.expired)
    return 'declined'
  }
  // With a key of his own the user pays elsewhere.
  if (payMethod === 'byok' && !(!decision.allowed && decision.error)) return 'granted'
  // A user with his own key gets here only when the decision carries an error.
  if (!decision.allowed) return { refused: decision.needRecharge ? `${decision.reason}\n\n${say('messages.quotaExhaustedTip')}` : decision.reason }
  if (hasAgreed || !decision.needConfirm) return 'granted'
  // Only a fresh yes gives "agreed"; any other way out of the dialog declines.
  return (await confirmSpending(decision)) ? 'agreed' : 'declined'
}
