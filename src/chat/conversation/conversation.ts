import type { ReplyWords } from '../client/streamReply'
import { stripMarkdown } from '../reply/replyText'
import { type AiConversation, type ChatMessage, MAX_PERSISTED_MESSAGES } from './aiConversationStore'
import { brokenOff, readBrokenOff } from './brokenOff'
import { type ChatAnswer, type Event, isUnderWay, nextAnswer } from './chatAnswer'

export interface Question {
  role: 'user'
  id: string
  content: string
  timeStr: string
}

/** A turn of what the AI is told. `answerId` joins a question to its answer while the conversation is open. */
type Turn = ChatMessage & { answerId?: string }

/** What is shown, and what the AI is told of it. */
export interface Conversation {
  messages: readonly (Question | ChatAnswer)[]
  history: readonly Turn[]
}

/** A question with the id of its answer. The reading itself is sent like one, but not shown. */
export interface SentQuestion {
  id: string
  question: string
  isReading: boolean
  /** As `timeOf` gives it. */
  timeStr: string
}

/** "HH:mm" */
export const timeOf = (ms: number) => new Date(ms).toTimeString().slice(0, 5)

export const EMPTY: Conversation = { messages: [], history: [] }

// ---------- How it stands ----------

const isAnswer = (message: Question | ChatAnswer) => message.role === 'assistant'

export const answerIn = ({ messages }: Conversation, id: string) => messages.filter(isAnswer).find((answer) => answer.id === id)

/** Only one question at a time is on its way. */
export const isBusy = ({ messages }: Conversation) => messages.filter(isAnswer).some(isUnderWay)

/** Until something comes of it, the reading can be sent again. */
export const isStarted = ({ messages, history }: Conversation) =>
  history.some(({ role }) => role === 'assistant') || messages.some((message) => message.role === 'user' || message.stage !== 'failed' || message.content)

/** The last answer has broken off; the AI can be asked to go on. */
export function isInterrupted({ messages }: Conversation) {
  const last = messages.at(-1)
  return last?.role === 'assistant' && last.stage === 'failed' && Boolean(last.content)
}

/** The last question, for as long as no word has come in answer to it. */
export function unansweredIn({ messages }: Conversation): string | undefined {
  const [question, answer] = [messages.at(-2), messages.at(-1)]
  // One that was stored before anything came stands alone.
  if (answer?.role === 'user') return answer.content
  const isLost = answer?.role === 'assistant' && ['fetching', 'failed'].includes(answer.stage) && !answer.content
  return isLost && question?.role === 'user' ? question.content : undefined
}

/** Whether the AI is still told of the reading, whose parts have headings like 【本卦】. A long conversation loses its beginning. */
export const knowsReading = ({ history: [first] }: Conversation) => first?.role === 'user' && /^起?【/.test(first.content)

// ---------- What the AI is told ----------

const turn = (role: Turn['role'], content: string, more: Partial<Turn>): Turn => ({ role, content, reasoning: '', timeStr: '', ...more })

/** One that is asked again takes the place of the one that got no answer. */
function addQuestion(history: readonly Turn[], { id: answerId, question }: ChatAnswer): readonly Turn[] {
  if (!question.trim()) return history
  const last = history.at(-1)
  const isAgain = last?.role === 'user' && last.content === question
  return [...(isAgain ? history.slice(0, -1) : history), turn('user', question, { answerId })].slice(-MAX_PERSISTED_MESSAGES)
}

/** An answer stands behind its own question, whatever has been asked since, in place of an earlier part of it. */
function putAnswer(history: readonly Turn[], { id: answerId, content, reasoning, timeStr }: ChatAnswer): readonly Turn[] {
  const at = history.findIndex((turn) => turn.answerId === answerId) + 1
  const text = stripMarkdown(content)
  if (!at || !text) return history
  const later = history.slice(at).filter((turn) => turn.answerId !== answerId)
  return [...history.slice(0, at), turn('assistant', text, { answerId, reasoning: stripMarkdown(reasoning), timeStr }), ...later].slice(-MAX_PERSISTED_MESSAGES)
}

// ---------- What happens ----------

const newAnswer = ({ id, timeStr }: SentQuestion): ChatAnswer => ({ role: 'assistant', id, question: '', stage: 'asking', content: '', reasoning: '', fault: '', timeStr })

const newQuestion = ({ id, question, timeStr }: SentQuestion): Question => ({ role: 'user', id: `${id}?`, content: question, timeStr })

/** Why the reading couldn't be sent needn't stand there when it is sent again. */
const withoutFailures = ({ messages }: Conversation) => messages.filter((message) => message.role === 'user' || message.stage !== 'failed' || message.content)

/** Shows a question, and the place of its answer. */
export function ask(conversation: Conversation, asked: SentQuestion): Conversation {
  const before = asked.isReading ? withoutFailures(conversation) : [...conversation.messages, newQuestion(asked)]
  return { ...conversation, messages: [...before, newAnswer(asked)] }
}

/** Answers a question with words of our own. The AI is told neither. */
export const answerAtOnce = (conversation: Conversation, asked: SentQuestion, content: string): Conversation => ({
  ...conversation,
  messages: [...conversation.messages, newQuestion(asked), { ...newAnswer(asked), stage: 'done', content }],
})

/** Takes an answer away again of which nothing has come. */
export const drop = (conversation: Conversation, id: string): Conversation => ({ ...conversation, messages: conversation.messages.filter((message) => message.id !== id) })

/** The conversation after something has happened to an answer; the same object where that changes nothing. */
export function happen(conversation: Conversation, id: string, event: Event): Conversation {
  const answer = answerIn(conversation, id)
  const next = answer && nextAnswer(answer, event)
  if (!next || next === answer) return conversation
  const messages = conversation.messages.map((message) => (message === answer ? next : message))
  if (event.type === 'wrote') return { ...conversation, messages }
  return { messages, history: event.type === 'sent' ? addQuestion(conversation.history, next) : putAnswer(conversation.history, next) }
}

/** An answer that was under way when the app was closed, with the words that had come. */
type LeftAnswer = SentQuestion & ReplyWords & { fault: string }

/** Gives a stored question and its answer their id back, so that the rest comes to its place. Undefined when the question isn't stored. */
function findAgain({ messages, history }: Conversation, { id, question, isReading, timeStr, ...left }: LeftAnswer): Conversation | undefined {
  const isAsked = ({ role, content }: Turn | Question | ChatAnswer) => role === 'user' && content === question
  const told = history.findLastIndex(isAsked)
  const shown = isReading ? -1 : messages.findLastIndex(isAsked)
  if (told < 0 || (shown < 0 && !isReading)) return undefined

  const next = messages[shown + 1]
  const known = next?.role === 'assistant' ? next : undefined
  const words = left.content || !known ? left : known
  const answer: ChatAnswer = { ...newAnswer({ id, question, isReading, timeStr }), question, stage: 'fetching', content: words.content, reasoning: words.reasoning, fault: known?.fault || left.fault }
  return {
    messages: [...messages.slice(0, shown + 1), answer, ...messages.slice(shown + (known ? 2 : 1))],
    history: history.map((turn, at) => (at === told || (at === told + 1 && turn.role === 'assistant') ? { ...turn, answerId: id } : turn)),
  }
}

/** Goes on with an answer from before. `isStored`: the conversation was stored after its question had gone out. */
export function takeUp(conversation: Conversation, left: LeftAnswer, isStored: boolean): Conversation {
  const { id, question, content, reasoning, fault } = left
  const found = isStored && findAgain(conversation, left)
  if (found) return found
  const sent = happen(ask(conversation, left), id, { type: 'sent', question })
  return happen(sent, id, { type: 'broke', content, reasoning, fault, hasCopy: true })
}

// ---------- What is stored ----------

/** Nobody knows whether the rest of an answer will come, so until then it is stored as one that has broken off. */
function textOf({ content, stage, fault }: ChatAnswer, interrupted: string) {
  const text = stripMarkdown(content)
  if (stage === 'done') return text
  return text || stage === 'failed' ? brokenOff(text, fault || interrupted) : ''
}

function toStored(message: Question | ChatAnswer, interrupted: string): ChatMessage {
  const { role, content, timeStr } = message
  if (role === 'user') return { role, content, reasoning: '', timeStr }
  const isPlain = stripMarkdown(content) === content.trim()
  return { role, content: textOf(message, interrupted), reasoning: stripMarkdown(message.reasoning), timeStr, ...(!isPlain && { markdown: content }) }
}

/** `interrupted` says why an answer that still arrives isn't complete. */
export const toRecord = ({ messages, history }: Conversation, interrupted: string): Pick<AiConversation, 'conversationHistory' | 'visibleMessages'> => ({
  conversationHistory: history,
  visibleMessages: messages.map((message) => toStored(message, interrupted)),
})

export function fromRecord({ conversationHistory: history, visibleMessages }: AiConversation): Conversation {
  /** What the AI has said is no notice, though it may begin like one. */
  const wasSaid = (text: string) => history.some(({ content }) => content === text)

  function fromStored({ role, content, reasoning, timeStr, markdown }: ChatMessage, at: number): Question | ChatAnswer {
    const asked = { id: `restored_${at}`, question: '', isReading: false, timeStr }
    if (role === 'user') return { ...newQuestion(asked), content }
    const { text, fault } = wasSaid(content) ? { text: content } : readBrokenOff(content)
    return { ...newAnswer(asked), content: markdown ?? text, reasoning, fault: fault ?? '', stage: fault === undefined ? 'done' : 'failed' }
  }
  return { messages: visibleMessages.map(fromStored), history }
}
