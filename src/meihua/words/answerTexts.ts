import type { Wording } from '@/chance/wording'
import type { Answer } from '@/components/AnswerHead.vue'
import { fill, getRaw, t } from '@/core/i18n'
import { inOneBreath } from '@/core/phrases'
import { entryOf } from '@/core/storage'
import { answerToAnything, type Asked, firstWordsOn, helpIn, isUrgent, signsOn } from '@/matters/firstWords'
import type { AnswerKey } from '../answers'
import type { GuaQi } from '../guaQi'
import type { YingQiSpan } from '../timing/yingQiAnalyzer'
import { spanText } from './timingTexts'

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

/** What the reading says to the question, in the language in use. */
export function answerText(key: AnswerKey, span: YingQiSpan, asked: Asked, wording: Wording): AnswerText {
  const { matter, tone, sign, isWeak } = key
  if (isUrgent(matter)) return { isUrgent: true, ...helpIn(matter), tone: 'neutral', steps: [] }
  const first = firstWordsOn(matter, asked, wording)
  if (!matter) {
    const { sentence, why, do: text } = answerToAnything(asked, sign === '用克体' ? 'worst' : tone === 'neutral' ? 'open' : tone, isWeak)
    return { isUrgent: false, first, sentence, why, tone: 'neutral', steps: [{ step: 'do', text }] }
  }
  const { one } = wording
  const texts = textsFor(key)
  const says = (text?: string) => fill(text ?? '', { span: spanText(span) })
  const [sentence, why] = one('answer', (isWeak && texts.weak) || texts.says)
  return {
    isUrgent: false,
    first,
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
