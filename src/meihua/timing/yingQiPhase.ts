/*
 * Works out which phase marks the outcome of a matter and gathers the days, hours, strength,
 * advice and style classes that go with it. `calculateWuxingYingQi` derives the relation from the
 * two trigrams, chooses the target phase by it and fills the rest from the tables. The small
 * helpers return parts of the result that are spread into one object, where a later property
 * replaces an earlier one of the same name. `UNKNOWN_PHASE` is a complete result in itself and
 * also the base for a body whose phase isn't known.
 */
import { solarToLunarSafe } from '@/calendar/lunarCalendar'
import { PHASE_RELATIONS, type Phase, type SeasonalStrength } from '@/hexagrams/phases'
import { entryOf } from '../entryOf'
import { getGuaWangShuaiByGanZhiMonth } from '../guaQi'
import type { MeihuaTrigram } from '../meihuaFigures'
import { getShengKeRelation, isFavourable, relationWord } from './yingQiRelation'
import {
  GUAQI_WANGSHUAI,
  type PhaseTimes,
  SHENGKE_YINGQI_EXPLANATION,
  WANGSHUAI_CLASS,
  WUXING_CLASS,
  WUXING_TIME_MAPPING,
  type YingQiRelation,
} from './yingQiTables'

interface PhaseTag {
  name: string
  class: string
  type: string
}

/** The phase whose days mark the outcome. Words are plain texts, since a translated copy has the same shape. */
export interface YingQiPhase extends PhaseTimes {
  relation: string
  relationClass: string
  isAuspicious: boolean
  targetWuxing: string
  targetWuxingClass: string
  shengTiWuxing: string
  shengTiWuxingClass: string
  jiLiWuxing: PhaseTag[]
  tiWuxing: string
  yongWuxing: string
  relationExplain: { description: string }
  guaQiLevel: string
  guaQiLevelClass: string
  guaQiInfo: { indicator: string }
  /** Good days or days to avoid, without a word on which. */
  days: string
  advice: string[]
}

/** The days of a phase: 申酉日. */
export function daysOf(phase: Phase) {
  // Relies on each description naming its days before the first 、, so 申酉日、申酉时 gives 申酉日. `split`
  // returns at least one piece, which makes the assertion hold.
  return WUXING_TIME_MAPPING[phase].description.split('、')[0]!
}

function phaseTag(phase: Phase, type: string): PhaseTag {
  return { name: phase, class: WUXING_CLASS[phase], type }
}

function relationParts(relation: YingQiRelation) {
  return { ...relationWord(relation), isAuspicious: isFavourable(relation), relationExplain: SHENGKE_YINGQI_EXPLANATION[relation] }
}

function strengthParts(level: SeasonalStrength) {
  return { guaQiLevel: level, guaQiLevelClass: WANGSHUAI_CLASS[level], guaQiInfo: GUAQI_WANGSHUAI[level] }
}

function strengthAt(gua: string, instant: Date): SeasonalStrength {
  // Falls back to 休, the middle of the five strengths, when the month gives no result.
  return getGuaWangShuaiByGanZhiMonth(gua, solarToLunarSafe(instant).ganZhiMonth)?.state ?? '休'
}

/**
 * Only the two relations in which the use feeds or overcomes the body bring advice; the others get
 * an empty list. For a metal target that feeds the body, the first line names 庚、辛 and 申、酉.
 */
function generateWuxingAdvice(relation: YingQiRelation, { gan, zhi, hourNames }: PhaseTimes): string[] {
  const [stems, branches, hours] = [gan.join('、'), zhi.join('、'), hourNames.join('、')]
  if (relation === '生体') return [`选择${stems}日或${branches}日最为吉利`, `${hours}为最佳时辰`]
  if (relation === '克体') return [`避开${stems}日或${branches}日`, `避免在${hours}做重要决定`]
  return []
}

/**
 * The description stands after the spread of the earth times because those bring one of their own,
 * which it has to replace.
 */
export const UNKNOWN_PHASE: YingQiPhase = {
  ...relationParts('比和'),
  targetWuxing: '土',
  targetWuxingClass: 'tu',
  shengTiWuxing: '火',
  shengTiWuxingClass: 'huo',
  jiLiWuxing: [],
  tiWuxing: '土',
  yongWuxing: '土',
  ...WUXING_TIME_MAPPING.土,
  description: '戊己日、辰戌丑未日、四季月',
  days: '辰戌丑未日',
  ...strengthParts('旺'),
  advice: ['卦象数据不完整，建议重新排盘'],
}

/** `instant` decides the month, whose terms are the same moment everywhere. */
export function calculateWuxingYingQi(body: MeihuaTrigram, use: MeihuaTrigram, instant: Date): YingQiPhase {
  const phases = { tiWuxing: body.wuxing, yongWuxing: use.wuxing }
  // Has to come before the lookup of the feeding phase below, which would throw for a body phase
  // without an entry.
  if (!entryOf(PHASE_RELATIONS, body.wuxing)) {
    return { ...UNKNOWN_PHASE, ...phases, targetWuxing: body.wuxing, advice: ['五行数据不完整，建议重新排盘'] }
  }
  const relation = getShengKeRelation(use, body)
  const good = isFavourable(relation)
  // The body's own phase marks the outcome when it overcomes the use or equals it, otherwise that
  // of the use. Body 金 and use 木 give 体克用 and the target 金.
  const target = relation === '体克用' || relation === '比和' ? body.wuxing : use.wuxing
  const shengTi = PHASE_RELATIONS[body.wuxing].beiSheng
  // Good days join those of the feeding phase and the body's: for a metal body, 辰戌丑未日、申酉日. Bad
  // days are those of the target alone.
  const days = good ? `${daysOf(shengTi)}、${daysOf(body.wuxing)}` : daysOf(target)
  // The spread of the target's times must stay above `description`, or the table's text would
  // replace the one built here.
  return {
    ...relationParts(relation),
    targetWuxing: target,
    targetWuxingClass: WUXING_CLASS[target],
    shengTiWuxing: shengTi,
    shengTiWuxingClass: WUXING_CLASS[shengTi],
    jiLiWuxing: good ? [phaseTag(shengTi, '生体'), phaseTag(body.wuxing, '同体')] : [phaseTag(target, '需避开')],
    ...phases,
    ...WUXING_TIME_MAPPING[target],
    description: good ? days : `${days}（需避开）`,
    days,
    ...strengthParts(strengthAt(body.name, instant)),
    advice: generateWuxingAdvice(relation, WUXING_TIME_MAPPING[target]),
  }
}
