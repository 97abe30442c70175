import { TIAN_GAN, type Zhi, cycleIndex } from '@/calendar/ganzhi'
import type { TextParams } from '@/core/i18n'
import { BRANCH_ELEMENT, PHASE_RELATIONS, type RelationWord, relationOf } from '@/hexagrams/phases'
import { type CastDay, type DaySpan, chuKongDate, nextDayWithZhi, nextMonthWithZhi, yearAfterCast } from '../board/castDays'
import type { LiuyaoPan } from '../board/liuyaoEngine'
import { CHANG_SHENG, LIU_HE_PAIRS, MU_KU } from '../board/najiaTable'
import { oppositeOf, zhiAt, zhiChong, zhiHe } from '../board/pillars'
import type { YongShen } from '../board/useGod'
import type { Judgement } from './judgement'
import type { Grave, YaoState } from './lineStrength'

/** When the matter is likely to move. */
export interface LiuyaoTiming {
  key: 'timingKong' | 'timingPo' | 'timingMu' | 'timingWang' | 'timingFu' | 'timingYear' | 'timingMonth'
  params: TextParams
  /** Tells of the days; empty where only years and months are known. */
  body: string
  /** In the order in which the body tells of them. */
  days: TimingDay[]
  /** The four after the year of the cast; empty when the board doesn't know that one. */
  years: LiuyaoYearCue[]
  /** The weightier ones first. */
  months: TimingMonth[]
}

export function timingOf(judgement: Judgement): LiuyaoTiming {
  const { pan, yong, yongState } = judgement
  const years = yearCues(pan, yong)
  const cue = dayCue(pan, yong, yongState) ?? { key: years.length ? 'timingYear' : 'timingMonth', params: {}, body: '', days: [] }
  return { ...cue, years, months: monthCues(judgement) }
}

// ---------- Days ----------

/**
 * What a day does for the use god: the void ends; its own branch comes and fills what is void or broken, or a strong or hidden
 * one shows itself; a clash wakes it from the void, or opens its grave; a combining branch mends it.
 */
export type DayKind = 'voidEnds' | 'filled' | 'present' | 'clashed' | 'opened' | 'combined'

export interface TimingDay extends CastDay {
  kinds: DayKind[]
}

type DayCue = Pick<LiuyaoTiming, 'key' | 'params' | 'body' | 'days'>

const dateText = ({ date }: CastDay) => (date ? `，约${date.month}月${date.day}日` : '')
const dayText = (day: CastDay) => `${day.gz}日${dateText(day)}`

function dayCue(pan: LiuyaoPan, yong: YongShen, state: YaoState): DayCue | null {
  if (yong.xunKong) return cueOfVoid(pan, yong)
  if (yong.yuePo) return cueOfMonthBreak(pan, yong)
  if (state.mu) return cueOfGrave(pan, state.mu)
  if (state.score >= 2.5) return cueOfStrength(pan, yong)
  return yong.source === '伏神' ? cueOfHidden(pan, yong) : null
}

function cueOfVoid(pan: LiuyaoPan, { zhi }: YongShen): DayCue {
  const end = chuKongDate(pan)
  const filled = nextDayWithZhi(pan, zhi)
  const clashed = nextDayWithZhi(pan, oppositeOf(zhi))
  const isFilledThen = filled.days === end.days
  const parts = [
    `起卦之日往后第 ${end.days} 天（${end.gz}日）出空`,
    isFilledThen ? '同日即为填实之期' : `填实（${dayText(filled)}）`,
    `冲空（${dayText(clashed)}）`,
  ]
  const ends: TimingDay[] = isFilledThen ? [{ ...end, kinds: ['voidEnds', 'filled'] }] : [{ ...end, kinds: ['voidEnds'] }, { ...filled, kinds: ['filled'] }]
  return {
    key: 'timingKong',
    params: {},
    body: `用神落空亡，事在「出空」之后才有眉目：${parts.join('、')}前后可见转机。`,
    days: [...ends, { ...clashed, kinds: ['clashed'] }],
  }
}

function cueOfMonthBreak(pan: LiuyaoPan, { zhi }: YongShen): DayCue {
  const filled = nextDayWithZhi(pan, zhi)
  const combined = nextDayWithZhi(pan, LIU_HE_PAIRS[zhi])
  return {
    key: 'timingPo',
    params: {},
    body: `用神月破，本月之内难有进展，出月之后填实（${dayText(filled)}）或逢合（${dayText(combined)}）可期。`,
    days: [{ ...filled, kinds: ['filled'] }, { ...combined, kinds: ['combined'] }],
  }
}

function cueOfGrave(pan: LiuyaoPan, { type, zhi: mu }: Grave): DayCue {
  const opened = nextDayWithZhi(pan, oppositeOf(mu))
  const body = `用神入${type}（${mu}），事困于中；待冲墓之日（${dayText(opened)}）方见转机。`
  return { key: 'timingMu', params: { mu }, body, days: [{ ...opened, kinds: ['opened'] }] }
}

function cueOfStrength(pan: LiuyaoPan, { zhi }: YongShen): DayCue {
  const day = nextDayWithZhi(pan, zhi)
  const body = `用神旺相有力，事在近期即可见分晓；以${day.gz}日（${zhi}值日${dateText(day)}）为应期参考。`
  return { key: 'timingWang', params: { zhi }, body, days: [{ ...day, kinds: ['present'] }] }
}

function cueOfHidden(pan: LiuyaoPan, { zhi }: YongShen): DayCue {
  const day = nextDayWithZhi(pan, zhi)
  const body = `用神伏藏，以伏神值日（${dayText(day)}）或冲开飞神之日为应期参考。`
  return { key: 'timingFu', params: { zhi }, body, days: [{ ...day, kinds: ['present'] }] }
}

// ---------- Years ----------

interface YearType {
  type: string
  typeKey: 'zhiNian' | 'chong' | 'ke' | 'sheng' | 'tong' | 'he' | 'xie' | 'hao'
}

/** A solar year, from one spring to the next, and what it does to the use god. */
export interface LiuyaoYearCue extends YearType {
  gz: string
  /** Null when the board knows only its pillar. */
  year: number | null
  span: DaySpan | null
  text: string
}

function yearCues(pan: LiuyaoPan, yong: YongShen): LiuyaoYearCue[] {
  const { yearGanIdx, yearZhiIdx, year: castYear } = pan.calendar
  if (yearGanIdx === null || yearZhiIdx === null) return []
  return [1, 2, 3, 4].map((later) => {
    const zhi = zhiAt(yearZhiIdx + later)
    const gz = TIAN_GAN[cycleIndex(yearGanIdx + later, 10)]! + zhi
    const year = castYear === null ? null : castYear + later
    const { type, typeKey } = yearToYong(zhi, yong.zhi)
    const text = `${year === null ? `第${later}年` : `${year}年`}（${gz}）：${type}`
    return { gz, year, type, typeKey, span: yearAfterCast(pan, later), text }
  })
}

/** What a year's phase does to the use god, and what it does when it also combines with it. */
const YEAR_TYPES: Readonly<Record<RelationWord, { apart: YearType; combined: YearType }>> = {
  克: { apart: { type: '克用神', typeKey: 'ke' }, combined: { type: '克用神（合中带克）', typeKey: 'ke' } },
  生: { apart: { type: '生用神', typeKey: 'sheng' }, combined: { type: '生用神（合而相生）', typeKey: 'sheng' } },
  比和: { apart: { type: '同用神之气', typeKey: 'tong' }, combined: { type: '同用神之气（合而同气）', typeKey: 'tong' } },
  被生: { apart: { type: '泄用神', typeKey: 'xie' }, combined: { type: '合用神（合而泄气）', typeKey: 'he' } },
  被克: { apart: { type: '耗用神', typeKey: 'hao' }, combined: { type: '合用神（合而耗气）', typeKey: 'he' } },
}

function yearToYong(year: Zhi, yong: Zhi): YearType {
  if (year === yong) return { type: '值年（太岁临用神）', typeKey: 'zhiNian' }
  if (zhiChong(year, yong)) return { type: '冲用神', typeKey: 'chong' }
  return YEAR_TYPES[relationOf(BRANCH_ELEMENT[year], BRANCH_ELEMENT[yong])][zhiHe(year, yong) ? 'combined' : 'apart']
}

// ---------- Months ----------

/** What a month does to the use god, to the asker's line and to the source; what weighs most comes first. */
const MONTH_KINDS = {
  yongBuried: '用神入墓之月，宜防',
  yongClashed: '冲用神之月，事易应',
  yongPresent: '用神值月，应事之期',
  yongBorn: '用神长生之月，气机来复',
  shiBuried: '世爻入墓之月，自身受困',
  sourceBuried: '元神入墓之月，助力受困',
} as const
type MonthKind = keyof typeof MONTH_KINDS

/** A solar month: that of the cast, or the next that comes with this branch. */
interface TimingMonth {
  zhi: Zhi
  kinds: MonthKind[]
  span: DaySpan | null
  text: string
}

const weightOf = (kinds: readonly MonthKind[]) => (Object.keys(MONTH_KINDS) as MonthKind[]).findIndex((kind) => kinds.includes(kind))

function monthCues({ pan, yong, yongElem, roles, shi }: Judgement): TimingMonth[] {
  const { zhi: own } = yong
  const kindsOf = new Map<Zhi, MonthKind[]>()
  const add = (zhi: Zhi, kind: MonthKind) => kindsOf.set(zhi, [...(kindsOf.get(zhi) ?? []), kind])
  const grave = MU_KU[yongElem]
  if (grave !== own) add(grave, 'yongBuried')
  add(oppositeOf(own), 'yongClashed')
  add(own, 'yongPresent')
  add(CHANG_SHENG[yongElem], 'yongBorn')
  if (!roles) add(MU_KU[PHASE_RELATIONS[yongElem].beiSheng], 'sourceBuried')
  add(MU_KU[BRANCH_ELEMENT[shi.row.zhi]], 'shiBuried')
  return [...kindsOf]
    .sort(([, a], [, b]) => weightOf(a) - weightOf(b))
    .map(([zhi, kinds]) => {
      const text = `${zhi}月（${kinds.map((kind) => MONTH_KINDS[kind]).join('；')}）`
      return { zhi, kinds, span: nextMonthWithZhi(pan, zhi), text }
    })
}
