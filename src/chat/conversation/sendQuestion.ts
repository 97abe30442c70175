/*
 * Takes a question from permission through streaming to its stored end. Each step reports to the
 * shared talk by events under the answer's id, while a pending note keeps what has arrived in case
 * the app is closed. An answer that breaks off is mostly handed on to fetchRest, which goes on
 * after sendQuestion has returned.
 */
import { showDialog, showToast } from '@/core/dialogs'
import { on } from '@/core/eventBus'
import { t } from '@/core/i18n'
import { createModuleLogger } from '@/core/logger'
import type { ChatErrorFlags, ChatQuestion, PayMethod } from '../client/chatStream'
import { streamReply, type ReplyWords } from '../client/streamReply'
import { readPersonaPrefs } from '../persona/personaPrefs'
import { readingText } from '../reading/readingText'
import { withoutLeak } from '../reply/replyText'
import { chatQuestion, type Way } from './chatQuestion'
import { drop } from './conversation'
import { fetchRest } from './fetchBack'
import { askPermission } from './permission'
import type { Talk } from './talk'

/** All in ms. */
const SHOWN_EVERY = 60
const SHOWN_EVERY_TO_WHO_LOOKS_ELSEWHERE = 200
const KEPT_EVERY = 5000

const logger = createModuleLogger('AIChatPage')
const say = (key: string) => t(`aiChat.${key}`)

/** False when the question doesn't go out. */
async function isPermitted({ now, hasAgreed, tell }: Talk, id: string, payMethod: PayMethod): Promise<boolean> {
  const permission = await askPermission(payMethod, hasAgreed.value)
  if (permission === 'agreed') hasAgreed.value = true
  // Declining takes the question out again, whereas a refusal leaves it in place with its fault.
  if (permission === 'declined') now.value = drop(now.value, id)
  else if (typeof permission === 'object') tell(id, { type: 'refused', fault: permission.refused })
  return permission === 'granted' || permission === 'agreed'
}

async function stream({ pending, isBrowsing, tell }: Talk, id: string, question: ChatQuestion) {
  let words: ReplyWords = { content: '', reasoning: '' }
  let keptAt = Date.now()

  function keepPart() {
    // Hiding the app also restarts the count, so the next regular note comes KEPT_EVERY later.
    keptAt = Date.now()
    pending.keepPart(id, words)
  }

  function show(latest: ReplyWords) {
    words = latest
    tell(id, { type: 'wrote', ...words })
    // A piece arriving 4990 ms after the last note is only shown; one at 5000 ms is noted too.
    if (Date.now() - keptAt >= KEPT_EVERY) keepPart()
  }

  // The phone may close an app that isn't seen.
  const stopHearing = on('app:hide', keepPart)
  // The interval is passed as a function because isBrowsing may change while the answer is
  // streaming.
  const end = await streamReply(question, show, () => (isBrowsing.value ? SHOWN_EVERY_TO_WHO_LOOKS_ELSEWHERE : SHOWN_EVERY))
  stopHearing()
  return end
}

/** The answer is complete, or there is none. */
function finish({ now, pending, tell }: Talk, id: string, { content, reasoning }: ReplyWords) {
  // Content of nothing but blanks counts as no answer.
  if (content.trim()) return tell(id, { type: 'ended', content: withoutLeak(content), reasoning })
  pending.forget(id)
  // With neither content nor reasoning the question stays, marked as failed. With reasoning alone
  // it is dropped, and a toast tells why.
  if (!reasoning) return tell(id, { type: 'broke', content, reasoning, fault: say('messages.noContent'), hasCopy: false })
  now.value = drop(now.value, id)
  showToast(say('messages.noContent'))
}

function breakOff(talk: Talk, id: string, { content, reasoning }: ReplyWords, { message, networkError, byokUnavailable, needLogin, expired }: ChatErrorFlags & { message: string }) {
  // This comes before fetchRest, whose events build on an answer already marked as broken off.
  talk.tell(id, { type: 'broke', content: withoutLeak(content), reasoning, fault: message, hasCopy: Boolean(networkError) })
  if (byokUnavailable) void showDialog({ title: say('pay.byok'), content: say('pay.unavailable'), confirmText: t('common.confirm') })
  else if (!needLogin) void fetchRest(talk, id)
  else if (expired) showToast(say('login.expiredToast'))
}

/** Sends a question and sees its answer to the end. Without words of the user's own it is the reading that is sent. */
export async function sendQuestion(talk: Talk, id: string, way: Way, written?: string) {
  const { info, now, persona, pending, tell } = talk
  const release = talk.hold()
  try {
    // Returning from inside the try still runs the finally, so the talk is released.
    if (!(await isPermitted(talk, id, way.payMethod))) return
    const reading = await readingText(info)
    const question = written ?? reading
    const sent = chatQuestion({ replyId: id, question, reading }, now.value, info, persona.value ?? readPersonaPrefs(), way)
    // Must come before streaming: keepPart changes a note only if it is about the same reply.
    pending.begin(id, question)
    tell(id, { type: 'sent', question })
    const { error, ...words } = await stream(talk, id, sent)
    // The fetching isn't awaited, but fetchRest takes its own hold before its first await, so the
    // release below doesn't leave the talk without a holder.
    if (error) breakOff(talk, id, words, error)
    else finish(talk, id, words)
    await talk.settle(id)
  } catch (error) {
    logger.error('AI调用失败', { message: String(error) })
    // Reached also when something fails before streaming, such as preparing the reading; the
    // answer then gets a fault instead of staying busy.
    tell(id, { type: 'refused', fault: t('aiService.streamInterrupted') })
  } finally {
    release()
  }
}
