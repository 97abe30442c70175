import { t } from '@/core/i18n'

/** What days of check-in make of a user. */
interface Realm {
  level: number
  name: string
  /** The stage of cultivation that the level belongs to. */
  realm: string
  /** Check-in days at which it begins. */
  days: number
  icon: string
}

export const REALM_SYSTEM: readonly Realm[] = [
  { level: 1, name: '筑基小童', realm: '炼精化气', days: 0, icon: '🌱' },
  { level: 2, name: '金丹修士', realm: '炼气化神', days: 7, icon: '⚪' },
  { level: 3, name: '元婴大能', realm: '炼气化神', days: 36, icon: '🟤' },
  { level: 4, name: '化神老祖', realm: '炼神还虚', days: 49, icon: '🔴' },
  { level: 5, name: '渡劫尊者', realm: '炼神还虚', days: 72, icon: '⚡' },
  { level: 6, name: '大乘真君', realm: '炼虚合道', days: 81, icon: '✨' },
  { level: 7, name: '天仙', realm: '炼虚合道', days: 99, icon: '☁️' },
  { level: 8, name: '真仙', realm: '炼虚合道', days: 108, icon: '💫' },
  { level: 9, name: '玄仙', realm: '炼虚合道', days: 144, icon: '🌟' },
  { level: 10, name: '金仙', realm: '炼虚合道', days: 216, icon: '👑' },
  { level: 11, name: '大罗金仙', realm: '不生不灭', days: 360, icon: '🏆' },
  { level: 12, name: '准圣', realm: '不生不灭', days: 720, icon: '🌙' },
  { level: 13, name: '圣', realm: '真', days: 999, icon: '☀️' },
]

const realmAt = (level: number) => REALM_SYSTEM[level - 1]

export const getRealmName = (level: number) => t(`realm.level.${level}`, null, realmAt(level)?.name ?? `LV${level}`)
export const getRealmStage = (level: number) => (realmAt(level) ? t(`realm.stage.${level}`, null, realmAt(level)!.realm) : '')

/** Every digit but 0 of the user's seed stands for a day with a check-in. */
export const countCheckInDays = (seed: string) => seed.replaceAll('0', '').length

const reachedBy = (days: number) => REALM_SYSTEM.findLast((realm) => days >= realm.days) ?? REALM_SYSTEM[0]!

/** The realm that so many days have reached, the one after it, and the way between them in per cent. */
export function calculateLevel(days: number) {
  const current = reachedBy(days)
  const next = realmAt(current.level + 1) ?? null
  const progress = next ? ((days - current.days) / (next.days - current.days)) * 100 : 100
  return { current, next, progress }
}

/** After the last realm the way leads on for a hundred days, and never quite ends. */
export function getRealmByCheckInDays(days: number) {
  const current = reachedBy(days)
  const next = realmAt(current.level + 1) ?? { level: current.level + 1, name: t('realm.ascended'), days: Infinity }
  const way = (next.days < Infinity ? next.days : current.days + 100) - current.days
  return { current: { ...current, progress: Math.min(99.9, ((days - current.days) / way) * 100), currentDays: days }, next }
}

/** What days of check-in add to the chance of a lucky meal, in per cent. */
const REALM_CRIT_BONUS: readonly { needDays: number; bonus: number }[] = [
  { needDays: 100, bonus: 10 },
  { needDays: 72, bonus: 6 },
  { needDays: 49, bonus: 4 },
  { needDays: 36, bonus: 2 },
  { needDays: 7, bonus: 1 },
]

export const getRealmCritBonus = (days: number) => REALM_CRIT_BONUS.find(({ needDays }) => days >= needDays)?.bonus ?? 0
