/* global FILES */
/*
 * Keeps one whole version of the app, so that it opens at once and without a network. The build puts the list FILES before this.
 * Another version is another worker: the browser looks for it at every visit, and it takes over when it has all its files.
 */
const CACHE = `velmora ${FILES.version}`
const PICTURES = 'velmora static'
/** So many files are fetched at a time, which leaves room for what the user asks for meanwhile. */
const LANES = 4

const home = new URL('./', self.location)
const language = self.location.search.slice(1)

self.addEventListener('install', (event) => event.waitUntil(keepVersion().then(() => self.skipWaiting())))
self.addEventListener('activate', (event) => event.waitUntil(Promise.all([dropOldVersions(), self.clients.claim()])))

async function keepVersion() {
  const cache = await caches.open(CACHE)
  const files = [...FILES.code, ...(FILES.texts[language] ?? [])].values()
  const lane = async () => {
    for (const file of files) await keep(cache, new URL(file, home).href)
  }
  await Promise.all(Array.from({ length: LANES }, lane))
  await cache.put(home, await fetchPage())
}

/** A file's name changes with what is in it, so one that an earlier version has brought is the same. */
async function keep(cache, url) {
  if (await cache.match(url)) return
  const response = (await caches.match(url)) ?? (await fetch(url))
  if (!response.ok) throw new Error(`${url}: ${response.status}`)
  await cache.put(url, response)
}

/** While a new version is being put in place, the server may still give the page of the old one. */
async function fetchPage() {
  const response = await fetch(home, { cache: 'no-cache' })
  if (!(await response.clone().text()).includes(FILES.entry)) throw new Error('The page belongs to another version.')
  return response
}

/** The version before stays for pages that are still open. */
async function dropOldVersions() {
  const others = (await caches.keys()).filter((name) => name !== CACHE && name !== PICTURES)
  await Promise.all(others.slice(0, -1).map((name) => caches.delete(name)))
}

async function answerPicture(event) {
  const cache = await caches.open(PICTURES)
  const kept = await cache.match(event.request)
  const fresh = fetch(event.request).then(async (response) => {
    if (response.ok) await cache.put(event.request, response.clone())
    return response
  })
  if (!kept) return fresh
  event.waitUntil(fresh.catch(() => {}))
  return kept
}

/** The page, its files and its pictures are the same for everybody. All else, such as an account's data, is none of our business. */
function answer(event) {
  const { pathname, origin } = new URL(event.request.url)
  if (event.request.method !== 'GET' || origin !== home.origin || !pathname.startsWith(home.pathname)) return undefined
  const file = pathname.slice(home.pathname.length)
  if (event.request.mode === 'navigate') return /^(index\.html)?$/.test(file) ? keptOr(home, event.request, { cacheName: CACHE }) : undefined
  if (file.startsWith('assets/')) return keptOr(event.request, event.request, { ignoreVary: true })
  return /^(static\/|manifest\.webmanifest$)/.test(file) ? answerPicture(event) : undefined
}

const keptOr = async (key, request, options) => (await caches.match(key, options)) ?? fetch(request)

self.addEventListener('fetch', (event) => {
  const response = answer(event)
  if (response) event.respondWith(response)
})
