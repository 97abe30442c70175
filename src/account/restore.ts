import { on } from '@/core/eventBus'
import { onStoredElsewhere } from '@/platform/storage'
import { clearSession, setAuthReady, setGuest, setUser, state } from './authStore'
import { ensureGuestOpenid, getLocalUser, hasAccount } from './session'
import { currentUser } from './sessionRecords'

function showStoredUser() {
  const stored = currentUser.get()
  const user = hasAccount() ? getLocalUser() : stored?.isAnonymous ? stored : null
  if (user?.uid === state.userInfo?.uid) return
  if (!user) clearSession()
  else if (user.isAnonymous) setGuest(user)
  else setUser(user)
}

/** Before the first page: whoever was here at the last run, and from now on whoever signs in or out in another tab. */
export function followStoredUser() {
  showStoredUser()
  onStoredElsewhere(showStoredUser)
}

/** The client of the service comes after the first page, and to guests never. */
const client = () => import('./unifiedAuth')

async function refresh() {
  if (hasAccount()) await (await client()).refreshSession()
}

/** Asks the service whether the session of the last run still holds, and keeps it fresh from then on. */
export async function checkSession() {
  ensureGuestOpenid()
  on('app:show', () => void refresh())
  try {
    if (!hasAccount() || !(await (await client()).verify())) return
    setUser(getLocalUser())
    void refresh()
  } finally {
    setAuthReady()
  }
}
