import { isRecord } from '@/core/storage'
import type { PlainMatter, PlainVerdict } from './plainRules'

/** A short title and the sentence that makes it concrete. */
type Titled = readonly [title: string, text: string]

/** What was asked, answered; why; and the seal, verdict and advice joined by " · ". Where a verdict would do harm there is none. */
export type AnswerText = readonly [sentence: string, why: string, seal?: string]

/** How the matter runs. */
export type ProcessKey = 'chongToHe' | 'heToChong' | 'guaBianKe' | 'fanYin' | 'fuYin' | 'duFa' | 'liuChong' | 'liuHe'

/** Between the asker and what he asks about: it comes to him, is his to take, his equal, wants something of him, or presses him. */
export type RelationKind = 'comes' | 'yours' | 'even' | 'asks' | 'presses'

/** What speaks for a matter and against it: how the thing itself stands, the asker, and the others. */
export type GroundKind = 'strong' | 'steady' | 'helped' | 'weak' | 'held' | 'tired' | 'opposed'

/** Ways to say the same. Any of them may stand beside any other text of its verdict. */
type Ways<T> = readonly T[]

/** What goes with an answer. A verdict may say it, or the matter for all its verdicts. */
interface Advice {
  /** Says what its {date} is for. */
  when: Ways<string>
  /** Said in its place where the board tells no day. */
  undated?: Ways<string>
  /** Who holds the key, where it isn't the board that tells it. */
  who?: Ways<string>
  /** What can be done now, and what would be a mistake, in a few words. */
  now: Ways<string>
  fear: Ways<string>
  /** What would change the answer. */
  turn: Ways<Titled>
  /** What to do if nothing comes {by} then, or if something worse is behind the question. */
  otherwise: Ways<Titled>
  /** Three or more, of which a reading takes three. */
  steps: readonly Titled[]
  /** The same for reasons, where it isn't the board that gives them. */
  reasons?: readonly Titled[]
}

type VerdictTexts = Partial<Advice> & { answers: Readonly<Record<string, Ways<AnswerText>>> }

export interface MatterTexts extends Partial<Advice>, Partial<Record<PlainVerdict, VerdictTexts>> {
  /** More ways to say it, for a thing that is at home or out in town: no reason looks for it where the answer doesn't. */
  at?: Readonly<Record<'home' | 'town', object>>
  /** True whatever the verdict. The third says who holds the key. */
  relations?: Readonly<Partial<Record<RelationKind, Ways<readonly [title: string, text: string, who: string]>>>>
  grounds?: Readonly<Partial<Record<GroundKind, Ways<Titled>>>>
}

export interface PlainTimes {
  /** As the other texts name a day. */
  day: string
  next: string
  by: string
  /** In place of a day that nobody knows. */
  aWhile: string
}

/** What all matters share: the text pack `liuyaoPlain`. */
export interface PlainTexts {
  times: PlainTimes
  /** True whatever the verdict. */
  courses: Readonly<Record<ProcessKey | 'steady', Ways<Titled>>>
}

/** The packs with the words of each matter. Matters that are asked about together lie together. */
const PACKS = {
  plainMoney: ['qiucai', 'outlay', 'jiaoyi', 'sale', 'wushe'],
  plainWork: ['qiuming', 'exams', 'results', 'qiumou', 'yejian', 'interview', 'guansong'],
  plainHeart: ['hunyin', 'courting', 'renshi', 'zhuixing', 'yinshi'],
  plainHome: ['zhufang', 'elder', 'guzhang', 'shiwu', 'parcel', 'fenmu'],
  plainAway: ['chuxing', 'xingren', 'tianshi', 'year', 'chouka', 'manghe'],
  plainBody: ['jibing', 'treated', 'shengchan', 'hoping'],
} as const satisfies Record<string, readonly PlainMatter[]>

type PackName = keyof typeof PACKS
/** A matter without a pack is a fault of types. */
type Missing = Exclude<PlainMatter, (typeof PACKS)[PackName][number]>
const NAMES = Object.keys(PACKS) as [Missing] extends [never] ? PackName[] : never

export const packOf = (matter: PlainMatter): PackName => NAMES.find((name) => (PACKS[name] as readonly PlainMatter[]).includes(matter))!

/** The ways of both, list by list. */
const together = (some: unknown, more: unknown): unknown => {
  if (Array.isArray(some) && Array.isArray(more)) return [...some, ...more]
  return isRecord(some) && isRecord(more) ? { ...some, ...Object.fromEntries(Object.entries(more).map(([key, ways]) => [key, together(some[key], ways)])) } : more
}

export const textsAt = (texts: MatterTexts, place: 'home' | 'town'): MatterTexts => (texts.at ? (together(texts, texts.at[place]) as MatterTexts) : texts)

/** The answers of a verdict with all that goes with them. */
export function textsOfVerdict(matter: MatterTexts, verdict: PlainVerdict): Advice & VerdictTexts {
  return { ...matter, ...matter[verdict] } as Advice & VerdictTexts
}
