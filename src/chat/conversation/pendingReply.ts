import { type PendingReply, pendingReplyOf } from '../chatRecords'
import type { ReplyWords } from '../client/streamReply'

/** Notes of a reading which answer is under way, so that it is found again though the app is closed meanwhile. It is always the latest. */
export function notePending(historyId: string) {
  const record = historyId ? pendingReplyOf(historyId) : undefined
  const isAbout = (replyId: string, reply?: PendingReply) => reply?.replyId === replyId

  return {
    get: () => record?.now(),
    begin: (replyId: string, question: string) => void record?.change(() => ({ replyId, startedAt: Date.now(), question, content: '', reasoning: '' })),
    keepPart: (replyId: string, words: ReplyWords) => void record?.change((reply) => (reply && isAbout(replyId, reply) ? { ...reply, ...words } : undefined)),
    forget: (replyId: string) => void (isAbout(replyId, record?.now()) && record?.forget()),
  }
}
