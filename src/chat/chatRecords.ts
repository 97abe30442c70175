import { count, text } from '@/core/fields'
import { joinHistoryField } from '@/core/historyRecords'
import { storedRecord } from '@/core/records'
import { joinConversations } from './conversation'

// A conversation lies with the reading that it is about.
joinHistoryField('aiConversation', joinConversations)

const choice = { owner: 'account', replaceable: true, ...text } as const

/** Code of the language in which the AI answers; empty for that of the app. */
export const replyLanguage = storedRecord('ai_chat_reply_lang', { ...choice, place: 'aiReplyLang' })

// ---------- The persona in which the AI answers ----------

/** Empty for none. */
export const personaId = storedRecord('ai_persona', { ...choice, place: 'aiPersona.id' })
/** A style in the user's own words. */
export const personaStyle = storedRecord('ai_persona_custom', { ...choice, place: 'aiPersona.custom' })
/** How the AI calls the user. */
export const personaAddress = storedRecord('ai_persona_address', { ...choice, place: 'aiPersona.address' })

/** When any of the three was changed last, in ms. Other versions take none of them without it. */
export const personaUpdated = storedRecord('ai_persona_updated', { owner: 'account', replaceable: true, place: 'aiPersona.updatedAt', ...count })
