import { onPhone } from './phone'

/** Title, bars and root classes of the window that the app runs in. */

export function setWindowTitle(title: string) {
  document.title = title
}

export function setWindowLanguage(code: string) {
  document.documentElement.lang = code
}

export function setSystemBarColor(color: string) {
  document.querySelector('meta[name="theme-color"]')?.setAttribute('content', color)
  void onPhone(({ colorBars }) => colorBars(color))
}

/** Gives the root one class of a family, such as `theme-…`, and takes the others away. */
export function setRootClass(family: string, name: string) {
  const { classList } = document.documentElement
  for (const other of [...classList]) if (other.startsWith(family)) classList.remove(other)
  classList.add(family + name)
}

export function toggleRootClass(name: string, on: boolean) {
  document.documentElement.classList.toggle(name, on)
}

/** Beyond it, words no longer find room. */
const LARGEST_TEXT = 1.5

/** The size of text that the user has chosen in the browser, where 1 is the usual one. On an iPhone the font of `ground.css` tells it. */
function chosenTextScale() {
  const usual = CSS.supports('-webkit-touch-callout', 'none') ? 17 : 16
  return parseFloat(getComputedStyle(document.documentElement).fontSize) / usual
}

/** All text grows with it. Where the phone knows better than its browser, it tells its own setting. */
export function setTextScale(scale = chosenTextScale()) {
  document.documentElement.style.setProperty('--text-scale', String(Math.min(scale, LARGEST_TEXT)))
}

/** How high the window would be, in px, if the text had its usual size. */
export const heightForText = () => innerHeight / (Number(document.documentElement.style.getPropertyValue('--text-scale')) || 1)

/** Resolves when the next frame has been painted. */
export const nextPaint = () => new Promise<void>((resolve) => requestAnimationFrame(() => setTimeout(resolve)))

const nextRest = (timeout: number) => new Promise<IdleDeadline>((resolve) => requestIdleCallback(resolve, { timeout }))

/** The same for what may come a moment later: a tap, and whatever else is due, goes before it. */
export async function afterPaint() {
  await nextPaint()
  if ('requestIdleCallback' in globalThis) await nextRest(100)
}

/** In ms. A browser gives that much only while nothing moves and nobody taps. */
const REST = 40

/** Resolves when the user rests; where the page itself never does, after a few frames. */
export async function whenIdle() {
  if (!('requestIdleCallback' in globalThis)) return
  for (let tries = 0; tries < 5; tries++) if ((await nextRest(1000)).timeRemaining() > REST) return
}

export function onVisibilityChange(listener: (visible: boolean) => void): () => void {
  const hear = () => listener(document.visibilityState === 'visible')
  document.addEventListener('visibilitychange', hear)
  return () => document.removeEventListener('visibilitychange', hear)
}

export function reloadApp() {
  location.reload()
}

/** Only a phone lets an app do that, and not every one. */
export function closeApp() {
  window.close()
}

/** Opens another site in the place of this page, so that the way back leads to the one before. False for what is no address of a site. */
export function leaveFor(address: string): boolean {
  const isSite = /^https?:\/\//.test(address)
  if (isSite) location.replace(address)
  return isSite
}

/** The address that the app is served from, for links that lead back to it. */
export function appAddress(): string {
  return location.origin + location.pathname
}

/** An address that begins with "/" lies on the server of the app itself. */
export const withOrigin = (address: string) => (address.startsWith('/') ? location.origin + address : address)
