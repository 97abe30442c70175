/** A picture that is out of reach leaves its place empty, and comes with the next network. */
export function fetchMissingPictures() {
  const missing = new Set<HTMLImageElement>()
  const mark = ({ target, type }: Event) => {
    if (!(target instanceof HTMLImageElement)) return
    const isMissing = type === 'error'
    if (isMissing) missing.add(target)
    else if (!missing.delete(target)) return
    target.style.visibility = isMissing ? 'hidden' : ''
  }
  document.addEventListener('error', mark, { capture: true })
  document.addEventListener('load', mark, { capture: true })
  addEventListener('online', () => {
    for (const picture of missing) {
      if (picture.isConnected) picture.src = picture.getAttribute('src') ?? ''
      else missing.delete(picture)
    }
  })
}
