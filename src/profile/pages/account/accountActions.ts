/*
 * Leads the user through signing out, changing the password and renaming, each as a chain of
 * dialogs that ends in a toast. Leaving a dialog ends its chain before anything is changed. Work
 * that takes time runs between `showLoading` and the function it gives back, which takes the cover
 * away.
 */
import { updateProfile } from '@/account/session'
import { changePassword, logout, tellUnsent } from '@/account/unifiedAuth'
import { askForText, showDialog, showLoading, showToast } from '@/core/dialogs'
import { t } from '@/core/i18n'

const text = (key: string) => t(`profile.toast.${key}`)

export async function askToSignOut() {
  const closeWait = await showLoading(text('processing'))
  // An empty answer and a failed call both fall back to the general sentence, so the question
  // always opens with a word on what becomes of the data.
  const stays = (await tellUnsent().catch(() => '')) || t('utilsAuth.staysHere')
  closeWait()
  const answer = await showDialog({
    title: text('confirmLogoutTitle'),
    content: `${stays}\n${text('confirmLogoutContent')}`,
    confirmText: text('confirmLogoutBtn'),
    cancelText: text('cancel'),
    danger: true,
  })
  if (answer !== 'confirmed') return
  // What was changed last is still on its way to the cloud.
  const close = await showLoading(text('processing'))
  await logout()
  close()
  showToast(text('loggedOut'), { icon: 'success' })
}

/** One of three questions; null when the user leaves it. */
const askForPassword = (step: 1 | 2 | 3, autocomplete: string, check: (typed: string) => string | undefined) =>
  askForText({
    title: text(`pwStep${step}Title`),
    placeholder: text(`pwStep${step}Placeholder`),
    confirmText: text('nextStep'),
    cancelText: text('cancel'),
    masked: true,
    autocomplete,
    check,
  })

/** The passwords live only as long as this runs. */
export async function askForNewPassword() {
  // Only emptiness is refused here; whether the old password is right shows in the outcome of
  // `changePassword`.
  const before = await askForPassword(1, 'current-password', (typed) => (typed ? undefined : text('pwOldEmpty')))
  if (before === null) return
  // Seven characters are refused, eight pass.
  const next = await askForPassword(2, 'new-password', (typed) => (typed.length < 8 ? text('pwShort') : undefined))
  if (next === null) return
  // The repeated password is only compared with `next` and isn't handed on.
  const again = await askForPassword(3, 'new-password', (typed) => (typed === next ? undefined : text('pwMismatch')))
  if (again === null) return

  const close = await showLoading(text('submitting'))
  const outcome = await changePassword(before, next)
  close()
  if (outcome.success) showToast(text('pwSuccess'), { icon: 'success' })
  else showToast(outcome.error || text('pwFail'), { duration: 2500 })
}

export async function askForNickname(now: string) {
  const typed = await askForText({
    title: text('editNickname'),
    value: now,
    placeholder: text('editNicknamePlaceholder'),
    confirmText: t('common.confirm'),
    cancelText: text('cancel'),
  })
  const nickname = typed?.trim()
  // Leaving the dialog, typing nothing but spaces and keeping the old name all end here without a
  // message. With "Ann" as the present name, " Ann " is trimmed first and so counts as unchanged.
  if (!nickname || nickname === now) return
  const outcome = updateProfile({ nickname })
  if (outcome.success) showToast(text('nicknameUpdated'), { icon: 'success' })
  else showToast(outcome.error || text('nicknameFail'))
}
