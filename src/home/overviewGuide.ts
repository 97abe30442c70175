import { userSeed } from '@/chance/userSeedRecords'
import { type GuideName, isGuideDone, markGuideDone, wantsNoGuides } from '@/components/guideRecords'
import { checkInData } from '@/pets/checkIn/checkInRecords'
import { countCheckInDays } from '@/pets/checkIn/realms'

/** What is done with once somebody has followed the guide, or knows the app without it. */
export const OVERVIEW_FLAGS: readonly GuideName[] = ['onboarding_overview_v4', 'index_guide_completed', 'all_guide_completed']

/** Any of them says that somebody was shown the app by an earlier version. */
const EARLIER_GUIDES: readonly GuideName[] = ['index_guide_completed', 'all_guide_completed', 'guideCompleted']

function hasUsedApp(): boolean {
  const { lastDate, totalDays } = checkInData.get()
  return countCheckInDays(userSeed.get()) > 0 || Boolean(lastDate || totalDays)
}

/** Whether the user has still to be shown around. Whoever doesn't need it won't be asked later either. */
export function needsOverview(): boolean {
  if (isGuideDone('onboarding_overview_v4') || wantsNoGuides()) return false
  if (EARLIER_GUIDES.some(isGuideDone)) {
    // The guide of before is followed by this one; whoever has only seen the pages has seen enough.
    const hasSeenOlder = isGuideDone('onboarding_overview_v3')
    if (!hasSeenOlder) markGuideDone('onboarding_overview_v4')
    return hasSeenOlder
  }
  if (hasUsedApp()) OVERVIEW_FLAGS.forEach(markGuideDone)
  return !isGuideDone('onboarding_overview_v4')
}
