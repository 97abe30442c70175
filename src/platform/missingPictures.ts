/** Marks a picture that is out of reach. Kept in a list, it would keep its whole page with it. */
const MISSING = 'data-missing'

/** A picture that is out of reach leaves its place empty, and comes with the next network. */
export function fetchMissingPictures() {
  const mark = ({ target, type }: Event) => {
    if (!(target instanceof HTMLImageElement)) return
    const isMissing = type === 'error'
    if (!isMissing && !target.hasAttribute(MISSING)) return
    target.toggleAttribute(MISSING, isMissing)
    target.style.visibility = isMissing ? 'hidden' : ''
  }
  document.addEventListener('error', mark, { capture: true })
  document.addEventListener('load', mark, { capture: true })
  addEventListener('online', () => {
    for (const picture of document.querySelectorAll<HTMLImageElement>(`[${MISSING}]`)) picture.src = picture.getAttribute('src') ?? ''
  })
}
