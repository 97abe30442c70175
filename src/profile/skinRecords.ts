import { getStorage, isRecord } from '@/core/storage'
import { DEFAULT_THEME, isTheme, type ThemeKey } from '@/core/themeManager'

/** The themes that may be worn: the default one, and those that the monthly gift has given. */
export function getOpenThemes(): ReadonlySet<ThemeKey> {
  const gift = getStorage('monthly_skin_data')
  const skins = isRecord(gift) && Array.isArray(gift.collectedSkins) ? gift.collectedSkins : []
  return new Set([DEFAULT_THEME, ...skins.map((skin) => isRecord(skin) && skin.key).filter(isTheme)])
}
