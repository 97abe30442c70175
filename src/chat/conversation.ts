import { isSame } from '@/core/merges'
import { isRecord } from '@/core/storage'

export interface ChatMessage {
  role: 'user' | 'assistant'
  content: string
  [field: string]: unknown
}

/** So many messages are kept of each list. */
export const MAX_PERSISTED_MESSAGES = 42

/** A question with what was answered. Its name tells the third "go on" from the second. */
interface Turn {
  name: string
  messages: readonly ChatMessage[]
}

const isMessage = (entry: unknown): entry is ChatMessage => isRecord(entry) && typeof entry.content === 'string'

function turnsOf(list: unknown): Turn[] {
  const messages = Array.isArray(list) ? list.filter(isMessage) : []
  const starts = messages.flatMap(({ role }, at) => (role === 'user' || at === 0 ? [at] : []))
  const asked = new Map<string, number>()
  return starts.map((start, turn) => {
    const { content } = messages[start]!
    asked.set(content, (asked.get(content) ?? 0) + 1)
    return { name: `${asked.get(content)} ${content}`, messages: messages.slice(start, starts[turn + 1]) }
  })
}

/** An answer that had only begun on one device gives way to the whole one. */
function fuller(older: Turn, newer: Turn): Turn {
  const [before, now] = [older, newer].map(({ messages }) => messages.slice(1).map(({ content }) => content).join('\n'))
  return before!.startsWith(now!) ? older : newer
}

function joinMessages(older: unknown, newer: unknown): readonly ChatMessage[] {
  const joined = turnsOf(newer)
  let place = 0
  for (const turn of turnsOf(older)) {
    const at = joined.findIndex(({ name }) => name === turn.name)
    if (at < 0) joined.splice(place++, 0, turn)
    else {
      joined[at] = fuller(turn, joined[at]!)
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
