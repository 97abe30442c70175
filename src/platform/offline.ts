import { isPhone } from './phone'

// On the web a worker (worker.js) keeps the whole app, in the language in use. Phones carry it in the app.

const hasWorker = () => import.meta.env.PROD && !isPhone() && 'serviceWorker' in navigator

/** Fetches what is not kept yet, behind whatever the user does. */
export function keepForOffline(language: string) {
  if (hasWorker()) navigator.serviceWorker.register(`./worker.js?${language}`).catch(() => {})
}

/** Resolves when a reload opens the newest version; false when that can't be had whole. */
export async function keepNewest(): Promise<boolean> {
  if (!hasWorker()) return true
  try {
    const registration = await navigator.serviceWorker.getRegistration()
    await registration?.update()
    const worker = registration?.installing
    return !worker || (await settled(worker)) === 'activated'
  } catch {
    return false
  }
}

function settled(worker: ServiceWorker): Promise<ServiceWorkerState> {
  return new Promise((resolve) => {
    worker.addEventListener('statechange', () => /activated|redundant/.test(worker.state) && resolve(worker.state))
  })
}
