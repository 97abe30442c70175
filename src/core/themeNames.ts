/*
 * Asks for a theme's words by its key, handing over the theme's own name or description as well.
 */
import { t } from './i18n'
import { type ThemeKey, themes } from './themeManager'

export const themeName = (key: ThemeKey) => t(`themeNames.${key}.name`, null, themes[key].name)
export const themeDesc = (key: ThemeKey) => t(`themeNames.${key}.desc`, null, themes[key].desc)
