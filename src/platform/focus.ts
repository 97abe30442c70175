const STOPS = 'a[href], button:not(:disabled), input:not(:disabled), select:not(:disabled), textarea:not(:disabled), [tabindex="0"]'

/** Keeps the keyboard inside an element; the answer lets it go back to where it was. */
export function holdFocus(inside: HTMLElement): () => void {
  const before = document.activeElement

  function goRound(event: KeyboardEvent) {
    if (event.key !== 'Tab') return
    const stops = [...inside.querySelectorAll<HTMLElement>(STOPS)].filter((stop) => stop.offsetParent)
    const [from, to] = event.shiftKey ? [stops[0], stops.at(-1)] : [stops.at(-1), stops[0]]
    if (event.target !== from && event.target !== inside) return
    event.preventDefault()
    to?.focus()
  }

  inside.addEventListener('keydown', goRound)
  inside.focus({ preventScroll: true })
  return () => {
    inside.removeEventListener('keydown', goRound)
    if (before instanceof HTMLElement) before.focus({ preventScroll: true })
  }
}

/** What has the keyboard's focus inside an element. */
export function focusInside(element: HTMLElement): Element | null {
  return element.contains(document.activeElement) ? document.activeElement : null
}

/** Gives the focus to a page: to what had it last, else to the heading, which a screen reader then reads. */
export function focusPage(page: HTMLElement, last: Element | null = null) {
  if (focusInside(page)) return
  if (last instanceof HTMLElement) last.focus({ preventScroll: true })
  if (focusInside(page)) return
  const start = page.querySelector('h1') ?? page
  start.tabIndex = -1
  start.focus({ preventScroll: true })
}
