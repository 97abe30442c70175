import type { Wording } from '@/chance/wording'
import type { Answer } from '@/matters/AnswerHead.vue'
import { fill, getRaw, t } from '@/core/i18n'
import { inOneBreath } from '@/core/phrases'
import { entryOf } from '@/core/storage'
import { answerToAnything } from '@/matters/anyAnswer'
import { firstWordsOn, helpIn, isUrgent, signsOn } from '@/matters/firstWords'
import type { AnswerKey } from '../answers'
import type { GuaQi } from '../guaQi'
import type { StoredReading } from '../resultValidator'
import type { YingQiSpan } from '../timing/yingQiAnalyzer'
import { spanText } from './yingQiTexts'

/** In the order in which one reads them. */
const STEPS = ['when', 'do', 'turn'] as const
type Step = (typeof STEPS)[number]

/** An answer as its language has it, each part in one or more ways. With a weak season its head says how the two fit together. */
type Texts = Partial<Record<Step, readonly string[]>> & { seal?: string; says: readonly Head[]; weak?: readonly Head[] }
type Head = readonly [sentence: string, why: string]

export interface AnswerText extends Answer {
  /** Somebody may be in danger, and all else can wait. */
  isUrgent: boolean
  steps: { step: Step; text: string }[]
}

function textsFor({ matter, sign }: AnswerKey): Texts {
  const answers = getRaw<Record<string, Texts>>(`meihuaAnswers.${matter}`, {})
  return { says: [['', '']], ...answers.common, ...entryOf(answers, sign) }
}

/** The part that answers, and with what it begins. */
function headOf({ matter, sign, isWeak }: AnswerKey, { says, weak }: Texts, wording: Wording) {
  const heads = (isWeak && weak) || says
  const { place, begun } = wording.first(`${matter} ${sign}${heads === weak ? ' weak' : ''}`, heads.map(([sentence]) => sentence))
  return { head: heads[place]!, begun }
}

/** What the reading says to the question, in the language in use. */
export function answerText(key: AnswerKey, span: YingQiSpan, reading: Pick<StoredReading, 'matter' | 'question' | 'isSafe' | 'benGua'>, wording: Wording): AnswerText {
  const { matter, tone } = key
  if (isUrgent(matter)) return { isUrgent: true, ...helpIn(matter), tone: 'neutral', steps: [] }
  if (!matter) {
    const { do: text, ...answer } = { do: '', ...answerToAnything(reading.matter?.id ?? '', reading, { name: reading.benGua.name, moving: reading.benGua.dongYao }, wording) }
    return { isUrgent: false, ...answer, tone: 'neutral', steps: text ? [{ step: 'do', text }] : [] }
  }
  const { one } = wording
  const texts = textsFor(key)
  const says = (text?: string) => fill(text ?? '', { span: spanText(span) })
  const { head: [sentence, why], begun } = headOf(key, texts, wording)
  return {
    isUrgent: false,
    begun,
    first: firstWordsOn(matter, reading, wording),
    hint: signsOn(matter, wording),
    sentence: says(sentence),
    seal: tone === 'neutral' ? '' : texts.seal || t(`meihuaAnswers.seals.${tone}`),
    tone,
    why: says(why),
    steps: STEPS.flatMap((step) => (texts[step] ? { step, text: says(one(step, texts[step])) } : [])),
  }
}

/** The same as one text, for whoever reads on elsewhere. */
export function answerInOne({ first, hint, tone, sentence, why, steps }: AnswerText): string {
  const verdict = tone === 'neutral' ? '' : `【${t(`meihuaAnswers.seals.${tone}`)}】`
  return inOneBreath(verdict, first, hint, sentence, why, ...steps.map(({ text }) => text))
}

/** How the strength of the asker goes with the verdict. */
export function seasonEffect({ tone }: AnswerKey, { force }: GuaQi, { one }: Wording) {
  const verdict = tone === 'bad' ? 'bad' : 'good'
  return one('season', getRaw<readonly string[]>(`meihuaAnswers.season.${verdict}.${force}`, ['']))
}
