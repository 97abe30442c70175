import { beforeEach, expect, test, vi } from 'vitest'
import { emit, on } from '@/core/eventBus'
import { tellStored, useFakeStorage } from '@/platform/fakeStorage'
import { state, waitForAuthReady } from './authStore'
import { useService } from './fakeNetwork'
import { checkSession, followStoredUser } from './restore'
import { enterAsGuest } from './session'
import { login, logout } from './unifiedAuth'

const VERIFY = '/api/auth/verify'
const who = () => [state.userInfo?.username, state.isLoggedIn, state.isAnonymous]
let service: ReturnType<typeof useService>
const heard: string[] = []
on('app:user-login', ({ uid }) => heard.push(uid))
on('app:user-logout', () => heard.push('gone'))

beforeEach(async () => {
  useFakeStorage()
  service = useService()
  const { username, password } = await service.register('anna')
  await login(username, password)
})

/** As a new run finds the store. */
followStoredUser()
const startAgain = () => tellStored(null)
