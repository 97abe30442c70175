import type { Zhi } from '@/calendar/ganzhi'
import type { TextParams } from '@/core/i18n'
import { type CastDay, chuKongDate, nextDayWithZhi } from '../board/castDays'
import type { LiuyaoPan } from '../board/liuyaoEngine'
import { BRANCH_ELEMENT, CHANG_SHENG, GAN, LIU_CHONG_OFFSET, LIU_HE_PAIRS, MU_KU, SHENG, ZHI } from '../board/najiaTable'
import { type RelationWord, relationOf } from '../board/phaseRelation'
import { zhiAt, zhiChong, zhiHe } from '../board/pillars'
import type { PresentYongShen } from '../board/useGod'
import type { Judgement } from './judgement'
import type { YaoState } from './lineStrength'

export interface LiuyaoYearCue {
  gz: string
  year: number | null
  type: string
  typeKey: 'zhiNian' | 'chong' | 'ke' | 'sheng' | 'tong' | 'he' | 'xie' | 'hao'
  text: string
}

export interface LiuyaoTiming {
  key: 'timingKong' | 'timingPo' | 'timingMu' | 'timingWang' | 'timingFu' | 'timingYear' | 'timingMonth'
  params: TextParams
  /** Names its days as "约3月15日"; empty for timingYear and timingMonth. */
  body: string
  years?: LiuyaoYearCue[]
  /** Each as "酉月（用神值月，应事之期）". */
  months?: string[]
}

// The plain reading finds dates in these sentences by "约3月15日" and months by "酉月（…）".

/** When the matter is likely to move: days, then years and months. Null without a use god. */
export function timingOf(judgement: Judgement): LiuyaoTiming | null {
  const { pan, yong, yongState } = judgement
  if (!yong || !yongState) return null
  const years = yearCues(judgement)
  const months = monthCues(judgement)
  const timing: LiuyaoTiming =
    dayCue(pan, yong, yongState) ??
    (years.length
      ? { key: 'timingYear', params: { cues: years.map((cue) => cue.text).join('；') }, body: '' }
      : { key: 'timingMonth', params: { cues: months.join('；') }, body: '' })
  if (years.length) timing.years = years
  if (months.length) timing.months = months
  return timing
}

const opposite = (zhi: Zhi) => zhiAt(ZHI.indexOf(zhi) + LIU_CHONG_OFFSET)
const dayText = ({ gz, date }: CastDay) => `${gz}日${date ? `，约${date}` : ''}`
/** The date, or the branch to wait for when the board doesn't know its day. */
const dayOrBranch = (day: CastDay | null, zhi: Zhi) => (day ? dayText(day) : `${zhi}日`)
const dayPart = (name: string, day: CastDay | null) => (day ? [`${name}（${dayText(day)}）`] : [])

// ---------- Days ----------

function dayCue(pan: LiuyaoPan, yong: PresentYongShen, state: YaoState): LiuyaoTiming | null {
  if (yong.xunKong) return cueOfVoid(pan, yong)
  if (yong.yuePo) return cueOfMonthBreak(pan, yong)
  if (state.mu) return cueOfGrave(pan, state.mu)
  if (state.score >= 2.5) return cueOfStrength(pan, yong)
  return yong.source === '伏神' ? cueOfHidden(pan, yong) : null
}

function cueOfVoid(pan: LiuyaoPan, { zhi }: PresentYongShen): LiuyaoTiming {
  const end = chuKongDate(pan)
  const filled = nextDayWithZhi(pan, zhi, 12)
  const parts = [
    ...(end ? [end.text] : []),
    ...(filled && filled.gz === end?.dayGz ? ['同日即为填实之期'] : dayPart('填实', filled)),
    ...dayPart('冲空', nextDayWithZhi(pan, opposite(zhi), 12)),
  ].join('、')
  const body = `用神落空亡，事在「出空」之后才有眉目：${parts || '本旬结束'}前后可见转机。`
  return { key: 'timingKong', params: { parts }, body }
}

function cueOfMonthBreak(pan: LiuyaoPan, { zhi }: PresentYongShen): LiuyaoTiming {
  const parts = [...dayPart('填实', nextDayWithZhi(pan, zhi, 30)), ...dayPart('逢合', nextDayWithZhi(pan, LIU_HE_PAIRS[zhi], 30))]
  const hope = parts.length ? `${parts.join('或')}可期` : '逢生扶之日可期'
  return { key: 'timingPo', params: { parts: parts.join('、') }, body: `用神月破，本月之内难有进展，出月之后${hope}。` }
}

function cueOfGrave(pan: LiuyaoPan, { type, zhi: mu }: NonNullable<YaoState['mu']>): LiuyaoTiming {
  const opening = opposite(mu)
  const opened = nextDayWithZhi(pan, opening, 30)
  const hope = opened ? `待冲墓之日（${dayText(opened)}）方见转机。` : `待冲开墓库（冲${mu}）之日方见转机。`
  return { key: 'timingMu', params: { mu, day: dayOrBranch(opened, opening) }, body: `用神入${type}（${mu}），事困于中；${hope}` }
}

function cueOfStrength(pan: LiuyaoPan, { zhi }: PresentYongShen): LiuyaoTiming {
  const day = nextDayWithZhi(pan, zhi, 12)
  const reference = day ? `以${day.gz}日（${zhi}值日${day.date ? `，约${day.date}` : ''}）为应期参考。` : `以${zhi}值日或逢生之日为应期参考。`
  return { key: 'timingWang', params: { zhi, day: dayOrBranch(day, zhi) }, body: `用神旺相有力，事在近期即可见分晓；${reference}` }
}

function cueOfHidden(pan: LiuyaoPan, { zhi }: PresentYongShen): LiuyaoTiming {
  const day = nextDayWithZhi(pan, zhi, 12)
  const body = `用神伏藏，以伏神值日${day ? `（${dayText(day)}）` : ''}或冲开飞神之日为应期参考。`
  return { key: 'timingFu', params: { zhi, day: dayOrBranch(day, zhi) }, body }
}

// ---------- Years ----------

const isWhole = (value: unknown): value is number => Number.isInteger(value)

function yearCues({ pan, yong }: Judgement): LiuyaoYearCue[] {
  const { yearGanIdx, yearZhiIdx, year: castYear } = pan.calendar ?? {}
  if (!isWhole(yearGanIdx) || !isWhole(yearZhiIdx)) return []
  return [1, 2, 3, 4].map((k) => {
    const zhi = zhiAt(yearZhiIdx + k)
    const gz = GAN[(yearGanIdx + k) % 10]! + zhi
    const year = isWhole(castYear) ? castYear + k : null
    const { type, typeKey } = yearToYong(zhi, yong!.zhi)
    return { gz, year, type, typeKey, text: `${year === null ? `第${k}年` : `${year}年`}（${gz}）：${type}` }
  })
}

type YearType = Pick<LiuyaoYearCue, 'type' | 'typeKey'>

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

/** What weighs most comes first. */
const MONTH_ORDER = ['用神入墓', '冲用神', '用神值月', '用神长生', '世爻入墓', '元神入墓']

function monthCues({ yong, yongElem, roles, shi }: Judgement): string[] {
  const reasons = new Map<Zhi, string[]>()
  const add = (zhi: Zhi, reason: string) => {
    const known = reasons.get(zhi) ?? []
    if (!known.includes(reason)) reasons.set(zhi, [...known, reason])
  }
  const { zhi } = yong!
  const grave = MU_KU[yongElem!]
  if (grave !== zhi) add(grave, '用神入墓之月，宜防')
  add(opposite(zhi), '冲用神之月，事易应')
  add(zhi, '用神值月，应事之期')
  add(CHANG_SHENG[yongElem!], '用神长生之月，气机来复')
  if (!roles) add(MU_KU[generatorOf(yongElem!)], '元神入墓之月，助力受困')
  if (shi) add(MU_KU[BRANCH_ELEMENT[shi.row.zhi]], '世爻入墓之月，自身受困')

  const place = (text: string) => {
    const found = MONTH_ORDER.findIndex((phrase) => text.includes(phrase))
    return found < 0 ? MONTH_ORDER.length : found
  }
  return [...reasons].map(([branch, why]) => `${branch}月（${why.join('；')}）`).sort((a, b) => place(a) - place(b))
}

const generatorOf = (elem: keyof typeof SHENG) => (Object.keys(SHENG) as (keyof typeof SHENG)[]).find((other) => SHENG[other] === elem)!
