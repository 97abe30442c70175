import { changeTogether, put } from '@/core/records'
import { personaAddress, personaId, personaStyle, personaUpdated } from '../chatRecords'
import { normalizeAddress, normalizeCustomText, normalizePersonaId, type PersonaPrefs } from './aiPersona'

/** Reactive. */
export const readPersonaPrefs = (): PersonaPrefs => ({
  id: normalizePersonaId(personaId.get()),
  custom: normalizeCustomText(personaStyle.get()),
  address: normalizeAddress(personaAddress.get()),
})

/** Gives what then holds, tidied up. */
export function savePersonaPrefs(changes: Partial<PersonaPrefs>): PersonaPrefs {
  const given = { ...readPersonaPrefs(), ...changes }
  const prefs = { id: normalizePersonaId(given.id), custom: normalizeCustomText(given.custom), address: normalizeAddress(given.address) }
  // Later than the choice of before, though that was made by a clock that was ahead.
  const now = Math.max(Date.now(), personaUpdated.now() + 1)
  changeTogether(put(personaId, prefs.id), put(personaStyle, prefs.custom), put(personaAddress, prefs.address), put(personaUpdated, now))
  return prefs
}
