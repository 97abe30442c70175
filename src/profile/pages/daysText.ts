import { t } from '@/core/i18n'

/** "1 day", "3 days", "3天". */
export const daysText = (days: number) => days + t(`profile.baguaModal.${days === 1 ? 'dayUnit' : 'daysUnit'}`)

/** How many are left until something comes. */
export const daysLeftText = (days: number) => t('profile.diffPrefix') + daysText(days)
