import { hasService } from '@/core/config'
import { DEFAULT_THEME, isTheme, THEME_ORDER, type ThemeKey } from '@/core/themeManager'
import { monthlySkinData } from '@/pets/gifts/giftRecords'

/** The themes that may be worn: the default one, and those that the monthly gift has given. Where nobody can have an account, there is no gift to wait for. */
export function getOpenThemes(): ReadonlySet<ThemeKey> {
  if (!hasService) return new Set([DEFAULT_THEME, ...THEME_ORDER])
  const skins = monthlySkinData.get().collectedSkins.map(({ key }) => key)
  return new Set([DEFAULT_THEME, ...skins.filter(isTheme)])
}
