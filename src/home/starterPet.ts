import { watch } from 'vue'
import { hasSelectedMascot } from '@/pets/mascots/mascotRecords'
import { giveStarterPet } from '@/pets/mascots/starterPet'

// As soon as this is loaded nobody is without a pet, also when those of another account have gone.
watch(hasSelectedMascot.get, (hasOne) => void (hasOne || giveStarterPet()), { immediate: true })
