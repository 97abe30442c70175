import { computed, onScopeDispose, shallowRef } from 'vue'
import { showDialog, showToast } from '@/core/dialogs'
import { on } from '@/core/eventBus'
import { getLocale, t } from '@/core/i18n'
import { createModuleLogger } from '@/core/logger'
import { whenIdle } from '@/platform/screen'
import type { PendingReply } from '../chatRecords'
import type { ServerReply } from '../client/aiService'
import type { ChatErrorFlags, ChatQuestion, PayMethod } from '../client/chatStream'
import { copiesOf, findOldReply } from '../client/replyCopies'
import { streamReply, type Words } from '../client/streamReply'
import { isSensitive } from '../persona/aiPersona'
import { readPersonaPrefs } from '../persona/personaPrefs'
import { type AiChatGuaInfo, historyIdOf, readingText } from '../reading/askedReading'
import { chosenReplyLanguage } from '../reply/replyLanguages'
import { withoutLeak } from '../reply/replyText'
import type { Event } from './answer'
import { chatQuestion, type Way } from './chatQuestion'
import { answerAtOnce, answerIn, ask, type Asked, drop, EMPTY, fromRecord, happen, isBusy, isInterrupted, isStarted, knowsReading, takeUp, toRecord } from './conversation'
import { keepConversation, storedConversation } from './keepConversation'
import { notePending } from './pendingReply'
import { askPermission } from './permission'

/** All in ms. */
const SHOWN_EVERY = 60
const SHOWN_EVERY_TO_WHO_LOOKS_ELSEWHERE = 200
const KEPT_EVERY = 5000
/** So long an answer is expected to be found under its own id. */
const FRESH_FOR = 1_800_000

/** In characters. What brings less than this is not worth showing. */
const WORTHWHILE = 20

const logger = createModuleLogger('AIChatPage')
const say = (key: string) => t(`aiChat.${key}`)
const timeOf = (ms: number) => new Date(ms).toTimeString().slice(0, 5)

function newAsked(question: string, isReading: boolean): Asked {
  const now = Date.now()
  return { id: `vl${now.toString(36)}${Math.random().toString(36).slice(2, 8)}`, question, isReading, timeStr: timeOf(now) }
}

/** Those with a page or an answer under way, by the ids of their readings. An answer goes on when its page is closed. */
const open = new Map<string, OpenConversation>()

export type OpenConversation = ReturnType<typeof openConversation>

/** Holds what is said about a reading, and does what has to be done for it: asks, streams, fetches back, stores. */
function openConversation(info: AiChatGuaInfo) {
  const historyId = historyIdOf(info)
  const pending = notePending(historyId)
  const stored = storedConversation(historyId)
  const now = shallowRef(stored ? fromRecord(stored) : EMPTY)
  /** It stays the same from the first question on. */
  const persona = shallowRef(stored?.persona)
  /** The user reads further up. */
  const isBrowsing = shallowRef(false)
  let hasAgreed = stored?.consumptionConfirmed ?? false
  let isUnsaved = false

  const tell = (id: string, event: Event) => void (now.value = happen(now.value, id, event))

  function save() {
    if (!historyId || !now.value.history.length || !isStarted(now.value)) return
    persona.value ??= readPersonaPrefs()
    const lists = toRecord(now.value, t('aiService.streamInterrupted'))
    isUnsaved = !keepConversation({ historyId, consumptionConfirmed: hasAgreed, persona: persona.value, ...lists })
  }

  /** All readings are written in one go, which takes long enough to make a tap wait. */
  async function settle(id: string) {
    await whenIdle()
    save()
    if (!isUnsaved && answerIn(now.value, id)?.stage === 'done') pending.forget(id)
  }

  // ---------- Asking ----------

  /** False when the question doesn't go out. */
  async function isPermitted(id: string, payMethod: PayMethod): Promise<boolean> {
    const permission = await askPermission(payMethod, hasAgreed)
    if (permission === 'agreed') hasAgreed = true
    if (permission === 'declined') now.value = drop(now.value, id)
    else if (typeof permission === 'object') tell(id, { type: 'refused', fault: permission.refused })
    return permission === 'granted' || permission === 'agreed'
  }

  async function stream(id: string, question: ChatQuestion) {
    let words: Words = { content: '', reasoning: '' }
    let keptAt = Date.now()

    function keepPart() {
      keptAt = Date.now()
      pending.keepPart(id, words)
    }

    function show(latest: Words) {
      words = latest
      tell(id, { type: 'wrote', ...words })
      if (Date.now() - keptAt >= KEPT_EVERY) keepPart()
    }

    // The phone may close an app that isn't seen.
    const stopHearing = on('app:hide', keepPart)
    const end = await streamReply(question, show, () => (isBrowsing.value ? SHOWN_EVERY_TO_WHO_LOOKS_ELSEWHERE : SHOWN_EVERY))
    stopHearing()
    return end
  }

  /** The answer is complete, or there is none. */
  function finish(id: string, { content, reasoning }: Words) {
    if (content.trim()) return tell(id, { type: 'ended', content: withoutLeak(content), reasoning })
    pending.forget(id)
    if (!reasoning) return tell(id, { type: 'broke', content, reasoning, fault: say('messages.noContent'), hasCopy: false })
    now.value = drop(now.value, id)
    showToast(say('messages.noContent'))
  }

  function breakOff(id: string, { content, reasoning }: Words, { message, networkError, byokUnavailable, needLogin, expired }: ChatErrorFlags & { message: string }) {
    tell(id, { type: 'broke', content: withoutLeak(content), reasoning, fault: message, hasCopy: Boolean(networkError) })
    if (byokUnavailable) void showDialog({ title: say('pay.byok'), content: say('pay.unavailable'), confirmText: t('common.confirm') })
    else if (!needLogin) void fetchRest(id)
    else if (expired) showToast(say('login.expiredToast'))
  }

  /** Without words of the user's own it is the reading that is sent. */
  async function send(id: string, way: Way, written?: string) {
    const release = hold()
    try {
      if (!(await isPermitted(id, way.payMethod))) return
      const reading = await readingText(info)
      const question = written ?? reading
      const sent = chatQuestion({ replyId: id, question, reading }, now.value, info, persona.value ?? readPersonaPrefs(), way)
      pending.begin(id, question)
      tell(id, { type: 'sent', question })
      const { error, ...words } = await stream(id, sent)
      if (error) breakOff(id, words, error)
      else finish(id, words)
      await settle(id)
    } catch (error) {
      logger.error('AI调用失败', { message: String(error) })
      tell(id, { type: 'refused', fault: t('aiService.streamInterrupted') })
    } finally {
      release()
    }
  }

  // ---------- What the service has kept ----------

  const sought = new Set<string>()

  function take(id: string, { status, content, reasoning }: ServerReply) {
    if (status !== 'generating' && !(status === 'done' && content)) return
    tell(id, { type: 'sought' })
    tell(id, { type: 'copied', content: withoutLeak(content), reasoning, isWhole: status === 'done' })
  }

  /** Fetches the rest of an answer that has broken off. */
  async function fetchRest(id: string, known?: ServerReply) {
    sought.add(id)
    const release = hold()
    for await (const copy of copiesOf(id, known)) take(id, copy)
    tell(id, { type: 'lost' })
    if (answerIn(now.value, id)?.stage === 'done') showToast(say('bgGenerating.done'))
    await settle(id)
    sought.delete(id)
    release()
  }

  /** Puts the question and what had come of its answer back to their places. */
  async function takeUpAgain({ replyId: id, startedAt, question, ...words }: PendingReply) {
    const [first] = now.value.history
    const isReading = !first || (first.content === question && knowsReading(now.value))
    const asked = { id, question: question || (isReading ? await readingText(info) : ''), isReading, timeStr: timeOf(startedAt) }
    const isStored = (storedConversation(historyId)?.updatedAt ?? 0) > startedAt
    now.value = takeUp(now.value, { ...asked, ...words, fault: t('aiService.streamInterrupted') }, isStored)
  }

  /** Looks for an answer that was under way when the app was closed, or when the network was gone for long. */
  async function resume() {
    const reply = pending.get()
    if (!reply || isBusy(now.value) || sought.has(reply.replyId)) return
    const isOld = Date.now() - reply.startedAt > FRESH_FOR
    const known = isOld ? await findOldReply(reply) : undefined
    if (known?.networkError) return
    if (known) pending.forget(reply.replyId)
    if (known && known.content.length <= reply.content.length + WORTHWHILE) return
    if (answerIn(now.value, reply.replyId)) tell(reply.replyId, { type: 'sought' })
    else await takeUpAgain(reply)
    await fetchRest(reply.replyId, known)
  }

  // ---------- Who needs it ----------

  let holders = 0

  /** It stays open until everybody has released it. */
  function hold() {
    holders++
    if (historyId) open.set(historyId, conversation)
    return () => {
      if (!--holders) open.delete(historyId)
    }
  }

  const conversation = {
    messages: computed(() => now.value.messages),
    isStarted: computed(() => isStarted(now.value)),
    isBusy: computed(() => isBusy(now.value)),
    isInterrupted: computed(() => isInterrupted(now.value) && !isBusy(now.value)),
    persona,
    isBrowsing,
    resume,

    /** Sends the reading. The user has just agreed to what it costs. */
    async begin(way: Way) {
      if (isBusy(now.value)) return
      hasAgreed = true
      const asked = newAsked('', true)
      now.value = ask(now.value, asked)
      await send(asked.id, way)
      hasAgreed = isStarted(now.value)
    },

    async send(question: string, way: Way) {
      if (isBusy(now.value)) return
      const asked = newAsked(question, false)
      const { id: voice } = persona.value ?? readPersonaPrefs()
      if (isSensitive(question, voice, chosenReplyLanguage(), getLocale())) return void (now.value = answerAtOnce(now.value, asked, say('security.sensitiveReply')))
      now.value = ask(now.value, asked)
      await send(asked.id, way, question)
    },

    /** For a page, until it is closed. */
    hold() {
      const release = hold()
      return () => {
        if (isUnsaved || isBusy(now.value)) save()
        release()
      }
    },
  }
  return conversation
}

/** The conversation about a reading, for a page. All pages about the same reading share one. */
export function useConversation(info: AiChatGuaInfo): OpenConversation {
  const conversation = open.get(historyIdOf(info)) ?? openConversation(info)
  onScopeDispose(conversation.hold())
  return conversation
}
