interface CloseWatcher {
  onclose: (() => void) | null
  destroy(): void
}

/**
 * Where the browser can do it, the phone's back button and Escape close what lies over a page before they reach the page:
 * on the first page of the history nothing else would stop them from leaving the app.
 */
export function onCloseRequest(close: () => void): () => void {
  const { CloseWatcher } = window as { CloseWatcher?: new () => CloseWatcher }
  if (!CloseWatcher) return () => {}
  const watcher = new CloseWatcher()
  watcher.onclose = close
  return () => watcher.destroy()
}
