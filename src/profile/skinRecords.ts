import { DEFAULT_THEME, isTheme, type ThemeKey } from '@/core/themeManager'
import { monthlySkinData } from '@/pets/gifts/giftRecords'

/** The themes that may be worn: the default one, and those that the monthly gift has given. */
export function getOpenThemes(): ReadonlySet<ThemeKey> {
  const skins = monthlySkinData.get().collectedSkins.map(({ key }) => key)
  return new Set([DEFAULT_THEME, ...skins.filter(isTheme)])
}
