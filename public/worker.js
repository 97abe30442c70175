/* Keeps what the site has loaded, so that it opens without a network. */
const CACHE = `velmora${self.location.search}`

self.addEventListener('install', () => self.skipWaiting())
self.addEventListener('activate', (event) => event.waitUntil(Promise.all([dropOldFiles(), self.clients.claim()])))

/** Every version has a cache of its own; those before it are no longer needed. */
async function dropOldFiles() {
  const names = await caches.keys()
  await Promise.all(names.filter((name) => name !== CACHE).map((name) => caches.delete(name)))
}

const isOurs = ({ method, url }) => method === 'GET' && new URL(url).origin === self.location.origin

/** Built files carry a hash in their name and never change; all else is asked for anew when it can be. */
const isBuilt = ({ url }) => /\/assets\/.+-[\w-]{8}\.\w+$/.test(url)

async function load(request) {
  const response = await fetch(request)
  if (response.ok) (await caches.open(CACHE)).put(request, response.clone())
  return response
}

async function answer(request) {
  const kept = () => caches.match(request, { ignoreSearch: request.mode === 'navigate' })
  if (isBuilt(request)) return (await kept()) ?? load(request)
  return load(request).catch(async (error) => (await kept()) ?? Promise.reject(error))
}

self.addEventListener('fetch', (event) => {
  if (isOurs(event.request) && event.request.cache !== 'no-store') event.respondWith(answer(event.request))
})
