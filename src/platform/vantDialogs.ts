/*
 * Offers Vant's dialogs, toasts and action sheet to callers. Dialogs and toasts are passed on as
 * they are, while each sheet runs as a short-lived Vue app whose promise settles once it has
 * closed.
 */
import './vantDialogs.css'
import { createApp, h, ref } from 'vue'
import ActionSheet from 'vant/es/action-sheet'

export { showDialog } from 'vant/es/dialog'
export { showLoadingToast, showToast } from 'vant/es/toast'

export function openActionSheet(actions: readonly string[], cancelText: string): Promise<number | null> {
  return new Promise((resolve) => {
    const open = ref(false)
    const host = document.createElement('div')
    let chosen: number | null = null
    const app = createApp({
      render: () =>
        h(ActionSheet, {
          show: open.value,
          'onUpdate:show': (value: boolean) => (open.value = value),
          actions: actions.map((name) => ({ name })),
          cancelText,
          closeOnClickAction: true,
          onSelect: (_: unknown, index: number) => (chosen = index),
          // Cleaning up waits for the closing to end, so the sheet isn't torn out halfway. Without
          // a tapped action, `chosen` is still null.
          onClosed: () => {
            app.unmount()
            host.remove()
            resolve(chosen)
          },
        }),
    })
    document.body.append(host)
    app.mount(host)
    open.value = true
  })
}
