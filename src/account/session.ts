import { showToast } from '@/core/dialogs'
import { t } from '@/core/i18n'
import { changeTogether, put } from '@/core/records'
import { hasAccount, token } from '@/core/token'
import { clearSession, setGuest } from './authStore'
import { keepOwnChoices, type LocalUser, newGuest, newGuestId } from './localUser'
import { ANONYMOUS, currentUser, dataOwner, isLoggedIn, loginUsername, userCopy, userOpenid } from './sessionRecords'

// ---------- Who is signed in ----------

/** Asked anew for every call, for it may change at any time. */
export const getToken = () => token.get()

/** The signed-in user; null for guests. */
export function getLocalUser(): LocalUser | null {
  const user = currentUser.get()
  return hasAccount() && user && !user.isAnonymous ? user : null
}

/** Notes whose readings and pets lie here, before somebody else comes or the user leaves. It stays until the backup has moved them. */
function rememberCurrentAccount() {
  dataOwner.change((owner) => owner || getLocalUser()?.id || ANONYMOUS)
}

/** Gives the device a guest's id, unless it has one or somebody is signed in. */
export function ensureGuestOpenid() {
  userOpenid.change((id) => {
    // Earlier versions wrote "u_" before a user's id.
    const bare = id.replace(/^u_(?=.)/, '')
    return bare.startsWith('temp_') || (bare && hasAccount()) ? bare : newGuestId()
  })
}

// ---------- Sessions come and go ----------

/** All or nothing, so that nobody is half signed in. */
function storeSession(user: LocalUser, ...credentials: (() => boolean)[]): boolean {
  rememberCurrentAccount()
  return changeTogether(
    ...credentials,
    put(currentUser, user),
    put(userCopy, user),
    put(isLoggedIn, true),
    put(loginUsername, user.username),
    put(userOpenid, user.uid),
  )
}

/** For a new sign-in, and for news of the user who is signed in by this token. */
export function saveSession(newToken: string, user: LocalUser): boolean {
  const before = newToken === getToken() ? getLocalUser() : null
  return storeSession(keepOwnChoices(user, before), put(token, newToken))
}

/** Readings, pets and settings stay on the device. */
export function clearAccountSession() {
  rememberCurrentAccount()
  for (const record of [token, userCopy, currentUser, isLoggedIn, loginUsername]) record.forget()
  ensureGuestOpenid()
  clearSession()
}

/** The service no longer knows the user, which he hasn't asked for. */
export function endSession() {
  clearAccountSession()
  showToast(t('utilsAuth.signedOut'), { duration: 6000 })
}

/** Goes on without an account, under the given name. */
export function enterAsGuest(name: string) {
  const guest = newGuest(name)
  changeTogether(put(currentUser, guest), put(isLoggedIn, true))
  setGuest(guest)
}

// ---------- What the user changes of himself ----------

/** Longer ones would push all else off the page. */
const LONGEST_NAME = 40

type Profile = Partial<Pick<LocalUser, 'nickname' | 'avatarUrl' | 'customAvatarUrl' | 'username'>>

/** On this device alone: the service has no call for it. An empty name gives way to the service's at the next check. */
export function updateProfile({ nickname, ...updates }: Profile): { success: true; user: LocalUser } | { success: false; error: string } {
  const user = getLocalUser()
  if (!user) return { success: false, error: t('utilsAuth.notLoggedIn') }
  // Signs without any width would leave an empty place.
  if (nickname && !/[\p{L}\p{N}\p{P}\p{S}]/u.test(nickname)) return { success: false, error: t('utilsAuth.invalidInput') }
  const name = nickname && [...nickname].slice(0, LONGEST_NAME).join('')
  const changed = { ...user, ...updates, ...(name !== undefined && { nickname: name, customNickname: name }) }
  const done = changeTogether(put(currentUser, changed), put(loginUsername, changed.username))
  return done ? { success: true, user: changed } : { success: false, error: t('utilsAuth.storageFailed') }
}
