/* Keeps what the site has loaded, so that it opens without a network. */
const CACHE = `velmora${self.location.search}`
/** A weak network must not keep the app closed: after so many ms the kept copy serves. */
const PATIENCE = 3000

self.addEventListener('install', () => self.skipWaiting())
self.addEventListener('activate', (event) => event.waitUntil(Promise.all([dropOldFiles(), self.clients.claim()])))

/** Every version has a cache of its own. The one before it stays too, for pages that are still open. */
async function dropOldFiles() {
  const others = (await caches.keys()).filter((name) => name !== CACHE)
  await Promise.all(others.slice(0, -1).map((name) => caches.delete(name)))
}

/** An account service on the same server says something else to everybody, so nothing of it is kept. */
function isOurs({ method, url }) {
  const { origin, pathname } = new URL(url)
  return method === 'GET' && origin === self.location.origin && !pathname.startsWith('/api/')
}

/** Built files carry a hash in their name and never change; all else is asked for anew when it can be. */
const isBuilt = ({ url }) => /\/assets\/.+-[\w-]{8}\.\w+$/.test(url)

/** Some hosts answer with their start page where a file is missing. */
const isMissing = (request, { ok, headers }) => !ok || (isBuilt(request) && headers.get('content-type')?.includes('text/html'))

async function load(request) {
  const response = await fetch(request)
  if (!isMissing(request, response)) (await caches.open(CACHE)).put(request, response.clone())
  return response
}

/** The files are the same for everybody, whatever a server's "Vary" says. */
async function keptCopy(request) {
  const options = { ignoreSearch: request.mode === 'navigate', ignoreVary: true }
  return (await (await caches.open(CACHE)).match(request, options)) ?? caches.match(request, options)
}

async function answer(request) {
  const kept = await keptCopy(request)
  if (!kept) return load(request)
  if (isBuilt(request)) return kept
  const patience = new Promise((resolve) => setTimeout(resolve, PATIENCE, kept))
  return Promise.race([load(request).catch(() => kept), patience])
}

self.addEventListener('fetch', (event) => {
  if (isOurs(event.request) && event.request.cache !== 'no-store') event.respondWith(answer(event.request))
})
