import { shallowRef } from 'vue'
import { systemInfo } from '@/platform/device'
import { toggleRootClass } from '@/platform/screen'
import { storedRecord } from './records'

type EffectsQuality = 'high' | 'low'

const quality = shallowRef<EffectsQuality>('high')

const isQuality = (value: unknown): value is EffectsQuality => value === 'high' || value === 'low'

const chosen = storedRecord('app_effects_quality', { owner: 'device', replaceable: true, read: (stored) => (isQuality(stored) ? stored : undefined) })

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
  show(chosen.get() ?? (isLowEndDevice() ? 'low' : 'high'))
}

export function setQuality(value: string): EffectsQuality {
  if (isQuality(value)) {
    show(value)
    chosen.change(() => value)
  }
  return quality.value
}
