/** The page's address stands behind the "#", and each entry of the browser's history keeps a note of ours. */

/** A history that turns out shorter than it was thought to be gives no answer. */
const PATIENCE = 1000

/** Without the leading slash. */
export const readAddress = () => location.hash.replace(/^#?\/?/, '')

/** Null for an entry that the app has not made: an address typed by hand, or a link. */
export const readNote = (): unknown => history.state

export function writeAddress(address: string, note: object, { anew }: { anew: boolean }) {
  history[anew ? 'pushState' : 'replaceState'](note, '', `#/${address}`)
}

/** Hears that the user, or the app itself, has moved through the history. */
export function onMove(listener: () => void) {
  addEventListener('popstate', listener)
}

/** Goes so many entries back, or forward below 0, and resolves on arrival. */
export function moveBack(steps: number): Promise<void> {
  return new Promise((resolve) => {
    addEventListener('popstate', () => resolve(), { once: true })
    setTimeout(resolve, PATIENCE)
    history.go(-steps)
  })
}
