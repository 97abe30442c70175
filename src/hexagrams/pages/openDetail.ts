import { showToast } from '@/core/dialogs'
import { t } from '@/core/i18n'
import { PAGES } from '@/core/pages'
import { navigateTo } from '@/core/pageStack'
import type { TrigramName } from '../baguaTable'

/** Opens the page of a hexagram, by its number, or of a trigram, by its Chinese name. */
export async function openDetail(wanted: number | TrigramName, failure = 'common.navFail') {
  const options = typeof wanted === 'number' ? { id: wanted } : { type: 'bagua', name: wanted }
  await navigateTo(PAGES.guaDetail, options).catch(() => showToast(t(failure)))
}
