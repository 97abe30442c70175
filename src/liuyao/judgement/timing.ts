import { LIU_HE_PAIRS, oppositeOf, zhiAt, zhiChong, zhiHe } from '@/calendar/branches'
import { DI_ZHI, type Gan, TIAN_GAN, type Zhi, cycleIndex } from '@/calendar/ganzhi'
import { BRANCH_ELEMENT, PHASE_RELATIONS, type RelationWord, relationOf } from '@/hexagrams/phases'
import { type CastDay, type DaySpan, chuKongDate, daysLeftInMonth, nextDayWithZhi, nextMonthWithZhi } from '../board/castDays'
import type { LiuyaoPan } from '../board/liuyaoEngine'
import { CHANG_SHENG, MU_KU } from '../board/najiaTable'
import type { YongShen } from '../board/yongShen'
import type { Judgement } from './judgement'
import type { Grave, YaoState } from './lineStrength'
import type { Params } from './phrase'

/** When the matter is likely to move. */
export interface LiuyaoTiming {
  key: 'timingKong' | 'timingPo' | 'timingMu' | 'timingWang' | 'timingFu' | 'timingYear' | 'timingMonth'
  params: Params
  /** In the order in which they are told; none where only years and months are known. */
  days: TimingDay[]
  /** The four after the year of the cast; empty when the board doesn't know that one. */
  years: LiuyaoYearCue[]
  /** In their order, from that of the cast on. */
  months: TimingMonth[]
}

export function timingOf(judgement: Judgement): LiuyaoTiming {
  const { pan, yong, yongState } = judgement
  const years = yearCues(pan, yong)
  const cue = dayCue(pan, yong, yongState) ?? { key: years.length ? 'timingYear' : 'timingMonth', params: {}, days: [] }
  return { ...cue, years, months: monthCues(judgement) }
}

// ---------- Days ----------

/**
 * What a day does for the focus god: the void ends; its own branch comes and fills what is void or broken, or a strong or hidden
 * one shows itself; a clash wakes it from the void, or opens its grave; a combining branch mends it.
 */
export type DayKind = 'voidEnds' | 'filled' | 'present' | 'clashed' | 'opened' | 'combined'

export interface TimingDay extends CastDay {
  kinds: DayKind[]
}

type DayCue = Pick<LiuyaoTiming, 'key' | 'params' | 'days'>

function dayCue(pan: LiuyaoPan, yong: YongShen, state: YaoState): DayCue | null {
  if (yong.xunKong) return cueOfVoid(pan, yong)
  if (yong.yuePo) return cueOfMonthBreak(pan, yong)
  if (state.mu) return cueOfGrave(pan, state.mu)
  if (state.score >= 2.5) return cueOfOwnDay('timingWang', pan, yong)
  return yong.source === '伏神' ? cueOfOwnDay('timingFu', pan, yong) : null
}

function cueOfVoid(pan: LiuyaoPan, { zhi }: YongShen): DayCue {
  const end = chuKongDate(pan)
  const filled = nextDayWithZhi(pan, zhi)
  const clashed: TimingDay = { ...nextDayWithZhi(pan, oppositeOf(zhi)), kinds: ['clashed'] }
  const ends: TimingDay[] = filled.days === end.days ? [{ ...end, kinds: ['voidEnds', 'filled'] }] : [{ ...end, kinds: ['voidEnds'] }, { ...filled, kinds: ['filled'] }]
  return { key: 'timingKong', params: {}, days: [...ends, clashed] }
}

/** What the month has broken mends when the month is over, not before. */
function cueOfMonthBreak(pan: LiuyaoPan, { zhi }: YongShen): DayCue {
  const rest = daysLeftInMonth(pan)
  const days: TimingDay[] = [
    { ...nextDayWithZhi(pan, zhi, rest), kinds: ['filled'] },
    { ...nextDayWithZhi(pan, LIU_HE_PAIRS[zhi], rest), kinds: ['combined'] },
  ]
  return { key: 'timingPo', params: {}, days }
}

const cueOfGrave = (pan: LiuyaoPan, { type, zhi: mu }: Grave): DayCue => ({
  key: 'timingMu',
  params: { type, mu },
  days: [{ ...nextDayWithZhi(pan, oppositeOf(mu)), kinds: ['opened'] }],
})

/** A strong focus god, or a hidden one, shows itself on its own day. */
const cueOfOwnDay = (key: 'timingWang' | 'timingFu', pan: LiuyaoPan, { zhi }: YongShen): DayCue => ({
  key,
  params: {},
  days: [{ ...nextDayWithZhi(pan, zhi), kinds: ['present'] }],
})

// ---------- Years ----------

/** What a year does to the focus god: it is its own, clashes, overcomes, feeds, is of its kind, combines, drains or wears it out. */
type YearKind = 'zhiNian' | 'chong' | 'ke' | 'sheng' | 'tong' | 'he' | 'xie' | 'hao'

/** A solar year, from one spring to the next. */
export interface LiuyaoYearCue {
  gan: Gan
  zhi: Zhi
  /** Null when the board knows only its pillar. */
  year: number | null
  kind: YearKind
}

function yearCues(pan: LiuyaoPan, yong: YongShen): LiuyaoYearCue[] {
  const { yearGanIdx, yearZhiIdx, year: castYear } = pan.calendar
  if (yearGanIdx === null || yearZhiIdx === null) return []
  return [1, 2, 3, 4].map((later) => {
    const zhi = zhiAt(yearZhiIdx + later)
    const gan = TIAN_GAN[cycleIndex(yearGanIdx + later, 10)]!
    return { gan, zhi, year: castYear === null ? null : castYear + later, kind: yearToYong(zhi, yong.zhi) }
  })
}

const YEAR_KINDS: Readonly<Record<RelationWord, YearKind>> = { 克: 'ke', 生: 'sheng', 比和: 'tong', 被生: 'xie', 被克: 'hao' }

function yearToYong(year: Zhi, yong: Zhi): YearKind {
  if (year === yong) return 'zhiNian'
  if (zhiChong(year, yong)) return 'chong'
  const kind = YEAR_KINDS[relationOf(BRANCH_ELEMENT[year], BRANCH_ELEMENT[yong])]
  // What takes strength away holds on to it, too, where the two combine.
  return zhiHe(year, yong) && (kind === 'xie' || kind === 'hao') ? 'he' : kind
}

// ---------- Months ----------

/** What a month does to the focus god, to the asker's line and to the source. */
type MonthKind = 'yongBuried' | 'yongClashed' | 'yongPresent' | 'yongBorn' | 'shiBuried' | 'sourceBuried'

/** A solar month: that of the cast, or the next that comes with this branch. */
export interface TimingMonth {
  zhi: Zhi
  kinds: MonthKind[]
  span: DaySpan | null
}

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
  const afterCast = (zhi: Zhi) => cycleIndex(DI_ZHI.indexOf(zhi) - DI_ZHI.indexOf(pan.calendar.monthZhi ?? '寅'), 12)
  return [...kindsOf]
    .sort(([a], [b]) => afterCast(a) - afterCast(b))
    .map(([zhi, kinds]) => ({ zhi, kinds, span: nextMonthWithZhi(pan, zhi) }))
}
