/** The browser's history. A page's address stands behind the "#", and each entry keeps a state of ours. */

/** A history that turns out shorter than it was thought to be gives no answer. */
const PATIENCE = 1000

/** Without the leading slash. */
export const currentAddress = () => location.hash.replace(/^#?\/?/, '')

/** Null for an entry that the app has not made: an address typed by hand, or a link. */
export const currentState = (): unknown => history.state

export const pushEntry = (address: string, state: object) => history.pushState(state, '', `#/${address}`)

export const replaceEntry = (address: string, state: object) => history.replaceState(state, '', `#/${address}`)

/** Hears that the user, or the app itself, has moved through the history. `isSeen`: the browser has shown it, as a page that follows the finger. */
export function onPopState(listener: (move: { isSeen: boolean }) => void) {
  addEventListener('popstate', ({ hasUAVisualTransition }) => listener({ isSeen: Boolean(hasUAVisualTransition) }))
}

/** Goes so many entries forward, or back below 0, and resolves on arrival. */
export function go(steps: number): Promise<void> {
  return new Promise((resolve) => {
    addEventListener('popstate', () => resolve(), { once: true })
    setTimeout(resolve, PATIENCE)
    history.go(steps)
  })
}
