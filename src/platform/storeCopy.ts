import { isPhone, onPhone } from './phone'
import { onWritten, readAllTexts, storedKeys, writeText } from './store'

// A phone that runs short of space may empty a web view's store. A copy lies with the app's own files, which it leaves alone.

/** What is written in one go is copied in one go, in ms. */
const PAUSE = 2000
/** The copy may weigh megabytes, and an answer that streams in changes the store all the time. */
const REST = 30_000

/** The phone has a copy that it couldn't read at this start. Then nothing takes its place. */
let isUnread = false

function fillStore(copy = '{}') {
  const texts: unknown = JSON.parse(copy)
  for (const [key, text] of Object.entries(texts ?? {})) if (typeof text === 'string') writeText(key, text)
}

/** Resolves when a store that was emptied is full again; undefined where there is nothing to wait for. */
export function restoreStore(): Promise<void> | undefined {
  if (!isPhone() || storedKeys().length) return undefined
  return onPhone(({ readStoreCopy }) => readStoreCopy().catch(readStoreCopy))
    ?.catch(() => void (isUnread = true))
    .then((copy) => fillStore(copy ?? undefined))
    .catch(() => {})
}

/** Copies the store soon after changes, and at once when `now` is called. Backups of the phone take the copy along, so it holds nothing that opens an account. */
export function keepStoreCopy({ without }: { without: () => Promise<readonly string[]> }) {
  if (!isPhone() || isUnread) return { now: () => {} }
  let timer: ReturnType<typeof setTimeout> | undefined
  let restsUntil = 0
  function now() {
    if (!timer) return
    clearTimeout(timer)
    timer = undefined
    restsUntil = performance.now() + REST
    void onPhone(async ({ writeStoreCopy }) => {
      const secrets = await without()
      const texts = Object.entries(readAllTexts()).filter(([key]) => !secrets.includes(key))
      await writeStoreCopy(JSON.stringify(Object.fromEntries(texts)))
    })?.catch(() => {})
  }
  onWritten(() => (timer ??= setTimeout(now, Math.max(PAUSE, restsUntil - performance.now()))))
  return { now }
}
