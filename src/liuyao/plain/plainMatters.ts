import { answeredMatter } from '@/matters/firstWords'
import type { LiuyaoCastMeta } from '../board/castLiuyao'
import type { LiuyaoPan } from '../board/liuyaoEngine'
import { type PlainMatter, plainRules } from './plainRules'

/** Matter ids of old readings. */
export const plainLegacyCategories: Readonly<Record<string, PlainMatter>> = {
  career: 'qiuming',
  wealth: 'qiucai',
  love: 'hunyin',
  exam: 'qiuming',
  health: 'jibing',
}

/** The matter that the plain words speak of: the chosen one, unless the question tells of something that can't wait. */
export function plainMatterOf({ yongShenConfig }: Pick<LiuyaoPan, 'yongShenConfig'>, meta: Partial<LiuyaoCastMeta> = {}): PlainMatter {
  const id = answeredMatter(yongShenConfig.categoryId || meta.categoryId || '', meta.question ?? '')
  if (Object.hasOwn(plainLegacyCategories, id)) return plainLegacyCategories[id]!
  return Object.hasOwn(plainRules, id) ? (id as PlainMatter) : 'other'
}
