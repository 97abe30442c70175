import { isPhone, onPhone } from './phone'

export async function copyText(text: string): Promise<boolean> {
  try {
    await navigator.clipboard.writeText(text)
    return true
  } catch {
    return copyBySelection(text)
  }
}

/** For pages that are not served securely, and for old web views. */
function copyBySelection(text: string): boolean {
  const field = document.createElement('textarea')
  field.value = text
  field.style.cssText = 'position:fixed;opacity:0'
  document.body.append(field)
  field.select()
  try {
    return document.execCommand('copy')
  } catch {
    return false
  } finally {
    field.remove()
  }
}

/** Opens the system's share sheet. "failed" when there is none. */
export async function openShareSheet(data: { title: string; text?: string; url?: string }): Promise<'shared' | 'dismissed' | 'failed'> {
  const shared = onPhone(({ share }) => share(data))
  if (shared) return shared
  if (!navigator.share) return 'failed'
  try {
    await navigator.share(data)
    return 'shared'
  } catch (error) {
    return (error as Error).name === 'AbortError' ? 'dismissed' : 'failed'
  }
}

const fileOf = (picture: Blob, name: string) => new File([picture], name, { type: picture.type })

/** Whether the system's share sheet takes pictures. */
export const canSharePictures = () => isPhone() || Boolean(navigator.canShare?.({ files: [fileOf(new Blob([], { type: 'image/png' }), 'picture.png')] }))

/** "failed" when the sheet doesn't take it. */
export async function sharePicture(picture: Blob, name: string, title: string): Promise<'shared' | 'dismissed' | 'failed'> {
  const shared = onPhone((phone) => phone.sharePicture(picture, name, title))
  if (shared) return shared
  try {
    await navigator.share({ title, files: [fileOf(picture, name)] })
    return 'shared'
  } catch (error) {
    return (error as Error).name === 'AbortError' ? 'dismissed' : 'failed'
  }
}

/** A browser keeps it among its downloads. False when it can't be kept. */
export async function savePicture(picture: Blob, name: string): Promise<boolean> {
  const saved = onPhone((phone) => phone.savePicture(picture, name))
  if (saved) return saved
  const link = document.createElement('a')
  if (!('download' in link)) return false
  link.href = URL.createObjectURL(picture)
  link.download = name
  link.click()
  // The browser reads it after the tap.
  setTimeout(() => URL.revokeObjectURL(link.href), 60_000)
  return true
}
