import { shallowRef } from 'vue'
import { getLocalUser } from '@/account/session'
import { showDialog } from '@/core/dialogs'
import { t } from '@/core/i18n'
import { navigateBack } from '@/core/pageStack'
import { hasAccount } from '@/core/token'
import { nextPaint } from '@/platform/screen'
import { askConfirmDisabledOf } from '../chatRecords'
import { canUseAI } from '../client/aiService'
import type { Way } from '../conversation/chatQuestion'
import { promptLogin } from '../conversation/permission'
import type { OpenConversation } from '../conversation/useConversation'

/** What stands between the reading and the AI: whether the user can pay, and whether he wants to. */
export function useFirstQuestion({ begin, isBusy, isStarted }: OpenConversation, way: () => Way) {
  const { uid, id, userNo } = getLocalUser() ?? {}
  const preference = askConfirmDisabledOf(encodeURIComponent(uid || id || userNo || 'anonymous'))
  const isOpen = shallowRef(false)
  const isSilenced = shallowRef(preference.get())
  /** The service is asked what the user has to pay with. */
  const isChecking = shallowRef(false)

  /** The dialog goes at once, and all else follows. */
  async function confirm() {
    isOpen.value = false
    await nextPaint()
    preference.change(() => isSilenced.value)
    await begin(way())
  }

  async function refuse(reason: string, isForCredits = false) {
    const answer = await showDialog({ title: isForCredits ? t('aiChat.quotaModal.title') : undefined, content: reason || t('aiChat.messages.quotaExhaustedTip'), confirmText: t('aiChat.ask.return'), cancelText: t('common.cancel') })
    if (answer === 'confirmed') await navigateBack()
  }

  const isPossible = () => !isBusy.value && !isStarted.value

  async function ask() {
    if (isChecking.value || !isPossible()) return
    if (!hasAccount()) return promptLogin()
    isChecking.value = true
    const decision = await canUseAI()
    isChecking.value = false
    const isOwnKey = way().payMethod === 'byok'
    // He may have asked on another page meanwhile.
    if (!isPossible()) return
    if (!decision.allowed && decision.needLogin) return promptLogin(decision.expired)
    if (!decision.allowed && !(isOwnKey && decision.needRecharge)) return refuse(decision.reason, decision.needRecharge)
    if (!isOwnKey && !isSilenced.value) isOpen.value = true
    else await confirm()
  }

  return { ask, confirm, isOpen, isSilenced, isChecking }
}
