import { answeredMatter, isUrgent } from '@/matters/firstWords'
import type { Danger } from '@/matters/hearing/hearing'
import type { LiuyaoCastMeta } from '../board/castLiuyao'
import type { LiuyaoPan } from '../board/liuyaoEngine'
import { type PlainMatter, plainRules } from './plainRules'

/** Matter ids of old readings, and questions that another matter has the words for. */
const plainLegacyCategories: Readonly<Record<string, PlainMatter>> = {
  career: 'qiuming',
  wealth: 'qiucai',
  love: 'hunyin',
  exam: 'qiuming',
  health: 'jibing',
  forgive: 'renshi',
}

/** A board, or as much of it as says under what it was asked. */
export interface AskedPan {
  yongShenConfig: Pick<LiuyaoPan['yongShenConfig'], 'categoryId'>
}

/** Under which topic it was asked. */
export const topicOfPan = ({ yongShenConfig }: AskedPan, { categoryId }: Partial<LiuyaoCastMeta>): string => yongShenConfig.categoryId || categoryId || ''

/** What the plain words speak of; empty where only the answer to anything will do. */
export function plainMatterOf(pan: AskedPan, meta: Partial<LiuyaoCastMeta> = {}): PlainMatter | Danger | '' {
  const id = answeredMatter(topicOfPan(pan, meta), meta)
  if (isUrgent(id)) return id
  if (Object.hasOwn(plainLegacyCategories, id)) return plainLegacyCategories[id]!
  return Object.hasOwn(plainRules, id) ? (id as PlainMatter) : ''
}
