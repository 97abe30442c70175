import { useTimeoutFn } from '@vueuse/core'
import { agreement } from '@/account/backup/backupRecords'
import { hasAccount } from '@/core/token'
import { checkAll } from './achievementTracker'
import { checkAndUnlockVisibleAchievements } from './unlockVisible'

export { recordDivination, recordHistoryStats } from './achievementTracker'

/** In ms. What the user did has its own answer first. */
const BREATH = 100

/** On a new phone everything seems to happen for the first time until the data of the account have come. */
const isKnown = () => !hasAccount() || Boolean(agreement.get())

const { isPending, start } = useTimeoutFn(
  () => {
    if (!isKnown()) return
    checkAndUnlockVisibleAchievements()
    checkAll()
  },
  BREATH,
  { immediate: false },
)

/** Once for all that happens together. */
export const checkSoon = () => void (isPending.value || start())
