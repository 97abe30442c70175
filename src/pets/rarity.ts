import type { AchievementNotice } from '@/core/eventBus'
import { t } from '@/core/i18n'

/** Of achievements, titles and gear. */
export type Rarity = AchievementNotice['rarity']

/** From the most common to the rarest. */
const NAMES: Readonly<Record<Rarity, string>> = { rare: '稀有', epic: '史诗', legend: '传说', mythical: '神话', chaotic: '混沌' }

const ORDER = Object.keys(NAMES)

/** For sorting: the rarest first. */
export const byRarity = (a: { rarity: Rarity }, b: { rarity: Rarity }) => ORDER.indexOf(b.rarity) - ORDER.indexOf(a.rarity)

export const getRarityName = (rarity: Rarity) => t(`dataShop.rarity.${rarity}`, null, NAMES[rarity])
