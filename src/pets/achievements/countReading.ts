/*
 * Works out the hidden achievement counters after one more reading, without storing them.
 * countReading brings the day's counters up to the moment's date, turns away repeats, sorts the
 * relation into daji, daxiong or normal, and merges what the small counting functions return.
 * These all read the counters as they stood before the reading, so none depends on the result of
 * another. The running streaks live in the tracker itself, which is why a reading must be counted
 * once and in the order in which it came.
 */
import { differenceInBusinessDays, getBusinessDate } from '@/core/businessDate'
import type { ReadingFacts } from '@/core/eventBus'
import { unite } from '@/core/merges'
import type { HiddenAchievementTracker } from './achievementRecords'
import { isMidnight, type Moment } from './moment'

type Divination = HiddenAchievementTracker['divination']
type Timing = HiddenAchievementTracker['timing']
type Kind = NonNullable<Divination['last_result_type']>

/** Each entry once; an empty one is none. */
export const withEntry = (list: readonly string[], entry: string | null) => (entry ? unite(list, [entry]) : list)

/**
 * A key that isn't there yet starts at 0, and a number becomes a text key: { '9': 2 } with the
 * hour 9 gives { '9': 3 } as a new object.
 */
export const withOneMore = (counts: Readonly<Record<string, number>>, key: string | number) => ({ ...counts, [key]: (counts[key] ?? 0) + 1 })

/** Days in a row, with something done today. A clock that was set back breaks no row. */
export function continueRow(days: number, lastDate: string | null, date: string): number {
  if (!lastDate) return 1
  // With 4 days so far, a last date of yesterday gives 5, today gives 4 again, and three days ago
  // gives 1. A negative gap, or an unknown one taken as 0, keeps the 4.
  const gap = differenceInBusinessDays(lastDate, date) ?? 0
  return gap > 1 ? 1 : days + Number(gap === 1)
}

/**
 * Compares the whole text, so a relation that is written in any other way is normal, and that ends
 * a run of either kind.
 */
function kindOf(relation: string): Kind {
  if (relation === '体用比和') return 'daji'
  return relation === '用克体' || relation === '体生用' ? 'daxiong' : 'normal'
}

// ---------- What each reading changes ----------

const beginDay = (now: Divination, date: string): Divination =>
  now.today_date === date
    ? now
    : { ...now, today_date: date, today_total_divination: 0, today_readings: [], today_daji_count: 0, today_all_daji: true, alternate_daji: 0, alternate_daxiong: 0 }

function countDays(now: Divination, date: string) {
  const days = continueRow(now.consecutive_daily, now.last_divination_date, date)
  return { last_divination_date: date, consecutive_daily: days, max_consecutive_daily: Math.max(now.max_consecutive_daily, days) }
}

function countHexagram(now: Divination, { guaId, divinationType }: ReadingFacts, date: string) {
  // The run may span days, so its first date is kept along: the achievement same_gua_3 compares it
  // with today. Another hexagram starts again at 1, with today's date and only its own method in
  // the list.
  const isSame = now.last_gua === guaId
  const inARow = isSame ? now.same_gua_streak + 1 : 1
  return {
    last_gua: guaId,
    gua_frequency: withOneMore(now.gua_frequency, guaId),
    same_gua_streak: inARow,
    max_same_gua_streak: Math.max(now.max_same_gua_streak, inARow),
    same_gua_methods: withEntry(isSame ? now.same_gua_methods : [], divinationType),
    same_gua_start_date: isSame ? now.same_gua_start_date : date,
  }
}

/**
 * Gives 1 or 0 to add to a counter. Part of the type is enough, and a type that holds both words
 * still counts once.
 */
const isAbout = (type: string, ...words: string[]) => Number(words.some((word) => type.includes(word)))

const countTopic = (now: Divination, type: string) => ({
  multiple_types: withEntry(now.multiple_types, type),
  love_divinations: now.love_divinations + isAbout(type, 'love', 'aiqing'),
  career_divinations: now.career_divinations + isAbout(type, 'career', 'shiye'),
  health_divinations: now.health_divinations + isAbout(type, 'health', 'jiankang'),
})

/** How good and bad ones follow each other. */
const COUNT_KIND: Readonly<Record<Kind, (now: Divination, phase: string) => Partial<Divination>>> = {
  // `now` is the state before this reading, so last_result_type is the kind of the one before.
  // From a fresh day, daji and daxiong in turn bring both alternating counters to 5 with the tenth
  // reading.
  daji(now, phase) {
    const isTurn = now.last_result_type === 'daxiong'
    return {
      consecutive_daji: now.consecutive_daji + 1,
      consecutive_daxiong: 0,
      today_daji_count: now.today_daji_count + 1,
      alternate_daji: isTurn ? now.alternate_daji + 1 : 1,
      wuxing_daji_set: withEntry(now.wuxing_daji_set, phase),
      daxiong_recovery_pending: now.daxiong_recovery_pending || (now.has_3_consecutive_daxiong && isTurn),
    }
  },
  // The run is compared with 2 because this reading isn't in it yet: the third daxiong in a row
  // finds 2 and sets the flag. A daji directly after it then makes the recovery pending.
  daxiong: (now) => ({
    consecutive_daji: 0,
    consecutive_daxiong: now.consecutive_daxiong + 1,
    today_all_daji: false,
    alternate_daxiong: now.last_result_type === 'daji' ? now.alternate_daxiong + 1 : 1,
    has_3_consecutive_daxiong: now.has_3_consecutive_daxiong || now.consecutive_daxiong >= 2,
    daxiong_recovery_pending: false,
  }),
  normal: () => ({ consecutive_daji: 0, consecutive_daxiong: 0, today_all_daji: false, daxiong_recovery_pending: false }),
}

/**
 * Month and day of the device's calendar without leading zeros, the form that countTime builds: 14
 * February gives '2-14'.
 */
const HOLIDAYS = ['1-1', '2-14', '8-15', '10-1', '12-25']

function countTime(now: Timing, isGood: boolean, { month, day, hour, isWeekend, lunar, jieqi }: Moment): Timing {
  // Without a lunar date this is false, and the reading still counts for everything else.
  const isFullMoon = lunar?.day === 15 || lunar?.day === 16
  return {
    ...now,
    first_of_month_divinations: now.first_of_month_divinations + Number(day === 1),
    weekend_divinations: now.weekend_divinations + Number(isWeekend),
    midnight_divinations: now.midnight_divinations + Number(hour <= 5),
    dawn_divinations: now.dawn_divinations + Number(hour >= 5 && hour <= 7),
    holiday_divinations: withEntry(now.holiday_divinations, HOLIDAYS.find((date) => date === `${month}-${day}`) ?? null),
    jieqi_set: withEntry(now.jieqi_set, jieqi),
    has_midnight_divine_daji: now.has_midnight_divine_daji || (isGood && isMidnight(hour)),
    has_fullmoon_divine_daji: now.has_fullmoon_divine_daji || (isGood && isFullMoon && hour >= 18),
  }
}

/** The counters after one more reading; undefined for one that is opened again, today or on another day. */
export function countReading(tracker: HiddenAchievementTracker, reading: ReadingFacts, moment: Moment): HiddenAchievementTracker | undefined {
  // Comes before the checks, since a new day empties today_readings and sets the day's counters to
  // 0.
  const now = beginDay(tracker.divination, moment.date)
  // The list knows only today's readings. One from an earlier day is caught by its date instead:
  // cast on Monday and opened on Tuesday, it changes nothing.
  if (now.today_readings.includes(reading.id) || getBusinessDate(reading.castAt) !== moment.date) return undefined
  const kind = kindOf(reading.relationType)
  return {
    ...tracker,
    divination: {
      ...now,
      total: now.total + 1,
      today_total_divination: now.today_total_divination + 1,
      today_readings: withEntry(now.today_readings, reading.id),
      specific_hour_counts: withOneMore(now.specific_hour_counts, moment.hour),
      wuxing_set: withEntry(now.wuxing_set, reading.tiGuaWuxing),
      ...countDays(now, moment.date),
      ...countHexagram(now, reading, moment.date),
      ...countTopic(now, reading.divinationType),
      ...COUNT_KIND[kind](now, reading.tiGuaWuxing),
      last_result_type: kind,
    },
    timing: countTime(tracker.timing, kind === 'daji', moment),
  }
}
