import { promiseTimeout, until, useTimeoutFn } from '@vueuse/core'
import { computed, onScopeDispose, shallowRef } from 'vue'
import { syncFromCloud } from '@/account/backup/cloudSync'
import { getSignInNumber } from '@/chance/draws'
import { getBusinessDate } from '@/core/businessDate'
import { showDialog } from '@/core/dialogs'
import { t } from '@/core/i18n'
import { onPageShow, usePage } from '@/core/page'
import { PAGES } from '@/core/pages'
import { navigateBack, navigateTo } from '@/core/pageStack'
import { hasAccount } from '@/core/token'
import { recordCheckIn } from '@/pets/achievements/achievementTracker'
import { checkInData, lastCheckInDate } from '@/pets/checkIn/checkInRecords'
import { doCheckIn } from '@/pets/checkIn/doCheckIn'
import { giveStarterPet } from '@/pets/pet/starterPet'

/** In ms. Words gather, a brush closes its circle, the day opens. */
const CEREMONY = 5000
/** In ms after the ceremony. A line that says nothing for so long is told of, and can be tried again. */
const PATIENCE = 15_000

const isDoneOn = (today: string) => (checkInData.now().lastDate || lastCheckInDate.now()) >= today

/**
 * Checks in once a day, when the page opens. What other devices have done comes first; without the cloud nothing is
 * credited, and the user may try again. Whoever leaves during the ceremony hasn't checked in.
 */
export function useCheckIn() {
  /** The day that the page is about: it is credited and shown, also when midnight comes during the ceremony. */
  const today = shallowRef(getBusinessDate())
  const step = shallowRef<'closed' | 'ceremony' | 'waiting' | 'done'>('closed')
  const { visible } = usePage()
  let isLeft = false
  onScopeDispose(() => (isLeft = true))

  async function askToSignIn() {
    const answer = await showDialog({ title: t('attract.loginTitle'), content: t('attract.loginContent'), confirmText: t('attract.goLogin'), cancelText: t('attract.later') })
    await (answer === 'confirmed' ? navigateTo(PAGES.login) : navigateBack())
  }

  async function fail(reason: string) {
    // Over another page nobody would know what has failed.
    await until(visible).toBe(true)
    const answer = await showDialog({ title: t('attract.failedTitle'), content: reason, confirmText: t('attract.again'), cancelText: t('attract.later') })
    if (isLeft) return
    if (answer === 'confirmed') await checkIn(syncFromCloud())
    else await navigateBack()
  }

  async function checkIn(pulled: ReturnType<typeof syncFromCloud>) {
    step.value = 'waiting'
    const { success } = await Promise.race([pulled, promiseTimeout(PATIENCE).then(() => ({ success: false }))])
    if (isLeft) return
    if (!success) return fail(t('attract.failedSync'))
    // It may have happened on another device.
    if (!isDoneOn(today.value)) {
      const outcome = doCheckIn(getSignInNumber(), today.value)
      if (!outcome.success) return fail(outcome.error)
      recordCheckIn(outcome.continuousDays)
    }
    step.value = 'done'
  }

  const ceremony = useTimeoutFn((pulled: ReturnType<typeof syncFromCloud>) => void checkIn(pulled), CEREMONY, { immediate: false })

  function open() {
    // A page that was left open overnight begins the new day.
    if (step.value === 'done' && today.value !== getBusinessDate()) step.value = 'closed'
    if (step.value !== 'closed') return
    today.value = getBusinessDate()
    if (!hasAccount()) return void askToSignIn()
    giveStarterPet()
    if (isDoneOn(today.value)) return void (step.value = 'done')
    step.value = 'ceremony'
    ceremony.start(syncFromCloud())
  }
  // Also when the user comes back from signing in.
  onPageShow(() => void promiseTimeout(0).then(open))

  return { today, step: computed(() => step.value) }
}
