import { isRecord, textOf } from '@/core/storage'

/** One message, as it is stored and as the AI gets it. */
export interface ChatMessage {
  role: 'user' | 'assistant'
  /** Plain text. */
  content: string
  reasoning: string
  /** "HH:mm", or empty. */
  timeStr: string
  /** An answer as the AI wrote it, where that isn't plain text. */
  markdown?: string
}

interface ConversationPersona {
  id: string
  custom: string
  address: string
}

/** What was said about a reading. It lies with the reading, as `aiConversation`; other versions of the app read and write it, too. */
export interface AiConversation {
  version: 1
  sessionId: string
  historyId: string
  createdAt: number
  updatedAt: number
  /** The user has agreed to spend spirit stones on it. */
  consumptionConfirmed: boolean
  /** What the AI is told, beginning with the reading. */
  conversationHistory: readonly ChatMessage[]
  /** What is shown. The reading isn't, notices are. */
  visibleMessages: readonly ChatMessage[]
  /** In whose voice the AI answers. */
  persona?: ConversationPersona
}

/** What goes along with a question. */
const MAX_CONTEXT_MESSAGES = 20
const MAX_CONTEXT_CHARACTERS = 24_000
/** What is stored, of each list. */
export const MAX_PERSISTED_MESSAGES = 42

/** So much a message weighs besides its letters. */
const WEIGHT_OF_MESSAGE = 16

const numberOf = (value: unknown) => (typeof value === 'number' && Number.isFinite(value) ? value : 0)

// ---------- The record ----------

function createSessionId(): string {
  return `ai_${Date.now()}_${Math.random().toString(36).slice(2, 10)}`
}

function messagesOf(list: unknown): ChatMessage[] {
  if (!Array.isArray(list)) return []
  return list.flatMap((message: unknown) => {
    if (!isRecord(message) || (message.role !== 'user' && message.role !== 'assistant') || !textOf(message.content).trim()) return []
    const { role, content, reasoning, timeStr, markdown } = message
    return { role, content: textOf(content), reasoning: textOf(reasoning), timeStr: textOf(timeStr), ...(textOf(markdown) && { markdown: textOf(markdown) }) }
  })
}

function personaOf(value: unknown): Pick<AiConversation, 'persona'> {
  if (!isRecord(value) || !textOf(value.id)) return {}
  return { persona: { id: textOf(value.id), custom: textOf(value.custom), address: textOf(value.address) } }
}

/** Makes a whole record of whatever is given. */
export function createConversationRecord(given: { readonly [Field in keyof AiConversation]?: unknown } = {}): AiConversation {
  const createdAt = numberOf(given.createdAt) || Date.now()
  return {
    version: 1,
    sessionId: textOf(given.sessionId) || createSessionId(),
    historyId: textOf(given.historyId),
    createdAt,
    updatedAt: numberOf(given.updatedAt) || createdAt,
    consumptionConfirmed: given.consumptionConfirmed === true,
    conversationHistory: messagesOf(given.conversationHistory).slice(-MAX_PERSISTED_MESSAGES),
    visibleMessages: messagesOf(given.visibleMessages).slice(-MAX_PERSISTED_MESSAGES),
    ...personaOf(given.persona),
  }
}

/** Null for what is no conversation, or one in which nothing was said. */
export function restoreConversationRecord(stored: unknown): AiConversation | null {
  const record = isRecord(stored) ? createConversationRecord(stored) : null
  return record?.conversationHistory.length ? record : null
}

export const belongsToHistory = (record: unknown, historyId: unknown) => isRecord(record) && Boolean(textOf(historyId)) && record.historyId === historyId

// ---------- What the AI is told ----------

const weightOf = (messages: readonly ChatMessage[]) => messages.reduce((sum, { content }) => sum + content.length + WEIGHT_OF_MESSAGE, 0)

/** Questions with their answers, oldest first. One that got no answer is left out. */
function pairsOf(messages: readonly ChatMessage[]): ChatMessage[][] {
  return messages.flatMap((message, at) => {
    const next = messages[at + 1]
    return message.role === 'user' && next?.role === 'assistant' ? [[message, next]] : []
  })
}

/** The first two messages, which are the reading and what the AI made of it, and as many of the newest questions as there is room for. */
export function buildRequestHistory(list: readonly ChatMessage[], maxMessages = MAX_CONTEXT_MESSAGES, maxWeight = MAX_CONTEXT_CHARACTERS): ChatMessage[] {
  const messages = messagesOf(list)
  if (messages.length <= maxMessages && weightOf(messages) <= maxWeight) return messages
  const head = messages.slice(0, 2)
  const taken: ChatMessage[] = []
  for (const pair of pairsOf(messages.slice(2)).reverse()) {
    const others = [...head, ...taken]
    if (others.length + 2 > maxMessages || weightOf([...others, ...pair]) > maxWeight) break
    taken.unshift(...pair)
  }
  return [...head, ...taken]
}

/**
 * What goes along with a question. The reading always does, also where the stored list has lost its beginning. A question that is
 * asked again isn't sent twice.
 */
export function contextOf(list: readonly ChatMessage[], question: string, reading?: string): ChatMessage[] {
  const last = list.at(-1)
  const before = last?.role === 'user' && last.content === question ? list.slice(0, -1) : list
  if (!reading) return buildRequestHistory(before)
  const head = messagesOf([{ role: 'user', content: reading }])
  return [...head, ...buildRequestHistory(before, MAX_CONTEXT_MESSAGES - 1, MAX_CONTEXT_CHARACTERS - weightOf(head))]
}
