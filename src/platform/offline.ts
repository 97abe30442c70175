/** On the web, a worker keeps the loaded files for times without a network. Phones carry them in the app. */
export function keepForOffline(version: string) {
  if (!import.meta.env.PROD || !('serviceWorker' in navigator)) return
  const { serviceWorker } = navigator
  if (!serviceWorker.controller) serviceWorker.addEventListener('controllerchange', passThroughWorker, { once: true })
  serviceWorker.register(`./worker.js?${version}`).catch(() => {})
}

/** What was loaded before there was a worker is asked for again, which the browser's own cache answers. */
function passThroughWorker() {
  const loaded = (performance.getEntriesByType('resource') as PerformanceResourceTiming[]).filter(({ initiatorType }) => initiatorType !== 'fetch').map(({ name }) => name)
  for (const url of [location.pathname, ...loaded]) fetch(url).catch(() => {})
}
