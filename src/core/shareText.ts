import { appAddress } from '@/platform/screen'
import { copyText, openShareSheet } from '@/platform/share'
import { INVITE_URL } from './config'
import { t } from './i18n'

/** "dismissed": the user has looked at the sheet and left it. */
type ShareOutcome = 'shared' | 'copied' | 'dismissed' | 'unsupported'

/** The address that invites others to the app, with who invites them. */
export function buildInviteUrl({ code, uid }: { code?: string; uid?: string } = {}): string {
  const query = new URLSearchParams({ ...(code && { code }), ...(uid && { from: uid }) }).toString()
  return (INVITE_URL || appAddress()) + (query && `?${query}`)
}

/** Through the system's sheet; where there is none, text and address go to the clipboard. */
export async function shareText({ title = t('app.name'), text, url }: { title?: string; text?: string; url?: string }): Promise<ShareOutcome> {
  const outcome = await openShareSheet({ title, text, url })
  if (outcome !== 'failed') return outcome
  return (await copyText([text, url].filter(Boolean).join(' '))) ? 'copied' : 'unsupported'
}
