import { computed } from 'vue'
import { getPetName } from '../pet/petNames'
import { getCurrentPet, mascotData, newPet } from '../pet/petRecords'
import { formShown, pictureOf } from './forms'

const newcomer = newPet()

/** The pet that is out, as it is stored, with its name and the picture of the form that it shows. */
export function usePet() {
  const id = computed(getCurrentPet)
  const pet = computed(() => mascotData.get().mascots[id.value] ?? newcomer)
  const name = computed(() => getPetName(id.value, pet.value.level, pet.value.customName))
  const picture = computed(() => pictureOf(id.value, formShown(id.value, pet.value.level, pet.value.formIndex, pet.value.specialForm)))
  return { id, pet, name, picture }
}
