/*
 * Turns a line value from 6 to 9 into its name in the current language.
 */
import { t } from '@/core/i18n'
import type { LineValue } from '../board/najia'

const NAMES: Readonly<Record<LineValue, string>> = { 6: 'yaoOldYinLabel', 7: 'yaoYoungYangLabel', 8: 'yaoYoungYinLabel', 9: 'yaoYangLabel' }

/** As "老阳 ○（重）". */
export const lineName = (line: LineValue) => t(`liuyaoPage.${NAMES[line]}`)
