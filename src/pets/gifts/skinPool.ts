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

/** The themes that the ten boxes of the monthly gift give. */
export const SKIN_POOL: readonly SkinPoolEntry[] = [
  { key: 'huoTraditional', name: '国风丹韵', element: '火', color: '#A85038' },
  { key: 'jinLight', name: '浅色鎏金', element: '金', color: '#D4AF37' },
  { key: 'jinSilver', name: '白银极简', element: '金', color: '#ADB5BD' },
  { key: 'shuiFresh', name: '日系清新', element: '水', color: '#4299E1' },
  { key: 'shuiNordic', name: '极简北欧', element: '水', color: '#5A7D9A' },
  { key: 'muForest', name: '森林秘境', element: '木', color: '#38A169' },
  { key: 'muMint', name: '薄荷清新', element: '木', color: '#48BB78' },
  { key: 'huoLavender', name: '薰衣草紫', element: '火', color: '#9F7AEA' },
  { key: 'tuMilkTea', name: '奶茶暖棕', element: '土', color: '#B8956C' },
  { key: 'tuMorandi', name: '莫兰迪灰', element: '土', color: '#9CA3AF' },
]

export const findMissingSkins = (collected: readonly CollectedSkin[]) => SKIN_POOL.filter(({ key }) => !collected.some((skin) => skin.key === key))
