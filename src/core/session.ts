import { getStorage } from './storage'

/** Whether this device is signed in to an account: by a token, or by a cookie of the account service. */
export function hasAccount(): boolean {
  return Boolean(getStorage('vlmq_token')) || getStorage('vlmq_cookie_session') === true
}
