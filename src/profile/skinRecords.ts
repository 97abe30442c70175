import { isRecord } from '@/core/storage'
import { DEFAULT_THEME, isTheme, type ThemeKey } from '@/core/themeManager'
import { monthlySkins } from '@/pets/giftRecords'

/** The themes that may be worn: the default one, and those that the monthly gift has given. */
export function getOpenThemes(): ReadonlySet<ThemeKey> {
  const { collectedSkins } = monthlySkins.get()
  const skins: readonly unknown[] = Array.isArray(collectedSkins) ? collectedSkins : []
  return new Set([DEFAULT_THEME, ...skins.map((skin) => isRecord(skin) && skin.key).filter(isTheme)])
}
