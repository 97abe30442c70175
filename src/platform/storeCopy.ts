import { isPhone, onPhone } from './phone'
import { onWritten, readAllTexts, storedKeys, writeText } from './storage'

// A phone that runs short of space may empty a web view's store. A copy lies with the app's own files, which it leaves alone.

/** What is written in one go is copied in one go. */
const PAUSE = 2000

/** Resolves when a store that was emptied is full again; undefined where there is nothing to wait for. */
export function restoreStore(): Promise<void> | undefined {
  if (!isPhone() || storedKeys().length) return undefined
  return onPhone(async ({ readStoreCopy }) => {
    const copy: unknown = JSON.parse((await readStoreCopy()) ?? '{}')
    for (const [key, text] of Object.entries(copy ?? {})) if (typeof text === 'string') writeText(key, text)
  })?.catch(() => {})
}

/** Copies the store soon after each change, and at once when `now` is called. Backups of the phone take the copy along, so it holds nothing that opens an account. */
export function keepStoreCopy({ without }: { without: readonly string[] }) {
  if (!isPhone()) return { now: () => {} }
  let timer: ReturnType<typeof setTimeout> | undefined
  function now() {
    if (!timer) return
    clearTimeout(timer)
    timer = undefined
    const texts = Object.entries(readAllTexts()).filter(([key]) => !without.includes(key))
    void onPhone(({ writeStoreCopy }) => writeStoreCopy(JSON.stringify(Object.fromEntries(texts))))?.catch(() => {})
  }
  onWritten(() => (timer ??= setTimeout(now, PAUSE)))
  return { now }
}
