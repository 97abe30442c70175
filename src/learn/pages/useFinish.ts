import { useTimeoutFn } from '@vueuse/core'
import { shallowRef } from 'vue'
import { markGuideDone } from '@/components/guideRecords'
import { PAGES } from '@/core/pages'
import { reLaunch } from '@/core/pageStack'
import { recordGuideRead } from '@/pets/achievements/achievementTracker'
import { giveReaderPet } from '@/pets/pet/starterPet'

/** In ms. The second tap of a quick pair would hit whatever the home page has in this place. */
const DOUBLE_TAP = 300

/** Ends the guide: counts it, brings the first pet, and begins anew at the home page, whatever could be stored. */
export function useFinish() {
  const isLeaving = shallowRef(false)
  let isCounted = false

  // The app itself tells of a page that can't be had.
  const leave = useTimeoutFn(() => reLaunch(PAGES.home).catch(() => (isLeaving.value = false)), DOUBLE_TAP, { immediate: false })

  function finish() {
    isLeaving.value = true
    leave.start()
    if (isCounted) return
    isCounted = true
    if (recordGuideRead('four_pillars', true)) markGuideDone('guideCompleted')
    giveReaderPet()
  }
  return { finish, isLeaving }
}
