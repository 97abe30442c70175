import { getHistoryById, makeRoom, updateHistoryRecord } from '@/core/historyStore'
import { createModuleLogger } from '@/core/logger'
import { type AiConversation, belongsToHistory, createConversationRecord, restoreConversationRecord } from './aiConversationStore'
import { joinConversations, shortenConversation } from './joinConversations'

const logger = createModuleLogger('AIChatPage')

export function storedConversation(historyId: string): AiConversation | null {
  const stored = getHistoryById(historyId)?.aiConversation
  return belongsToHistory(stored, historyId) ? restoreConversationRecord(stored) : null
}

/** With what another device may have asked meanwhile. */
function joinStored(now: Pick<AiConversation, 'historyId' | 'conversationHistory'>): AiConversation | null {
  const stored = storedConversation(now.historyId)
  const { sessionId, createdAt } = stored ?? {}
  return restoreConversationRecord(joinConversations(stored, createConversationRecord({ sessionId, createdAt, ...now, updatedAt: Date.now() })))
}

/** Stores a conversation with its reading. Where there is no room for all of it, its oldest questions go; then those about other readings. */
export function keepConversation(now: Omit<AiConversation, 'version' | 'sessionId' | 'createdAt' | 'updatedAt'>): boolean {
  const { historyId } = now
  if (!getHistoryById(historyId)) return false
  const keep = (aiConversation: AiConversation) => updateHistoryRecord(historyId, { aiConversation })
  for (let part = joinStored(now) ?? undefined; part; part = shortenConversation(part)) {
    if (keep(part) || (!shortenConversation(part) && makeRoom(JSON.stringify(part).length) && keep(part))) return true
  }
  logger.warn('AI 会话历史保存失败', { historyId })
  return false
}
