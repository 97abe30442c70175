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
