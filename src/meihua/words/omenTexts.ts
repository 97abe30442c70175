import { getRaw, isChinese, t } from '@/core/i18n'

/** Omens stand at 0 to 685; every place after them, up to the last, means that there was none. */
const FIRST_WITHOUT_OMEN = 686
const LAST_WITHOUT_OMEN = 998

/** The omen in the language in use, found by its place in the list. Readings carry its Chinese, and one without a place stays so. */
export function omenText(index: number | null | undefined, stored: string): string {
  if (isChinese() || typeof index !== 'number') return stored
  if (index >= FIRST_WITHOUT_OMEN && index <= LAST_WITHOUT_OMEN) return t('waiyingOmens.none', null, stored)
  return getRaw<readonly string[]>('waiyingOmens.omens', [])[index] || stored
}
