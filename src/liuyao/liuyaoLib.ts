import { HEXAGRAMS } from '@/hexagrams/hexagramTable'
import { BRANCH_ELEMENT } from '@/hexagrams/phases'
import { CATEGORY_I18N, EXTRA_CATEGORIES, type YongShenConfig, type YongShenTarget } from '@/matters/matterTable'
import type { LiuyaoCalendar } from './board/castCalendar'
import { bianRelationOf } from './board/changeRelation'
import * as board from './board/liuyaoEngine'
import { coinToYao, isYang, linesOfNum, moveMark, zhuangGua } from './board/najia'
import { timeCastLines } from './board/timeCast'
import { HEXAGRAM_XIANG, HEXAGRAM_XIANG_EN } from './judgement/hexagramImageTable'
import { analyzePan } from './judgement/liuyaoAnalyzer'
import { buildPlain } from './plain/liuyaoPlain'
import { buildAiContextText } from './words/liuyaoPrompt'

/** The whole method under one name, part by part. */
export const engine = { buildPan: board.buildPan, coinToYao, isYang, linesOfNum, moveMark, timeCastLines, zhuangGua }
export const analyze = { analyzePan, bianRelationOf }
export const plain = { buildPlain }
export const prompt = { buildAiContextText }
export const data = { BRANCH_ELEMENT, CATEGORY_I18N, EXTRA_CATEGORIES, HEXAGRAM_XIANG, HEXAGRAM_XIANG_EN }
export { categoryNeedsGender, yongShenConfigOfCategory } from '@/matters/matterTable'
export { calendarFromNow, timeCastInputFromNow } from './board/castCalendar'

/** By King Wen number, less one. */
export const guaNamesEn: readonly string[] = HEXAGRAMS.map((hexagram) => hexagram.nameEn)

/** What a matter rests on: its whole rule, a list of targets, or one. */
type YongShenChoice = Partial<YongShenConfig> | readonly YongShenTarget[] | YongShenTarget | null

const targetsOf = (value: unknown) => (typeof value === 'string' ? [value as YongShenTarget] : (value as readonly YongShenTarget[]))

/** The board of six line values, bottom line first. */
export function buildPan(lines: readonly number[], calendar: LiuyaoCalendar, choice?: YongShenChoice): board.LiuyaoPan {
  const isConfig = typeof choice === 'object' && choice !== null && !Array.isArray(choice)
  const config = isConfig ? (choice as Partial<YongShenConfig>) : null
  return board.buildPan({ lines, calendar, yongShenTargets: targetsOf(config ? config.targets : choice), yongShenConfig: config })
}

/** The board of six tosses, each given by the backs that show, the first toss first. */
export function castFromCoins(coinBacks: readonly number[], calendar: LiuyaoCalendar, choice?: YongShenChoice): board.LiuyaoPan {
  if (!Array.isArray(coinBacks) || coinBacks.length !== 6) {
    throw new Error('castFromCoins: coinBacks 必须是长度 6 的背数数组（自下而上）')
  }
  return buildPan(coinBacks.map(coinToYao), calendar, choice)
}
