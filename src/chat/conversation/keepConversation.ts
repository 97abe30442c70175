import { getHistoryById, makeRoom, updateHistoryRecord } from '@/core/historyStore'
import { createModuleLogger } from '@/core/logger'
import { type AiConversation, belongsToHistory, restoreConversationRecord } from './aiConversationStore'
import { joinConversations, shortenConversation } from './copies'

const logger = createModuleLogger('AIChatPage')

export function storedConversation(historyId: string): AiConversation | null {
  const stored = getHistoryById(historyId)?.aiConversation
  return belongsToHistory(stored, historyId) ? restoreConversationRecord(stored) : null
}

/** Stores a conversation with its reading. Where there is no room for all of it, its oldest questions go; then those about other readings. */
export function keepConversation(record: AiConversation): boolean {
  const { historyId } = record
  if (!getHistoryById(historyId)) return false
  // Another device may have asked something, too.
  const whole = restoreConversationRecord(joinConversations(storedConversation(historyId), record))
  const keep = (aiConversation: AiConversation) => updateHistoryRecord(historyId, { aiConversation })
  for (let part = whole ?? undefined; part; part = shortenConversation(part)) {
    if (keep(part) || (!shortenConversation(part) && makeRoom(JSON.stringify(part).length) && keep(part))) return true
  }
  logger.warn('AI 会话历史保存失败', { historyId })
  return false
}
