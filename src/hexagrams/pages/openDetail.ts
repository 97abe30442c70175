import { showToast } from '@/core/dialogs'
import { loadTexts, t } from '@/core/i18n'
import { PAGES } from '@/core/pages'
import { navigateTo } from '@/core/pageStack'
import type { TrigramName } from '../baguaTable'
import { textsOfHexagram } from '../guaTexts'
import { HEXAGRAMS } from '../hexagramTable'

/** Opens the page of a hexagram, by its number, or of a trigram, by its Chinese name. */
export async function openDetail(wanted: number | TrigramName, failure = 'common.navFail') {
  const options = typeof wanted === 'number' ? { id: wanted } : { type: 'bagua', name: wanted }
  // Its long texts are on their way before the page is, which asks again for what doesn't arrive.
  const hexagram = typeof wanted === 'number' && HEXAGRAMS[wanted - 1]
  if (hexagram) loadTexts(textsOfHexagram(hexagram.guaCode)).catch(() => {})
  await navigateTo(PAGES.guaDetail, options).catch(() => showToast(t(failure)))
}
