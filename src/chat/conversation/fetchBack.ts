import { showToast } from '@/core/dialogs'
import { t } from '@/core/i18n'
import type { PendingReply } from '../chatRecords'
import type { ServerReply } from '../client/aiService'
import { refreshCredits } from '../client/credits'
import { copiesOf, findOldReply } from '../client/replyCopies'
import { readingText } from '../reading/readingText'
import { withoutLeak } from '../reply/replyText'
import { answerIn, isBusy, knowsReading, takeUp, timeOf } from './conversation'
import { storedConversation } from './keepConversation'
import type { Talk } from './talk'

/** In ms. So long an answer is expected to be found under its own id. */
const FRESH_FOR = 1_800_000
/** In characters. What brings less than this is not worth showing. */
const WORTHWHILE = 20

function take({ tell }: Talk, id: string, { status, content, reasoning }: ServerReply) {
  if (status !== 'generating' && !(status === 'done' && content)) return
  tell(id, { type: 'sought' })
  tell(id, { type: 'copied', content: withoutLeak(content), reasoning, isWhole: status === 'done' })
}

/** Fetches the rest of an answer that has broken off from the service, which has kept it. */
export async function fetchRest(talk: Talk, id: string, known?: ServerReply) {
  talk.sought.add(id)
  const release = talk.hold()
  for await (const copy of copiesOf(id, known)) take(talk, id, copy)
  talk.tell(id, { type: 'lost' })
  if (answerIn(talk.now.value, id)?.stage === 'done') showToast(t('aiChat.bgGenerating.done'))
  await talk.settle(id)
  talk.sought.delete(id)
  release()
  // The events that would have told its price are lost.
  void refreshCredits()
}

/** Puts the question and what had come of its answer back to their places. */
async function takeUpAgain({ info, historyId, now }: Talk, { replyId: id, startedAt, question, ...words }: PendingReply) {
  const [first] = now.value.history
  const isReading = !first || (first.content === question && knowsReading(now.value))
  const asked = { id, question: question || (isReading ? await readingText(info) : ''), isReading, timeStr: timeOf(startedAt) }
  const isStored = (storedConversation(historyId)?.updatedAt ?? 0) > startedAt
  now.value = takeUp(now.value, { ...asked, ...words, fault: t('aiService.streamInterrupted') }, isStored)
}

/** Looks for an answer that was under way when the app was closed, or when the network was gone for long. */
export async function resume(talk: Talk) {
  const { pending, now, sought, tell } = talk
  const reply = pending.get()
  if (!reply || isBusy(now.value) || sought.has(reply.replyId)) return
  const isOld = Date.now() - reply.startedAt > FRESH_FOR
  const known = isOld ? await findOldReply(reply) : undefined
  if (known?.networkError) return
  if (known) pending.forget(reply.replyId)
  if (known && known.content.length <= reply.content.length + WORTHWHILE) return
  if (answerIn(now.value, reply.replyId)) tell(reply.replyId, { type: 'sought' })
  else await takeUpAgain(talk, reply)
  await fetchRest(talk, reply.replyId, known)
}
