import { type Component, markRaw, shallowRef, watch } from 'vue'
import { currentAddress, currentState, go, onPopState, pushEntry, replaceEntry } from '@/platform/browserHistory'
import { holdTexts, init, loadTexts } from './i18n'
import { dismissTopLayer, topLayer } from './layers'
import type { Namespace } from './namespaces'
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
export interface PageFrame extends PageRoute {
  key: string
  /** The place of its entry in the history, from 0. */
  index: number
  /** Without the leading slash, as `pages/index/index`. */
  path: string
  options: Record<string, string>
  component: Component
}

/** What the history keeps with each entry. */
type Entry = Pick<PageFrame, 'key' | 'index'>

type LoadedPage = PageRoute & Pick<PageFrame, 'path' | 'options' | 'component'>

/** A second tap on the same link within this time does nothing more. */
const DOUBLE_TAP = 400
/** In ms. A page that takes longer to come is announced. */
const LATE = 300
/** So many covered pages stay alive. One that lies deeper is made anew when the user comes back to it. */
const KEPT_ALIVE = 12

export const frames = shallowRef<readonly PageFrame[]>([])
export const topFrame = shallowRef<PageFrame>()
/** How the page on top came there. */
export const lastMove = shallowRef<'start' | 'push' | 'replace' | 'reveal' | 'back' | 'tab' | 'swipe'>('start')
/** How it stands with the page that was asked for last. */
export const arrival = shallowRef<'loading' | 'done' | 'failed'>('loading')

let findRoute: (path: string) => PageRoute
let entries = 0
/** The place of the page that is seen. While another one loads, the history may already be elsewhere. */
let shownIndex = 0
/** Counts navigations. One that still loads when the next begins is given up: the user has changed his mind. */
let navigations = 0
let coming: readonly Namespace[] = []
/** The app itself moves through the history, and shows nothing on the way. */
let moving: Promise<void> | undefined
let lastTap: { link: string; time: number; outcome: Promise<void> } | undefined

// ---------- The history ----------

const newEntry = (index: number): Entry => ({ index, key: `${Date.now()}.${entries++}` })

/** Where the history stands. An entry that the app has not made gets its state when it is first seen. */
function currentEntry(index = 0, address = currentAddress()): Entry {
  const state = currentState()
  const isKnown = isRecord(state) && typeof state.index === 'number' && typeof state.key === 'string'
  const entry = isKnown ? { index: state.index as number, key: state.key as string } : newEntry(index)
  if (!isKnown || address !== currentAddress()) replaceEntry(address, entry)
  return entry
}

function move(steps: number, arrive = () => {}): Promise<void> {
  moving = go(steps).then(arrive).finally(() => (moving = undefined))
  return moving
}

// ---------- What lies over the first page ----------

/** Beneath the first page lies another site. So what lies over it has an entry of its own, which the way back leaves first. */
const isHeld = () => isRecord(currentState()) && (currentState() as { holds?: boolean }).holds === true

async function letGo() {
  if (!isHeld()) return
  await move(-1)
  shownIndex = currentEntry().index
}

async function holdFirstPage() {
  while (moving) await moving
  if (!topLayer.value) return letGo()
  if (currentEntry().index || shownIndex) return
  pushEntry(currentAddress(), { ...currentEntry(), index: 1, holds: true })
  shownIndex = 1
}

/** Changes the options in the address of a page, unless another one has covered it. */
export async function noteInAddress({ key }: PageFrame, found: PageOptions) {
  while (moving) await moving
  await letGo()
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

/** The browser itself shows the page follow the finger, and the app shows nothing more. */
let isSwipe = false

function moveTo(index: number, isTab: boolean) {
  if (!topFrame.value) return 'start'
  if (isSwipe && index !== shownIndex) return 'swipe'
  // After a ceremony, which has filled the screen, the page is simply there.
  if (index === shownIndex) return isTab ? 'tab' : topLayer.value ? 'reveal' : 'replace'
  return index > shownIndex ? 'push' : 'back'
}

/** Puts a page on top of those that lie beneath it in the history. The tabs stay, wherever they lie. */
function show(page: LoadedPage, stack: readonly PageFrame[], { index, key }: Entry) {
  const known = stack.find((other) => (page.tab ? other.path === page.path : other.key === key))
  const top = known ?? frameOf(page, { key, index })
  const stays = (other: PageFrame) => other === known || other.tab || (other.index < index && other.index >= index - KEPT_ALIVE)
  lastMove.value = moveTo(index, page.tab)
  frames.value = [...stack.filter(stays), ...(known ? [] : [top])]
  topFrame.value = top
  shownIndex = index
  arrival.value = 'done'
  void holdFirstPage()
}

/**
 * Loads a page, lets the history follow, and shows it. Rejects when it can't be had; then nothing has moved.
 * Without `keep` the pages that lie open are closed.
 */
async function open(address: string, follow: () => Entry | Promise<void> | void = () => {}, keep = true) {
  const own = ++navigations
  if (arrival.value === 'failed') arrival.value = 'loading'
  const announcement = setTimeout(() => own === navigations && (arrival.value = 'loading'), LATE)
  try {
    coming = routeOf(address).texts
    const page = await load(address)
    while (moving) await moving
    const entry = own === navigations ? await follow() : undefined
    if (own === navigations) show(page, keep ? frames.value : [], entry ?? currentEntry())
  } catch (error) {
    if (own !== navigations) return
    arrival.value = 'failed'
    throw error
  } finally {
    clearTimeout(announcement)
  }
}

const push = (address: string) => open(address, () => pushEntry(address, newEntry(currentEntry().index + 1)))

function replace(address: string) {
  function follow() {
    const isFirst = isHeld()
    const entry = newEntry(isFirst ? 0 : currentEntry().index)
    const write = () => replaceEntry(address, entry)
    if (isFirst) {
      // The browser takes its time to leave what held the first page, and the new one doesn't wait for it.
      shownIndex = 0
      void move(-1, write)
    } else write()
    return entry
  }
  return open(address, follow)
}

/** Puts a page at the bottom of the history, in place of all that lies there. */
function restart(address: string, keep: boolean) {
  async function follow() {
    const own = navigations
    const { index } = currentEntry()
    if (index) await move(-index)
    if (own === navigations) replaceEntry(address, newEntry(0))
  }
  return open(address, follow, keep)
}

// ---------- The user moves through the history ----------

/** The page's own back button doesn't ask what lies over the page. */
let isLeaving = false

async function back() {
  // The gesture that has closed a dialog is still being taken back when its answer arrives.
  await moving
  if (!currentEntry().index || isHeld()) return restart(PAGES.home, true)
  isLeaving = true
  await go(-1)
  isLeaving = false
}

/** Back, forward, or along a link. */
async function followHistory({ isSeen }: { isSeen: boolean }) {
  if (moving) return
  const steps = shownIndex - currentEntry(shownIndex + 1).index
  // What once lay over the first page has gone, and its entry names a page that may have gone, too.
  if (steps < 0 && isHeld()) return letGo()
  if (!isLeaving) lastTap = undefined
  if (steps > 0 && !isLeaving && topFrame.value && dismissTopLayer()) return void move(steps)
  isSwipe = isSeen
  await open(currentAddress()).catch(() => (steps ? move(steps) : undefined))
  isSwipe = false
}

/** Opens the page of the address, or the entrance where it names none. From here on the stack follows the history. */
export async function openFirstPage(routes: (path: string) => PageRoute, entrance: PageAddress) {
  findRoute = routes
  onPopState((move) => void followHistory(move))
  watch(topLayer, holdFirstPage, { flush: 'post' })
  // Pages that lie open, and the one that is about to, follow a change of language.
  holdTexts(() => [...coming, ...frames.value.flatMap(({ texts }) => texts)])
  // Nothing lies over the first page any more after a reload.
  await letGo()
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

export const switchTab = way('tab', (address) => restart(address, true))

/** Closes everything and begins anew with one page. */
export const reLaunch = way('restart', (address) => restart(address, false))

/** One page back; from the first page to the home tab. */
export const navigateBack = () => tap('back', back)

/** Lays a tab page out beneath the others, so that it only has to be uncovered. Never rejects. */
export async function prepareTab(page: PageAddress) {
  const loaded = await load(page).catch(() => undefined)
  if (loaded && !frames.value.some(({ path }) => path === loaded.path)) frames.value = [...frames.value, frameOf(loaded, newEntry(0))]
}

/** The words of a page, for whoever tells of the same things elsewhere. */
export const loadTextsOf = (page: PageAddress) => loadTexts(routeOf(addressOf(page)).texts)

/** Fetches code and texts of a page that will probably be opened next. Never rejects. */
export async function preloadPage(page: PageAddress) {
  const route = routeOf(addressOf(page))
  await Promise.all([route.page(), loadTexts(route.texts)]).catch(() => {})
}
