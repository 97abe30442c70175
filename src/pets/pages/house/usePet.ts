/*
 * Gives the id, record and name of the current pet as computed values, each built on the ones
 * before.
 */
import { computed } from 'vue'
import { getMascotName } from '../../mascots/mascotNames'
import { getCurrentMascot, mascotData, newMascot } from '../../mascots/mascotRecords'

/**
 * Shared by all callers and never stored here, so it mustn't be changed in place.
 */
const newcomer = newMascot()

/** The pet that is out, as it is stored. */
export function usePet() {
  const id = computed(getCurrentMascot)
  const pet = computed(() => mascotData.get().mascots[id.value] ?? newcomer)
  const name = computed(() => getMascotName(id.value, pet.value.level, pet.value.customName))
  return { id, pet, name }
}
