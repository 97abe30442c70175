import { getLocale } from '@/core/i18n'
import type { ChatQuestion, PayMethod } from '../client/chatStream'
import { buildPersonaRequestFields, type PersonaPrefs } from '../persona/aiPersona'
import type { AiChatGuaInfo } from '../reading/askedReading'
import { chosenReplyLanguage, resolveReplyPrompt } from '../reply/replyLanguages'
import { contextOf } from './aiConversationStore'
import { type Conversation, knowsReading } from './conversation'

/** By which model a question is answered, and who pays for it. */
export interface Way {
  model: string
  payMethod: PayMethod
}

interface Sent {
  replyId: string
  question: string
  /** The reading as the AI is told of it. */
  reading: string
}

/** A question as the service gets it: with what was said before, and how the user wants to be answered. */
export function chatQuestion({ replyId, question, reading }: Sent, conversation: Conversation, { system }: AiChatGuaInfo, persona: PersonaPrefs, way: Way): ChatQuestion {
  const language = chosenReplyLanguage()
  const isKnown = knowsReading(conversation)
  // What the reading is about may have been put right since the talk began.
  const history = isKnown && question !== reading ? conversation.history.map((turn, at) => (at ? turn : { ...turn, content: reading })) : conversation.history
  const context = contextOf(history, question, question === reading || isKnown ? undefined : reading)
  return {
    ...way,
    replyId,
    messages: [...context, { role: 'user', content: question }],
    serverPromptV1: true,
    replyLanguage: resolveReplyPrompt(language),
    followUserLanguage: language === 'auto',
    systemVariant: system === 'liuyao' ? 'liuyao' : undefined,
    ...buildPersonaRequestFields(persona, language, getLocale()),
  }
}
