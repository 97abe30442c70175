import { shallowRef } from 'vue'
import { createModuleLogger } from '@/core/logger'
import { TRIGRAM_NAMES, type TrigramName } from '@/hexagrams/baguaTable'

const logger = createModuleLogger('ProfilePage')

interface TrigramOfDay {
  trigram: TrigramName
  /** The number of the check-in that it belongs to. */
  number: number
  /** The check-in has led into the next realm. */
  isLevelUp: boolean
}

/** What the profile page tells of a check-in, while it does and as it goes. */
export const trigramOfDay = shallowRef<TrigramOfDay>()
export const isTrigramShown = shallowRef(false)

/** Numbers follow the order of Former Heaven, from 1 to 8. */
export function showTodayCheckInBagua(number: number, oldLevel?: number | null, newLevel?: number | null) {
  const trigram = TRIGRAM_NAMES[number - 1]
  if (!trigram) return logger.error('未找到对应的八卦', { number })
  trigramOfDay.value = { trigram, number, isLevelUp: Boolean(oldLevel && newLevel && newLevel > oldLevel) }
  isTrigramShown.value = true
}
