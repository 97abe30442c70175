import { isRecord, textOf } from '@/core/storage'

/** Who is signed in, as this device remembers it. */
export interface LocalUser {
  uid: string
  id: string
  username: string
  /** The public number, by which one can sign in, too. */
  userNo: string
  nickname: string
  avatarUrl: string
  role: string
  isAnonymous: false
  isLoggedIn: true
  loginTime: string
  /** Chosen on this device, and known to no other. */
  customAvatarUrl?: string | null
  customNickname?: string
}

/** Somebody who has chosen to go on without an account. */
export interface GuestRecord {
  uid: string
  username: string
  isAnonymous: true
  isLoggedIn: true
  loginTime: string
}

/** Makes a local user of what the service tells about one; null when that names nobody. */
export function toLocalUser(serverUser: unknown): LocalUser | null {
  if (!isRecord(serverUser) || !['number', 'string'].includes(typeof serverUser.id) || serverUser.id === '') return null
  const id = String(serverUser.id)
  const username = textOf(serverUser.username)
  return {
    uid: id,
    id,
    username,
    userNo: String(serverUser.user_no ?? ''),
    nickname: textOf(serverUser.nickname) || username,
    avatarUrl: textOf(serverUser.avatar),
    role: textOf(serverUser.role) || 'user',
    isAnonymous: false,
    isLoggedIn: true,
    loginTime: new Date().toISOString(),
  }
}

/** The service knows nothing of a picture and a name chosen here, so its word doesn't undo them. */
export function keepOwnChoices(user: LocalUser, before: LocalUser | null): LocalUser {
  if (before?.uid !== user.uid) return user
  const { customAvatarUrl, customNickname } = before
  return { ...user, ...(customAvatarUrl && { customAvatarUrl }), ...(customNickname && { customNickname, nickname: customNickname }) }
}

export const newGuest = (username: string): GuestRecord => ({
  uid: `guest_${Date.now()}`,
  username,
  isAnonymous: true,
  isLoggedIn: true,
  loginTime: new Date().toISOString(),
})

/** By this a device without an account is known. */
export const newGuestId = () => `temp_${Date.now().toString(36)}${Math.random().toString(36).slice(2, 10)}`
