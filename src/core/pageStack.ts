import { type Component, computed, markRaw, shallowRef, watch } from 'vue'
import { currentAddress, currentState, go, onPopState, pushEntry, replaceEntry } from '@/platform/browserHistory'
import { holdTexts, init, loadTexts } from './i18n'
import { dismissTopLayer, topLayer } from './layers'
import type { Namespace } from './namespaces'
import { answerTo, type Arrival, type Entry, hasWayBack, holdOf, type OpenPage, type OpenPages, prepare, show, wayTo } from './openPages'
import { addressOf, type PageAddress, type PageOptions, PAGES } from './pages'
import { isRecord } from './storage'

/** A page that can be opened. Code and texts load together when it is. */
export interface PageRoute {
  /** Key under `app.navigation.pageTitle`. */
  title: string
  /** The key of another title, which may depend on the page's options. The head of a page bears it from the first frame. */
  ownTitle?: (options: Readonly<Record<string, string>>) => string
  /** Namespaces that the page shows at once. */
  texts: readonly Namespace[]
  page: () => Promise<unknown>
  tab: boolean
}

/**
 * Keeps every opened page alive, one frame for each entry of the browser's history.
 * The history says how deep a page lies, so that a reload, the phone's back button
 * and a link find their way by themselves.
 */
export interface PageFrame extends PageRoute, OpenPage {
  /** Without the leading slash, as `pages/index/index`. */
  path: string
  options: Record<string, string>
  component: Component
}

type LoadedPage = Omit<PageFrame, 'key' | 'index'>

/** A second tap on the same link within this time does nothing more. */
const DOUBLE_TAP = 400
/** In ms. A page that takes longer to come is announced. */
const LATE = 300

const pages = shallowRef<OpenPages<PageFrame>>({ frames: [], index: 0, move: 'start' })
export const frames = computed(() => pages.value.frames)
export const topFrame = computed(() => pages.value.top)
export const lastMove = computed(() => pages.value.move)
/** How it stands with the page that was asked for last. */
export const arrival = shallowRef<'loading' | 'done' | 'failed'>('loading')

let findRoute: (path: string) => PageRoute
let entries = 0
/** Counts navigations. One that still loads when the next begins is given up: the user has changed his mind. */
let navigations = 0
let coming: readonly Namespace[] = []
/** The app itself moves through the history, and shows nothing on the way. */
let moving: Promise<void> | undefined
let lastTap: { link: string; time: number; outcome: Promise<void> } | undefined

// ---------- The history ----------

const newEntry = (index: number): Entry => ({ index, key: `${Date.now()}.${entries++}` })

const isEntry = (state: unknown): state is Entry => isRecord(state) && typeof state.index === 'number' && typeof state.key === 'string'

/** Where the history stands. An entry that the app has not made gets its state when it is first seen. */
function currentEntry(index = 0, address = currentAddress()): Entry {
  const state = currentState()
  const entry = isEntry(state) ? state : newEntry(index)
  if (entry !== state || address !== currentAddress()) replaceEntry(address, entry)
  return entry
}

function move(steps: number, arrive = () => {}): Promise<void> {
  moving = go(steps).then(arrive).finally(() => (moving = undefined))
  return moving
}

/** Leaves the entry of what lay over the first page. */
async function leaveHold() {
  await move(-1)
  pages.value = { ...pages.value, index: currentEntry().index }
}

async function holdFirstPage() {
  while (moving) await moving
  const entry = currentEntry()
  const hold = holdOf(pages.value, entry, Boolean(topLayer.value))
  if (hold === 'leave') return leaveHold()
  if (hold !== 'take') return
  pushEntry(currentAddress(), { ...entry, index: 1, holds: true })
  pages.value = { ...pages.value, index: 1 }
}

/** Changes the options in the address of a page, unless another one has covered it. */
export async function noteInAddress({ key }: PageFrame, found: PageOptions) {
  while (moving) await moving
  if (currentEntry().holds) await leaveHold()
  if (topFrame.value?.key !== key || currentEntry().key !== key) return
  const [path = '', query] = currentAddress().split('?')
  replaceEntry(addressOf(path, { ...Object.fromEntries(new URLSearchParams(query)), ...found }), currentState() as Entry)
}

// ---------- Pages come and go ----------

const routeOf = (address: string) => findRoute(address.split('?')[0]!)

async function load(address: string): Promise<LoadedPage> {
  const [path = '', query] = address.split('?')
  const route = routeOf(address)
  const given = new URLSearchParams(query)
  const options = Object.fromEntries([...given.keys()].map((name) => [name, given.get(name)!]))
  const [module] = await Promise.all([route.page(), init(), loadTexts(route.texts)])
  return { ...route, path, options, component: (module as { default: Component }).default }
}

const frameOf = (page: LoadedPage, entry: Entry): PageFrame => ({ ...page, ...entry, component: markRaw(page.component) })

/** Loads a page, lets the history follow, and shows it. Rejects when it can't be had; then nothing has moved. */
async function open(address: string, how: Arrival = {}, follow: () => Promise<Entry> | Entry = () => currentEntry()) {
  const own = ++navigations
  if (arrival.value === 'failed') arrival.value = 'loading'
  const announcement = setTimeout(() => own === navigations && (arrival.value = 'loading'), LATE)
  try {
    coming = routeOf(address).texts
    const page = await load(address)
    while (moving) await moving
    if (own !== navigations) return
    const entry = await follow()
    if (own !== navigations) return
    pages.value = show(pages.value, frameOf(page, entry), { ...how, isRevealed: Boolean(topLayer.value) })
    arrival.value = 'done'
    void holdFirstPage()
  } catch (error) {
    if (own !== navigations) return
    arrival.value = 'failed'
    throw error
  } finally {
    clearTimeout(announcement)
  }
}

const push = (address: string) =>
  open(address, {}, () => {
    const entry = newEntry(wayTo('push', currentEntry()).index)
    pushEntry(address, entry)
    return entry
  })

const replace = (address: string) =>
  open(address, {}, () => {
    const { steps, index } = wayTo('replace', currentEntry())
    const entry = newEntry(index)
    const write = () => replaceEntry(address, entry)
    if (steps) {
      // The browser takes its time to leave what held the first page, and the new one doesn't wait for it.
      pages.value = { ...pages.value, index }
      void move(steps, write)
    } else write()
    return entry
  })

/** Puts a page at the bottom of the history, in place of all that lies there. */
const restart = (address: string, how?: Arrival) =>
  open(address, how, async () => {
    const own = navigations
    const { steps, index } = wayTo('restart', currentEntry())
    const entry = newEntry(index)
    if (steps) await move(steps)
    if (own === navigations) replaceEntry(address, entry)
    return entry
  })

// ---------- The user moves through the history ----------

/** Shows the page of the entry where the history has arrived. Where it can't be had, the way goes back. */
function arrive(how?: Arrival) {
  const steps = pages.value.index - currentEntry().index
  return open(currentAddress(), how).catch(() => (steps ? move(steps) : undefined))
}

/** Back, forward, or along a link. */
async function followHistory({ isSeen }: { isSeen: boolean }) {
  if (moving) return
  lastTap = undefined
  const { index } = pages.value
  const entry = currentEntry(index + 1)
  const answer = answerTo(pages.value, entry, Boolean(topLayer.value))
  if (answer === 'dismiss') {
    dismissTopLayer()
    return move(index - entry.index)
  }
  if (answer === 'go beneath') await move(-1)
  return arrive({ isSwipe: isSeen })
}

/** The page's own back button doesn't ask what lies over the page. */
async function back() {
  // The gesture that has closed a dialog is still being taken back when its answer arrives.
  await moving
  if (!hasWayBack(currentEntry())) return restart(PAGES.home)
  await move(-1)
  void arrive()
}

/** Opens the page of the address, or the entrance where it names none. From here on the stack follows the history. */
export async function openFirstPage(routes: (path: string) => PageRoute, entrance: PageAddress) {
  findRoute = routes
  onPopState((move) => void followHistory(move))
  watch(topLayer, holdFirstPage, { flush: 'post' })
  // Pages that lie open, and the one that is about to, follow a change of language.
  holdTexts(() => [...coming, ...frames.value.flatMap(({ texts }) => texts)])
  // Nothing lies over the first page any more after a reload.
  const state = currentState()
  if (isEntry(state) && state.holds) await move(-1)
  // Who goes on while the first page still loads finds his way back to it.
  currentEntry(0, currentAddress() || entrance)
  await open(currentAddress())
}

// ---------- Ways to go; each rejects when the page can't be shown ----------

/** The second of two quick taps on the same link shares the outcome of the first. */
function tap(link: string, follow: () => Promise<void>): Promise<void> {
  const time = performance.now()
  if (lastTap?.link !== link || time - lastTap.time > DOUBLE_TAP) lastTap = { link, time, outcome: follow() }
  return lastTap.outcome
}

function way(name: string, follow: (address: string) => Promise<void>) {
  return (page: PageAddress, options?: PageOptions) => {
    const address = addressOf(page, options)
    return tap(`${name} ${address}`, () => follow(address))
  }
}

export const navigateTo = way('push', push)

export const redirectTo = way('replace', replace)

export const switchTab = way('tab', (address) => restart(address))

/** Closes everything and begins anew with one page. */
export const reLaunch = way('restart', (address) => restart(address, { closesAll: true }))

/** One page back; from the first page to the home tab. */
export const navigateBack = () => tap('back', back)

/** Lays a tab page out beneath the others, so that it only has to be uncovered. Never rejects. */
export async function prepareTab(page: PageAddress) {
  const loaded = await load(page).catch(() => undefined)
  if (loaded) pages.value = prepare(pages.value, frameOf(loaded, newEntry(0)))
}

/** The words of a page, for whoever tells of the same things elsewhere. */
export const loadTextsOf = (page: PageAddress) => loadTexts(routeOf(addressOf(page)).texts)

/** Fetches code and texts of a page that will probably be opened next. Never rejects. */
export async function preloadPage(page: PageAddress) {
  const route = routeOf(addressOf(page))
  await Promise.all([route.page(), loadTexts(route.texts)]).catch(() => {})
}
