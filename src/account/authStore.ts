import { computed, reactive, readonly } from 'vue'
import { emit } from '@/core/eventBus'
import { networkType } from '@/platform/network'
import type { GuestRecord, LocalUser } from './localUser'

/** Who uses the app in this run, and over what network. Nothing of it is stored. */
const session = reactive({
  /** Somebody is there: a signed-in user or a guest. */
  isLoggedIn: false,
  userInfo: null as LocalUser | GuestRecord | null,
  isAnonymous: false,
  /** The session of the last run has been checked. */
  authReady: false,
  networkType,
  isWeakNetwork: computed(() => ['none', 'slow-2g', '2g', '3g'].includes(networkType.value)),
  offline: computed(() => networkType.value === 'none'),
})

export const state = readonly(session)

/** With an account, not as a guest. */
export const isSignedIn = () => session.isLoggedIn && !session.isAnonymous

let resolveReady = () => {}
const ready = new Promise<void>((resolve) => (resolveReady = resolve))

export function setUser(user: LocalUser | GuestRecord | null) {
  if (!user) return
  Object.assign(session, { isLoggedIn: true, userInfo: user, isAnonymous: user.isAnonymous })
  emit('app:user-login', user)
}

export function setGuest(guest: GuestRecord | null) {
  Object.assign(session, { isLoggedIn: Boolean(guest), userInfo: guest, isAnonymous: true })
}

export function clearSession() {
  const wasThere = session.isLoggedIn
  Object.assign(session, { isLoggedIn: false, userInfo: null, isAnonymous: false })
  if (wasThere) emit('app:user-logout')
}

export function setAuthReady() {
  session.authReady = true
  resolveReady()
}

/** Resolves when the start has settled who is signed in. */
export const waitForAuthReady = () => ready
