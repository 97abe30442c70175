/*
 * Some time after the start, asks the server for its version and offers a reload if that is newer
 * than the running one.
 */
import { VERSION, VERSION_URL } from '@/core/config'
import { showDialog } from '@/core/dialogs'
import { t } from '@/core/i18n'
import { isRecord } from '@/core/storage'
import { privacyAgreed } from '@/legal/consentRecords'
import { request } from '@/platform/http'
import { keepNewest } from '@/platform/offline'
import { reloadApp } from '@/platform/screen'

const DELAY = 1500
let checked = false

function isNewer(version: string, than: string): boolean {
  const [theirs, ours] = [version, than].map((text) => text.split('.').map(Number)) as [number[], number[]]
  // The first part that differs decides: 1.2.10 against 1.2.9 compares 10 with 9. A missing part
  // of ours counts as 0. Parts that aren't numbers become NaN, which is greater than nothing.
  const at = theirs.findIndex((number, index) => number !== (ours[index] ?? 0))
  return at >= 0 && theirs[at]! > (ours[at] ?? 0)
}

async function ask() {
  const answer = await request(VERSION_URL)
  if (!answer.ok || !isRecord(answer.body) || typeof answer.body.version !== 'string') return
  const { version } = answer.body
  // The order matters: `keepNewest` is called for a newer version alone, and the dialog waits
  // until it has succeeded.
  if (!isNewer(version, VERSION) || !(await keepNewest())) return
  const choice = await showDialog({
    title: t('app.update.title'),
    content: t('app.update.content', { version }),
    confirmText: t('app.update.reload'),
    cancelText: t('app.update.later'),
  })
  if (choice === 'confirmed') reloadApp()
}

/** Once a run, and only for who has agreed to the privacy policy: offers a newer version. Failures are silent. */
export function checkForUpdate() {
  if (checked || !privacyAgreed.get()) return
  // Set before the answer is known, so a failed request isn't repeated in this run. A call before
  // consent returns earlier and leaves a later one free to ask.
  checked = true
  setTimeout(() => void ask(), DELAY)
}
