import { showToast } from '@/core/dialogs'
import { t, type TextParams } from '@/core/i18n'

type Outcome = { success: true } | { success: false; error: string }

/** Says what has been done, or why it couldn't be. True when it has been done. */
export function tell(outcome: Outcome, done: string, params?: TextParams): boolean {
  showToast(outcome.success ? t(`mascotHouse.toast.${done}`, params) : outcome.error, { icon: outcome.success ? 'success' : 'none' })
  return outcome.success
}
