import { type Component, markRaw, shallowRef } from 'vue'
import type { RouteLocationNormalized, Router } from 'vue-router'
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

/** A second tap within this time opens nothing. */
const OPENING_PAUSE = 400
const HOME = '/pages/index/index'

export const frames = shallowRef<readonly PageFrame[]>([])
export const topFrame = shallowRef<PageFrame>()

let router: Router
let count = 0
let launch = 0
/** True while the app itself moves through the history. */
let moving = false
let lastOpening = -Infinity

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
  const kept = frames.value.filter((other) => other.key === key || (other.launch === launch && (other.tab || other.depth < at)))
  const known = kept.find((frame) => frame.key === key)
  const frame = known ?? createFrame(route, key)
  frames.value = known ? kept : [...kept, frame]
  topFrame.value = frame
}

function mayLeave(): boolean {
  const top = topFrame.value
  if (moving || !top || depth() >= top.depth) return true
  return ![...top.backHooks].some((hook) => hook())
}

export function usePageStack(appRouter: Router) {
  router = appRouter
  router.beforeEach(() => mayLeave())
  router.afterEach((to, _from, failure) => {
    if (!failure && !moving) showRoute(to)
  })
}

// ---------- Ways to go; each rejects when the page can't be shown ----------

async function travel(method: 'push' | 'replace', url: string, at: number) {
  const path = url.startsWith('/') ? url : `/${url}`
  const { query } = router.resolve(path)
  const failure = await router[method]({ path: path.split('?')[0]!, query, force: true, state: { frame: `f${Date.now()}.${count++}`, depth: at } })
  if (failure) throw failure
}

/** Goes back over several entries at once, without showing those between. */
async function backToBase() {
  if (depth() === 0) return
  moving = true
  await new Promise<void>((resolve) => {
    const arrive = () => {
      stops.forEach((stop) => stop())
      resolve()
    }
    const stops = [router.afterEach(arrive), router.onError(arrive)]
    router.go(-depth())
  })
  moving = false
}

export async function navigateTo(url: string) {
  const now = performance.now()
  if (now - lastOpening < OPENING_PAUSE) return
  lastOpening = now
  await travel('push', url, depth() + 1)
}

export async function redirectTo(url: string) {
  await travel('replace', url, depth())
}

export async function switchTab(url: string) {
  await backToBase()
  await travel('replace', url, 0)
}

/** Closes everything and begins anew with one page. */
export async function reLaunch(url: string) {
  await backToBase()
  launch++
  await travel('replace', url, 0)
}

/** One page back; from the first page to the home tab. */
export async function navigateBack() {
  if (depth() === 0) return switchTab(HOME)
  const leaving = topFrame.value
  leaving?.backHooks.clear()
  router.back()
}

/** Fetches code and texts of a page that will probably be opened next. */
export function preloadPage(url: string) {
  const { matched, meta } = router.resolve(url)
  const page = matched.at(-1)?.components?.default
  const code = typeof page === 'function' ? (page as () => Promise<unknown>)() : undefined
  Promise.all([code, loadTexts(meta.texts ?? [])]).catch(() => {})
}
