import { LIU_HE_PAIRS, SAN_HE, zhiChong, zhiHe } from '@/calendar/branches'
import { DI_ZHI, type Gan, type Zhi, pillarAt, TIAN_GAN } from '@/calendar/ganzhi'
import { BRANCH_ELEMENT, PHASE_RELATIONS, type Phase, PHASES, relationOf } from '@/hexagrams/phases'

/** A stem with its branch, as 甲子. */
export interface GanZhi {
  gan: Gan
  zhi: Zhi
}

type GanRelation = '比' | '合' | '生' | '克' | '被生' | '被克' | '无'
type ZhiRelation = '伏吟' | '六合' | '冲' | '害' | '刑' | '三合' | '半合' | '生' | '克' | '被生' | '被克' | '无'
/** How a pillar meets the one after it: 1 beams, 5 says run. */
export type FaceLevel = 1 | 2 | 3 | 4 | 5
export type Pitfall = '冲' | '刑' | '害'

/** The ten gods, by what the day stem does to the other: of equal polarity first. */
const SHI_SHEN = {
  比和: ['比肩', '劫财'],
  生: ['食神', '伤官'],
  克: ['偏财', '正财'],
  被生: ['偏印', '正印'],
  被克: ['七杀', '正官'],
} as const
export type ShiShen = (typeof SHI_SHEN)[keyof typeof SHI_SHEN][number]

// Groups hold whichever branch comes first.
const LIU_HAI = ['子未', '丑午', '寅巳', '卯辰', '申亥', '酉戌']
const SAN_XING = ['寅巳申', '丑戌未', '子卯']
const SELF_XING = '辰午酉亥'

/** One name for two pillars of the cycle. */
const NA_YIN = [
  '海中金', '炉中火', '大林木', '路旁土', '剑锋金', '山头火', '涧下水', '城头土', '白蜡金', '杨柳木',
  '泉中水', '屋上土', '霹雳火', '松柏木', '长流水', '沙中金', '山下火', '平地木', '壁上土', '金箔金',
  '覆灯火', '天河水', '大驿土', '钗钏金', '桑柘木', '大溪水', '沙中土', '天上火', '石榴木', '大海水',
]

/** The stem that rules inside each branch. */
export const HIDDEN_STEM: Readonly<Record<Zhi, Gan>> = {
  子: '癸', 丑: '己', 寅: '甲', 卯: '乙', 辰: '戊', 巳: '丙', 午: '丁', 未: '己', 申: '庚', 酉: '辛', 戌: '戊', 亥: '壬',
}

const phaseOfStem = (gan: Gan): Phase => PHASES[TIAN_GAN.indexOf(gan) >> 1]!
const isYang = (gan: Gan) => TIAN_GAN.indexOf(gan) % 2 === 0
const inOne = (groups: readonly string[], a: Zhi, b: Zhi) => a !== b && groups.some((group) => group.includes(a) && group.includes(b))
const punishes = (a: Zhi, b: Zhi) => (a === b ? SELF_XING.includes(a) : inOne(SAN_XING, a, b))
/** The middle branch of a three-combination with either end. */
const isHalfHe = (a: Zhi, b: Zhi) => inOne(SAN_HE, a, b) && SAN_HE.some(([, middle]) => middle === a || middle === b)

export function getGanRelation(a: Gan, b: Gan): GanRelation {
  if (a === b) return '比'
  if (Math.abs(TIAN_GAN.indexOf(a) - TIAN_GAN.indexOf(b)) === 5) return '合'
  const relation = relationOf(phaseOfStem(a), phaseOfStem(b))
  return relation === '比和' ? '无' : relation
}

export function getZhiRelation(a: Zhi, b: Zhi): ZhiRelation[] {
  const phases = relationOf(BRANCH_ELEMENT[a], BRANCH_ELEMENT[b])
  const found: [ZhiRelation, boolean][] = [
    ['伏吟', a === b],
    ['六合', zhiHe(a, b)],
    ['冲', zhiChong(a, b)],
    ['害', inOne(LIU_HAI, a, b)],
    ['刑', punishes(a, b)],
    ['三合', inOne(SAN_HE, a, b)],
    ['半合', isHalfHe(a, b)],
  ]
  const relations = found.flatMap(([relation, holds]) => (holds ? relation : []))
  if (phases !== '比和') relations.push(phases)
  return relations.length ? relations : ['无']
}

/** The first rule that fits gives the level. */
export function calculateFaceLevel(earlier: GanZhi, later: GanZhi): FaceLevel {
  const stems = getGanRelation(earlier.gan, later.gan)
  const branches = getZhiRelation(earlier.zhi, later.zhi)
  const has = (...relations: ZhiRelation[]) => relations.some((relation) => branches.includes(relation))

  const feeds = stems === '生' || stems === '被生'
  const fights = stems === '克' || stems === '被克'
  const combines = has('六合', '三合', '半合')
  const hurts = has('冲', '刑', '害')
  const grows = has('生', '被生')
  const rules: [boolean, FaceLevel][] = [
    [stems === '比' && has('伏吟') && has('刑'), 4],
    [stems === '合' && has('六合'), 1],
    [feeds && has('三合', '半合'), 1],
    [stems === '合' && grows && !hurts, 2],
    [feeds && has('六合'), 2],
    [stems === '比' && combines, 1],
    [stems === '比' && !hurts, 2],
    [has('冲') && fights, 5],
    [has('冲') && (stems === '比' || feeds), 4],
    [(feeds || fights) && has('刑', '害') && !combines, 4],
    [feeds && !hurts && !combines, 2],
  ]
  return rules.find(([fits]) => fits)?.[1] ?? 3
}

/** What another stem is to the day's own. */
export function getShiShen(day: Gan, other: Gan): ShiShen {
  const [equal, opposite] = SHI_SHEN[relationOf(phaseOfStem(day), phaseOfStem(other))]
  return isYang(day) === isYang(other) ? equal : opposite
}

export function getNaYin(pillar: string): string {
  const place = Array.from({ length: 60 }, (_, count) => pillarAt(count)).findIndex(({ ganZhi }) => ganZhi === pillar)
  return NA_YIN[place >> 1] ?? ''
}

/** The phase of each kind of colour, seen from the branch of the day. */
export function getOutfitInfo(zhi: Zhi) {
  const own = BRANCH_ELEMENT[zhi]
  const { sheng, ke, beiKe, beiSheng } = PHASE_RELATIONS[own]
  return { lucky: sheng, benming: own, fatigue: ke, constraint: beiKe, lazy: beiSheng }
}

/** "13:00-14:59": the two hours of a branch. */
function hoursOf(zhi: Zhi): string {
  const start = (DI_ZHI.indexOf(zhi) * 2 + 23) % 24
  const clock = (hour: number) => String(hour % 24).padStart(2, '0')
  return `${clock(start)}:00-${clock(start + 1)}:59`
}

/** The three branches that get on with one, those of the daytime first. */
function friendlyHours(zhi: Zhi): string[] {
  const frame = [...SAN_HE.find((group) => group.includes(zhi))!] as Zhi[]
  const friends = [LIU_HE_PAIRS[zhi], ...frame.filter((other) => other !== zhi)]
  const isDaytime = (other: Zhi) => '辰巳午未申酉戌'.includes(other)
  return [...friends.filter(isDaytime), ...friends.filter((other) => !isDaytime(other))].map(hoursOf)
}

/** How the month meets the day, with better hours for what matters; null on a day without a pitfall. */
export function getAvoidInfo(month: Zhi, day: Zhi): { types: Pitfall[]; primaryPeriods: string[]; secondaryPeriods: string[] } | null {
  const kinds: [Pitfall, boolean][] = [
    ['冲', zhiChong(month, day)],
    ['刑', punishes(month, day)],
    ['害', inOne(LIU_HAI, month, day)],
  ]
  const types = kinds.flatMap(([type, holds]) => (holds ? type : []))
  return types.length ? { types, primaryPeriods: friendlyHours(day), secondaryPeriods: friendlyHours(month) } : null
}
