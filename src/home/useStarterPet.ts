import { shallowRef, watch } from 'vue'
import { onPageShow } from '@/core/page'
import { hasSelectedMascot } from '@/pets/pet/petRecords'
import { giveStarterPet } from '@/pets/pet/starterPet'

const isHomeSeen = shallowRef(false)

watch(() => isHomeSeen.value && !hasSelectedMascot.get(), (isWithout) => void (isWithout && giveStarterPet()))

/** Once the home page has been seen nobody is without a pet, also when those of another account have gone. */
export const useStarterPet = () => onPageShow(() => (isHomeSeen.value = true))
