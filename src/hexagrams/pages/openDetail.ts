import { t } from '@/core/i18n'
import { navigateTo } from '@/core/pageStack'
import { showToast } from '@/platform/dialogs'
import type { TrigramName } from '../baguaTable'

export const DETAIL_PAGE = '/package-gua/pages/gua-detail/gua-detail'

/** Opens the page of a hexagram, by its number, or of a trigram, by its Chinese name. */
export async function openDetail(wanted: number | TrigramName, failure = 'common.navFail') {
  const query = typeof wanted === 'number' ? `id=${wanted}` : `type=bagua&name=${encodeURIComponent(wanted)}`
  await navigateTo(`${DETAIL_PAGE}?${query}`).catch(() => showToast(t(failure)))
}
