import type { CivilDateTime } from '@/calendar/timeBase'
import { createModuleLogger } from '@/core/logger'
import { PHASE_RELATIONS, type Phase } from '@/hexagrams/phases'
import { entryOf } from '../entryOf'
import type { MeihuaHexagram, MeihuaTrigram, MutualHexagram } from '../meihuaFigures'
import { type YingQiCourse, calculateHuBianYingQi, unknownCourse } from './yingQiCourse'
import { type YingQiDates, calculateSpecificDates, noDates } from './yingQiDates'
import { UNKNOWN_PHASE, type YingQiPhase, calculateWuxingYingQi, daysOf } from './yingQiPhase'
import { getShengKeRelation } from './yingQiRelation'
import { type YingQiSpan, calculateBasicYingQi, unknownSpan } from './yingQiSpan'
import { WUXING_TIME_MAPPING, type YingQiRelation } from './yingQiTables'

/** What of a cast tells its timing. Old and shared readings may lack parts. */
export interface YingQiInput {
  benGua?: Partial<MeihuaHexagram> | null
  huGua?: Partial<MutualHexagram> | null
  bianGua?: Partial<MeihuaHexagram> | null
  dongYao?: readonly number[] | null
}

/** When a cast was made: the instant, and what the clock showed at its place. */
export interface YingQiTimeSource {
  utc?: number | null
  civil?: CivilDateTime | null
}

interface YingQiSummary {
  mainTime: string
  isAuspicious: boolean
  keyWuxing: string
  relation: string
  trend: string
  coreAdvice: string
  warnings: string[]
  /** Only for an incomplete cast. */
  overall?: string
}

/** When a matter comes to pass. Computed anew for each showing, never stored. */
export interface YingQiAnalysis {
  basic: YingQiSpan
  wuxing: YingQiPhase
  hubian: YingQiCourse
  dates: YingQiDates
  advice: string[]
  summary: YingQiSummary
}

const logger = createModuleLogger('YingQi')

// ---------- The cast's moment ----------

interface Moment {
  /** The clock at the cast's place, as a date of this device: days are counted from it. */
  today: Date
  /** The instant itself: solar terms, and with them the months, follow it. */
  instant: Date
}

function castMoment({ utc, civil }: YingQiTimeSource, now: number): Moment {
  if (civil && [civil.year, civil.month, civil.day].every(Number.isFinite)) {
    const [hour, minute, second] = [civil.hour, civil.minute, civil.second].map((part) => (Number.isFinite(part) ? part : 0))
    const today = new Date(civil.year, civil.month - 1, civil.day, hour, minute, second)
    return { today, instant: Number.isFinite(utc) ? new Date(utc!) : today }
  }
  const instant = new Date(Number.isFinite(utc) && utc! > 0 ? utc! : now)
  return { today: instant, instant }
}

// ---------- Advice and summary ----------

const ADVICE: Readonly<Record<YingQiRelation, (body: Phase, use: MeihuaTrigram) => string[]>> = {
  生体: (body, { name }) => {
    const { beiSheng } = PHASE_RELATIONS[body]
    return [
      `${name}卦生体，为吉庆之应`,
      `宜选择${daysOf(beiSheng)}、${daysOf(body)}行动`,
      `${beiSheng}旺之时最为有利，${body}旺之时亦吉`,
    ]
  },
  克体: (_, { name, wuxing }) => [
    `${name}卦克体，需谨慎应对`,
    `宜避开${WUXING_TIME_MAPPING[wuxing].description}`,
    `可寻找${PHASE_RELATIONS[wuxing].beiKe}旺之日化解`,
  ],
  体克用: (body) => ['体克用，事可成但需努力', `宜在体卦${body}旺之日时行动`, '需主动争取，不可懈怠'],
  体生用: () => ['体生用，有耗失之患', '宜谨慎，避免在用卦旺时做重大决定', '凡事量力而行，不可过度消耗'],
  比和: (body) => ['体用比和，百事顺遂', `${WUXING_TIME_MAPPING[body].description}皆为吉时`, '随时可行，顺其自然'],
}

function generateYingQiAdvice(body: MeihuaTrigram, use: MeihuaTrigram): string[] {
  if (!entryOf(PHASE_RELATIONS, body.wuxing)) return ['五行数据不完整，建议重新排盘']
  return ADVICE[getShengKeRelation(use, body)](body.wuxing, use)
}

const TREND_WARNINGS: Readonly<Record<string, string>> = {
  先吉后凶: '事情初期顺利，但后期可能有变，宜早做打算',
  先凶后吉: '事情初期可能有阻滞，但坚持则会好转',
}

function generateSummary({ timeRange }: YingQiSpan, wuxing: YingQiPhase, { trend }: YingQiCourse): YingQiSummary {
  const { isAuspicious, relation, targetWuxing: keyWuxing } = wuxing
  const coreAdvice = isAuspicious
    ? `此事吉利，应于${timeRange}内，宜把握${keyWuxing}旺之时。`
    : `此事需谨慎，${timeRange}内有变，宜避开${keyWuxing}旺之时。`
  const warnings = [TREND_WARNINGS[trend], relation === '克体' ? '当前卦象显示有克制之力，宜谨慎行事' : undefined]
  return { mainTime: timeRange, isAuspicious, keyWuxing, relation, trend, coreAdvice, warnings: warnings.filter((text) => text !== undefined) }
}

// ---------- The analysis ----------

/** In the shape of a whole analysis, so that whoever shows it finds every part. */
function incompleteAnalysis(today: Date, hasMainHexagram: boolean): YingQiAnalysis {
  const basic = unknownSpan(today)
  const wuxing = hasMainHexagram ? UNKNOWN_PHASE : { ...UNKNOWN_PHASE, description: '戊己日、辰戌丑未日' }
  const hubian = unknownCourse()
  const summary = { ...generateSummary(basic, wuxing, hubian), overall: '平', coreAdvice: '卦象数据不完整' }
  return { basic, wuxing, hubian, dates: noDates(), advice: ['卦象数据不完整，建议重新排盘'], summary }
}

/** The trigram of the first moving line is the use; when no line moves, the lower one. */
function usePlaceOf(dongYao: YingQiInput['dongYao']) {
  return !dongYao?.length || dongYao[0]! <= 3 ? 'xiaGua' : 'shangGua'
}

/** Without a time source the days are counted from now. */
export function analyzeYingQi(
  gua: YingQiInput | null | undefined,
  type = 'general',
  posture = 'stand',
  timeSource: YingQiTimeSource | null = null,
  now = Date.now(),
): YingQiAnalysis {
  const { today, instant } = castMoment(timeSource ?? {}, now)
  const { shangGua, xiaGua } = gua?.benGua ?? {}
  if (!shangGua || !xiaGua) {
    logger.warn('卦象数据不完整')
    return incompleteAnalysis(today, Boolean(gua?.benGua))
  }

  const usePlace = usePlaceOf(gua!.dongYao)
  const [body, use] = usePlace === 'xiaGua' ? [shangGua, xiaGua] : [xiaGua, shangGua]
  const basic = calculateBasicYingQi(body, use, type, posture, today)
  const wuxing = calculateWuxingYingQi(body, use, instant)
  const hubian = calculateHuBianYingQi(body, use, gua!.huGua ?? null, gua!.bianGua ?? null, usePlace)
  return {
    basic,
    wuxing,
    hubian,
    dates: calculateSpecificDates(body.wuxing, today),
    advice: generateYingQiAdvice(body, use),
    summary: generateSummary(basic, wuxing, hubian),
  }
}
