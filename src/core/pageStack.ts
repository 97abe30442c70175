import { type Component, markRaw, shallowRef } from 'vue'
import { moveBack, onMove, readAddress, readNote, writeAddress } from '@/platform/address'
import { holdTexts, init, loadTexts } from './i18n'
import { addressOf, type PageAddress, type PageOptions, PAGES } from './pages'
import { isRecord } from './storage'

/** A page that can be opened. Code and texts load together when it is. */
export interface PageRoute {
  /** Key under `app.navigation.pageTitle`. */
  title: string
  /** Namespaces that the page shows at once. */
  texts: readonly string[]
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
  depth: number
  /** Frames of an earlier launch are gone for good. */
  launch: number
  /** Without the leading slash, as `pages/index/index`. */
  path: string
  options: Record<string, string>
  component: Component
  /** Asked before the phone's back button leaves the page; true keeps it. */
  backHooks: Set<() => boolean>
}

/** What the history keeps with each entry. */
interface Note {
  depth: number
  frame: string
}

type Stop = Pick<PageFrame, 'path' | 'options' | 'component'> & PageRoute

/** A second tap within this time does nothing more. */
const PAUSE = 400
/** So many covered pages stay alive. One that lies deeper is made anew when the user comes back to it. */
const KEPT_ALIVE = 12

export const frames = shallowRef<readonly PageFrame[]>([])
export const topFrame = shallowRef<PageFrame>()
/** How it stands with the page that was asked for last. */
export const arrival = shallowRef<'loading' | 'done' | 'failed'>('loading')

let findRoute: (path: string) => PageRoute
let launch = 0
let count = 0
/** The depth of the page that is seen. While another one loads, the history may already be elsewhere. */
let shownDepth = 0
/** Counts the ways taken. Who goes another way while a page loads has changed his mind. */
let journey = 0
let coming: readonly string[] = []
/** The app itself moves through the history, and shows nothing on the way. */
let moving: Promise<void> | undefined
/** Left by a button of its own, so it isn't asked whether it wants to stay. */
let leaving: PageFrame | undefined

// ---------- The history ----------

const newNote = (depth: number): Note => ({ depth, frame: `${Date.now()}.${count++}` })

/** An entry that the app has not made gets its note when it is first seen. */
function noteOr(depth: number): Note {
  const kept = readNote()
  if (isRecord(kept) && typeof kept.depth === 'number' && typeof kept.frame === 'string') return { depth: kept.depth, frame: kept.frame }
  const note = newNote(depth)
  writeAddress(readAddress(), note, { anew: false })
  return note
}

const note = () => noteOr(0)

/** So many entries back, or forward below 0. */
function move(steps: number): Promise<void> {
  moving = moveBack(steps).finally(() => (moving = undefined))
  return moving
}

// ---------- Pages come and go ----------

async function load(address: string): Promise<Stop> {
  const [path = '', query] = address.split('?')
  const route = findRoute(path)
  const given = new URLSearchParams(query)
  const options = Object.fromEntries([...given.keys()].map((name) => [name, given.get(name)!]))
  coming = route.texts
  const [module] = await Promise.all([route.page(), init(), loadTexts(route.texts)])
  return { ...route, path, options, component: (module as { default: Component }).default }
}

function show(stop: Stop) {
  const { depth, frame } = note()
  const key = stop.tab ? `${stop.path}@${launch}` : frame
  const isCovered = (other: PageFrame) => other.depth < depth && other.depth >= depth - KEPT_ALIVE
  const kept = frames.value.filter((other) => other.key === key || (other.launch === launch && (other.tab || isCovered(other))))
  const known = kept.find((other) => other.key === key)
  const top = known ?? { ...stop, key, depth, launch, component: markRaw(stop.component), backHooks: new Set() }
  frames.value = known ? kept : [...kept, top]
  topFrame.value = top
  shownDepth = depth
  arrival.value = 'done'
}

/** Loads a page, lets the history follow, and shows it. Rejects when it can't be had; then nothing has moved. */
async function travel(address: string, follow: () => unknown = () => {}) {
  const own = ++journey
  arrival.value = 'loading'
  try {
    const stop = await load(address)
    await moving
    if (own === journey) await follow()
    if (own === journey) show(stop)
  } catch (error) {
    if (own !== journey) return
    arrival.value = 'failed'
    throw error
  } finally {
    leaving = undefined
  }
}

/** The user has gone back or forward, or has followed a link. */
async function followHistory() {
  if (moving) return
  const steps = shownDepth - noteOr(shownDepth + 1).depth
  const top = topFrame.value
  if (steps > 0 && top && top !== leaving && [...top.backHooks].some((hook) => hook())) return void move(-steps)
  await travel(readAddress()).catch(() => (steps ? move(-steps) : undefined))
}

/** Opens the page of the address. From here on the stack follows the history. */
export async function openFirstPage(routes: (path: string) => PageRoute) {
  findRoute = routes
  onMove(() => void followHistory())
  // Pages that lie open, and the one that is about to, follow a change of language.
  holdTexts(() => [...coming, ...frames.value.flatMap(({ texts }) => texts)])
  writeAddress(readAddress() || PAGES.home, note(), { anew: false })
  await travel(readAddress())
}

// ---------- Ways to go; each rejects when the page can't be shown ----------

/** Puts a page at the bottom of the history, in place of all that lies there. */
async function startAt(address: string, anew: boolean) {
  await travel(address, async () => {
    const own = journey
    const { depth } = note()
    if (depth) await move(depth)
    if (own !== journey) return
    if (anew) launch++
    writeAddress(address, newNote(0), { anew: false })
  })
}

/** True for the second of two quick taps. */
function tapGuard() {
  let last = -Infinity
  return () => {
    const now = performance.now()
    if (now - last < PAUSE) return true
    last = now
    return false
  }
}
const opensTwice = tapGuard()
const returnsTwice = tapGuard()

export async function navigateTo(page: PageAddress, options?: PageOptions) {
  if (opensTwice()) return
  const address = addressOf(page, options)
  await travel(address, () => writeAddress(address, newNote(note().depth + 1), { anew: true }))
}

export async function redirectTo(page: PageAddress, options?: PageOptions) {
  const address = addressOf(page, options)
  await travel(address, () => writeAddress(address, newNote(note().depth), { anew: false }))
}

export const switchTab = (page: PageAddress, options?: PageOptions) => startAt(addressOf(page, options), false)

/** Closes everything and begins anew with one page. */
export const reLaunch = (page: PageAddress, options?: PageOptions) => startAt(addressOf(page, options), true)

/** One page back; from the first page to the home tab. */
export async function navigateBack() {
  if (returnsTwice()) return
  if (!note().depth) return switchTab(PAGES.home)
  leaving = topFrame.value
  await moveBack(1)
}

/** Fetches code and texts of a page that will probably be opened next. */
export function preloadPage(page: PageAddress) {
  const route = findRoute(addressOf(page).split('?')[0]!)
  Promise.all([route.page(), loadTexts(route.texts)]).catch(() => {})
}
