import { computed, toValue, type MaybeRefOrGetter } from 'vue'
import { generateFortune } from '../fortune/fortuneGenerator'

/** The slip of a business date. Its texts are drawn once for the page, and follow a change of language. */
export function useDaySlip(date: MaybeRefOrGetter<string>) {
  const draws = Array.from({ length: 3 }, () => Math.random())
  return computed(() => {
    let drawn = 0
    return generateFortune(new Date(`${toValue(date)}T12:00`), () => draws[drawn++]!, new Date())
  })
}
