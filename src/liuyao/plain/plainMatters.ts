import { answeredMatter, isUrgent } from '@/matters/firstWords'
import type { Danger } from '@/matters/hearing/hearing'
import type { LiuyaoCastMeta } from '../board/castLiuyao'
import type { LiuyaoPan } from '../board/liuyaoEngine'
import { type PlainMatter, plainRules } from './plainRules'

/** Matter ids of old readings, and questions that another matter has the words for. */
const OTHER_WORDS: ReadonlyMap<string, PlainMatter> = new Map([
  ['career', 'qiuming'],
  ['wealth', 'qiucai'],
  ['love', 'hunyin'],
  ['exam', 'qiuming'],
  ['health', 'jibing'],
  ['forgive', 'renshi'],
])

/** A board, or as much of it as says under what it was asked. */
export interface AskedPan {
  yongShenConfig: Pick<LiuyaoPan['yongShenConfig'], 'categoryId'>
}

/** Under which topic it was asked. */
export const topicOfPan = ({ yongShenConfig }: AskedPan, { categoryId }: Partial<LiuyaoCastMeta>): string => yongShenConfig.categoryId || categoryId || ''

/** What the plain words speak of; empty where only the answer to anything will do. */
export function plainMatterOf(pan: AskedPan, meta: Partial<LiuyaoCastMeta> = {}): PlainMatter | Danger | '' {
  const asked = answeredMatter(topicOfPan(pan, meta), meta)
  const matter = OTHER_WORDS.get(asked) ?? asked
  return isUrgent(matter) || Object.hasOwn(plainRules, matter) ? (matter as PlainMatter | Danger) : ''
}
