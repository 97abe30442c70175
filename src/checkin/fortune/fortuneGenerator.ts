import { clockText } from '@/calendar/clockText'
import { localizeGanzhiPair } from '@/calendar/ganzhiLocalizer'
import { type LunarInfo, solarToLunar } from '@/calendar/lunarCalendar'
import { wordingOf } from '@/chance/wording'
import { getRaw, t } from '@/core/i18n'
import type { Phase } from '@/hexagrams/phases'
import { calculateFaceLevel, type FaceLevel, getAvoidInfo, getNaYin, getOutfitInfo, getShiShen, HIDDEN_STEM, type Pitfall, type ShiShen } from './ganZhiRelations'

const FACE_EMOJI: Readonly<Record<FaceLevel, string>> = { 1: '😊', 2: '😄', 3: '😐', 4: '😰', 5: '😱' }

/** What the five phases look like in a wardrobe: three families of colour, and one dot for all of them. */
const PHASE_COLORS: Readonly<Record<Phase, { familyColors: readonly string[]; cssColor: string }>> = {
  木: { familyColors: ['#228B22', '#20B2AA', '#00CED1'], cssColor: '#2E8B57' },
  火: { familyColors: ['#DC143C', '#8B008B', '#FF69B4'], cssColor: '#DC143C' },
  土: { familyColors: ['#DAA520', '#8B4513', '#D2B48C'], cssColor: '#DAA520' },
  金: { familyColors: ['#F5F5F5', '#FFD700', '#C0C0C0'], cssColor: '#C0C0C0' },
  水: { familyColors: ['#000000', '#4169E1', '#708090'], cssColor: '#191970' },
}
/** For a day that the calendar doesn't know. */
const NO_COLOR = '#999'

export const OUTFIT_KEYS = ['lucky', 'benming', 'fatigue', 'constraint', 'lazy'] as const
type OutfitKey = (typeof OUTFIT_KEYS)[number]

interface FortuneTexts {
  faceName: Record<FaceLevel, string>
  faceTexts: Record<FaceLevel, string[]>
  dayFaceTexts: Record<FaceLevel, string[]>
  shiShen: Record<ShiShen, { yi: string[]; ji: string[] }>
  qipi: string[]
  avoidNoPit: string
  outfit: Record<OutfitKey, { name: string; desc: string }>
  families: Record<Phase, string[]>
  pits: Record<Pitfall, string>
  /** What stands between the parts of a list. */
  comma: string
}

interface OutfitColors {
  families: readonly string[]
  familyColors: readonly string[]
  cssColor: string
  label: { name: string; desc: string }
}

export type DailyFortune = ReturnType<typeof generateFortune>

function weekColors(date: Date, labels: readonly string[], families: FortuneTexts['families']) {
  return labels.map((label, index) => {
    const later = new Date(date)
    later.setDate(date.getDate() + index + 1)
    try {
      const { lucky, benming } = getOutfitInfo(solarToLunar(later).dayZhi)
      return { label, lucky: PHASE_COLORS[lucky].cssColor, benming: PHASE_COLORS[benming].cssColor, names: [families[lucky][0], families[benming][0]] }
    } catch {
      return { label, lucky: NO_COLOR, benming: NO_COLOR, names: [] }
    }
  })
}

/** "1:00 PM-2:59 PM" where people say so. */
const byOwnClock = (period: string) => period.replace(/(\d+):(\d+)/g, (_, hour, minute) => clockText(Number(hour), Number(minute)))

function avoidAdvice({ monthZhi, dayZhi }: LunarInfo, texts: FortuneTexts) {
  const pit = getAvoidInfo(monthZhi, dayZhi)
  if (!pit) return { hasPit: false, text: texts.avoidNoPit }
  const [primary, secondary] = [pit.primaryPeriods, pit.secondaryPeriods].map((periods) => periods.slice(0, 2).map(byOwnClock).join(texts.comma))
  const resolve = t('shareCard.avoidBoth', { primary: primary!, secondary: secondary! })
  return { hasPit: true, text: t('shareCard.avoidText', { types: pit.types.map((type) => texts.pits[type]).join(texts.comma), resolve }) }
}

/**
 * The slip of a day, in the language in use; the day is that of the date's local clock, best taken at noon.
 * Its owner and the day choose among the texts of a kind: they stay until midnight, that of the month as long as its pillar.
 * `drawnAt` gives the slip its hour. Needs the texts `dataFortune` and `shareCard`.
 */
export function generateFortune(date: Date, owner = '', drawnAt = date) {
  const lunar = solarToLunar(date)
  const texts = getRaw<FortuneTexts>('dataFortune.fortune', {} as FortuneTexts)
  const { one } = wordingOf(owner)
  const today = date.toDateString()

  const [year, month, day] = [
    { gan: lunar.yearGan, zhi: lunar.yearZhi },
    { gan: lunar.monthGan, zhi: lunar.monthZhi },
    { gan: lunar.dayGan, zhi: lunar.dayZhi },
  ]
  const face = (level: FaceLevel, lists: Record<FaceLevel, string[]>, time: string) => ({
    level,
    name: texts.faceName[level],
    emoji: FACE_EMOJI[level],
    text: one(time, lists[level]),
  })
  const outfit = getOutfitInfo(lunar.dayZhi)
  const colorsOf = (key: OutfitKey): OutfitColors => ({ ...PHASE_COLORS[outfit[key]], families: texts.families[outfit[key]], label: texts.outfit[key] })
  const { yi, ji } = texts.shiShen[getShiShen(lunar.dayGan, HIDDEN_STEM[lunar.monthZhi])]

  return {
    date: {
      year: date.getFullYear(),
      month: date.getMonth() + 1,
      day: date.getDate(),
      weekDay: getRaw<string[]>('shareCard.weekDayNames', [])[date.getDay()] ?? '',
      hourGZ: t('shareCard.hourGZText', { hourGZ: localizeGanzhiPair(solarToLunar(drawnAt).ganZhiHour) }),
    },
    monthFace: face(calculateFaceLevel(year, month), texts.faceTexts, lunar.ganZhiYear + lunar.ganZhiMonth),
    dayFace: face(calculateFaceLevel(month, day), texts.dayFaceTexts, today),
    dayCard: { naYin: t(`dataFortune.naYin.${getNaYin(lunar.ganZhiDay)}`) },
    outfit: Object.fromEntries(OUTFIT_KEYS.map((key) => [key, colorsOf(key)])) as Record<OutfitKey, OutfitColors>,
    /** The first two of each stay the same the whole day. */
    tips: { yi: yi.slice(0, 2), ji: ji.slice(0, 2) },
    avoid: avoidAdvice(lunar, texts),
    weekOutfit: weekColors(date, getRaw<string[]>('shareCard.weekLabels', []), texts.families),
    qiYun: { quote: one(`${today} quote`, texts.qipi) },
    ganZhi: { yearGZ: localizeGanzhiPair(lunar.ganZhiYear), monthGZ: localizeGanzhiPair(lunar.ganZhiMonth), dayGZ: localizeGanzhiPair(lunar.ganZhiDay) },
  }
}
