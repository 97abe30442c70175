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

/** What goes with an answer. A verdict may say it, or the matter for all its verdicts. */
interface Advice {
  /** Says what its {date} is for. */
  when: string
  /** Said in its place where the board tells no day. */
  undated?: string
  /** Who holds the key, where it isn't the board that tells it. */
  who?: string
  /** What can be done now, and what would be a mistake, in a few words. */
  now: string
  fear: string
  /** What would change the answer. */
  turn: Titled
  /** What to do if nothing comes {by} then, or if something worse is behind the question. */
  otherwise: Titled
  steps: readonly [Titled, Titled, Titled]
  /** Reasons where it isn't the board that gives them. */
  reasons?: readonly [Titled, Titled, Titled]
}

type VerdictTexts = Partial<Advice> & { answers: Readonly<Record<string, AnswerText>> }

export interface MatterTexts extends Partial<Advice>, Partial<Record<PlainVerdict, VerdictTexts>> {
  /** True whatever the verdict. The third says who holds the key. */
  relations?: Readonly<Record<RelationKind, readonly [title: string, text: string, who: string]>>
  grounds?: Readonly<Partial<Record<GroundKind, Titled>>>
}

export interface PlainTimes {
  /** As the other texts of this group name them. */
  months: readonly string[]
  day: string
  dayNextYear: string
  next: string
  by: string
  /** In place of a day that nobody knows. */
  aWhile: string
}

/** All words of the plain reading in one language: the text pack `liuyaoPlain`. */
export interface PlainTexts {
  times: PlainTimes
  /** True whatever the verdict. */
  courses: Readonly<Record<ProcessKey | 'steady', Titled>>
  matters: Readonly<Record<PlainMatter, MatterTexts>>
}

/** The answers of a verdict with all that goes with them. */
export function textsOfVerdict(matter: MatterTexts, verdict: PlainVerdict): Advice & VerdictTexts {
  return { ...matter, ...matter[verdict] } as Advice & VerdictTexts
}
