import { type InjectionKey, type ShallowRef, inject, watch } from 'vue'
import { currentState, replaceEntry } from '@/platform/browserHistory'
import { addressOf, type PageAddress, type PageOptions } from './pages'
import { noteInAddress, type PageFrame, preloadPage } from './pageStack'
import { useTimer } from './useTimer'

export interface PageContext {
  frame: PageFrame
  /** The page lies on top and the app is in the foreground. */
  visible: Readonly<ShallowRef<boolean>>
  /** Gives the title of the window while the page is on top. */
  title: ShallowRef<() => string>
}

export const PAGE: InjectionKey<PageContext> = Symbol('page')

export function usePage(): PageContext {
  const page = inject(PAGE)
  if (!page) throw new Error('Only a page and its parts can use this.')
  return page
}

/** Runs right after the page has loaded, and whenever it comes back to the top. */
export function onPageShow(hook: () => void) {
  watch(usePage().visible, (visible) => visible && hook(), { immediate: true, flush: 'post' })
}

/** Runs when another page covers this one, or the app leaves the foreground. */
export function onPageHide(hook: () => void) {
  watch(usePage().visible, (visible) => !visible && hook())
}

/** Runs whenever the user has looked at the page for a while: time to get ready what he may want next. */
export function onPageRest(hook: () => void) {
  const { start, stop } = useTimer(hook, 1000)
  onPageShow(start)
  onPageHide(stop)
}

/** Fetches the pages that will probably be opened from this one. */
export function preloadNext(...pages: PageAddress[]) {
  onPageRest(() => pages.forEach((page) => void preloadPage(page)))
}

/** For a page whose title depends on more than its address. */
export function usePageTitle(title: () => string) {
  usePage().title.value = title
}

/** Puts into the address what a page has found out for itself, so that a reload or a link finds it again. For a page that is opening by its address. */
export function useAddress(found: PageOptions) {
  const { path, options } = usePage().frame
  replaceEntry(addressOf(path, { ...options, ...found }), currentState() ?? {})
}

/** As `useAddress`, for what is found out later. */
export function useAddressNotes() {
  const { frame } = usePage()
  return (found: PageOptions) => noteInAddress(frame, found)
}
