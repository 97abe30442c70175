/*
 * Derives the trigram of today's check-in from the stored check-in records, along with its line of
 * text and whether that day has brought a new level.
 */
import { computed } from 'vue'
import { userSeed } from '@/chance/userSeedRecords'
import { getBusinessDate } from '@/core/businessDate'
import { t } from '@/core/i18n'
import { TRIGRAM_NAMES, trigramByName } from '@/hexagrams/baguaTable'
import { lastCheckInDate, todayRandomNum } from '@/pets/checkIn/checkInRecords'
import { calculateLevel, countCheckInDays } from '@/pets/checkIn/realms'

/** The trigram that belongs to the number of today's check-in; none before it. */
export function useDayTrigram() {
  return computed(() => {
    const number = todayRandomNum.get()
    // The stored number counts only if its date is today's, so yesterday's gives null. Numbers
    // start at 1: number 1 reads index 0.
    const trigram = number && lastCheckInDate.get() === getBusinessDate() && TRIGRAM_NAMES[number - 1]
    if (!trigram) return null
    // Comparing with one day fewer tells whether the latest day has crossed into a higher level.
    const days = countCheckInDays(userSeed.get())
    return {
      number,
      trigram,
      isLevelUp: calculateLevel(days).current.level > calculateLevel(days - 1).current.level,
      line: t('profile.baguaModal.matchLine', { num: number, name: t(`ganzhiData.trigram.${trigram}`, null, trigram), symbol: trigramByName(trigram).symbol }),
    }
  })
}
