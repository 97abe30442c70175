/** They tell a browser where a line may break, and where it may not. */
const UNSEEN = /[\u200B\u2060]/g

/** Whoever copies words gets them as they are read. */
export function copyAsRead() {
  document.addEventListener('copy', (event) => {
    const words = String(getSelection())
    const read = words.replace(UNSEEN, '')
    if (read === words || !event.clipboardData) return
    event.clipboardData.setData('text/plain', read)
    event.preventDefault()
  })
}
