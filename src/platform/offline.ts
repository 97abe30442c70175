/** On the web, a worker keeps the loaded files for times without a network. Phones carry them in the app. */
export function keepForOffline(version: string) {
  if (import.meta.env.PROD && 'serviceWorker' in navigator) navigator.serviceWorker.register(`./worker.js?${version}`).catch(() => {})
}
