import { onPhone } from './phone'

/** Lets the user choose a picture or take one. Undefined when he doesn't. */
export function pickPicture(from: 'album' | 'camera'): Promise<Blob | undefined> {
  const picked = onPhone((phone) => phone.pickPicture(from))
  if (picked) return picked
  const input = document.createElement('input')
  input.type = 'file'
  input.accept = 'image/*'
  if (from === 'camera') input.capture = 'user'
  return new Promise((resolve) => {
    input.onchange = () => resolve(input.files?.[0])
    input.oncancel = () => resolve(undefined)
    input.click()
  })
}
