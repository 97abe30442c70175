import { useTimeoutFn } from '@vueuse/core'
import { checkAll } from './achievementTracker'
import { checkAndUnlockVisibleAchievements } from './visibleAchievementHelper'

export { recordDivination, recordHistoryStats } from './achievementTracker'

/** In ms. What the user did has its own answer first. */
const BREATH = 100

const { isPending, start } = useTimeoutFn(
  () => {
    checkAndUnlockVisibleAchievements()
    checkAll()
  },
  BREATH,
  { immediate: false },
)

/** Once for all that happens together. */
export const checkSoon = () => void (isPending.value || start())
