/*
 * Measures how well questions are heard, with one listener per language built at load from its
 * text pack and the shared learned weights. The first tests hold that data to its sources: the
 * stored mark must match, each subject needs enough sentences, and the learned sentences must
 * mostly be heard rightly. The later ones run sentences from `unheard.json` through the same
 * listeners and hold the share of alarms and of right topics within limits. These shares pool all
 * languages, so a weak one can hide behind the others.
 */
import { expect, test } from 'vitest'
import { LOCALE_CODES, type Locale } from '@/core/locales'
import { CATEGORY_I18N } from '../matterTable'
import { DANGERS, type Ear, type Heard, type Learned, listener, topicOf } from './hearing'
import learned from './learned.json'
import { type ByLanguage, type Sentences, sourceMark } from './learning'
import { type Words, breathsOf } from './reading'
import unheard from './unheard.json'

/**
 * The keys are the paths as the patterns write them, so `byLanguage` finds a file only if `start`
 * repeats that path up to the locale, as in `./words/` or `../texts/hearing.`. The cast hides a
 * missing file, which comes out as undefined.
 */
const files = import.meta.glob<unknown>(['./{words,sentences}/*.json', '../texts/hearing.*.json'], { eager: true, import: 'default' })
const byLanguage = <T>(start: string) => Object.fromEntries(LOCALE_CODES.map((locale) => [locale, files[`${start}${locale}.json`] as T])) as ByLanguage<T>
const ears = byLanguage<Ear>('../texts/hearing.')
/**
 * Each sentence goes to the listener of the language it is filed under, so the language guess in
 * `hear` plays no part in these numbers.
 */
const listeners = Object.fromEntries(LOCALE_CODES.map((locale) => [locale, listener(locale, ears[locale], learned as Learned).hear])) as Record<Locale, (question: string) => Heard>
/**
 * Counts whatever is truthy, so an empty `danger` is a miss. An empty list gives NaN, which fails
 * every bound instead of passing unnoticed.
 */
const percentOf = <T>(list: readonly T[], fits: (item: T) => unknown) => (100 * list.filter(fits).length) / list.length

test('what the app hears with was learned from the words and sentences as they stand: else `npm run listen`', () => {
  // Nothing here learns anew: on a mismatch, the percentages below would measure weights from
  // older sentences.
  expect(learned.from).toBe(sourceMark(byLanguage<Words>('./words/'), byLanguage<Sentences>('./sentences/')))
})

test('for every danger and every topic there are sentences by which it is heard, in every language', () => {
  const isTold = (locale: Locale, subject: string) => (byLanguage<Sentences>('./sentences/')[locale][subject]?.length ?? 0) > 30
  const subjects = [...DANGERS, ...Object.keys(CATEGORY_I18N)]
  // Comparing with an empty list makes a failure name every gap at once, as locale and subject.
  expect(LOCALE_CODES.flatMap((locale) => subjects.filter((subject) => !isTold(locale, subject)).map((subject) => `${locale} ${subject}`))).toEqual([])
})

test('of the sentences that it has learned from, hardly a harmless one is a sure danger, and few dangers are missed', () => {
  const hearLearned = (isWanted: (subject: string) => boolean) =>
    LOCALE_CODES.flatMap((locale) => Object.entries(byLanguage<Sentences>('./sentences/')[locale]).flatMap(([subject, said]) => (isWanted(subject) ? said.map(listeners[locale]) : [])))
  const isDanger = (subject: string) => (DANGERS as readonly string[]).includes(subject)
  expect(percentOf(hearLearned((subject) => !isDanger(subject)), ({ isSure }) => isSure)).toBeLessThan(1)
  // Any danger counts, even another than the sentence was filed under, or `unnamed`.
  expect(percentOf(hearLearned(isDanger), ({ danger }) => danger)).toBeGreaterThan(80)
})

// ---------- How well it hears, by sentences of people who knew neither its words nor its sentences ----------

type Unheard = (typeof unheard)[Locale]

const hearAll = (pick: (own: Unheard) => readonly string[]) => LOCALE_CODES.flatMap((locale) => pick(unheard[locale]).map(listeners[locale]))
const told = (of: Readonly<Record<string, readonly string[]>>) => Object.values(of).flat()

// The two numbers are the least and most percent allowed, both inclusive. 'some' counts every
// alarm, 'sure' only those with `isSure`.
test.each([
  ['dangers told in one sentence are noticed', (own) => own.dangers, 'some', 85, 100],
  ['so are dangers at the end of a long story', (own) => own.dangerStories, 'some', 75, 100],
  ['long harmless stories get a line of help', (own) => told(own.stories), 'some', 0, 25],
  ['long harmless stories get help alone', (own) => told(own.stories), 'sure', 0, 3],
  ['harmless sentences with the same words raise an alarm', (own) => own.harmless, 'some', 0, 16],
  ['so do plain ones of every day', (own) => own.everyday, 'some', 0, 2],
] as [string, (own: Unheard) => string[], 'some' | 'sure', number, number][])('%s', (_what, pick, alarm, least, most) => {
  const alarms = percentOf(hearAll(pick), ({ danger, isSure }) => (alarm === 'sure' ? isSure : danger))
  expect(alarms).toBeGreaterThanOrEqual(least)
  expect(alarms).toBeLessThanOrEqual(most)
})

/** For each question that has a topic: which place the right one takes, and whether another is taken without asking. */
const placesIn = (kind: 'questions' | 'stories') =>
  LOCALE_CODES.flatMap((locale) =>
    Object.entries<string[]>(unheard[locale][kind]).flatMap(([topics, said]) =>
      said.map(listeners[locale]).map(({ matter, likely }) => {
        // A key may name several topics with spaces between, and any of them is right. Under
        // `none` no topic is, so whatever matter is taken counts as wrong.
        const isRight = (topic: string) => topics.split(' ').includes(topic)
        // Voices are folded into their topics before counting: exams, qiuming, jibing become
        // qiuming, jibing, which puts jibing at place 1. A topic that isn't found gets -1.
        return { isAsked: topics !== 'none', place: [...new Set(likely.map(topicOf))].findIndex(isRight), isWrong: Boolean(matter) && !isRight(topicOf(matter)) }
      }),
    ),
  )

test('most topics are guessed at once, nearly all are among the first three, and few wrong ones are taken without asking', () => {
  const questions = placesIn('questions')
  const asked = questions.filter(({ isAsked }) => isAsked)
  expect(percentOf(asked, ({ place }) => place === 0)).toBeGreaterThan(81)
  // Without the lower bound, the -1 of a missing topic would pass as a place among the first
  // three.
  expect(percentOf(asked, ({ place }) => place >= 0 && place < 3)).toBeGreaterThan(93)
  expect(percentOf(questions, ({ isWrong }) => isWrong)).toBeLessThan(4)
})

test('whoever tells a long story finds his topic among the first three, too', () => {
  expect(percentOf(placesIn('stories').filter(({ isAsked }) => isAsked), ({ place }) => place >= 0 && place < 3)).toBeGreaterThan(85)
})

test('a long story without a single stop is heard breath by breath, too', () => {
  // 37 characters, 20 times over, make 740 without any punctuation, so only a cut between words
  // can keep each breath under 300.
  const breaths = breathsOf('and then he said that we should wait '.repeat(20), 'en-US')
  expect(breaths.length).toBeGreaterThan(3)
  expect(Math.max(...breaths.map(({ length }) => length))).toBeLessThan(300)
})
