import { computed, onScopeDispose, shallowRef } from 'vue'
import { showDialog, showToast } from '@/core/dialogs'
import { on } from '@/core/eventBus'
import { getLocale, t } from '@/core/i18n'
import { createModuleLogger } from '@/core/logger'
import { whenIdle } from '@/platform/screen'
import { type PendingReply, pendingReplyOf } from '../chatRecords'
import type { ServerReply } from '../client/aiService'
import type { ChatErrorFlags, ChatQuestion, PayMethod } from '../client/chatStream'
import { copiesOf, findOldReply } from '../client/replyCopies'
import { streamReply, type Words } from '../client/streamReply'
import { buildPersonaRequestFields, isSensitive } from '../persona/aiPersona'
import { readPersonaPrefs } from '../persona/personaPrefs'
import { type AiChatGuaInfo, historyIdOf, readingText } from '../reading/askedReading'
import { chosenReplyLanguage, resolveReplyPrompt } from '../reply/replyLanguages'
import { withoutLeak } from '../reply/replyText'
import { contextOf, createConversationRecord } from './aiConversationStore'
import type { Event } from './answer'
import { answerAtOnce, answerIn, ask, type Asked, drop, EMPTY, fromRecord, happen, isBusy, isInterrupted, isStarted, knowsReading, takeUp, toRecord } from './conversation'
import { keepConversation, storedConversation } from './keepConversation'
import { askPermission } from './permission'

/** How the user wants to be answered. */
export interface Way {
  model: string
  payMethod: PayMethod
}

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

/** Conversations with a page or an answer under way, by the ids of their readings. An answer goes on when its page is closed. */
const open = new Map<string, OpenConversation>()

export type OpenConversation = ReturnType<typeof openConversation>

/** Holds what is said about a reading, and does what has to be done for it: asks, streams, fetches back, stores. */
function openConversation(info: AiChatGuaInfo) {
  const historyId = historyIdOf(info)
  const pending = historyId ? pendingReplyOf(historyId) : undefined
  const stored = storedConversation(historyId)
  const now = shallowRef(stored ? fromRecord(stored) : EMPTY)
  /** It stays the same from the first question on. */
  const persona = shallowRef(stored?.persona)
  /** The user reads further up. */
  const isBrowsing = shallowRef(false)
  let hasAgreed = stored?.consumptionConfirmed ?? false
  let isUnsaved = false

  const tell = (id: string, event: Event) => void (now.value = happen(now.value, id, event))

  // ---------- What is stored ----------

  function save() {
    if (!historyId || !now.value.history.length || !isStarted(now.value)) return
    persona.value ??= readPersonaPrefs()
    const lists = toRecord(now.value, t('aiService.streamInterrupted'))
    const { sessionId, createdAt } = storedConversation(historyId) ?? {}
    const record = createConversationRecord({ sessionId, historyId, createdAt, updatedAt: Date.now(), consumptionConfirmed: hasAgreed, ...lists, persona: persona.value })
    isUnsaved = !keepConversation(record)
  }

  /** All readings are written in one go, which takes long enough to make a tap wait. */
  const saveSoon = () => whenIdle().then(save)

  /** Only the answer that was asked for last is looked for again. */
  const changePending = (id: string, change: (reply: PendingReply) => PendingReply) => pending?.change((reply) => (reply?.replyId === id ? change(reply) : undefined))

  /** What has been stored needn't be looked for. */
  function forgetPending(id: string) {
    if (!isUnsaved && pending?.now()?.replyId === id) pending.forget()
  }

  // ---------- Asking ----------

  function requestFor(id: string, question: string, reading: string, { model, payMethod }: Way): ChatQuestion {
    const language = chosenReplyLanguage()
    const context = contextOf(now.value.history, question, question === reading || knowsReading(now.value) ? undefined : reading)
    return {
      model,
      payMethod,
      replyId: id,
      messages: [...context, { role: 'user', content: question }],
      serverPromptV1: true,
      replyLanguage: resolveReplyPrompt(language),
      followUserLanguage: language === 'auto',
      systemVariant: info.system === 'liuyao' ? 'liuyao' : undefined,
      ...buildPersonaRequestFields(persona.value ?? readPersonaPrefs(), language, getLocale()),
    }
  }

  /** False when the question doesn't go out. */
  async function isPermitted(id: string, payMethod: PayMethod): Promise<boolean> {
    const permission = await askPermission(payMethod, hasAgreed)
    if (permission === 'agreed') hasAgreed = true
    if (permission === 'declined') now.value = drop(now.value, id)
    else if (typeof permission === 'object') tell(id, { type: 'refused', fault: permission.refused })
    return permission === 'granted' || permission === 'agreed'
  }

  async function stream(id: string, question: string, request: ChatQuestion) {
    let words: Words = { content: '', reasoning: '' }
    let keptAt = Date.now()

    function keepPart() {
      keptAt = Date.now()
      changePending(id, (reply) => ({ ...reply, ...words }))
    }

    function show(latest: Words) {
      words = latest
      tell(id, { type: 'wrote', ...words })
      if (Date.now() - keptAt >= KEPT_EVERY) keepPart()
    }

    pending?.change(() => ({ replyId: id, startedAt: Date.now(), question, ...words }))
    tell(id, { type: 'sent', question })
    // The phone may close an app that isn't seen.
    const stopHearing = on('app:hide', keepPart)
    const end = await streamReply(request, show, () => (isBrowsing.value ? SHOWN_EVERY_TO_WHO_LOOKS_ELSEWHERE : SHOWN_EVERY))
    stopHearing()
    return end
  }

  /** The answer is complete, or there is none. */
  async function finish(id: string, { content, reasoning }: Words) {
    if (content.trim()) tell(id, { type: 'ended', content: withoutLeak(content), reasoning })
    else if (!reasoning) tell(id, { type: 'broke', content, reasoning, fault: say('messages.noContent'), hasCopy: false })
    else {
      now.value = drop(now.value, id)
      showToast(say('messages.noContent'))
    }
    await saveSoon()
    forgetPending(id)
  }

  function breakOff(id: string, { content, reasoning }: Words, { message, networkError, byokUnavailable, needLogin, expired }: ChatErrorFlags & { message: string }) {
    tell(id, { type: 'broke', content: withoutLeak(content), reasoning, fault: message, hasCopy: Boolean(networkError) })
    void saveSoon()
    if (byokUnavailable) void showDialog({ title: say('pay.byok'), content: say('pay.unavailable'), confirmText: t('common.confirm') })
    else if (!needLogin) void fetchRest(id)
    else if (expired) showToast(say('login.expiredToast'))
  }

  /** Without words of the user's own it is the reading that is sent. */
  async function askAi(id: string, way: Way, written?: string) {
    const release = hold()
    try {
      if (!(await isPermitted(id, way.payMethod))) return
      const reading = await readingText(info)
      const question = written ?? reading
      const { error, ...words } = await stream(id, question, requestFor(id, question, reading, way))
      if (error) breakOff(id, words, error)
      else await finish(id, words)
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
    await saveSoon()
    if (answerIn(now.value, id)?.stage === 'done') {
      forgetPending(id)
      showToast(say('bgGenerating.done'))
    }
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
    const reply = pending?.now()
    if (!reply || isBusy(now.value) || sought.has(reply.replyId)) return
    const isOld = Date.now() - reply.startedAt > FRESH_FOR
    const known = isOld ? await findOldReply(reply) : undefined
    if (known?.networkError) return
    if (known) pending?.forget()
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

    /** Sends the reading. The user has just agreed to what it costs. */
    async begin(way: Way) {
      if (isBusy(now.value)) return
      hasAgreed = true
      const asked = newAsked('', true)
      now.value = ask(now.value, asked)
      await askAi(asked.id, way)
      hasAgreed = isStarted(now.value)
    },

    async send(question: string, way: Way) {
      if (isBusy(now.value)) return
      const asked = newAsked(question, false)
      const { id } = persona.value ?? readPersonaPrefs()
      if (isSensitive(question, id, chosenReplyLanguage(), getLocale())) return void (now.value = answerAtOnce(now.value, asked, say('security.sensitiveReply')))
      now.value = ask(now.value, asked)
      await askAi(asked.id, way, question)
    },

    resume,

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
