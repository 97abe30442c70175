import { count, text } from '@/core/fields'
import { addToReadings } from '@/core/historyRecords'
import { type RecordRules, storedRecord, storedRecords } from '@/core/records'
import { isRecord } from '@/core/storage'
import { joinConversations, shortenConversation } from './conversation/joinConversations'

// A conversation lies with the reading that it is about.
addToReadings('aiConversation', { join: joinConversations, shorten: shortenConversation })

/** An answer that is under way: enough to find it again when the app was closed meanwhile. */
export interface PendingReply {
  replyId: string
  /** In ms. */
  startedAt: number
  question: string
  /** What has arrived of it. */
  content: string
  reasoning: string
}

/** By the reading's id in the history. */
export const pendingReplyOf = storedRecords('ai_pending_reply_', {
  owner: 'account',
  replaceable: true,
  read(stored): PendingReply | undefined {
    if (!isRecord(stored) || typeof stored.replyId !== 'string' || !stored.replyId) return undefined
    const { replyId, startedAt, question, content, reasoning } = stored
    return { replyId, startedAt: Number(startedAt) || 0, question: text.read(question), content: text.read(content), reasoning: text.read(reasoning) }
  },
})

/** Who wants to ask without being told of the price first. By his id. */
export const askConfirmDisabledOf = storedRecords<boolean>('ai_chat_ask_confirm_disabled:', { owner: 'device', replaceable: true, read: (stored) => stored === true })

const choice = { owner: 'account', replaceable: true, ...text } as const

/** Code of the language in which the AI answers; empty for that of the app. */
export const replyLanguage = storedRecord('ai_chat_reply_lang', { ...choice, place: 'aiReplyLang' })

// ---------- The persona in which the AI answers ----------

/** When any of the three below was changed last, in ms. Other versions take none of them without it. */
export const personaUpdated = storedRecord('ai_persona_updated', { owner: 'account', replaceable: true, place: 'aiPersona.updatedAt', ...count })

/** The three go together: what was changed last holds, also when another version sends what it still had from before. */
const ofPersona = (place: string): RecordRules<string> => ({
  ...choice,
  place,
  mayBeEmpty: true,
  merge(mine, theirs, synced, beside) {
    const lead = beside ? beside.mine(personaUpdated) - beside.theirs(personaUpdated) : 0
    if (!lead) return text.merge(mine, theirs, synced)
    return lead > 0 ? mine : theirs
  },
})

/** Empty for none. */
export const personaId = storedRecord('ai_persona', ofPersona('aiPersona.id'))
/** A style in the user's own words. */
export const personaStyle = storedRecord('ai_persona_custom', ofPersona('aiPersona.custom'))
/** How the AI calls the user. */
export const personaAddress = storedRecord('ai_persona_address', ofPersona('aiPersona.address'))
