import { isSame } from '@/core/merges'
import { isRecord } from '@/core/storage'
import { type AiConversation, type ChatMessage, MAX_PERSISTED_MESSAGES, restoreConversationRecord } from './aiConversationStore'
import { readBrokenOff } from './brokenOff'

type Message = Pick<ChatMessage, 'role' | 'content'>

/** A question with what was answered. The first answer is to the reading, which isn't shown. */
interface Turn {
  question: string
  messages: readonly Message[]
  /** Of the answer, without marks and notes. */
  letters: string
}

const isMessage = (entry: unknown): entry is Message => isRecord(entry) && typeof entry.content === 'string'
const isQuestion = ({ role }: Message) => role === 'user'

function turnsOf(list: unknown): Turn[] {
  const all = Array.isArray(list) ? list.filter(isMessage) : []
  const starts = all.flatMap((message, at) => (isQuestion(message) || at === 0 ? [at] : []))
  return starts.map((start, turn) => {
    const messages = all.slice(start, starts[turn + 1])
    const answers = messages.filter((message) => !isQuestion(message)).map(({ content }) => readBrokenOff(content).text)
    return { question: isQuestion(messages[0]!) ? messages[0]!.content : '', messages, letters: answers.join('').replace(/[^\p{L}\p{N}]/gu, '') }
  })
}

/** The same question may have been asked twice, but the answers then differ. One that breaks off begins like the whole one. */
const isSameTurn = (a: Turn, b: Turn) => a.question === b.question && (a.letters.startsWith(b.letters) || b.letters.startsWith(a.letters))

function joinMessages(older: unknown, newer: unknown): readonly Message[] {
  const joined = turnsOf(newer)
  let place = 0
  for (const turn of turnsOf(older)) {
    const at = joined.findIndex((other, at) => at >= place && isSameTurn(turn, other))
    if (at < 0) joined.splice(place++, 0, turn)
    else {
      if (turn.letters.length > joined[at]!.letters.length) joined[at] = turn
      place = at + 1
    }
  }
  return joined.flatMap(({ messages }) => messages).slice(-MAX_PERSISTED_MESSAGES)
}

/** Who has asked on two devices has paid for all answers, so he keeps them all. */
export function joinConversations(older: unknown, newer: unknown): unknown {
  if (!isRecord(older) || !isRecord(newer)) return newer ?? older
  const joined = {
    ...newer,
    conversationHistory: joinMessages(older.conversationHistory, newer.conversationHistory),
    visibleMessages: joinMessages(older.visibleMessages, newer.visibleMessages),
  }
  return isSame(joined, newer) ? newer : joined
}

const placesOfQuestions = (messages: readonly Message[]) => messages.flatMap((message, at) => (isQuestion(message) ? [at] : []))

/** Without the older half of its questions; undefined when only one is left. */
export function shortenConversation(stored: unknown): AiConversation | undefined {
  const record = restoreConversationRecord(stored)
  const left = Math.floor(placesOfQuestions(record?.conversationHistory ?? []).length / 2)
  if (!record || !left) return undefined
  const latest = (messages: readonly ChatMessage[]) => messages.slice(placesOfQuestions(messages).at(-left))
  return { ...record, conversationHistory: latest(record.conversationHistory), visibleMessages: latest(record.visibleMessages) }
}
