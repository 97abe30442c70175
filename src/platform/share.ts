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
  if (!navigator.share) return 'failed'
  try {
    await navigator.share(data)
    return 'shared'
  } catch (error) {
    return (error as Error).name === 'AbortError' ? 'dismissed' : 'failed'
  }
}
