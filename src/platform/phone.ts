/** The phone that the app runs on, where it runs on one: behind a bridge whose code a web site never fetches. */
type Bridge = typeof import('./phoneBridge')

/** The phone's own shell leaves its mark before any page runs. */
const shell = () => (globalThis as { Capacitor?: { isNativePlatform?: () => boolean; getPlatform?: () => string } }).Capacitor

export const isPhone = () => Boolean(shell()?.isNativePlatform?.())
export const isIPhone = () => isPhone() && shell()?.getPlatform?.() === 'ios'

let bridge: Promise<Bridge> | undefined

/** Undefined on a web site. */
export function onPhone<T>(use: (bridge: Bridge) => T | Promise<T>): Promise<T> | undefined {
  if (!isPhone()) return undefined
  bridge ??= import('./phoneBridge')
  return bridge.then(use)
}
