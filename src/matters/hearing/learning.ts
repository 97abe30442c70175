import type { Locale } from '@/core/locales'
import { DANGERS, type Ear, type Learned, listener, STEP } from './hearing'
import { leanWords, lettersOf, markOf, type Marks, marksOf, PIECES, piecesOf, readerOf, type Words } from './reading'

/** Questions as people type them, by what they are about. */
export type Sentences = Readonly<Record<string, readonly string[]>>
export type ByLanguage<T> = Readonly<Record<Locale, T>>

/** What `npm run listen` writes. */
interface Lesson {
  learned: Learned
  ears: ByLanguage<Ear>
}

const PARTS = 5
const ROUNDS = 15
const PACE = 0.15
const FORGETTING = 0.002
/** Of harmless questions, so many may sound like a danger, and so many like a sure one. */
const ALARMS = { maybe: 0.029, sure: 0.006 }

const languagesOf = <T>(by: ByLanguage<T>) => Object.entries(by) as [Locale, T][]
const isDanger = (subject: string) => (DANGERS as readonly string[]).includes(subject)
const partOf = (sentences: Sentences, isWanted: (i: number) => boolean): Sentences =>
  Object.fromEntries(Object.entries(sentences).map(([subject, said]) => [subject, said.filter((_, i) => isWanted(i))]))

// ---------- What each meaning says ----------

interface Example {
  meanings: readonly number[]
  subject: number
}

/** Always the same order, so that the same sentences teach the same. */
function shuffled<T>(list: readonly T[], seed: number): T[] {
  const random = () => (seed = (seed * 16807) % 2147483647) / 2147483647
  return list.map((item) => ({ item, place: random() })).sort((a, b) => a.place - b.place).map(({ item }) => item)
}

/** Logistic regression: each mistake moves the weights of the meanings that led to it. */
function weightsFor(examples: readonly Example[], meanings: number, subjects: number): Float64Array[] {
  const weights = Array.from({ length: meanings }, () => new Float64Array(subjects))
  const moved = weights.map((row) => new Float64Array(row.length).fill(0.01))
  const scores = new Float64Array(subjects)
  for (let round = 1; round <= ROUNDS; round++) {
    for (const { meanings: known, subject } of shuffled(examples, round)) {
      let sum = 0
      for (let i = 0; i < subjects; i++) sum += scores[i] = Math.exp(known.reduce((score, meaning) => score + weights[meaning]![i]!, 0))
      for (let i = 0; i < subjects; i++) {
        const fault = scores[i]! / sum - (i === subject ? 1 : 0)
        for (const meaning of known) {
          const step = fault + FORGETTING * weights[meaning]![i]!
          moved[meaning]![i]! += step * step
          weights[meaning]![i]! -= (PACE * step) / Math.sqrt(moved[meaning]![i]!)
        }
      }
    }
  }
  return weights
}

function learnWeights(marks: ByLanguage<Marks>, sentences: ByLanguage<Sentences>): Pick<Learned, 'subjects' | 'weights'> {
  const subjects = Object.keys(sentences['zh-CN'])
  const meanings = ['', ...Object.keys(marks['zh-CN'])]
  const examples = languagesOf(sentences).flatMap(([locale, bySubject]) => {
    const read = readerOf(marks[locale], locale)
    return Object.entries(bySubject).flatMap(([subject, said]) =>
      said.map((question): Example => ({ meanings: [0, ...read(question).map((meaning) => meanings.indexOf(meaning))], subject: subjects.indexOf(subject) })),
    )
  })
  const weights = weightsFor(examples, meanings.length, subjects.length)
  return { subjects, weights: Object.fromEntries(meanings.map((meaning, i) => [meaning, lettersOf(weights[i]!.map((weight) => weight / STEP))])) }
}

// ---------- What sounds through ----------

/** How much more often each piece stands in sentences of danger than in others. */
function learnPieces(sentences: Sentences, locale: Locale): string {
  const seen = [new Uint16Array(PIECES), new Uint16Array(PIECES)] as const
  const total = [0, 0]
  for (const [subject, said] of Object.entries(sentences)) {
    const side = isDanger(subject) ? 1 : 0
    total[side]! += said.length
    for (const question of said) for (const piece of piecesOf(question, locale)) seen[side][piece]!++
  }
  const share = (side: 0 | 1, piece: number) => Math.log((seen[side][piece]! + 1) / (total[side]! + 2))
  // Few different letters take less room, and tell as much.
  const coarse = (steps: number) => 3 * Math.round(Math.max(-6, Math.min(6, steps)) / 3)
  return lettersOf(Array.from({ length: PIECES }, (_, piece) => (seen[0][piece]! + seen[1][piece]! ? coarse((share(1, piece) - share(0, piece)) / STEP) : 0)))
}

// ---------- Where an alarm begins ----------

const mapLanguages = <T, U>(by: ByLanguage<T>, change: (own: T, locale: Locale) => U) =>
  Object.fromEntries(languagesOf(by).map(([locale, own]) => [locale, change(own, locale)])) as Record<Locale, U>

function study(marks: ByLanguage<Marks>, sentences: ByLanguage<Sentences>): Lesson {
  const ears = mapLanguages(sentences, (own, locale) => ({ words: marks[locale], pieces: learnPieces(own, locale) }))
  return { learned: { from: '', ...learnWeights(marks, sentences), limits: mapLanguages(marks, () => ({ maybe: 0, sure: 0 })) }, ears }
}

/** Each fifth of the harmless sentences is heard by somebody who has learned from the other four. */
function learnLimits(marks: ByLanguage<Marks>, sentences: ByLanguage<Sentences>): Learned['limits'] {
  const alarms = mapLanguages(sentences, () => [] as number[])
  for (let part = 0; part < PARTS; part++) {
    const { learned, ears } = study(marks, mapLanguages(sentences, (own) => partOf(own, (i) => i % PARTS !== part)))
    for (const [locale, own] of languagesOf(sentences)) {
      const { alarmOf } = listener(locale, ears[locale], learned)
      const harmless = Object.entries(partOf(own, (i) => i % PARTS === part)).filter(([subject]) => !isDanger(subject))
      alarms[locale].push(...harmless.flatMap(([, said]) => said.map((question) => alarmOf(question))))
    }
  }
  const limit = (heard: readonly number[], share: number) => Number([...heard].sort((a, b) => b - a)[Math.floor(heard.length * share)]!.toFixed(1))
  return mapLanguages(alarms, (heard) => ({ maybe: limit(heard, ALARMS.maybe), sure: limit(heard, ALARMS.sure) }))
}

/** What the app carries of the words. The graver a meaning, the rarer its words may be. */
function carriedMarks(words: Words, sentences: Sentences, locale: Locale): Marks {
  const read = readerOf(marksOf(words, locale), locale)
  const shareOf = (isWanted: (subject: string) => boolean) => {
    const heard = Object.entries(sentences).flatMap(([subject, said]) => (isWanted(subject) ? said.map((question) => read(question)) : []))
    return (meaning: string) => heard.filter((meanings) => meanings.includes(meaning)).length / heard.length
  }
  const [inDanger, inPeace] = [shareOf(isDanger), shareOf((subject) => !isDanger(subject))]
  const graveness = (meaning: string) => (isDanger(meaning) ? 2 : inDanger(meaning) < inPeace(meaning) ? 0 : 1)
  return marksOf(leanWords(words, locale, Object.values(sentences).flat(), graveness), locale)
}

/** Changes with every word and sentence. */
export const sourceMark = (words: ByLanguage<Words>, sentences: ByLanguage<Sentences>) => markOf(JSON.stringify([words, sentences]))

export function learn(words: ByLanguage<Words>, sentences: ByLanguage<Sentences>): Lesson {
  const marks = mapLanguages(words, (own, locale) => carriedMarks(own, sentences[locale], locale))
  const lesson = study(marks, sentences)
  return { ...lesson, learned: { ...lesson.learned, from: sourceMark(words, sentences), limits: learnLimits(marks, sentences) } }
}
