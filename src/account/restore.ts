import { on } from '@/core/eventBus'
import { hasAccount } from '@/core/token'
import { onStoredElsewhere } from '@/platform/store'
// Notes from the first moment on what the cloud lacks.
import './backup/cloudState'
import { clearSession, setAuthReady, setGuest, setUser, state } from './authStore'
import { ensureGuestOpenid, getLocalUser } from './session'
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

/** The client of the service and the backup come after the first page, and to guests never. */
const client = () => import('./unifiedAuth')
const backup = () => import('./backup/followChanges')

async function refresh() {
  if (hasAccount()) await (await client()).refreshSession()
}

const backUp = async (how: 'settleOwner' | 'autoSync' | 'fullSync') => void (hasAccount() && (await (await backup())[how]()))

/** Asks the service whether the session of the last run still holds, and keeps it fresh from then on. */
export async function checkSession() {
  ensureGuestOpenid()
  on('app:show', () => void refresh())
  on('app:show', () => void backUp('autoSync'))
  on('app:user-login', () => void backUp('fullSync'))
  void backUp('settleOwner')
  try {
    if (!hasAccount() || !(await (await client()).verify())) return
    setUser(getLocalUser())
    void refresh()
  } finally {
    setAuthReady()
  }
}
