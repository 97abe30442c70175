import type { Letter } from './accounts.ts'

/** Long enough to read six digits, in ms. */
const READING_TIME = 30_000

const note = document.createElement('button')
note.setAttribute('role', 'status')
note.style.cssText = `position: fixed; inset: .5rem .5rem auto; z-index: 9999; padding: .75rem 1rem; border: 2px dashed; border-radius: .75rem;
  background: #fff8c5; color: #3b2f00; font: .875rem/1.5 system-ui; white-space: pre-line; text-align: start; cursor: pointer`
note.onclick = () => note.remove()

let letter: Letter | undefined
let timer = 0

/** Shows the newest letter of the development service on top of the page, until it is tapped, its code is written somewhere, or half a minute is over. */
import.meta.hot?.on('service:letter', (newest: Letter) => {
  letter = newest
  note.textContent = `✉ ${newest.email}\n${newest.text}`
  document.body.append(note)
  clearTimeout(timer)
  timer = window.setTimeout(() => note.remove(), READING_TIME)
})
addEventListener('input', ({ target }) => {
  if (letter && target instanceof HTMLInputElement && target.value.replace(/\D/g, '') === letter.code) note.remove()
})
