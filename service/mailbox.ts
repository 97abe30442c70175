import type { Letter } from './accounts.ts'

const note = document.createElement('button')
note.setAttribute('role', 'status')
note.style.cssText = `position: fixed; inset: .5rem .5rem auto; z-index: 9999; padding: .75rem 1rem; border: 2px dashed; border-radius: .75rem;
  background: #fff8c5; color: #3b2f00; font: .875rem/1.5 system-ui; white-space: pre-line; text-align: start; cursor: pointer`
note.onclick = () => note.remove()

/** Shows the newest letter of the development service on top of the page, until it is tapped. */
import.meta.hot?.on('service:letter', ({ email, text }: Letter) => {
  note.textContent = `✉ ${email}\n${text}`
  document.body.append(note)
})
