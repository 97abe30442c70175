import { shallowRef } from 'vue'
import { systemInfo } from '@/platform/device'
import { toggleRootClass } from '@/platform/screen'
import { readStored, writeStored } from '@/platform/storage'
import { emit } from './eventBus'

export type EffectsQuality = 'high' | 'low'

const KEY = 'app_effects_quality'
const quality = shallowRef<EffectsQuality>('high')

const isQuality = (value: unknown): value is EffectsQuality => value === 'high' || value === 'low'

/** Phones that would stutter: little memory or few processor cores. */
function isLowEndDevice() {
  const { memory = 8, cores = 8 } = systemInfo()
  return memory <= 2 || cores <= 2
}

/** Under the root class `effects-low` every decorative motion and shadow stops. */
function show(value: EffectsQuality) {
  quality.value = value
  toggleRootClass('effects-low', value === 'low')
}

export const isLow = () => quality.value === 'low'

/** The user's own choice of before, else what the device can do. */
export function loadEffectsQuality() {
  const stored = readStored(KEY)
  show(stored.state === 'found' && isQuality(stored.value) ? stored.value : isLowEndDevice() ? 'low' : 'high')
}

export function setQuality(value: string): EffectsQuality {
  if (isQuality(value)) {
    show(value)
    writeStored(KEY, value)
    emit('app:effects-quality-change', { quality: value, userOverride: true })
  }
  return quality.value
}
