/*
 * Asks before clearing the device's records, then clears them and reports how it went. Nothing is
 * removed while `tellUnsent` names something that hasn't been sent; its text is then shown as the
 * reason.
 */
import { tellUnsent } from '@/account/unifiedAuth'
import { showDialog, showLoading, showToast } from '@/core/dialogs'
import { AppError, friendlyMessage, logError } from '@/core/errors'
import { t } from '@/core/i18n'
import { hasAccount } from '@/core/token'
import { clearRecords } from '../clearRecords'

async function clear() {
  const cover = await showLoading(t('profile.toast.clearing'))
  const unsent = await tellUnsent().catch(() => '')
  // What lies nowhere else is no cache.
  const done = !unsent && clearRecords()
  // The cover goes before any of the three endings, so that it doesn't lie over their message.
  cover()
  if (done) return void showToast(t('profile.toast.clearDone'), { icon: 'success', duration: 2000 })
  if (unsent) return void showDialog({ title: t('profile.toast.clearFailTitle'), content: unsent, confirmText: t('common.confirm') })
  // Reached only when `clearRecords` has run and returned false, which means readings are left on
  // the device.
  const failure = logError(new AppError('STORAGE_ERROR', '清除缓存失败'), 'ProfilePage.clearCache')
  void showDialog({
    title: t('profile.toast.clearFailTitle'),
    content: t('profile.toast.clearFailContent', { msg: friendlyMessage(failure) }),
    confirmText: t('common.confirm'),
  })
}

/** Rids the device of its readings, if the user means it. An account brings them back. */
export async function askToClear() {
  const answer = await showDialog({
    title: t('profile.toast.clearConfirmTitle'),
    content: t(`profile.toast.${hasAccount() ? 'clearConfirmWithAccount' : 'clearConfirmContent'}`),
    confirmText: t('profile.toast.clearConfirm'),
    cancelText: t('profile.toast.cancel'),
    danger: true,
  })
  // Every other answer leaves the records as they are.
  if (answer === 'confirmed') await clear()
}
