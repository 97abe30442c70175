import { useIntervalFn } from '@vueuse/core'
import { reactive, shallowRef } from 'vue'
import { sendEmailCode } from '../unifiedAuth'

const USUAL_WAIT = 60

/** Has a code sent by e-mail. So many seconds are `left` until another one can be had. */
export function useEmailCode(purpose: 'register' | 'reset') {
  const sending = shallowRef(false)
  const left = shallowRef(0)
  let next = 0
  const ticking = useIntervalFn(tick, 1000, { immediate: false })

  /** By the clock: a phone stops our timers while its owner looks for the code in his mail. */
  function tick() {
    left.value = Math.max(0, Math.ceil((next - Date.now()) / 1000))
    if (!left.value) ticking.pause()
  }

  async function send(email: string) {
    sending.value = true
    const result = await sendEmailCode(email, purpose)
    sending.value = false
    if (result.success) {
      next = Date.now() + (Number(result.data.resend_after) || USUAL_WAIT) * 1000
      ticking.resume()
      tick()
    }
    return result
  }

  return reactive({ sending, left, send })
}

export type EmailCode = ReturnType<typeof useEmailCode>
