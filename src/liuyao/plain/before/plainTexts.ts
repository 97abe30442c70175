import type { YongShiKey } from '../../judgement/findings/finding'
import type { PlainMatter } from './plainRules'

/** A short title and the sentence that makes it concrete. */
export type Titled = readonly [title: string, text: string]

/** How the matter runs. */
export type ProcessKey = 'chongToHe' | 'heToChong' | 'guaBianKe' | 'fanYin' | 'fuYin' | 'duFa' | 'liuChong' | 'liuHe'

/** How the thing asked about stands: out of sight, with a link missing, under a blow, strong or weak. */
type SubjectState = 'hidden' | 'void' | 'broken' | 'strong' | 'weak'

/** What holds the matter back: a link still missing, something that locks it in, or a blow it is taking this month. */
type DefectKind = 'void' | 'tomb' | 'broken'

/** Why a mistake is near: a missing link, a blow this month, a late turn, a weak footing, or nothing in particular. */
type RiskKind = 'kong' | 'po' | 'bianKe' | 'shiWeak' | 'generic'

/** A label, the answer to "who holds the key", and the reason in a sentence. */
type Relation = readonly [label: string, holder: string, reason: string]

export interface MatterTexts {
  /** Badge and headline under the signs that call for them, as in `plainRules`. */
  verdicts: Readonly<Record<string, Titled>>
  /** The guidance under the headline, filed alike. */
  subs: Readonly<Record<string, string>>
  subject: Readonly<Record<SubjectState, Titled>>
  /** How the matter and the asker stand to each other. */
  relations: Readonly<Record<YongShiKey, Relation>>
  /** Said in place of a relation that speaks of pressure when the verdict is good. */
  softened: Titled
  courses: Readonly<Record<ProcessKey, Titled>>
  /** What to do next. The first also answers "what to do now", so it must stand by itself. */
  actions: readonly [Titled, Titled, Titled]
  /** The first thing to do while the matter is held back, in place of the first action. */
  held?: Readonly<Record<DefectKind, Titled>>
  risks: Readonly<Record<RiskKind, string>>
  /** When the outlook changes, where safety, health or proof come before any date. */
  conditions?: readonly [Titled, Titled]
}

export interface PlainTimes {
  /** As the other texts of this group name them. */
  months: readonly string[]
  thisMonth: string
  nextMonth: string
  month: string
  monthNextYear: string
  /** For a board that doesn't say when it was cast. */
  someMonth: string
  day: string
  dayNextYear: string
  second: string
  sticking: string
  far: string
  none: string
}

type Turn = 'noMovement' | 'waitingForThem' | 'pressure' | 'firstTalkFails' | 'riskWindow' | 'raising' | 'waitingForSignal'

/** All words of the plain reading in one language: the text pack `liuyaoPlain`. */
export interface PlainTexts {
  times: PlainTimes
  reasons: { readonly steady: Titled }
  /** What would change the outlook, and what to do then. */
  turns: Readonly<Record<Turn, Titled>>
  courseNames: Readonly<Record<ProcessKey, string>>
  /** What a matter's own texts lack, those of `other` say. */
  matters: { readonly other: MatterTexts } & Readonly<Record<PlainMatter, Partial<MatterTexts>>>
}

/** Everything that can be said about a matter. */
export function textsOfMatter({ matters }: PlainTexts, matter: PlainMatter): MatterTexts {
  const { other, [matter]: own } = matters
  return { ...other, ...own, relations: { ...other.relations, ...own.relations }, courses: { ...other.courses, ...own.courses } }
}
