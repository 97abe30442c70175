import { entryOf } from '@/core/storage'
import type { Namespace } from '@/core/namespaces'
import { textsForAnything } from '@/matters/anyAnswer'
import { answeredMatter, isJudged } from '@/matters/firstWords'
import type { Matter } from '@/matters/hearing/hearing'
import type { GuaQi } from './guaQi'
import { RELATION_VERDICT, type Verdict, dominantTrigram } from './matterRules'
import type { StoredReading } from './resultValidator'

/** Which texts answer a reading, and how they sound. */
export interface AnswerKey {
  /** What is asked about; empty where the hexagram itself has to answer. */
  matter: string
  /** The relation of body and function; for the weather, the trigram that rules it. */
  sign: string
  /** Neutral where a verdict would do harm, or make no sense. */
  tone: Verdict | 'neutral'
  /** The signs are good, but the season leaves the asker little strength. */
  isWeak: boolean
}

/** What a page can show beneath an answer. */
type Card = 'omen' | 'relation' | 'timing'

const CARDS: readonly Card[] = ['omen', 'relation', 'timing']

/** A good sign must not ask for one more draw, or for anybody's savings; and the weather knows neither body nor function. */
const WITHOUT_VERDICT: readonly string[] = ['chouka', 'manghe', 'outlay', 'tianshi'] satisfies Matter[]

/** A dinner is tonight, a year takes a year, and forgiving as long as it takes. */
const WITHOUT_DATE: readonly string[] = ['yinshi', 'year', 'forgive'] satisfies Matter[]

/** The cards that carry an answer on. Where nothing is judged stands none. */
export function cardsOf(matter: string): readonly Card[] {
  if (!isJudged(matter)) return []
  if (WITHOUT_VERDICT.includes(matter)) return ['omen']
  return WITHOUT_DATE.includes(matter) ? CARDS.filter((card) => card !== 'timing') : CARDS
}

type AskedReading = Pick<StoredReading, 'matter' | 'question' | 'isSafe' | 'tiYong' | 'benGua' | 'huGua' | 'bianGua'>

/** What is answered; empty where the hexagram itself has to. */
export function matterOf(reading: Pick<AskedReading, 'matter' | 'question' | 'isSafe'>): string {
  const matter = answeredMatter(reading.matter?.id ?? '', reading)
  // For what is broken one asks the lines of Liuyao.
  return matter === 'guzhang' ? '' : matter
}

/** What to load before a reading can be shown. Most need nothing beyond the page's own texts. */
export const textsOfReading = (reading: Pick<AskedReading, 'matter' | 'question' | 'isSafe'> & { benGua: { name: string } }): readonly Namespace[] =>
  matterOf(reading) ? [] : textsForAnything(reading.matter?.id ?? '', reading, reading.benGua.name)

/** Null when the record lacks what would answer. */
export function answerTo(reading: AskedReading, strength: GuaQi | null): AnswerKey | null {
  const matter = matterOf(reading)
  const sign = matter === 'tianshi' ? (dominantTrigram(reading) ?? 'unknown') : (reading.tiYong?.relationType ?? '')
  if (!isJudged(matter) || WITHOUT_VERDICT.includes(matter)) return { matter, sign, tone: 'neutral', isWeak: false }
  const verdict = entryOf(RELATION_VERDICT, sign)
  return verdict ? { matter, sign, tone: verdict, isWeak: verdict !== 'bad' && strength?.force === 'weak' } : null
}
