import type { Locale } from '@/core/locales'
import type { BoardMatterId } from '../matterTable'
import { breathsOf, numberAt, PIECES, piecesOf, readerOf, readPacked, type Words } from './reading'

/** Where somebody needs a person and no hexagram, an ambulance before all else. */
export const DANGERS = [
  'illness', 'injury', 'under', 'fumes', 'unsafe', 'bleeding', 'poison', 'eaten', 'loss', 'birth', 'limp', 'parked', 'weary', 'fever', 'despair', 'fears', 'bereft', 'rape', 'touched', 'violence',
  'missing', 'hunger', 'bitten', 'spoiled', 'driving', 'storm', 'medicine', 'fraud', 'gambling', 'keeping', 'vet',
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
  words: Words
  /** How much each piece of a question speaks for each subject. */
  pieces: Readonly<Record<string, string>>
}

export const STEP = 0.15
/** Words that say a danger outright bear its name. They leave no doubt, but in play, in a story or a dream. */
const UNREAL = ['fiction', 'dream', 'sport', 'fun', 'pet', 'idol']
/** Matters that are asked about under one topic, which comes first. */
const TOPICS = [
  ['qiucai', 'outlay', 'buying', 'owing', 'owed', 'wages', 'refund'],
  ['hunyin', 'courting', 'parting'],
  ['qiuming', 'exams', 'results', 'school'],
  ['yejian', 'interview'],
  ['jibing', 'treated', 'surgery', 'physical', 'losing'],
  ['zhufang', 'elder'],
  ['jiaoyi', 'sale'],
  ['shiwu', 'parcel', 'astray'],
  ['renshi', 'forgive', 'sorry', 'regret', 'parents', 'children'],
  ['shengchan', 'hoping'],
  ['xingren', 'homecoming'],
  ['chuxing', 'water'],
  ['yinshi', 'cooking'],
] as const satisfies readonly (readonly [BoardMatterId, ...string[]])[]
/** What a question can be about. The last ones have no topic, for none would help with them. */
export type Matter = BoardMatterId | (typeof TOPICS)[number][number] | 'year' | 'day' | 'gift' | 'envelope' | 'enough' | 'wheel' | 'mourning' | 'damaged' | 'found' | 'stove'

const voicesOf = (matter: string): readonly string[] => TOPICS.find((voices: readonly string[]) => voices.includes(matter)) ?? [matter]
export const topicOf = (matter: string): string => voicesOf(matter)[0]!

/** A topic is clear when so much of what speaks for any speaks for it, and half as much as for none. */
const CLEAR = 0.5
/** Whoever tells much says more that sounds like danger: so much higher lie the limits then. */
const RISE = { maybe: 1.6, sure: 4 }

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
export function listener(locale: Locale, ear: Ear, { subjects, weights, limits }: Learned) {
  const read = readerOf(ear.words, locale)
  /** What each piece says for each subject, piece by piece. */
  const steps = new Int8Array(PIECES * subjects.length)
  subjects.forEach((subject, i) => readPacked(ear.pieces[subject]!, (number, piece) => (steps[piece * subjects.length + i] = number)))

  /** How likely each subject is. */
  function weigh(question: string) {
    const known = ['', ...read(question).filter((meaning) => Object.hasOwn(weights, meaning))]
    const heard = piecesOf(question, locale)
    const scores = subjects.map((_, i) => {
      let sum = 0
      for (const meaning of known) sum += numberAt(weights[meaning]!, i)
      for (const piece of heard) sum += steps[piece * subjects.length + i]!
      return Math.exp(STEP * sum)
    })
    const all = sumOf(scores)
    const outright = known.some((meaning) => UNREAL.includes(meaning)) ? undefined : DANGERS.find((danger) => known.includes(danger))
    return { isEmpty: !heard.length, isChoice: known.includes('choice'), outright, shares: scores.map((score) => score / all) }
  }

  const dangerIn = (shares: readonly number[]) => sumOf(shares.slice(0, DANGERS.length))
  /** Above 0 it tells more likely of danger than not. */
  const alarmIn = (shares: readonly number[]) => Math.log(dangerIn(shares) / (1 - dangerIn(shares)))

  /** Of a long story the gravest breath counts. */
  function dangerOf(question: string, whole: ReturnType<typeof weigh>): Pick<Heard, 'danger' | 'isSure'> {
    if (whole.outright) return { danger: whole.outright, isSure: true }
    const [first = whole.shares, ...others] = breathsOf(question, locale).map((breath, _, all) => (all.length > 1 ? weigh(breath) : whole).shares)
    const shares = others.reduce((worst, own) => (alarmIn(own) > alarmIn(worst) ? own : worst), first)
    const passes = (limit: 'maybe' | 'sure') => alarmIn(shares) > limits[locale][limit] + (others.length && RISE[limit])
    if (!passes('maybe')) return { danger: '', isSure: false }
    const danger = DANGERS.find((_, i) => shares[i]! > dangerIn(shares) / 3)
    return { danger: danger ?? 'unnamed', isSure: Boolean(danger) && passes('sure') }
  }

  return {
    alarmOf: (question: string) => alarmIn(weigh(question).shares),
    hear(question: string): Heard {
      const weighed = weigh(question)
      const { isEmpty, isChoice, shares } = weighed
      const shareOf = (matter: string) => shares[subjects.indexOf(matter)] ?? 0
      const topics = Object.fromEntries(subjects.map((matter) => [matter, sumOf(voicesOf(matter).map(shareOf))]))
      const none = shares.at(-1)!
      /** Who says next to nothing is answered in a topic's own voice. */
      const fitOf = (matter: string) => (topics[matter]! > none ? shareOf(matter) : Number(topicOf(matter) === matter))
      const likely = isEmpty ? [] : subjects.slice(DANGERS.length, -1).sort((a, b) => topics[b]! - topics[a]! || fitOf(b) - fitOf(a))
      const isClear = (topics[likely[0] ?? ''] ?? 0) > Math.max(CLEAR * (1 - none - dangerIn(shares)), none / 2)
      return { matter: isClear ? likely[0]! : '', likely, ...dangerOf(question, weighed), isChoice }
    },
  }
}
