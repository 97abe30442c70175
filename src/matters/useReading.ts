import { shallowRef, watch } from 'vue'
import { getHistoryById } from '@/core/historyStore'
import { loadTexts } from '@/core/i18n'
import type { Namespace } from '@/core/namespaces'
import { preloadNext, useAddress } from '@/core/page'
import { PAGES } from '@/core/pages'
import { useTurn } from '@/core/turns'
import { type Asked, soundsUrgent } from './firstWords'

/** What a method knows of its readings. */
interface Readings<Reading> {
  /** What was handed over, or what the address names. */
  find(id?: string): Reading | undefined
  /** Its place in the history. */
  idOf(reading: Reading): string
  askedIn(reading: Reading): Asked
  /** What to load before it can be shown. */
  textsOf(reading: Reading): readonly Namespace[]
}

/** The reading of a result page, by the id in its address. */
export function useReading<Reading>(id: string | undefined, { find, idOf, askedIn, textsOf }: Readings<Reading>) {
  const reading = shallowRef(find(id))
  const ownId = reading.value && idOf(reading.value)
  if (ownId && !id) useAddress({ id: ownId })
  // It may still come from another device of the account.
  watch(
    () => !reading.value && Boolean(id && getHistoryById(id)),
    (hasCome) => hasCome && (reading.value = find(id)),
  )
  preloadNext(PAGES.aiChat)

  /** Nothing comes over an answer that sends somebody to the doctor. */
  const isUrgent = () => Boolean(reading.value && soundsUrgent(askedIn(reading.value)))
  useTurn(isUrgent, { isFirst: true })

  /** Shows the same cast as it reads now. The words for it come first, so that nothing on the page jumps. */
  async function show(next: Reading) {
    await loadTexts(textsOf(next)).catch(() => {})
    reading.value = next
  }
  return { reading, isUrgent, show }
}
