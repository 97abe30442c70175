import { HEXAGRAMS } from '@/hexagrams/hexagramTable'
import type { YongShenConfig, YongShenTarget } from '@/matters/matterTable'
import type { LiuyaoCalendar } from './board/castCalendar'
import * as engine from './board/liuyaoEngine'
import type { LiuyaoPan } from './board/liuyaoEngine'

export * as analyze from './judgement/liuyaoAnalyzer'
export * as data from './liuyaoData'
export * as prompt from './words/liuyaoPrompt'
export * as plain from './plain/liuyaoPlain'
export { engine }
export { categoryNeedsGender, yongShenConfigOfCategory } from '@/matters/matterTable'
export { calendarFromLunarInfo, calendarFromNow, castContextFromNow, timeCastInputFromNow, yearOfGanZhi } from './board/castCalendar'

/** By King Wen number, less one. */
export const guaNamesEn: readonly string[] = HEXAGRAMS.map((hexagram) => hexagram.nameEn)

/** What a matter rests on: its whole rule, a list of targets, or one. */
export type YongShenChoice = Partial<YongShenConfig> | readonly YongShenTarget[] | YongShenTarget | null

const targetsOf = (value: unknown) => (typeof value === 'string' ? [value as YongShenTarget] : (value as readonly YongShenTarget[]))

/** The board of six line values, bottom line first. */
export function buildPan(lines: readonly number[], calendar: LiuyaoCalendar, choice?: YongShenChoice): LiuyaoPan {
  const isConfig = typeof choice === 'object' && choice !== null && !Array.isArray(choice)
  const config = isConfig ? (choice as Partial<YongShenConfig>) : null
  return engine.buildPan({ lines, calendar, yongShenTargets: targetsOf(config ? config.targets : choice), yongShenConfig: config })
}

/** The board of six tosses, each given by the backs that show, the first toss first. */
export function castFromCoins(coinBacks: readonly number[], calendar: LiuyaoCalendar, choice?: YongShenChoice): LiuyaoPan {
  if (!Array.isArray(coinBacks) || coinBacks.length !== 6) {
    throw new Error('castFromCoins: coinBacks 必须是长度 6 的背数数组（自下而上）')
  }
  return buildPan(coinBacks.map(engine.coinToYao), calendar, choice)
}
