import { computed } from 'vue'
import { getMascotName } from '../mascots/mascotNames'
import { getCurrentMascot, mascotData, newMascot } from '../mascots/mascotRecords'
import { formShown, pictureOf } from './forms'

const newcomer = newMascot()

/** The pet that is out, as it is stored, with its name and the picture of the form that it shows. */
export function usePet() {
  const id = computed(getCurrentMascot)
  const pet = computed(() => mascotData.get().mascots[id.value] ?? newcomer)
  const name = computed(() => getMascotName(id.value, pet.value.level, pet.value.customName))
  const picture = computed(() => pictureOf(id.value, formShown(id.value, pet.value.level, pet.value.formIndex, pet.value.specialForm)))
  return { id, pet, name, picture }
}
