import type { Chance } from '@/chance/draws'
import type { TimeZoneSetting } from '@/core/settings'
import type { TypeRow } from '@/matters/divinationTypeTable'
import { getDivinationTypeById } from './divinationTypes'
import { type DivinationOptions, type DivinationResult, NUMBER_RANGE, performDivination } from './meihuaEngine'
import { drawWaiying } from './waiying'
import { type OldTiYong, withOldWords } from './words/oldWords'

export const CAST_METHODS = ['time', 'number', 'random', 'selectTime', 'custom'] as const
type CastMethod = (typeof CAST_METHODS)[number]

/** What the casting page collects. Each method reads its own part. */
export interface CastInputs {
  method: CastMethod
  /** As typed. */
  num1: string
  num2: string
  /** "YYYY-MM-DD" and "HH:mm" */
  date: string
  time: string
  /** Trigrams 1 to 8 in the Earlier-Heaven order, the line 1 to 6 from the bottom; 0 until chosen. */
  shangGua: number
  xiaGua: number
  dongYao: number
}

export interface CastQuestion {
  question: string
  /** Id of a matter, empty when none is chosen. */
  matter: string
  /** What that matter asks by itself, in the user's language. */
  defaultQuestion: string
}

/** A finished reading: the cast, what it was about, and the omen. The history adds its own `id` and `createTime`. */
export interface MeihuaReading extends Omit<DivinationResult, 'method'> {
  method: 'meihua'
  tiYong: OldTiYong
  divinationType: string
  /** In Chinese; screens translate it by the id. */
  divinationTypeName: string
  divinationTypeInfo?: Pick<TypeRow, 'id' | 'name' | 'icon' | 'description' | 'frequency' | 'examples'> & { defaultQuestion: string }
  question: string
  waiying: string
  waiyingData: { waiying: string; index: number; timestamp: number } | null
  /** Cast while a newcomer was shown around. */
  isGuideSample?: true
  createTime?: number
}

/** What is wrong with the inputs; a key under `divination.toast`. */
type InputFault =
  | 'numRequired'
  | 'numInvalid'
  | 'numTooHigh'
  | 'numTooLow'
  | 'selectDateTime'
  | 'dateInvalid'
  | 'dateRangeInvalid'
  | 'selectGua'
  | 'guaInvalid'

// ---------- Inputs ----------

export const DATE_RANGE = { min: '1900-01-01', max: '2100-12-31' }

/** A number as it is being typed, brought into its range. */
export function tidyNumber(typed: string): { text: string; fault?: InputFault } {
  const number = Number.parseInt(typed.normalize('NFKC'), 10)
  if (Number.isNaN(number)) return { text: '' }
  if (number > NUMBER_RANGE.max) return { text: String(NUMBER_RANGE.max), fault: 'numTooHigh' }
  if (number < NUMBER_RANGE.min) return { text: '', fault: 'numTooLow' }
  return { text: String(number) }
}

export function dateFault(date: string): InputFault | undefined {
  const day = new Date(`${date}T00:00Z`)
  // A day that its month doesn't have becomes one of the next.
  if (Number.isNaN(day.getTime()) || day.toISOString().slice(0, 10) !== date) return 'dateInvalid'
  return date < DATE_RANGE.min || date > DATE_RANGE.max ? 'dateRangeInvalid' : undefined
}

const isPlace = (value: number, last: number) => Number.isInteger(value) && value >= 1 && value <= last

const FAULTS: Partial<Record<CastMethod, (inputs: CastInputs) => InputFault | undefined>> = {
  number({ num1, num2 }) {
    if (!num1 || !num2) return 'numRequired'
    return [num1, num2].some((number) => tidyNumber(number).text !== number) ? 'numInvalid' : undefined
  },
  selectTime: ({ date, time }) => (date && time ? dateFault(date) : 'selectDateTime'),
  custom({ shangGua, xiaGua, dongYao }) {
    if (!shangGua || !xiaGua) return 'selectGua'
    return isPlace(shangGua, 8) && isPlace(xiaGua, 8) && isPlace(dongYao || 1, 6) ? undefined : 'guaInvalid'
  },
}

/** The first thing that keeps these inputs from being cast. */
export const inputFault = (inputs: CastInputs): InputFault | undefined => FAULTS[inputs.method]?.(inputs)

// ---------- The cast ----------

const REQUESTS: Partial<Record<CastMethod, (inputs: CastInputs) => DivinationOptions>> = {
  number: ({ num1, num2 }) => ({ num1: Number(num1), num2: Number(num2) }),
  selectTime: ({ date, time }) => ({ date, time }),
  custom: ({ shangGua, xiaGua, dongYao }) => ({ shangGua, xiaGua, dongYao: [dongYao || 1] }),
}

/** What a reading keeps of its matter. */
export function describeMatter({ id, name, icon, description, frequency, examples }: TypeRow, defaultQuestion: string) {
  return { divinationType: id, divinationTypeName: name, divinationTypeInfo: { id, name, icon, description, frequency, defaultQuestion, examples } }
}

/** Casts and completes the reading. Throws what the engine throws. */
export function castMeihua(
  inputs: CastInputs,
  { question, matter, defaultQuestion }: CastQuestion,
  { timeZone, userSeed, now = Date.now(), random }: Chance & { timeZone: TimeZoneSetting; userSeed: string },
): MeihuaReading {
  const cast = performDivination(inputs.method, { ...REQUESTS[inputs.method]?.(inputs), timeZone, now, random })
  const type = matter ? getDivinationTypeById(matter) : undefined
  const { waiying, index } = drawWaiying(userSeed, { now, random })
  return {
    ...cast,
    method: 'meihua',
    tiYong: withOldWords(cast.tiYong),
    ...(type ? describeMatter(type, defaultQuestion) : { divinationType: '', divinationTypeName: '' }),
    question: question.trim() || defaultQuestion,
    waiying,
    waiyingData: waiying ? { waiying, index, timestamp: now } : null,
  }
}
