import { type Component, markRaw, shallowRef } from 'vue'
import { isNavigationFailure, loadRouteLocation, NavigationFailureType, type RouteLocationNormalized, type Router } from 'vue-router'
import { historyMoved } from '@/platform/screen'
import { loadTexts } from './i18n'

/**
 * Keeps every opened page alive, one frame for each entry of the browser's history.
 * The history says how deep a page lies (`history.state.depth`), so that a reload,
 * the phone's back button and a link find their way by themselves.
 */
export interface PageFrame {
  key: string
  depth: number
  /** Frames of an earlier launch are gone for good. */
  launch: number
  /** Without the leading slash, as `pages/index/index`. */
  path: string
  options: Record<string, string>
  page: Component
  tab: boolean
  /** Asked before the phone's back button leaves the page; true keeps it. */
  backHooks: Set<() => boolean>
}

interface FrameState {
  frame?: string
  depth?: number
}

/** A second tap within this time does nothing more. */
const PAUSE = 400
/** So many covered pages stay alive. One that lies deeper is made anew when the user comes back to it. */
const KEPT_ALIVE = 12
const HOME = '/pages/index/index'

export const frames = shallowRef<readonly PageFrame[]>([])
export const topFrame = shallowRef<PageFrame>()

let router: Router
let count = 0
let launch = 0
/** What is to become the first entry of the history as soon as it has loaded; `anew` closes the tab pages too. */
let nextBase: { url: string; anew: boolean } | undefined
/** Under way down to the first entry. */
let descent: Promise<void> | undefined
/** Left by a button of its own, so it isn't asked whether it wants to stay. */
let leaving: PageFrame | undefined

const frameState = () => router.options.history.state as FrameState
const depth = () => frameState().depth ?? 0

// ---------- The history has moved: show its page ----------

function optionsOf({ query }: RouteLocationNormalized): Record<string, string> {
  return Object.fromEntries(Object.entries(query).map(([name, value]) => [name, String([value].flat()[0] ?? '')]))
}

function createFrame(route: RouteLocationNormalized, key: string): PageFrame {
  const page = route.matched.at(-1)!.components!.default as Component
  return {
    key,
    depth: depth(),
    launch,
    path: route.path.slice(1),
    options: optionsOf(route),
    page: markRaw(page),
    tab: Boolean(route.meta.tab),
    backHooks: new Set(),
  }
}

function showRoute(route: RouteLocationNormalized) {
  const at = depth()
  const key = route.meta.tab ? `${route.path}@${launch}` : (frameState().frame ?? `${at}:${route.fullPath}`)
  const isCovered = (other: PageFrame) => other.depth < at && other.depth >= at - KEPT_ALIVE
  const kept = frames.value.filter((other) => other.key === key || (other.launch === launch && (other.tab || isCovered(other))))
  const known = kept.find((frame) => frame.key === key)
  const frame = known ?? createFrame(route, key)
  frames.value = known ? kept : [...kept, frame]
  topFrame.value = frame
}

function mayLeave(): boolean {
  const top = topFrame.value
  if (!top || top === leaving || depth() >= top.depth) return true
  return ![...top.backHooks].some((hook) => hook())
}

/** Down to the first entry at once, without showing those between. */
function descend(): Promise<void> {
  descent ??= historyMoved(() => router.options.history.go(-depth(), false)).finally(() => (descent = undefined))
  return descent
}

/** The last step before a page shows: all of it has loaded, so nothing is left behind in vain. */
async function makeWay(to: RouteLocationNormalized) {
  await descent
  if (to.fullPath !== nextBase?.url) return
  if (depth()) await descend()
  if (nextBase?.anew) launch++
  nextBase = undefined
}

/** Comes after all other guards, which wait for what the page needs. */
export function usePageStack(appRouter: Router) {
  router = appRouter
  router.beforeEach((to) => {
    if (to.fullPath !== nextBase?.url) nextBase = undefined
    return mayLeave()
  })
  router.beforeResolve(makeWay)
  router.afterEach((to, _from, failure) => {
    leaving = undefined
    if (!failure) showRoute(to)
  })
  router.onError(() => (leaving = undefined))
}

// ---------- Ways to go; each rejects when the page can't be shown ----------

const resolve = (url: string) => router.resolve(url.startsWith('/') ? url : `/${url}`)

async function travel(method: 'push' | 'replace', url: string, at: number) {
  const { path, query } = resolve(url)
  const failure = await router[method]({ path, query, force: true, state: { frame: `f${Date.now()}.${count++}`, depth: at } })
  // Who goes another way while a page loads has changed his mind; nothing has failed.
  if (failure && !isNavigationFailure(failure, NavigationFailureType.cancelled)) throw failure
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

export async function navigateTo(url: string) {
  if (!opensTwice()) await travel('push', url, depth() + 1)
}

export async function redirectTo(url: string) {
  await travel('replace', url, depth())
}

export async function switchTab(url: string) {
  nextBase = { url: resolve(url).fullPath, anew: false }
  await travel('replace', url, 0)
}

/** Closes everything and begins anew with one page. */
export async function reLaunch(url: string) {
  nextBase = { url: resolve(url).fullPath, anew: true }
  await travel('replace', url, 0)
}

/** One page back; from the first page to the home tab. */
export async function navigateBack() {
  if (returnsTwice()) return
  if (depth() === 0) return switchTab(HOME)
  leaving = topFrame.value
  router.back()
}

/** Fetches code and texts of a page that will probably be opened next. */
export function preloadPage(url: string) {
  const route = resolve(url)
  Promise.all([loadRouteLocation(route), loadTexts(route.meta.texts ?? [])]).catch(() => {})
}
