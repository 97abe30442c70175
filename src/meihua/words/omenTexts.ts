import { getRaw, isChinese, t } from '@/core/i18n'

/** Every place after the last omen, up to this one, means that there was none. */
const LAST_PLACE = 998

/** The omen in the language in use, found by its place in the list. Readings carry its Chinese, and one without a place stays so. */
export function omenText(index: number | null | undefined, stored: string): string {
  if (isChinese() || typeof index !== 'number') return stored
  const omens = getRaw<readonly string[]>('waiyingOmens.omens', [])
  if (index >= omens.length && index <= LAST_PLACE) return t('waiyingOmens.none', null, stored)
  return omens[index] || stored
}
