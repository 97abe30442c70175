/** Toasts, dialogs and action sheets. Their code is fetched when the first one shows. */

export interface ToastOptions {
  icon?: 'none' | 'success'
  duration?: number
}

export interface DialogOptions {
  title?: string
  content?: string
  confirmText: string
  /** Without it there is nothing to choose, only to confirm. */
  cancelText?: string
  /** For what can't be undone. */
  danger?: boolean
}

export type DialogAnswer = 'confirmed' | 'cancelled' | 'failed'

export async function showToast(message: string, { icon = 'none', duration = 1500 }: ToastOptions = {}) {
  const { showToast: show } = await import('./vantDialogs')
  show({ message, type: icon === 'success' ? 'success' : 'text', duration, wordBreak: 'break-word' })
}

export async function showDialog({ title, content, confirmText, cancelText, danger }: DialogOptions): Promise<DialogAnswer> {
  try {
    const { showDialog: show } = await import('./vantDialogs')
    return await show({
      title,
      message: content,
      messageAlign: content?.includes('\n') ? 'left' : 'center',
      confirmButtonText: confirmText,
      cancelButtonText: cancelText,
      showCancelButton: Boolean(cancelText),
      className: danger ? 'dialog danger' : 'dialog',
    }).then(
      () => 'confirmed' as const,
      () => 'cancelled' as const,
    )
  } catch {
    return 'failed'
  }
}

/** Lets the user choose one of a few actions; null when he leaves it. */
export async function showActionSheet(actions: readonly string[], cancelText: string): Promise<number | null> {
  const { openActionSheet } = await import('./vantDialogs')
  return openActionSheet(actions, cancelText)
}

/** Covers the screen while something is under way; call the result when it is over. */
export async function showLoading(message: string): Promise<() => void> {
  const { showLoadingToast } = await import('./vantDialogs')
  const toast = showLoadingToast({ message, forbidClick: true, duration: 0 })
  return () => toast.close()
}
