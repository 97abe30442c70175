/** Toasts, dialogs and action sheets. Nothing here throws. */

/** Their code is fetched when the first one shows, or when the app is at rest; null when it can't be had. */
const loadPieces = () => import('./vantDialogs').catch(() => null)

export const prepareDialogs = () => void loadPieces()

interface ToastOptions {
  icon?: 'none' | 'success'
  duration?: number
}

interface DialogOptions {
  title?: string
  content?: string
  confirmText: string
  /** Without it there is nothing to choose, only to confirm. */
  cancelText?: string
  /** For what can't be undone. */
  danger?: boolean
}

type DialogAnswer = 'confirmed' | 'cancelled' | 'failed'

export async function showToast(message: string, { icon = 'none', duration = 1500 }: ToastOptions = {}) {
  const pieces = await loadPieces()
  const look = icon === 'success' ? { type: icon, icon: 'check', iconPrefix: 'icon' } : {}
  pieces?.showToast({ message, duration, wordBreak: 'break-word', ...look })
}

export async function showDialog({ title, content, confirmText, cancelText, danger }: DialogOptions): Promise<DialogAnswer> {
  const pieces = await loadPieces()
  if (!pieces) return 'failed'
  return pieces
    .showDialog({
      title,
      message: content,
      messageAlign: content?.includes('\n') ? 'left' : 'center',
      confirmButtonText: confirmText,
      cancelButtonText: cancelText,
      showCancelButton: Boolean(cancelText),
      className: danger ? 'dialog danger' : 'dialog',
    })
    .then(
      () => 'confirmed',
      () => 'cancelled',
    )
}

/** Lets the user choose one of a few actions; null when he leaves it. */
export async function showActionSheet(actions: readonly string[], cancelText: string): Promise<number | null> {
  const pieces = await loadPieces()
  return pieces ? pieces.openActionSheet(actions, cancelText) : null
}

/** Covers the screen while something is under way; call the result when it is over. */
export async function showLoading(message: string): Promise<() => void> {
  const pieces = await loadPieces()
  const toast = pieces?.showLoadingToast({ message, forbidClick: true, duration: 0 })
  return () => toast?.close()
}
