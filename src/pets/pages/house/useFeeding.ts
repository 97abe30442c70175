import { shallowRef } from 'vue'
import { showToast } from '@/core/dialogs'
import { t } from '@/core/i18n'
import { vibrate } from '@/platform/device'
import { recordFeed } from '../../achievements/achievementTracker'
import { pendingCritAnimation } from '../../feeding/feedingRecords'
import { feedMascot } from '../../feeding/feedMascot'
import type { FoodItem } from '../../feeding/foods'
import { GREAT_LEVELS } from '../../feeding/levels'
import { HATCHING_LEVEL } from '../../figure/forms'
import { getCurrentPet, mascotData } from '../../pet/petRecords'
import { getFoodName } from './foodNames'

interface LevelRise {
  oldLevel: number
  newLevel: number
}

type Meal = Extract<ReturnType<typeof feedMascot>, { success: true }>

/** From this level on there is one more buzz. */
const GREATER = 10

/** So many buzzes, with a pause after each, in ms. */
const buzzes = (count: number, buzz: number, pause: number) => Array.from({ length: count }, () => [buzz, pause]).flat()

function buzzForLevel({ oldLevel, newLevel }: LevelRise) {
  const isGreat = GREAT_LEVELS.includes(newLevel)
  const hatches = oldLevel < HATCHING_LEVEL && newLevel >= HATCHING_LEVEL
  vibrate(isGreat || hatches ? buzzes(isGreat && newLevel >= GREATER ? 4 : 3, 200, 100) : 400)
}

/** The check-in page celebrates it as well, when it opens soon. */
function enjoy({ critMultiplier, expGained, baseExp }: Meal, foodName: string) {
  pendingCritAnimation.change(() => ({ isCrit: true, multiplier: critMultiplier, expGained, baseExp, timestamp: Date.now(), foodName }))
  const isSuper = critMultiplier >= 2.5
  const type = t(`mascotHouse.crit.${isSuper ? 'super' : critMultiplier >= 2 ? 'big' : 'normal'}`)
  showToast(t('mascotHouse.toast.critToast', { type, exp: expGained }), { duration: 2000 })
  vibrate(isSuper ? buzzes(3, 100, 50) : 15)
}

/** Feeds the pet that is out. Each meal has one answer: a new level, a lucky meal, or what it has brought. */
export function useFeeding() {
  const rise = shallowRef<LevelRise>({ oldLevel: 1, newLevel: 2 })
  const isCelebrating = shallowRef(false)

  function feed(food: FoodItem) {
    if (mascotData.get().qiYun.balance < food.price) return showToast(t('mascotHouse.toast.qiYunNotEnough'))
    const meal = feedMascot(getCurrentPet(), food.id)
    if (!meal.success) return showToast(meal.error)
    recordFeed(meal.isCrit, meal.critMultiplier)

    if (meal.levelUps.length) {
      rise.value = { oldLevel: meal.currentLevel - meal.levelUps.length, newLevel: meal.currentLevel }
      isCelebrating.value = true
      buzzForLevel(rise.value)
    } else if (meal.isCrit) enjoy(meal, getFoodName(food))
    else showToast(t('mascotHouse.toast.expGained', { exp: meal.expGained }), { icon: 'success' })
  }

  return { rise, isCelebrating, feed }
}
