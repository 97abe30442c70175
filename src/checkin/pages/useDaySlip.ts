import { computed, toValue, type MaybeRefOrGetter } from 'vue'
import { state } from '@/account/authStore'
import { generateFortune } from '../fortune/fortuneGenerator'

/** The slip that a business date has for whoever is signed in: the same at every visit and on all his devices. */
export const useDaySlip = (date: MaybeRefOrGetter<string>) => computed(() => generateFortune(new Date(`${toValue(date)}T12:00`), state.userInfo?.uid, new Date()))
