/** In ms. A tap so soon after another one was begun before anybody could see what the first has changed. */
const DOUBLE_TAP = 300

/** The second half of a double tap counts only for what the first one has met, never for what has come into its place. */
export function keepDoubleTapsTogether() {
  let met: Element | null = null
  let time = 0
  const take = (event: MouseEvent) => {
    // Keys and scripts click, too.
    if (!event.detail) return
    const target = (event.target as Element).closest('button, a, label')
    if (event.detail > 1 && target !== met && event.timeStamp - time < DOUBLE_TAP) {
      event.preventDefault()
      event.stopImmediatePropagation()
    } else {
      met = target
      time = event.timeStamp
    }
  }
  addEventListener('click', take, { capture: true })
}
