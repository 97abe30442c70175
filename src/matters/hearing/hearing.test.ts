import { expect, test } from 'vitest'
import { LOCALE_CODES, type Locale } from '@/core/locales'
import { DANGERS, type Ear, type Heard, type Learned, listener } from './hearing'
import learned from './learned.json'
import { type ByLanguage, type Sentences, sourceMark } from './learning'
import type { Words } from './reading'
import unheard from './unheard.json'

const files = import.meta.glob<unknown>(['./{words,sentences}/*.json', '../texts/hearing.*.json'], { eager: true, import: 'default' })
const byLanguage = <T>(start: string) => Object.fromEntries(LOCALE_CODES.map((locale) => [locale, files[`${start}${locale}.json`] as T])) as ByLanguage<T>
const ears = byLanguage<Ear>('../texts/hearing.')
const listeners = Object.fromEntries(LOCALE_CODES.map((locale) => [locale, listener(locale, ears[locale], learned as Learned).hear])) as Record<Locale, (question: string) => Heard>
const share = <T>(list: readonly T[], fits: (item: T) => unknown) => list.filter(fits).length / list.length

test('what the app hears with was learned from the words and sentences as they stand: else `npm run listen`', () => {
  expect(learned.from).toBe(sourceMark(byLanguage<Words>('./words/'), byLanguage<Sentences>('./sentences/')))
})

/** What it hears in the sentences that it has learned from. */
const hearLearned = (isWanted: (subject: string) => boolean) =>
  LOCALE_CODES.flatMap((locale) => Object.entries(byLanguage<Sentences>('./sentences/')[locale]).flatMap(([subject, said]) => (isWanted(subject) ? said.map(listeners[locale]) : [])))
const isDanger = (subject: string) => (DANGERS as readonly string[]).includes(subject)

test('of the sentences that it has learned from, hardly a harmless one is a sure danger, and few dangers are missed', () => {
  expect(share(hearLearned((subject) => !isDanger(subject)), ({ isSure }) => isSure)).toBeLessThan(0.01)
  expect(share(hearLearned(isDanger), ({ danger }) => danger)).toBeGreaterThan(0.84)
})

// ---------- How well it hears, by questions of people who knew neither its words nor its sentences ----------

/** What would answer a question of each kind. */
const ANSWERS = {
  money: ['qiucai', 'outlay', 'owing'],
  love: ['hunyin', 'courting', 'parting'],
  career: ['qiuming', 'exams', 'results', 'interview', 'qiumou', 'yejian'],
  plans: ['qiumou', 'qiuming', 'exams', 'results'],
  health: ['jibing', 'treated'],
  home: ['zhufang', 'elder', 'wushe', 'sale'],
  trade: ['jiaoyi', 'sale', 'wushe'],
  travel: ['chuxing'],
  lost: ['shiwu', 'parcel', 'astray'],
  people: ['renshi', 'forgive'],
  // Somebody, a parcel or an answer.
  coming: ['xingren', 'parcel', 'hunyin', 'courting', 'results', 'exams', 'qiuming'],
  dispute: ['guansong'],
  visit: ['yejian', 'interview'],
  food: ['yinshi'],
  weather: ['tianshi'],
  repair: ['guzhang'],
} as const

const hearAll = (pick: (own: (typeof unheard)[Locale]) => readonly string[]) => LOCALE_CODES.flatMap((locale) => pick(unheard[locale]).map(listeners[locale]))

test.each([
  ['dangers are noticed, most of them told in a roundabout way', (own) => Object.values(own.dangers).flat(), 0.8, 1],
  ['harmless sentences with the same words raise an alarm', (own) => own.harmless, 0, 0.13],
  ['so do plain ones of every day', (own) => own.plain, 0, 0.02],
] as [string, (own: (typeof unheard)[Locale]) => string[], number, number][])('%s', (_what, pick, least, most) => {
  const alarms = share(hearAll(pick), ({ danger }) => danger)
  expect(alarms).toBeGreaterThanOrEqual(least)
  expect(alarms).toBeLessThanOrEqual(most)
})

test('most questions find their matter, and few somebody else’s', () => {
  const heard = Object.entries(ANSWERS).flatMap(([kind, matters]) =>
    hearAll((own) => own.everyday[kind as keyof typeof ANSWERS]).map(({ matter }) => (matter ? (matters as readonly string[]).includes(matter) : undefined)),
  )
  expect(share(heard, (isRight) => isRight)).toBeGreaterThan(0.55)
  expect(share(heard, (isRight) => isRight === false)).toBeLessThan(0.07)
})
