import { getRaw } from '@/core/i18n'

/** The correspondences of a trigram that are texts, in the order of display. */
export const XIANG_FIELDS = [
  'name', 'wuxing', 'guaDe', 'hexinTeZhi', 'shuMu',
  'tianShi', 'diLi', 'renWu', 'shenTi', 'dongWu', 'jingWu', 'renShi', 'shiXu',
  'renWuXianDai', 'hangYeYuChangSuo', 'qiWuYuChanPin', 'changJingYuShiJian', 'shenTiYuJiBing',
  'wuSe', 'wuWei', 'xingZi', 'qiTa',
] as const
export type XiangField = (typeof XIANG_FIELDS)[number]

/** A text of a trigram in the language in use. Trigrams go by their Chinese name in every language. */
export function getTrigramField(trigramName: string | null | undefined, field: XiangField | 'nature' | 'attribute', fallback: string): string {
  if (!trigramName) return fallback
  return getRaw<string | null>(`baguaXiangData.trigrams.${trigramName}.${field}`, fallback) ?? fallback
}
