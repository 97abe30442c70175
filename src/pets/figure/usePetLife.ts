import { useIntervalFn, useTimeoutFn } from '@vueuse/core'
import { computed, readonly, shallowRef } from 'vue'
import { isLow } from '@/core/effectsQuality'
import { getRaw } from '@/core/i18n'
import { findLine } from './speech'
import { type Trick, tricksOf } from './tricks'

/** In ms. A pet that is busy with one tap answers no other. */
const BUSY = 600
const SPEAKING = 2000
const BLINK = 300
const BETWEEN_BLINKS = 3000

interface Pet {
  type: string
  level: number
  /** The one that is seen. */
  form: number
  idle: boolean
  actionSkin?: string
}

/** What a pet does and says: at a tap, and a blink now and then by itself. */
export function usePetLife(pet: Readonly<Pet>) {
  const trick = shallowRef<Trick>()
  const isBlinking = shallowRef(false)
  const line = shallowRef('')
  const rest = useTimeoutFn(() => (trick.value = undefined), BUSY, { immediate: false })
  const openEyes = useTimeoutFn(() => (isBlinking.value = false), BLINK, { immediate: false })
  const fallSilent = useTimeoutFn(() => (line.value = ''), SPEAKING, { immediate: false })

  useIntervalFn(() => {
    if (!pet.idle || isLow() || Math.random() < 0.7) return
    isBlinking.value = true
    openEyes.start()
  }, BETWEEN_BLINKS)

  /** False while it is still busy. */
  function answer(): boolean {
    if (trick.value) return false
    const tricks = tricksOf(pet.level, pet.actionSkin)
    trick.value = tricks[Math.floor(Math.random() * tricks.length)]
    rest.start()
    line.value = findLine(pet.type, pet.level, pet.form, getRaw('petLines', {}), new Date())
    fallSilent.start()
    return true
  }

  return { motion: computed(() => trick.value ?? (isBlinking.value ? 'blink' : undefined)), isBusy: computed(() => Boolean(trick.value)), line: readonly(line), answer }
}
