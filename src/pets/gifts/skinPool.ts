import type { DEFAULT_THEME, ThemeKey } from '@/core/themeManager'

/** A theme from a box, as the gift names it. */
export interface CollectedSkin {
  readonly key: string
  readonly [field: string]: unknown
}

/** With its name in the user's language. */
export type NamedSkin = CollectedSkin & { readonly name: string }

export interface SkinPoolEntry extends CollectedSkin {
  readonly name: string
  readonly element: string
  /** Of its chip. */
  readonly color: string
}

/** Every theme but the first comes from a box of the monthly gift. */
const SKINS: Readonly<Record<Exclude<ThemeKey, typeof DEFAULT_THEME>, Omit<SkinPoolEntry, 'key'>>> = {
  huoTraditional: { name: '国风丹韵', element: '火', color: '#A85038' },
  jinLight: { name: '浅色鎏金', element: '金', color: '#D4AF37' },
  jinSilver: { name: '白银极简', element: '金', color: '#ADB5BD' },
  shuiFresh: { name: '日系清新', element: '水', color: '#4299E1' },
  shuiNordic: { name: '极简北欧', element: '水', color: '#5A7D9A' },
  muForest: { name: '森林秘境', element: '木', color: '#38A169' },
  muMint: { name: '薄荷清新', element: '木', color: '#48BB78' },
  huoLavender: { name: '薰衣草紫', element: '火', color: '#9F7AEA' },
  tuMilkTea: { name: '奶茶暖棕', element: '土', color: '#B8956C' },
  tuMorandi: { name: '莫兰迪灰', element: '土', color: '#9CA3AF' },
}

export const SKIN_POOL: readonly SkinPoolEntry[] = Object.entries(SKINS).map(([key, skin]) => ({ key, ...skin }) as SkinPoolEntry)

export const findMissingSkins = (collected: readonly CollectedSkin[]) => SKIN_POOL.filter(({ key }) => !collected.some((skin) => skin.key === key))
