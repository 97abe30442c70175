import type { Locale } from '@/core/locales'
import { DANGERS, type Ear, type Learned, listener, STEP } from './hearing'
import { leanWords, lettersOf, markOf, packed, PIECES, piecesOf, readerOf, readyWords, type Words } from './reading'

/** Questions as people type them, by what they are about. */
export type Sentences = Readonly<Record<string, readonly string[]>>
export type ByLanguage<T> = Readonly<Record<Locale, T>>

/** What `npm run listen` writes. */
interface Lesson {
  learned: Learned
  ears: ByLanguage<Ear>
}

const ROUNDS = 12
const PACE = 0.15
/**
 * How often a sign is missed while it learns, so that the others learn to do without, and how much of it fades each time: of a
 * piece most, for there are many.
 */
const KINDS = { always: { missed: 0, fading: 0.002 }, meaning: { missed: 0.4, fading: 0.002 }, piece: { missed: 0.5, fading: 0.003 } }
/** So many times a piece may speak for or against a subject, in one language. */
const KEPT = 170_000
/** Of harmless questions, so many may sound like a danger, and so many like a sure one. */
const ALARMS = { maybe: 0.052, sure: 0.015 }

const languagesOf = <T>(by: ByLanguage<T>) => Object.entries(by) as [Locale, T][]
const mapLanguages = <T, U>(by: ByLanguage<T>, change: (own: T, locale: Locale) => U) =>
  Object.fromEntries(languagesOf(by).map(([locale, own]) => [locale, change(own, locale)])) as Record<Locale, U>
const isDanger = (subject: string) => (DANGERS as readonly string[]).includes(subject)
const partOf = (sentences: Sentences, isWanted: (i: number) => boolean): Sentences =>
  Object.fromEntries(Object.entries(sentences).map(([subject, said]) => [subject, said.filter((_, i) => isWanted(i))]))

// ---------- What each meaning and each piece says ----------

/** A meaning or a piece, with the subjects that it speaks for or against. */
interface Sign {
  subjects: readonly number[]
  weights: Float64Array
  moved: Float64Array
  /** The weights of the later rounds together: what the last mistake has moved counts no more than others. */
  settled: Float64Array
  kind: keyof typeof KINDS
}

interface Example {
  signs: readonly Sign[]
  subject: number
}

function signOf(subjects: readonly number[], kind: Sign['kind']): Sign {
  const numbers = () => new Float64Array(subjects.length)
  return { subjects, weights: numbers(), moved: numbers().fill(0.01), settled: numbers(), kind }
}

/** Always the same numbers, so that the same sentences teach the same. */
const chanceFrom = (seed: number) => () => (seed = (seed * 16807) % 2147483647) / 2147483647

function shuffled<T>(list: readonly T[], random: () => number): T[] {
  return list.map((item) => ({ item, place: random() })).sort((a, b) => a.place - b.place).map(({ item }) => item)
}

/** Logistic regression: each mistake moves the weights of the signs that led to it. */
function learnWeights(examples: readonly Example[], all: readonly Sign[], subjects: number) {
  const scores = new Float64Array(subjects)
  const random = chanceFrom(1)
  for (let round = 0; round < ROUNDS; round++) {
    for (const { signs: said, subject } of shuffled(examples, random)) {
      const signs = said.filter(({ kind }) => random() >= KINDS[kind].missed)
      scores.fill(0)
      for (const { subjects, weights } of signs) for (let i = 0; i < subjects.length; i++) scores[subjects[i]!]! += weights[i]!
      let sum = 0
      for (let i = 0; i < scores.length; i++) sum += scores[i] = Math.exp(scores[i]!)
      for (let i = 0; i < scores.length; i++) scores[i] = scores[i]! / sum - (i === subject ? 1 : 0)
      for (const { subjects, weights, moved, kind } of signs) {
        const { fading } = KINDS[kind]
        for (let i = 0; i < subjects.length; i++) {
          const step = scores[subjects[i]!]! + fading * weights[i]!
          moved[i]! += step * step
          weights[i]! -= (PACE * step) / Math.sqrt(moved[i]!)
        }
      }
    }
    if (round >= ROUNDS / 2) for (const { weights, settled } of all) weights.forEach((weight, i) => (settled[i]! += weight))
  }
}

/** For each piece the subjects with which it comes far more often than by chance. */
function tellingSubjects(heard: readonly { pieces: readonly number[]; subject: number }[], subjects: number): number[][] {
  const together = Array.from({ length: PIECES }, () => new Uint16Array(subjects))
  const said = new Float64Array(subjects)
  for (const { pieces, subject } of heard) {
    said[subject]!++
    for (const piece of pieces) together[piece]![subject]!++
  }
  const pairs = together.flatMap((counts, piece) => {
    const all = counts.reduce((sum, count) => sum + count, 0)
    return [...counts].flatMap((count, subject) => (count ? { piece, subject, says: count * Math.log((count * heard.length) / (all * said[subject]!)) } : []))
  })
  const telling = Array.from({ length: PIECES }, (): number[] => [])
  for (const { piece, subject } of pairs.sort((a, b) => b.says - a.says).slice(0, KEPT)) telling[piece]!.push(subject)
  return telling
}

/** So many stories are made of its sentences, for each of them, of at most so many. */
const STORIES = { share: 0.4, most: 3 }

/** Long questions as people ask them: somewhere in what they tell stands what it is about. */
function storiesOf(bySubject: Sentences): Sentences {
  const random = chanceFrom(7)
  const oneOf = <T>(list: readonly T[]) => list[Math.floor(random() * list.length)]!
  const peaceful = Object.keys(bySubject).filter((subject) => !isDanger(subject))
  const storyOn = (subject: string) => {
    const beside = () => oneOf(bySubject[!isDanger(subject) && random() < 0.5 ? subject : random() < 0.5 ? 'none' : oneOf(peaceful)]!)
    const story = Array.from({ length: 1 + Math.floor(random() * (STORIES.most - 1)) }, beside)
    const isAtEnd = random() < 0.6
    return (isAtEnd ? [...story, oneOf(bySubject[subject]!)] : [oneOf(bySubject[subject]!), ...story]).join('. ')
  }
  return Object.fromEntries(Object.entries(bySubject).map(([subject, said]) => [subject, Array.from({ length: said.length * STORIES.share }, () => storyOn(subject))]))
}

function study(words: ByLanguage<Words>, sentences: ByLanguage<Sentences>): Lesson {
  const subjects = Object.keys(sentences['zh-CN'])
  const all = subjects.map((_, i) => i)
  const meanings = Object.fromEntries(['', ...Object.keys(words['zh-CN'])].map((meaning) => [meaning, signOf(all, meaning ? 'meaning' : 'always')]))
  const pieces = {} as Record<Locale, Sign[]>
  const examples = languagesOf(sentences).flatMap(([locale, bySubject]) => {
    const read = readerOf(words[locale], locale)
    const hear = (all: Sentences) => Object.entries(all).flatMap(([subject, said]) => said.map((question) => ({ question, pieces: piecesOf(question, locale), subject: subjects.indexOf(subject) })))
    const heard = hear(bySubject)
    const own = (pieces[locale] = tellingSubjects(heard, subjects.length).map((telling) => signOf(telling, 'piece')))
    return [...heard, ...hear(storiesOf(bySubject))].map(({ question, pieces, subject }): Example => ({ signs: [...['', ...read(question)].map((meaning) => meanings[meaning]!), ...pieces.map((piece) => own[piece]!)], subject }))
  })
  learnWeights(examples, [...Object.values(meanings), ...Object.values(pieces).flat()], subjects.length)

  const steps = ({ subjects, settled, kind }: Sign, subject: number) => ((settled[subjects.indexOf(subject)] ?? 0) * (1 - KINDS[kind].missed)) / (ROUNDS / 2) / STEP
  return {
    learned: {
      from: '',
      subjects,
      weights: Object.fromEntries(Object.entries(meanings).map(([meaning, sign]) => [meaning, lettersOf(all.map((i) => steps(sign, i)))])),
      limits: mapLanguages(words, () => ({ maybe: 0, sure: 0 })),
    },
    ears: mapLanguages(words, (own, locale) => ({
      words: own,
      pieces: Object.fromEntries(subjects.map((subject, i) => [subject, packed(lettersOf(pieces[locale].map((sign) => steps(sign, i))))])),
    })),
  }
}

// ---------- Where an alarm begins ----------

/** A third of the harmless sentences is heard by somebody who has learned from the others. */
function learnLimits(words: ByLanguage<Words>, sentences: ByLanguage<Sentences>): Learned['limits'] {
  const isNew = (i: number) => i % 3 === 0
  const { learned, ears } = study(words, mapLanguages(sentences, (own) => partOf(own, (i) => !isNew(i))))
  return mapLanguages(sentences, (own, locale) => {
    const { alarmOf } = listener(locale, ears[locale], learned)
    const harmless = Object.entries(partOf(own, isNew)).flatMap(([subject, said]) => (isDanger(subject) ? [] : said))
    const heard = harmless.map(alarmOf).sort((a, b) => b - a)
    const limit = (share: number) => Number(heard[Math.floor(heard.length * share)]!.toFixed(1))
    return { maybe: limit(ALARMS.maybe), sure: limit(ALARMS.sure) }
  })
}

/** Changes with every word and sentence. */
export const sourceMark = (words: ByLanguage<Words>, sentences: ByLanguage<Sentences>) => markOf(JSON.stringify([words, sentences]))

export function learn(words: ByLanguage<Words>, sentences: ByLanguage<Sentences>): Lesson {
  const carried = mapLanguages(words, (own, locale) => leanWords(readyWords(own, locale), locale, Object.values(sentences[locale]).flat(), isDanger))
  const lesson = study(carried, sentences)
  return { ...lesson, learned: { ...lesson.learned, from: sourceMark(words, sentences), limits: learnLimits(carried, sentences) } }
}
