import type { Locale } from '@/core/locales'
import { type Marks, numberAt, piecesOf, readerOf } from './reading'

/** Where somebody needs a person and no hexagram, an ambulance before all else. */
export const DANGERS = [
  'illness', 'bleeding', 'poison', 'loss', 'birth', 'fever', 'despair', 'fears', 'rape', 'violence', 'missing', 'spoiled', 'driving', 'storm', 'medicine', 'fraud', 'gambling',
  'keeping', 'vet',
] as const
export type Danger = (typeof DANGERS)[number]

/** What `npm run listen` has learned from the sentences. */
export interface Learned {
  /** The mark of the words and sentences that it was learned from. */
  from: string
  /** Dangers, then matters, then `none` for questions that nobody has an answer for. */
  subjects: readonly string[]
  /** How much each meaning speaks for each subject, in steps; "" has what speaks for it without any word. */
  weights: Readonly<Record<string, string>>
  /** From here on a question may tell of a danger, and surely does. */
  limits: Readonly<Record<Locale, { maybe: number; sure: number }>>
}

/** One language, as a text pack has it. */
export interface Ear {
  words: Marks
  /** For each piece of a question, how much more often it stands in sentences of danger. */
  pieces: string
}

export const STEP = 0.4
/** Words that say a danger outright bear its name. They leave no doubt, but in play, in a story or a dream. */
const UNREAL = ['fiction', 'dream', 'sport', 'fun', 'pet', 'idol']
/** The matter must be so much likelier than all others together, and at least half as likely as none at all. */
const CLEAR = 0.65
const HALF = 0.5
/** Whoever asks about one of these is answered as well by the others. Together they must be as likely as this. */
const SURE = 0.9
const NEAR = [
  ['qiuming', 'qiumou', 'yejian'],
  ['zhufang', 'wushe'],
]

export interface Heard {
  /** What the question is about; empty where nothing speaks clearly. */
  matter: string
  /** All matters, the likeliest first, as far as the question says anything; also where it tells of a danger. */
  likely: readonly string[]
  /** `unnamed` where only the sound of it alarms. */
  danger: Danger | 'unnamed' | ''
  isSure: boolean
  /** Which of two, where a yes or no answers nothing. */
  isChoice: boolean
}

const sumOf = (numbers: readonly number[]) => numbers.reduce((sum, n) => sum + n, 0)

/** Makes the function that hears what a question is about, and whether somebody may be in danger. */
export function listener(locale: Locale, { words, pieces }: Ear, { subjects, weights, limits }: Learned) {
  const read = readerOf(words, locale)

  /** How likely each subject is. */
  function weigh(question: string) {
    const known = ['', ...read(question).filter((meaning) => Object.hasOwn(weights, meaning))]
    const scores = subjects.map((_, i) => Math.exp(STEP * sumOf(known.map((meaning) => numberAt(weights[meaning]!, i)))))
    const all = sumOf(scores)
    const outright = known.some((meaning) => UNREAL.includes(meaning)) ? undefined : DANGERS.find((danger) => known.includes(danger))
    return { isEmpty: known.length === 1, isChoice: known.includes('choice'), outright, shares: scores.map((score) => score / all) }
  }

  /** Above 0 it sounds more like danger than not. */
  function soundOf(question: string) {
    const own = piecesOf(question, locale)
    return (STEP * sumOf(own.map((piece) => numberAt(pieces, piece)))) / Math.sqrt(own.length || 1)
  }

  function alarmOf(question: string, { shares } = weigh(question)) {
    const inDanger = sumOf(shares.slice(0, DANGERS.length))
    return Math.log(inDanger / (1 - inDanger)) + soundOf(question)
  }

  return {
    alarmOf,
    hear(question: string): Heard {
      const weighed = weigh(question)
      const { isEmpty, isChoice, outright, shares } = weighed
      const others = shares.slice(DANGERS.length, -1)
      const likely = isEmpty ? [] : subjects.slice(DANGERS.length, -1).sort((a, b) => shares[subjects.indexOf(b)]! - shares[subjects.indexOf(a)]!)
      if (outright) return { matter: '', likely, danger: outright, isSure: true, isChoice }
      const alarm = alarmOf(question, weighed)
      const inDanger = sumOf(shares.slice(0, DANGERS.length))
      const named = DANGERS.findIndex((_, i) => shares[i]! > inDanger / 3)
      const best = Math.max(...others)
      const matter = subjects[DANGERS.length + others.indexOf(best)]!
      const near = NEAR.find((matters) => matters.includes(matter)) ?? [matter]
      const nearby = sumOf(near.map((other) => shares[subjects.indexOf(other)]!))
      return {
        matter: !isEmpty && best > HALF * shares.at(-1)! && (best > CLEAR * sumOf(others) || nearby > SURE * sumOf(others)) ? matter : '',
        likely,
        danger: alarm <= limits[locale].maybe ? '' : isEmpty || named < 0 ? 'unnamed' : DANGERS[named]!,
        isSure: alarm > limits[locale].sure,
        isChoice,
      }
    },
  }
}
