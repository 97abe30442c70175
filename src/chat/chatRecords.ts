import { joinHistoryField } from '@/core/historyRecords'
import { mergeChoice } from '@/core/merges'
import { storedRecord } from '@/core/records'
import { joinConversations } from './conversation'

// A conversation lies with the reading that it is about.
joinHistoryField('aiConversation', joinConversations)

const textOf = (stored: unknown) => (typeof stored === 'string' ? stored.trim() : undefined)
const choice = { owner: 'account', replaceable: true, read: textOf, merge: mergeChoice } as const

/** Code of the language in which the AI answers. */
export const replyLanguage = storedRecord<string | undefined>('ai_chat_reply_lang', { ...choice, place: 'aiReplyLang' })

// ---------- The persona in which the AI answers ----------

export const personaId = storedRecord<string | undefined>('ai_persona', { ...choice, place: 'aiPersona.id' })
/** A style in the user's own words. */
export const personaStyle = storedRecord<string | undefined>('ai_persona_custom', { ...choice, place: 'aiPersona.custom' })
/** How the AI calls the user. */
export const personaAddress = storedRecord<string | undefined>('ai_persona_address', { ...choice, place: 'aiPersona.address' })

/** When any of the three was changed last, in ms. Other versions take none of them without it. */
export const personaUpdated = storedRecord<number>('ai_persona_updated', {
  owner: 'account',
  replaceable: true,
  place: 'aiPersona.updatedAt',
  read: (stored) => Number(stored) || 0,
  merge: (mine, theirs) => Math.max(mine, theirs),
})
